#include "game/run/runner/boss.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame_rate_independence.h"
#include "engine/core/maths.h"
#include "engine/core/my_tween.h"
#include "engine/core/random.h"
#include "engine/core/the_one.h"
#include "engine/draw/renderer.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/character_controller.h"
#include "engine/physics/physics.h"
#include "engine/sound/sound_source.h"
#include "game/presentation/menu/top_menu_animations.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/states/running.h"
#include "game/track/laying/track_controller.h"

namespace play {

DEFINE(Boss)

Boss* Boss::Instance() { return TheOne<Boss>(); }

void Boss::Initialize() {
  game_ = Game::Instance();
  character_ = Character::Instance();
  sound_ = Get<SoundSource>();
  for (Renderer* renderer : GetAllBelow<Renderer>(true)) renderedObjects_.emplace_back(renderer->object());
  for (const Ref<Object>& enemy : enemies) initialPositions_.push_back(enemy->localPosition());
  x_.smoothTime = xSmoothTime;
  lagDistance_.smoothTime = catchUpDuration / 4;  // faster than after a stumble, but not a leap
  if (sound_) sound_->SetVolume(0);
  game_->OnPauseChange.Add(this, &Boss::HandleOnPauseChange);

  ClipPlayer& runnerAnimation = *CharacterRendering::Instance()->characterAnimation();
  const auto addClip = [](ClipPlayer& player, const Asset<Clip>& clip) {
    if (!player.Has(clip->name)) player.Add(clip);
  };
  for (const CatchAnimationSet& set : caughtSets) {
    addClip(runnerAnimation, set.avatar);
    runnerAnimation.State(set.avatar->name)->layer = 4;
    addClip(*guardAnimation, set.guard);
  }
  const DefaultAnimations& own = defaultAnimations;
  for (const auto* clips : {&own.jumpGuard, &own.runGuard, &own.introGuard, &own.dodgeRigthGuard, &own.dodgeLeftGuard,
                            &own.rollGuard, &own.catchupGuard})
    for (const Asset<Clip>& clip : *clips) addClip(*guardAnimation, clip);
}

void Boss::Enabled() {
  if (!character_) return;  // Initialize hasn't been called yet
  y_ = character_->lastGroundedY;
  verticalSpeed_ = 0;
  side_ = character_->object().position().x < -10 ? 1 : -1;  // on the left, unless that is off the street
  x_.SnapTo(side_ * sideDistance);
  extraDistance_.SnapTo(0);
  lagDistance_.SnapTo(0);
  isClose_ = true;
  distance_ = distanceToCharacterMin;
  character_->OnJump.Add(this, &Boss::OnJump);
  character_->OnRollGuard.Add(this, &Boss::OnRoll);
  character_->OnChangeTrack.Add(this, &Boss::OnChangeTrack);
}

void Boss::Disabled() {
  if (!character_) return;
  character_->OnJump.Remove(this, &Boss::OnJump);
  character_->OnRollGuard.Remove(this, &Boss::OnRoll);
  character_->OnChangeTrack.Remove(this, &Boss::OnChangeTrack);
}

// ---- where the chaser runs

/// The runner's position, the height at which the chaser will pass it, and how much room the chaser has next to it.
PathHistory::Sample Boss::CurrentSample() const {
  const Character& runner = *character_;
  const glm::vec3 position = runner.object().position();
  const float jumpHeight = runner.InSuperShoesJump() ? runner.jumpHeightSuperShoes : runner.jumpHeightNormal;
  const RayHit below = Physics::Raycast(position + glm::vec3(0, 1, 0), {0, -1, 0}, jumpHeight);

  // The chaser jumps as far as the runner, but not as high, because it would hide the street.
  const float takeOffSpeed = 0.7f * runner.CalculateJumpVerticalSpeed(runner.jumpHeightNormal);
  const float ownJumpHeight = takeOffSpeed * takeOffSpeed / (2 * gravity);
  const float lift = std::max(position.y - runner.lastGroundedY, 0.0f);
  float y = position.y - lift * (1 - ownJumpHeight / jumpHeight);
  if (below) y = std::max(y, below.point.y);

  // The chaser can't follow a runner who flies, passes through obstacles, or is on a float, which has no room for two.
  // `transitionFromHeight` is set one frame after a flight ends, so the runner's height has to be checked as well.
  const bool isFlying = Running::Instance()->transitionFromHeight || lift > 1.2f * runner.jumpHeightSuperShoes;
  const bool isAfloat = below && below.collider->object().name == "float";
  if (!runner.characterController()->collides || isFlying || isAfloat)
    return {position.x, runner.streetY(), position.z, 0};

  constexpr float onRoof = 6, onStairs = 12;
  const bool isOnRoof = below && std::min(below.point.y, runner.lastGroundedY) > runner.streetY() + 1;
  float clearance = sideDistance;
  if (isOnRoof || runner.isInsideUnderpass() || runner.isInOneway()) clearance = onRoof;
  if (runner.isStairing()) clearance = onStairs;  // any closer, the chaser would hide the runner
  return {position.x, y, position.z, clearance};
}

/// The chaser keeps to the runner's trail, where it always has ground to run on and a free way. Where it can't follow,
/// it falls back until it is out of sight, and later closes in from there.
void Boss::LateStep() {
  if (!character_) return;
  path_.Add(CurrentSample());
  extraDistance_.Update();
  lagDistance_.Update();
  const float runnerZ = character_->object().position().z;
  const PathHistory::Sample sample = path_.At(runnerZ - FollowDistance());
  const float behind = std::min(runnerZ - sample.z, distanceToCharacterMax);
  if (behind > FollowDistance() + 0.1f) {
    lagDistance_.value += behind - FollowDistance();
    lagDistance_.valueSpeed = 0;
  }
  x_.target = side_ * sample.clearance;
  x_.Update();
  extraDistance_.target = std::clamp(6 * (sideDistance - std::abs(x_.value)), 0.0f, 12.0f);  // doesn't hide the runner
  const float lookAhead = game_->currentSpeed() * lastGroundedSmoothTime;  // because smoothing delays `y_`
  y_ = SmoothDamp(y_, path_.At(sample.z + lookAhead).y, verticalSpeed_, lastGroundedSmoothTime, clock.frameTime);
  // The chaser's x comes from a little farther along the trail, so that a chaser close to the runner changes lane at
  // the same time.
  object().SetPosition({path_.At(sample.z + distanceToCharacterMin).x + x_.value, y_, runnerZ - behind});
}

/// A visible chaser doesn't leap to its new distance, but runs there.
void Boss::Restart(bool closeToCharacter) {
  StopRoutines();
  isClose_ = closeToCharacter;
  const float before = std::exchange(distance_, closeToCharacter ? distanceToCharacterMin : distanceToCharacterMax);
  if (isShowing_) lagDistance_.value += before - distance_;
}

void Boss::PlayIntro() { game_->topMenu->EnemyStopped().Add(this, &Boss::Run); }
void Boss::Run() {
  game_->topMenu->EnemyStopped().Remove(this, &Boss::Run);
  if (!character_->isStumbling) return;  // the intro is over, and the chaser is already falling back
  isClose_ = false;
  CatchUp(catchUpDuration);
}

// ---- closing in and falling back

void Boss::CatchUp(float duration) {
  if (isClose_) return;
  if (!isShowing_) {
    distance_ = distanceToCharacterMax;  // may still be small after a revive
    if (!character_->isStairing()) {     // from a roof that the runner has left, it would run into the camera
      path_.Lower(CurrentSample());
      y_ = std::min(y_, path_.At(object().position().z).y);
      LateStep();  // if the runner has crashed, there won't be another one
    }
  }
  ShowEnemies(true);
  StopRoutines();
  guardAnimation->CrossFade(PickClip(defaultAnimations.catchupGuard), 0.2f);
  guardAnimation->QueueCrossFade(PickClip(defaultAnimations.runGuard), 0.2f);
  if (sound_) {
    sound_->SetSample(random.Below(sound_->sample()));
    sound_->SetVolume(0);
    sound_->Play();
    sound_->SetPitch(random.From(0.9f).UpTo(1.05f));
  }
  isClose_ = true;
  Start(ChangeDistance(distanceToCharacterMin, duration));
}

void Boss::ResetCatchUp(float duration) {
  if (!std::exchange(isClose_, false)) return;
  Start(FallBack(duration));
}

Routine Boss::FallBack(float duration) {
  co_await ChangeDistance(distanceToCharacterMax, duration);
  co_await Seconds(duration);
  MuteProximityLoop();
  if (!game_->isDead) ShowEnemies(false);
}

Routine Boss::ChangeDistance(float to, float duration) {
  return myTween::To(duration,
                     [this, from = distance_, to](float progress) { distance_ = SmoothStep(from, to, progress); });
}

void Boss::ShowEnemies(bool visible) {
  isShowing_ = visible;
  hasCaughtRunner_ = false;
  for (const Ref<Object>& each : renderedObjects_)
    if (each) each->SetActive(visible);
}

void Boss::ResetModelRootPosition() {
  for (std::size_t i = 0; i < enemies.size(); ++i) {
    enemies[i]->SetLocalPosition(initialPositions_[i]);
    enemies[i]->SetLocalRotation({1, 0, 0, 0});
  }
}

void Boss::MuteProximityLoop() {
  if (sound_) sound_->Stop();
}

void Boss::HandleOnPauseChange(bool pause) {
  if (!sound_) return;
  if (pause) {
    if (!sound_->IsPlaying()) return;
    sound_->Pause();
    soundPaused_ = true;
  } else if (std::exchange(soundPaused_, false)) {
    sound_->Play();
  }
}

// ---- the chaser copies what the runner did

const std::string& Boss::PickClip(const std::vector<Asset<Clip>>& clips) const {
  static const std::string none;
  return clips.empty() ? none : random.OneOf(clips)->name;
}

void Boss::OnJump() {
  if (distance_ <= distanceToCharacterMin) TasksManager::Instance().PlayerDidThis(TaskTarget::GuardJump, 1);
  Start(JumpAfter(FollowDistance() / game_->currentSpeed()));
}
Routine Boss::JumpAfter(float seconds) {
  co_await Seconds(seconds);
  guardAnimation->CrossFade(PickClip(defaultAnimations.jumpGuard), 0.15f);
  guardAnimation->QueueCrossFade(PickClip(defaultAnimations.runGuard), 0.2f);
}

/// The chaser rolls under a low obstacle.
void Boss::OnRoll() {
  const std::string& clip = PickClip(defaultAnimations.rollGuard);
  if (ClipState* roll = guardAnimation->State(clip)) {
    roll->SetTime(0);
    roll->SetSpeed(1);
  }
  guardAnimation->CrossFade(clip, 0.1f);
  guardAnimation->QueueCrossFade(PickClip(defaultAnimations.runGuard), 0.2f);
}

void Boss::OnChangeTrack(OnChangeTrackDirection direction) {
  side_ = direction == OnChangeTrackDirection::Left ? 1 : -1;  // the side from which the runner has come
  if (hasCaughtRunner_) return;
  if (character_->characterController()->Grounded()) {
    const bool left = direction == OnChangeTrackDirection::Left;
    const std::string& clip = PickClip(left ? defaultAnimations.dodgeLeftGuard : defaultAnimations.dodgeRigthGuard);
    if (ClipState* dodge = guardAnimation->State(clip)) dodge->SetSpeed(game_->NormalizedGameSpeed());
    guardAnimation->CrossFade(clip, 0.1f);
  }
  if (!character_->IsInTheAir()) guardAnimation->QueueCrossFade(PickClip(defaultAnimations.runGuard), 0.1f);
}

// ---- the end of a run

void Boss::CatchPlayer(ClipPlayer& characterAnimation) {
  if (game_->IsOffTheTrack()) return;
  MuteProximityLoop();
  StopRoutines();
  hasCaughtRunner_ = true;
  std::vector<const CatchAnimationSet*> fitting;
  const bool debugging =
      debugCatchAnimationToPlay >= 0 && debugCatchAnimationToPlay < static_cast<int>(caughtSets.size());
  for (const CatchAnimationSet& set : caughtSets) {
    const ClipState* death = characterAnimation.State(set.death->name);
    if (!debugging && death && death->enabled()) fitting.push_back(&set);
  }
  if (debugging) fitting.push_back(&caughtSets[static_cast<std::size_t>(debugCatchAnimationToPlay)]);
  if (fitting.empty()) return ShowEnemies(false);

  const CatchAnimationSet& chosen = *random.OneOf(fitting);
  guardAnimation->CrossFade(chosen.guard->name, 0.2f);
  const float seconds = chosen.catchAvatarAnimationPlayOffset / 25;
  OnCatchPlayer(chosen.avatar->name, seconds, chosen.waitTimeBeforeScreen);
  Start(MakeRoom(seconds));
  Start(MoveEnemies(seconds, glm::vec3(0)));
}

/// Moves the runner away from an obstacle on the left or right, because the chaser needs room to the runner's left. The
/// runner stays on the street, and can continue from there after a revive.
Routine Boss::MakeRoom(float duration) {
  constexpr float toTheLeft = 9, toTheRight = 6, height = 5;
  const Ref<Object> runner = character_->object();
  const auto missingRoom = [&](float side, float needed) {
    float room = needed;
    for (const float behind : {0, 4}) {  // a single ray could pass between two wagons
      const glm::vec3 from = runner->position() + glm::vec3(0, height, -behind);
      if (const RayHit beside = Physics::Raycast(from, {side, 0, 0}, needed)) room = std::min(room, beside.distance);
    }
    return needed - room;
  };
  const TrackController& track = *TrackController::Instance();
  const float outerLane = track.GetPosition(track.GetTrackX(track.NumberOfTracks() - 1), 0).x;
  const float x = runner->position().x, maxX = std::max(std::abs(x), outerLane);
  const float offset = std::clamp(x + missingRoom(-1, toTheLeft) - missingRoom(1, toTheRight), -maxX, maxX) - x;
  float moved = 0;
  co_await myTween::To(duration, [&](float progress) {
    const float next = SmoothStep(0, offset, progress);
    runner->SetPosition(runner->position() + glm::vec3(next - moved, 0, 0));
    moved = next;
  });
}

void Boss::FallIntoWater() {
  MuteProximityLoop();
  Start(Drown());
}

Routine Boss::Drown() {
  ++GameStats::Instance().guardFallWater;
  co_await MoveEnemies(0.5f, {0, 0, -5});
  guardAnimation->Play("FallIntoWater");
}

/// Moves the chaser and its companions to the runner's position plus `offset`.
Routine Boss::MoveEnemies(float duration, glm::vec3 offset) {
  return myTween::To(duration, [this, offset](float progress) {
    const glm::vec3 to = character_->object().position() + offset;
    const float factor = LerpFactor(progress, clock.frameTime);
    for (const Ref<Object>& enemy : enemies) enemy->SetPosition(Lerp(enemy->position(), to, factor));
  });
}

}  // namespace play
