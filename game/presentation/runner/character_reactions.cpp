// How the runner's figure reacts to the events of a run.

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/my_tween.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/presentation/runner/character_rendering_effects.h"
#include "game/run/camera/character_camera.h"
#include "game/run/game.h"
#include "game/run/revive/revive.h"
#include "game/run/runner/boss.h"
#include "game/run/states/bound_jump.h"
#include "game/run/states/flypack.h"
#include "game/run/states/mine_bound_jump.h"
#include "game/run/states/mine_car.h"
#include "game/run/states/speed_up.h"
#include "game/run/states/spring_jump.h"
#include "game/run/states/wall_walking.h"
#include "game/screens/hud/ingame/ingame_chest_picked_helper.h"
#include "game/track/powerups/helmet.h"
#include "game/track/powerups/raft.h"
#include "game/track/powerups/super_shoes.h"
#include "game/track/powerups/water_board.h"

namespace play {

using enum RunnerAction;

namespace {

constexpr float defaultFade = 0.3f;  // seconds

}  // namespace

// Runs at the end of Initialize, because it reads character_, which is set there. The singletons
// fetched here must exist by then, as their results are used at once.
void CharacterRendering::Subscribe() {
  using Self = CharacterRendering;
  Character& runner = *character_;
  runner.OnChangeTrack.Add(this, &Self::OnChangeTrack);
  runner.OnStumble.Add(this, &Self::OnStumble);
  runner.OnTutorialMoveBackToCheckPoint.Add(this, &Self::OnTutorialMoveBackToCheckPoint);
  runner.OnTutorialStartFromCheckPoint.Add(this, &Self::OnTutorialStartFromCheckPoint);
  runner.OnHitByTrain.Add(this, &Self::OnHitByTrain);
  runner.OnFallIntoWater.Add(this, &Self::OnFallIntoWater);
  runner.OnJump.Add(this, &Self::OnJump);
  runner.OnJumpIfHitByTrain.Add(this, &Self::OnCrashAbsorbed);
  runner.OnRoll.Add(this, &Self::OnRoll);
  runner.OnLanding.Add(this, &Self::OnLanding);
  runner.OnJumpRoll.Add(this, &Self::OnJumpRoll);
  runner.OnHangtime.Add(this, &Self::OnHangtime);

  WaterBoard::GetOnWaterBoard().Add(this, &Self::OnGetOnWaterBoard);
  WaterBoard::GetOffWaterBoard().Add(this, &Self::OnGetOffWaterBoard);
  IngameChestPickedHelper::OnPickedChest().Add(this, &Self::OnPickedChest);

  Game& game = *Game::Instance();
  game.IsInGame.OnChange.Add(this, &Self::IsInGame_OnChange);
  game.OnStageMenuSequence.Add(this, &Self::OnStageMenuSequence);
  game.OnIntroRun.Add(this, &Self::OnIntroRun);
  game.OnTurboHeadstartInput.Add(this, &Self::HandleOnTurboHeadstart);
  game.OnGameStarted.Add(this, &Self::OnGameStart);

  Helmet& board = Helmet::Instance();
  board.OnSwitchToHelmet.Add(this, &Self::OnSwitchToHelmet);
  board.OnEndHelmet.Add(this, &Self::OnSwitchToRunning);
  board.OnRun.Add(this, &Self::StartRunning);
  Raft& raft = Raft::Instance();
  raft.OnSwitchToRoft.Add(this, &Self::OnSwitchToRaft);
  raft._OnEndRaft.Add(this, &Self::OnEndRaft);
  SuperShoes& shoes = SuperShoes::Instance();
  shoes.OnSwitchToSuperShoes.Add(this, &Self::OnSwitchToSuperShoes);
  shoes.SuperShoesOnStop.Add(this, &Self::SuperShoesOnStop);

  SpeedUp::Instance()->OnStart.Add(this, &Self::OnSpeedupStart);
  SpeedUp::Instance()->OnStop.Add(this, &Self::OnSpeedupStop);
  MineCar& car = *MineCar::Instance();
  car.OnMineCarStart.Add(this, &Self::OnMineCarStart);
  car.OnMineCarStop.Add(this, &Self::OnMineCarStop);
  car.OnMineCarSpeedUp.Add(this, &Self::OnMineCarSpeedUp);
  MineBoundJump::Instance()->OnMineBoundStart.Add(this, &Self::OnMineBoundJumpStart);
  Flypack& jet = *Flypack::Instance();
  jet.OnStart.Add(this, &Self::OnSwitchToFlypack);
  jet.OnStop.Add(this, &Self::FlypackOnStop);
  jet.OnFlyAheadStart.Add(this, &Self::OnFlyAheadStart);
  jet.OnFlyAheadUpdate.Add(this, &Self::FlypackOnFlyAheadUpdate);
  jet.OnFlyAheadEnd.Add(this, &Self::FlypackOnFlyAheadEnd);
  jet.OnHidTurboHeadstartButtons.Add(this, &Self::OnHidTurboHeadstartButtons);
  SpringJump& spring = *SpringJump::Instance();
  spring.OnStart.Add(this, &Self::OnSwitchToPogostickJump);
  spring.OnHangtime.Add(this, &Self::SpringJumpOnHangtime);
  // A pogo jump and a launch replace rows of the clip table, so both end by putting back the clips
  // for the raft, the board or the feet.
  spring.OnStop.Add(this, &Self::RestoreGroundClips);
  BoundJump::Instance()->OnStart.Add(this, &Self::OnSwitchToLaunch);
  BoundJump::Instance()->OnStop.Add(this, &Self::RestoreGroundClips);
  WallWalking& wall = *WallWalking::Instance();
  wall.OnJumpAheadStart.Add(this, &Self::WallWalkingOnJumpAheadStart);
  wall.OnLeaveWall.Add(this, &Self::OnLeaveWallRun);

  Boss::Instance()->OnCatchPlayer.Add(this, &Self::OnCatchPlayer);
  Revive::Instance()->OnRevive.Add(this, &Self::OnRevive);
  Revive::Instance()->OnSwitchToRunning.Add(this, &Self::OnSwitchToRunning);
}

// ---- the menu, and the start of a run

void CharacterRendering::OnStageMenuSequence() {
  // The catch clip holds its last pose above the other clips, so it would cover the menu's pose
  // until it is disabled.
  if (caughtClip_) caughtClip_->SetEnabled(false);
  characterModel->object().SetLocalRotation({1, 0, 0, 0});
  characterModel->Other(true);
}

void CharacterRendering::OnIntroRun() {
  // Must come before OnSwitchToRunning, which chooses the clips for Run by this flag. Otherwise, a
  // run that ended on the water board would pass its clips on to the next one.
  isOnWaterBoard_ = false;
  characterModel->Other(false);
  OnSwitchToRunning();
}

/// The intro has moved the figure from the menu's stage to the runner's position. This removes any small difference.
void CharacterRendering::OnGameStart() {
  characterModel->object().SetLocalPosition(glm::vec3(0));
  ContinueClip(PickRunClip(), 0.1f);
}

// Only leaving the game matters here. The jetpack and the pogo stick are put away and the clips
// for the ground return, whether or not either was in use.
void CharacterRendering::IsInGame_OnChange(bool isInGame) {
  if (isInGame) return;
  FlypackOnStop();
  RestoreGroundClips();
}

// ---- up and down

void CharacterRendering::OnJump() { Leap(0.15f); }
/// The runner leaps on the spot, so no landing follows. That is why this already queues the clip for running.
void CharacterRendering::OnCrashAbsorbed() {
  OnJump();
  QueueClip(PickRunClip(), 0.1f);
}
// The hangtime clip is picked along with the jump and kept in hangtimeClip_, so that OnHangtime
// can queue this one on a board instead of picking again. A fade of 0 shows the leap at once.
void CharacterRendering::Leap(float fade) {
  const std::string& jump = Pick(Jump);
  hangtimeClip_ = Pick(Hangtime);
  PlayClip(jump, fade);
  PlayOnMount(jump, fade);
}

void CharacterRendering::OnHangtime() {
  // The roll's own clip goes on in the air. PlayRoll takes a disabled roll clip as the end of the
  // roll, so a hangtime clip here would cut it short.
  if (character_->isRolling) return;
  // On a board, the clip kept since the take-off is queued behind the one that is playing. On foot
  // or on a raft, a newly picked clip fades in right away. The raft is checked too, because a
  // board may still be active, though hidden, under it.
  const bool rides = Helmet::Instance().IsActive && !raft_;
  if (!rides || hangtimeClip_.empty()) hangtimeClip_ = Pick(Hangtime);
  if (rides) QueueClip(hangtimeClip_, 0);
  else PlayClip(hangtimeClip_, defaultFade);
}

void CharacterRendering::OnLanding(Object&) {
  // Called for its side effect: it refreshes runClip_ and its speed, and both ways of landing
  // below read runClip_.
  PickRunClip();
  // A landing clip would cut the roll short. PlayRoll has already queued the run behind the roll,
  // so nothing more is needed.
  if (character_->isRolling) return;
  if (effects_) effects_->PlayLanding();
  if (!Helmet::Instance().IsActive && !Raft::Instance().IsActive) {
    PlayClip(Pick(Land), 0.05f);
    QueueRun(runClip_, true, 0.1f);
    return;
  }
  const bool onRoof = character_->IsAboveGround();
  // The landing on a roof belongs to the grind clip that follows it. If the pick is "grind1", the
  // landing is "grind1_land", so a grind clip needs a partner with this suffix. If the figure has
  // no such clip, PlayClip does nothing, while the mount falls back to its default animation.
  const std::string next = onRoof ? Pick(Grind) : runClip_, landing = onRoof ? next + "_land" : Pick(Land);
  PlayClip(landing, 0.1f);
  QueueClip(next, 0.2f);
  PlayOnMount(landing, 0.1f);
  QueueOnMount(next, 0.2f);
}

void CharacterRendering::OnJumpRoll() {
  if (effects_) effects_->SetJumpRool();
}

// Relies on OnSwitchToPogostickJump, which has put the pogo stick's clips into the row for
// Hangtime.
void CharacterRendering::SpringJumpOnHangtime() { PlayClip(Pick(Hangtime), 0.2f); }

// ---- running

/// A roll always plays to its end. Another clip would end it, and the runner might stand up under a gate.
void CharacterRendering::RunIfGrounded() {
  // PlayRoll reads this flag when the roll is over and then calls RunIfGrounded again. In the air,
  // nothing is played here, because OnLanding brings the run back.
  if (isRolling_) runsAfterRoll_ = true;
  else if (!character_->isFalling && !character_->isJumping && character_->characterController()->Grounded())
    StartRunning();
}
void CharacterRendering::StartRunning() {
  // This can't loop: while isRolling_ is set, RunIfGrounded only sets the flag and does not call
  // back.
  if (isRolling_) return RunIfGrounded();  // the runner runs after the roll
  ContinueClip(PickRunClip(), defaultFade);
  PlayOnMount(runClip_, defaultFade);
}

void CharacterRendering::OnPickedChest() {
  // The cheer is left out where the arms are needed for a jump, a fall or a roll, and outside the
  // running mode.
  if (!Game::Instance()->IsInRunningMode() || character_->isJumping || character_->isFalling || isRolling_) return;
  PlayClip(Pick(PickChest), 0.2f);
}

void CharacterRendering::OnSpeedupStart() {
  const std::string& clip = Pick(SuperRun);
  ContinueClip(clip, 0.1f);
  PlayOnMount(clip, 0.1f);
  if (effects_) effects_->SetSpeedupActive();
}
void CharacterRendering::OnSpeedupStop() {
  // PickRunClip asks SpeedUp whether it is still active. The flag must therefore be cleared before
  // this event is raised, or the fast clip would be picked again.
  ContinueClip(PickRunClip(), 0.2f);
  PlayOnMount(runClip_, 0.2f);
  if (effects_) effects_->SetSpeedupDeactive();
}

void CharacterRendering::OnTutorialMoveBackToCheckPoint(float duration) { ContinueClip(PickRunClip(), duration); }
void CharacterRendering::OnTutorialStartFromCheckPoint() { ContinueClip(PickRunClip(), 0); }

// ---- to the side

void CharacterRendering::OnChangeTrack(OnChangeTrackDirection direction) {
  // The jetpack counts as support, so a flying runner dodges too. In a plain jump or fall, and on
  // the pogo stick, the current clip simply goes on during the move.
  const bool isSupported = character_->characterController()->Grounded() || Flypack::Instance()->isActive;
  if (isSupported && !SpringJump::Instance()->isActive) {
    const std::string& dodge = Pick(direction == OnChangeTrackDirection::Right ? DodgeRight : DodgeLeft);
    // The dodge gets the same speed as PickRunClip gives to the run, so the pace does not jump
    // between the two clips.
    if (ClipState* state = characterAnimation_->State(dodge))
      state->SetSpeed(Game::Instance()->DefaultSpeedForAnimation());
    PlayClip(dodge, 0.02f);
    PlayOnMount(dodge, 0.02f);
  }
  // For a runner in the air, the run is not queued here but in OnLanding.
  if (character_->IsInTheAir()) return;
  QueueRun(PickRunClip(), direction == OnChangeTrackDirection::Right,
           Helmet::Instance().AbsorbsCrashes() ? 0.15f : 0.02f);
  QueueOnMount(runClip_, 0.02f);
}

/// A clip for running has two steps: first with the left foot, then with the right one. After a landing, a move to the
/// right or a bump on the right, it is the right foot's turn.
void CharacterRendering::QueueRun(const std::string& clip, bool rightFoot, float fade) {
  const bool rides = MountAnimation() || MineCar::HasRunner() || Game::Instance()->IsOffTheTrack();
  // The last argument is the point where the clip starts: 0.5 is its second half, with the right
  // foot's step, and 0 is its beginning. For riders, the step does not matter, so their clip
  // starts at 0.
  characterAnimation_->QueueCrossFade(clip, fade, rightFoot && !rides ? 0.5f : 0);
}

void CharacterRendering::WallWalkingOnJumpAheadStart(SwipeDir dir) {
  PlayWallRun(dir == SwipeDir::Right ? StartWallRunRight : StartWallRunLeft, dir);
}
void CharacterRendering::OnStartWallRun(SwipeDir dir) { PlayWallRun(Jump, dir); }

// Shared by both ways onto a wall, which differ only in the clip that leads in. The loop is queued
// behind that clip on the figure and on the mount alike, which keeps the two together.
void CharacterRendering::PlayWallRun(RunnerAction startAction, SwipeDir dir) {
  const std::string& start = Pick(startAction);
  const std::string& loop = Pick(dir == SwipeDir::Right ? WallRunRight : WallRunLeft);
  PlayClip(start, 0.1f);
  QueueClip(loop, 0.1f);
  PlayOnMount(start, 0.1f);
  QueueOnMount(loop, 0.1f);
}

void CharacterRendering::OnLeaveWallRun(SwipeDir dir) {
  PlayClip(Pick(dir == SwipeDir::Right ? EndWallRunRight : EndWallRunLeft), 0.1f);
  if (!Helmet::Instance().IsActive) return;
  // Kept so that a later OnHangtime on the board queues this same clip.
  hangtimeClip_ = Pick(Hangtime);
  PlayClip(hangtimeClip_, 0.1f);
}

void CharacterRendering::OnGetOnWaterBoard(int) {
  if (character_->isStumbling) character_->StopStumble();
  // Set even if a board is in use and OnSwitchToWaterBoard returns early. When the board is gone,
  // OnSwitchToRunning reads the flag and picks the clips for the water board, unless the super
  // shoes are active.
  isOnWaterBoard_ = true;
  OnSwitchToWaterBoard();
}

// ---- in the mine

void CharacterRendering::OnMineCarStart() {
  // Must come first, because the row for IntoMineCar is filled there. The rows that
  // OnMineCarSpeedUp and OnMineBoundJumpStart pick from are set by the same call.
  OnSwitchMineCarRun();
  const std::string& into = Pick(IntoMineCar);
  if (ClipState* state = characterAnimation_->State(into)) {
    state->SetSpeed(0.8f);
    MineCar::Instance()->intoCarAllTime = state->length();
  }
  PlayClip(into, defaultFade);
  QueueClip(PickRunClip(), defaultFade);
}
void CharacterRendering::OnMineCarSpeedUp() { ContinueClip(Pick(SpeedUpEndless), defaultFade); }
void CharacterRendering::OnMineBoundJumpStart() { PlayClip(Pick(LeaveMineCar), defaultFade); }

// ---- bumps and crashes

void CharacterRendering::OnStumble(StumbleType type, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                                   const std::string& colliderName) {
  const bool boardAbsorbs = Helmet::Instance().AbsorbsCrashes();
  const bool left = horizontal == StumbleHorizontalHit::Left || horizontal == StumbleHorizontalHit::LeftCorner;
  const Game& game = *Game::Instance();
  if (effects_) effects_->PlayBump();

  // The first case that fits wins, so the order counts. A second stumble during a run comes before
  // the kind of obstacle, and nothing is queued behind its clip. Then come bushes and small
  // objects, bumps from the side, hits off the centre and, last, central hits by their height.
  if (character_->isStumbling && game.IsInRunningMode() && !boardAbsorbs) {
    PlayClip(Pick(HitLower), 0);
  } else if (type == StumbleType::Bush || colliderName == "lightSignal" || colliderName == "powerbox") {
    PlayClip(Pick(StumbleMix), 0.05f);
  } else if (type == StumbleType::Side) {
    // A board that absorbs the bump shows no clip of its own here; only the run is queued, with
    // the longer fade of 0.4 seconds.
    if (!boardAbsorbs && !game.IsOffTheTrack() && horizontal != StumbleHorizontalHit::Center)
      PlayClip(Pick(left ? StumbleLeftSide : StumbleRightSide), 0.2f);
    if (!character_->IsInTheAir()) QueueRun(PickRunClip(), !left, boardAbsorbs ? 0.4f : 0.1f);
  } else if (horizontal != StumbleHorizontalHit::Center) {
    // With a board that absorbs crashes, a plain side hit takes the row for the corner. For
    // example, Left gives StumbleLeftCorner instead of StumbleLeftSide. KeepFeetOnDeck fills both
    // rows with the same gesture, so the rider's feet stay put either way.
    const bool side =
        !boardAbsorbs && (horizontal == StumbleHorizontalHit::Left || horizontal == StumbleHorizontalHit::Right);
    PlayClip(Pick(side ? (left ? StumbleLeftSide : StumbleRightSide) : (left ? StumbleLeftCorner : StumbleRightCorner)),
             0);
    QueueRun(PickRunClip(), !left, 0.1f);
  } else if (vertical == StumbleVerticalHit::Lower) {
    PlayClip(Pick(boardAbsorbs ? StumbleMix : Stumble), 0.05f);
    QueueClip(PickRunClip(), 0.5f);
  } else if (!boardAbsorbs) {
    // A central hit at this height plays nothing at all if a board absorbs it.
    PlayClip(Pick(vertical == StumbleVerticalHit::Upper ? HitUpper : HitMid), 0.07f);
  }
}

/// The runner is thrown up against the screen.
void CharacterRendering::OnHitByTrain() {
  constexpr float below = 33, seconds = 0.5f;  // how far below the camera the runner ends, and when
  PlayClip(Pick(HitMoving), 0);
  if (MineCar::HasRunner()) return;  // the car rolls back
  const glm::vec3 from = character_->object().position(), camera = CharacterCamera::Instance()->object().position();
  // The runner ends straight below the camera but keeps the z position. With the camera at a
  // height of 40, for example, the runner ends at 40 - 33 = 7.
  const glm::vec3 to(camera.x, camera.y - below, from.z);
  // The start and the end are copied into the lambda, because the tween still runs after this
  // method has returned.
  Start(myTween::To(seconds, [runner = character_, from, to](float progress) {
    // A runner who picks up a jetpack at the same moment flies away instead.
    if (Game::Instance()->isDead) runner->object().SetPosition(glm::mix(from, to, progress));
  }));
}

void CharacterRendering::OnFallIntoWater() {
  const bool inCar = MineCar::HasRunner();
  PlayClip(Pick(inCar ? MineFalling : FallWater), 0);
  if (!inCar) ActivateFallIntoWaterPs();
}

/// The catch clip plays on a layer above the runner's current clip, once the chaser has reached the runner.
void CharacterRendering::OnCatchPlayer(const std::string& clip, float catchUpTime, float) {
  // Kept in a field so that OnRevive and OnStageMenuSequence can switch the clip off again. It is
  // null if the figure has no clip of this name.
  caughtClip_ = characterAnimation_->State(clip);
  if (caughtClip_) Start(PlayCaughtClip(caughtClip_, catchUpTime));
}

// The clip is passed by value, since the routine outlives the call. It starts with a weight of 0,
// so it stays invisible until the chaser arrives, and then fades in.
Routine CharacterRendering::PlayCaughtClip(Ref<ClipState> clip, float catchUpTime) {
  clip->wrap = Wrap::Hold;
  clip->SetWeight(0);
  clip->SetTime(0);
  clip->SetEnabled(true);
  co_await Seconds(catchUpTime);
  co_await myTween::To(0.2f, [clip](float progress) {
    // Checked at each step of the tween, because the clip may be gone before the fade is over.
    if (clip) clip->SetWeight(progress);
  });
}

void CharacterRendering::OnRevive() {
  // StopRoutines would end PlayRoll before it gets to EndRollAnim. Without this call, isRolling_
  // would stay true and StartRunning would go on waiting for a roll that never ends.
  if (isRolling_) EndRollAnim();
  // Also stops the throw against the screen and a catch clip that is still waiting or fading in,
  // so neither can move or cover the revived runner.
  StopRoutines();
  isOnWaterBoard_ = false;
  if (caughtClip_) caughtClip_->SetEnabled(false);
  Leap(0);  // without a fade, because the countdown freezes the pose of the next frame
}

// ---- the jetpack's take-off

void CharacterRendering::HandleOnTurboHeadstart() {
  // Needed for the same reason as in OnRevive: the routine that would end the roll is stopped
  // next.
  if (isRolling_) EndRollAnim();
  StopRoutines();
  // Drives the exhaust through the same update as the real flight ahead, with the tween's progress
  // as the ratio.
  Start(myTween::To(1, [this](float progress) { FlypackOnFlyAheadUpdate(progress); }));
}

void CharacterRendering::OnFlyAheadStart() {
  if (!effects_ || !effects_->flypackParticles) return;
  // The updates work from these saved values and not from the current ones, so that the offsets of
  // successive frames don't add up.
  jetAngles_ = effects_->flypackParticles->localAngles();
  jetScale_ = effects_->flypackParticles->localScale();
}
void CharacterRendering::FlypackOnFlyAheadUpdate(float ratio) {
  if (!effects_ || !effects_->flypackParticles) return;
  const float offset = jetpackParticleOffsetCurve(std::clamp(ratio, 0.0f, 1.0f));
  // The curve gives one offset for both changes. An offset of 0.5, for example, turns an x angle
  // of 10 into 9.5 and stretches a z scale of 1 to 2.
  effects_->flypackParticles->SetLocalAngles({jetAngles_.x - offset, jetAngles_.y, jetAngles_.z});
  effects_->flypackParticles->SetLocalScale({jetScale_.x, jetScale_.y, jetScale_.z + 2 * offset});
}
void CharacterRendering::FlypackOnFlyAheadEnd() {
  if (effects_) effects_->SetIngParticlesActive();
}
void CharacterRendering::OnHidTurboHeadstartButtons() {
  if (effects_) effects_->SetEndParticlesActive();
}

}  // namespace play
