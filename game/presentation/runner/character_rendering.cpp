/*
 * Chooses and plays the clips of the runner's figure and of the board or raft under it. A table
 * maps each action to its clips. A new way of moving first rewrites rows of this table, and the
 * play methods then pick from it, so the order of these two steps matters. Rows that a switch
 * leaves alone keep their earlier clips. Initialize must come first: it adds the clips, fills the
 * lasting rows and subscribes the handlers. A roll is a routine, and a request to run that comes
 * during it waits for its end.
 */
#include "game/presentation/runner/character_rendering.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/models/character_model.h"
#include "game/presentation/models/droppable_model.h"
#include "game/presentation/models/helmet_model_preview_factory.h"
#include "game/presentation/runner/character_rendering_effects.h"
#include "game/run/game.h"
#include "game/run/states/speed_up.h"
#include "game/track/powerups/helmet.h"
#include "game/track/powerups/raft.h"
#include "game/track/powerups/super_shoes.h"

namespace play {

DEFINE(CharacterRendering)

using enum RunnerAction;

namespace {

constexpr int partsLayer = 2;  // for clips that move only a part of the body

}  // namespace

CharacterRendering* CharacterRendering::Instance() { return TheOne<CharacterRendering>(); }

void CharacterRendering::Initialize() {
  character_ = Character::Instance();
  character_->characterModel = characterModel;
  characterAnimation_ = characterModel->GetAnimation();

  // All clips are added before any is masked below, because MaskClip silently skips a clip that
  // the player does not have.
  const auto add = [this](const char*, const Clips& clips) { Add(clips); };
  defaultAnimations.VisitFields(add);
  jetpackAnimations.VisitFields(add);
  pogostickClips.VisitFields(add);
  MineCarRunAnimations.VisitFields(add);
  Add(SuperShoesAnimations);
  Add(WaterBoardAnimations);

  // These clips are the same for all ways of moving, or may be needed before the run. OnIntroRun sets the others.
  const AnimationClipLists& own = defaultAnimations;
  SetClips({{StartWallRunLeft, &own.startWallRunLeft},
            {WallRunLeft, &own.wallRunLeft},
            {EndWallRunLeft, &own.endWallRunLeft},
            {StartWallRunRight, &own.startWallRunRight},
            {WallRunRight, &own.wallRunRight},
            {EndWallRunRight, &own.endWallRunRight},
            {HitMid, &own.hitMid},
            {HitUpper, &own.hitUpper},
            {HitLower, &own.hitLower},
            {HitMoving, &own.hitMoving},
            {SuperRun, &own.superRun},
            {Stumble, &own.stumble},
            {StumbleMix, &own.stumbleMix},
            {StumbleLeftSide, &own.stumbleLeftSide},
            {StumbleRightSide, &own.stumbleRightSide},
            {StumbleLeftCorner, &own.stumbleLeftCorner},
            {StumbleRightCorner, &own.stumbleRightCorner},
            {FallWater, &own.fallWater},
            {PickChest, &own.pickChest}});

  // The clip "stumble" shakes only the upper body, while the legs keep running. Nothing plays the other two clips.
  for (const char* name : {"stumble", "stumbleCornerLeft", "stumbleCornerRight"})
    if (characterModel->spineTransform) MaskClip(name, {characterModel->spineTransform.get()});
  for (const Clips* gestures : {&own.pickChest, &own.stumbleMix})
    for (const Asset<Clip>& clip : *gestures) MaskClip(clip->name, armsAndHead);
  characterAnimation_->Reserve();

  // The effects are optional. Without them, effects_ stays null, which is why it is checked before
  // each use.
  if ((effects_ = TheOne<CharacterRenderingEffects>())) effects_->Initialize(*characterModel);
  // Comes last, since the handlers use the model, the clips and the effects that are set up above.
  Subscribe();
}

void CharacterRendering::Started() {
  characterModel->ChangeCharacterOfPlayByPlayerInfo();
  CharacterModelInitialized(characterModel->BoneHelmet());
}

// ---- playing

void CharacterRendering::Add(const Clips& clips) {
  // Several lists may hold the same clip. Clips are told apart by name alone, so the first one
  // with a name stays and later ones are ignored.
  for (const Asset<Clip>& clip : clips)
    if (clip && !characterAnimation_->Has(clip->name)) characterAnimation_->Add(clip);
}

/// Makes the clip move only these parts, while the rest of the body continues with its own clip.
void CharacterRendering::MaskClip(const std::string& clip, const std::vector<Ref<Object>>& parts) {
  ClipState* state = characterAnimation_->State(clip);
  if (!state) return;
  for (const Ref<Object>& part : parts) state->RestrictTo(*part);
  // PlayClip recognises a gesture by this layer and then leaves the clip of the whole body
  // running.
  state->layer = partsLayer;
  state->fadeOut = 0.3f;
}

// An empty list leaves its row as it is. If the pogo stick has no clips for DodgeLeft, for
// example, that action keeps the clips of the way of moving before it.
void CharacterRendering::SetClips(std::initializer_list<std::pair<RunnerAction, const Clips*>> rows) {
  for (const auto& [action, clips] : rows)
    if (!clips->empty()) animations.Set(action, *clips);
}

// Picks anew at each call and also sets the clip's speed to the game's current pace. The result
// refers to runClip_, so the next call changes it. Callers use runClip_ afterwards to give the
// mount the same clip.
const std::string& CharacterRendering::PickRunClip() {
  runClip_ = Pick(SpeedUp::Instance()->isActive ? SuperRun : Run);
  if (ClipState* state = characterAnimation_->State(runClip_))
    state->SetSpeed(Game::Instance()->DefaultSpeedForAnimation());
  return runClip_;
}

// Starts a clip of the whole body from its beginning, whereas ContinueClip does not rewind. A clip
// that the figure lacks is ignored, and the current one goes on.
void CharacterRendering::PlayClip(const std::string& clip, float fade) {
  ClipState* state = characterAnimation_->State(clip);
  if (!state) return;
  if (state->layer == partsLayer) {
    // If the clip is already playing, it continues. Otherwise, a second chest would make the cheering arms drop.
    if (!state->enabled()) state->SetTime(0);
    // Gestures never start without a fade. A corner bump on a board asks for 0, for example, and
    // gets 0.05 seconds.
    characterAnimation_->CrossFade(clip, std::max(fade, 0.05f));
  } else {
    state->SetTime(0);
    ContinueClip(clip, fade);
  }
}
void CharacterRendering::ContinueClip(const std::string& clip, float fade) {
  // A gesture lies on a layer of its own, so the new clip would not replace it. It has to be faded
  // out separately, or the arms would stay in it.
  characterAnimation_->FadeOut(partsLayer, fade);
  characterAnimation_->CrossFade(clip, fade);
}
void CharacterRendering::QueueClip(const std::string& clip, float fade) {
  characterAnimation_->QueueCrossFade(clip, fade);
}

void CharacterRendering::PlayOnMount(const std::string& clip, float fade) {
  if (ClipPlayer* mount = MountAnimation()) mount->CrossFade(MountClip(clip), fade);
}
void CharacterRendering::QueueOnMount(const std::string& clip, float fade) {
  if (ClipPlayer* mount = MountAnimation()) mount->QueueCrossFade(MountClip(clip), fade);
}
ClipPlayer* CharacterRendering::MountAnimation() const {
  // The raft comes first: a board is only hidden while the raft is in use, and helmetAnimation_
  // still points to it.
  return raftAnimation_ ? raftAnimation_.get() : helmetAnimation_.get();
}
const std::string& CharacterRendering::MountClip(const std::string& clip) const {
  // Needs a mount; both callers check for one. A mount that has no clip for the runner's action
  // plays its default animation instead of staying in the previous one.
  return MountAnimation()->Has(clip) ? clip : animations.defaultAnimation;
}

// ---- on foot

void CharacterRendering::OnSwitchToRunning() {
  // Resets the rows for moving on foot and removes the board, but plays nothing; that is left to
  // the callers. For Run, the super shoes take precedence over the water board.
  const AnimationClipLists& own = defaultAnimations;
  SetClips({{Run, SuperShoes::Instance().IsActive ? &SuperShoesAnimations
                  : isOnWaterBoard_               ? &WaterBoardAnimations
                                                  : &own.run},
            {SuperRun, &own.superRun},
            {Land, &own.landing},
            {Jump, &own.jump},
            {Hangtime, &own.hangtime},
            {Roll, &own.roll},
            {DodgeLeft, &own.dodgeLeft},
            {DodgeRight, &own.dodgeRight},
            {Stumble, &own.stumble},
            {StumbleLeftSide, &own.stumbleLeftSide},
            {StumbleRightSide, &own.stumbleRightSide},
            {StumbleLeftCorner, &own.stumbleLeftCorner},
            {StumbleRightCorner, &own.stumbleRightCorner},
            {StumbleDeath, &own.stumbleDeath},
            {HitMid, &own.hitMid},
            {HitLower, &own.hitLower},
            {HitMoving, &own.hitMoving},
            {HitUpper, &own.hitUpper}});
  if (currentHelmet_) SetHelmet(nullptr);
  // Must come after the rows are set, since a raft replaces some of them again. Without a raft, it
  // does nothing.
  UseRaftClips();
}

void CharacterRendering::OnSwitchToSuperShoes() {
  // The board's clips stay. The shoes are not forgotten, because OnSwitchToRunning asks for them
  // when the board is gone.
  if (currentHelmet_) return;
  OnSwitchToRunning();
  RunIfGrounded();
}

void CharacterRendering::SuperShoesOnStop() {
  if (currentHelmet_) return;
  // SuperShoes must already be inactive when it raises this event, or the shoes' clips would be
  // chosen for Run once more.
  OnSwitchToRunning();
  RunIfGrounded();
}

void CharacterRendering::OnSwitchToWaterBoard() {
  if (currentHelmet_) return;
  SetClips({{Run, &WaterBoardAnimations}});
  // During a roll, RunIfGrounded only notes the wish to run, so the new clip starts after the
  // roll.
  if (isRolling_) RunIfGrounded();
  else ContinueClip(PickRunClip(), 0.1f);
}

/// May also be called when the runner has already left the water board by taking off.
void CharacterRendering::OnGetOffWaterBoard(int) {
  if (!std::exchange(isOnWaterBoard_, false)) return;
  // The board's clips stay as they are, but the flag above is already cleared, so the clips for
  // the feet will be used after the board.
  if (Helmet::Instance().IsActive) return;
  OnSwitchToRunning();
  RunIfGrounded();
}

// ---- in the air

void CharacterRendering::OnSwitchToFlypack(bool) {
  // Taking off leaves the water. If the flag stayed set, OnSwitchToRunning would bring back the
  // water board's clips after the flight.
  isOnWaterBoard_ = false;
  SetClips({{Run, &jetpackAnimations.run},
            {DodgeLeft, &jetpackAnimations.dodgeLeft},
            {DodgeRight, &jetpackAnimations.dodgeRight}});
  characterModel->ShowFlypack(true);
  if (effects_) effects_->SetStartParticlesActive();
  ContinueClip(PickRunClip(), 0.3f);
}

// Also called by IsInGame_OnChange when the game is left, so it has to work when no jetpack was in
// use.
void CharacterRendering::FlypackOnStop() {
  if (effects_) effects_->StopFlypack(jetScale_);
  characterModel->ShowFlypack(false);
  RestoreGroundClips();
}

void CharacterRendering::OnSwitchToPogostickJump() {
  isOnWaterBoard_ = false;
  SetClips({{Run, &pogostickClips.run},
            {DodgeLeft, &pogostickClips.dodgeLeft},
            {DodgeRight, &pogostickClips.dodgeRight},
            {Hangtime, &pogostickClips.hangtime}});
  characterModel->ShowPogoStick(true);
  ContinueClip(PickRunClip(), 0.3f);
}

/// A launch pad throws the runner up. The runner holds nothing, so these are the clips of a plain jump.
void CharacterRendering::OnSwitchToLaunch() {
  isOnWaterBoard_ = false;
  const AnimationClipLists& own = defaultAnimations;
  // Run holds the hangtime clips during the launch. Whoever asks for the run then gets the pose
  // for the air, unless a speed-up is active. RestoreGroundClips undoes this.
  SetClips({{Run, &own.hangtime}, {Jump, &own.jump}, {Hangtime, &own.hangtime}});
  PlayClip(Pick(Jump), 0.15f);
  QueueClip(PickRunClip(), 0.3f);
}

void CharacterRendering::RestoreGroundClips() {
  characterModel->ShowPogoStick(false);
  // The raft is checked before the board, because both may be present and the raft is then the one
  // in use. In each case, the runner is still in the air, so a hangtime clip follows rather than
  // the run.
  if (raft_) {
    UseRaftClips();
    OnHangtime();
  } else if (Helmet::Instance().IsActive && currentHelmet_) {  // its model may not be loaded yet
    // Makes OnSwitchToHelmet take its branch for the air. Otherwise, it might queue the run before
    // the runner has landed.
    character_->isFalling = true;
    OnSwitchToHelmet(currentHelmet_.get());
  } else {
    OnSwitchToRunning();
    OnHangtime();
  }
}

// ---- in the mine car

void CharacterRendering::OnSwitchMineCarRun() {
  const MineCarRunClips& car = MineCarRunAnimations;
  SetClips({{Run, &car.run},
            {DodgeLeft, &car.dodgeLeft},
            {DodgeRight, &car.dodgeRight},
            {Hangtime, &car.hangtime},
            {Jump, &car.jump},
            {Roll, &car.roll},
            {Land, &car.landing},
            {Stumble, &car.stumble},
            {StumbleLeftSide, &car.stumbleLeftSide},
            {StumbleRightSide, &car.stumbleRightSide},
            {StumbleLeftCorner, &car.stumbleLeftCorner},
            {StumbleRightCorner, &car.stumbleRightCorner},
            {StumbleDeath, &car.stumbleDeath},
            {HitMid, &car.hitMid},
            {HitLower, &car.hitLower},
            {HitMoving, &car.hitMoving},
            {HitUpper, &car.hitUpper},
            {SpeedUpEndless, &car.speedUpEndLess},
            {MineFalling, &car.mineFallWater},
            {IntoMineCar, &car.intoMineCar},
            {LeaveMineCar, &car.leaveMineCar},
            {StumbleMix, &defaultAnimations.stumbleMix}});
}

void CharacterRendering::OnMineCarStop() {
  // Comes before the jump, so that the leap out of the car picks from the rows for the feet and
  // not from those for the car.
  OnSwitchToRunning();
  if (Game::Instance()->characterState()) character_->Jump();  // not on the way to the menu
}

// ---- on a board or raft

void CharacterRendering::SetHelmet(Object* helmet) {
  // RestoreGroundClips and OnEndRaft pass the current board in again, and that one must not be
  // unloaded. The old board may also be null, as on the first call.
  if (currentHelmet_ != helmet) HelmetModelPreviewFactory::UnLoadPrefab(currentHelmet_.get(), false);
  currentHelmet_ = helmet;
  characterModel->currentHelmet = helmet;
  helmetAnimation_ = helmet ? helmet->GetBelow<ClipPlayer>(true) : nullptr;
  if (!helmet) return;
  // The board is kept but hidden under the raft. OnEndRaft gets here again through
  // OnSwitchToHelmet and then shows it.
  if (raft_) return helmet->SetActive(false);
  helmet->Get<DroppableModel>()->Show();
  if (HelmetRendering* rendering = helmet->GetBelow<HelmetRendering>(true))
    rendering->Initialize(*characterAnimation_, helmetAnimation_.get(), defaultGetOnHelmAnimations);
  KeepFeetOnDeck();
}

/// On a board or raft, a bump moves only the arms and the head. In the clips for the street, the runner runs on.
void CharacterRendering::KeepFeetOnDeck() {
  // This works because Initialize has limited these clips to the arms and the head.
  const Clips* gesture = &defaultAnimations.stumbleMix;
  SetClips({{Stumble, gesture},
            {StumbleLeftSide, gesture},
            {StumbleRightSide, gesture},
            {StumbleLeftCorner, gesture},
            {StumbleRightCorner, gesture}});
}

void CharacterRendering::OnSwitchToHelmet(Object* helmet) {
  SetHelmet(helmet);
  if (raft_) return;
  // The clip for getting on is left out during a roll, since it would cut the roll short. The
  // board's run follows after it.
  if (isRolling_) return RunIfGrounded();
  const std::string& getOn = Pick(GetOn);
  PlayClip(getOn, 0.1f);
  PlayOnMount(getOn, 0.1f);
  hangtimeClip_ = Pick(Hangtime);
  if (character_->isFalling || character_->isJumping) {
    PlayClip(hangtimeClip_, 0.2f);
    QueueOnMount(hangtimeClip_, 0.2f);
  } else {
    QueueClip(PickRunClip(), 0.2f);
    QueueOnMount(runClip_, 0.2f);
  }
}

void CharacterRendering::OnSwitchToRaft(Object* raft) {
  raftAnimation_ = raft ? raft->GetBelow<ClipPlayer>(true) : nullptr;
  raft_ = raft ? raft->GetBelow<RaftRendering>(true) : nullptr;
  // Hidden and not unloaded, so that OnEndRaft can bring the same board back.
  if (raft_ && currentHelmet_) currentHelmet_->SetActive(false);
  UseRaftClips();
  PlayClip(Pick(GetOn), 0.2f);
  QueueClip(PickRunClip(), 0.2f);
  // Uses the run clip that PickRunClip has just stored in the line above, so the order of these
  // lines matters.
  PlayOnMount(runClip_, 0.2f);
}

void CharacterRendering::UseRaftClips() {
  if (!raft_) return;
  raft_->Initialize(*characterAnimation_, raftAnimation_.get());
  KeepFeetOnDeck();
}

void CharacterRendering::OnEndRaft() {
  // Both must be cleared before the switch below. With raft_ still set, OnSwitchToHelmet would
  // return early and OnSwitchToRunning would put the raft's clips back.
  raftAnimation_ = nullptr;
  raft_ = nullptr;
  if (Helmet::Instance().IsActive && currentHelmet_) {
    OnSwitchToHelmet(currentHelmet_.get());
  } else {
    OnSwitchToRunning();
    OnJump();
  }
}

// ---- rolling. The roll is over when its clip ends, even if another clip has cut it short.

void CharacterRendering::OnRoll() { Start(PlayRoll()); }

Routine CharacterRendering::PlayRoll() {
  isRolling_ = true;
  runsAfterRoll_ = false;
  const std::string& name = Pick(Roll);
  PlayClip(name, 0.1f);
  PlayOnMount(name, 0.1f);
  // Must follow the start of the roll, because it queues the run behind it.
  OverrideRollTransition();
  const Ref<ClipState> roll = characterAnimation_->State(name);
  // Remembers when the roll would end by itself. A roll of 0.8 seconds that starts at 20 ends at
  // 20.8. If another clip cuts it short at 20.3, the wait is over, but the check below finds 20.3
  // < 20.8 and does not ask for another roll. Without a clip, the end is now.
  const double end = clock.gameTime + (roll ? roll->length() : 0);
  // Ends on time, when the clip is gone or disabled, or when EndRollAnim was called from
  // elsewhere. The lambda may refer to the local variables, since they live as long as the
  // suspended routine.
  if (roll) co_await Until([&] { return clock.gameTime >= end || !roll || !roll->enabled() || !isRolling_; });
  EndRollAnim();
  const Game& game = *Game::Instance();
  if (clock.gameTime >= end && game.IsInRunningMode()) character_->RollAgainIfAsked();
  if (!runsAfterRoll_) co_return;
  co_await Until([&] { return game.IsInRunningMode() || !game.IsInGame(); });  // a portal may have interrupted the roll
  // RunIfGrounded checks again whether the runner is on the ground, as that may have changed
  // during the wait.
  if (game.IsInRunningMode()) RunIfGrounded();
}

void CharacterRendering::OverrideRollTransition() {
  const float fade = MountAnimation() ? 0.2f : 0.1f;
  // Queued at the start of the roll, so that no gap follows it. If the clips for running change
  // during the roll, runsAfterRoll_ makes PlayRoll start the new one.
  QueueClip(PickRunClip(), fade);
  QueueOnMount(runClip_, fade);
}

// The figure and the runner each keep their own flag for rolling, and both must be reset together.
// Handlers here check one or the other.
void CharacterRendering::EndRollAnim() {
  isRolling_ = false;
  character_->EndRoll();
}

// ---- effects

void CharacterRendering::ActivateSnow(bool snows) {
  // Does nothing without the optional effects, like the methods below.
  if (!effects_) return;
  if (snows) effects_->ActivateSnow();
  else effects_->DeactivateSnow();
}
void CharacterRendering::ActivateCelebratePs() {
  if (effects_) effects_->PlayCelebrateFX();
}
void CharacterRendering::ActivateFallIntoWaterPs() {
  if (effects_) effects_->PlayFallIntoWaterFX();
}
void CharacterRendering::SetPYFallIntoWaterPs(float y) {
  if (effects_) effects_->SetFallIntoWaterPSPositionY(y);
}
void CharacterRendering::ShowLianYiPs(float y) {
  if (effects_) effects_->PlayLianYiFX(y);
}

}  // namespace play
