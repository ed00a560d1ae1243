/*
 * Implements steps of a sequence that a PointsManager drives. OnStart chooses a clip and sets a
 * countdown, OnUpdate runs it down with the frame time, and most steps then call GoToNextPoint
 * themselves. The countdowns come from the clip's length and not from the player, so a sequence
 * goes on even if TargetAnim is null. Steps that move the actor tidy up its position in OnEnd.
 */
#include "game/presentation/runner/animation_points.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/motion/clip_player.h"
#include "game/data/characters.h"
#include "game/presentation/models/character_model.h"
#include "game/profile/player_info.h"
#include "game/run/runner/character.h"
#include "game/track/waypoints/point_animation_ctrl.h"
#include "game/track/waypoints/points_manager.h"

namespace play::points {

DEFINE(CreateCharacter)
DEFINE(Sample)
DEFINE(PlayerAvatarAnimation)
DEFINE(IdelLoopRandomAnimation)
DEFINE(MoveRandomAnimation)
DEFINE(MoveAnimation)

namespace {

constexpr int loadingFrames = 10;

}  // namespace

// ---- CreateCharacter

void CreateCharacter::OnStart(PointsManager& manager) {
  remainingFrames_ = loadingFrames;
  InitializeModel(manager);
}

bool CreateCharacter::OnUpdate(PointsManager& manager) {
  // The test comes before the countdown: with 10 loading frames, ten updates count down to 0 and
  // the eleventh goes to the next step.
  if (remainingFrames_ > 0) --remainingFrames_;
  else manager.GoToNextPoint();
  return false;
}

void CreateCharacter::InitializeModel(PointsManager& manager) const {
  const auto own = static_cast<CharacterType>(PlayerInfo::Instance().currentCharacter());
  const auto& shown = PointsManager::hasShowedModels();
  std::vector<std::size_t> valid;
  // Indices are collected instead of names, because the chosen index also selects the outfit.
  for (std::size_t i = 0; i < characterName.size(); ++i)
    if (characterName[i] != Characters::characterData().at(own).modelName &&
        !std::ranges::count(shown, characterName[i]))
      valid.push_back(i);
  // Then no character is made, but the countdown still runs and the sequence continues.
  if (valid.empty()) return LogError("No one valid characterName", this);
  const std::size_t chosen = random.OneOf(valid);
  // The list of outfits may be shorter than the list of names. With three names and two outfits,
  // the third name gets outfit 0.
  manager.InitializeCharacterModel(characterName[chosen],
                                   chosen < characterThemeId.size() ? characterThemeId[chosen] : 0);
}

// ---- Sample

void Sample::OnStart(PointsManager& manager) {
  if (idelClip && manager.TargetAnim()) manager.TargetAnim()->Sample(idelClip, frame);
}
bool Sample::OnUpdate(PointsManager& manager) {
  manager.GoToNextPoint();
  return false;
}

// ---- PlayerAvatarAnimation

CharacterModel* PlayerAvatarAnimation::Model() {
  // The model is looked up once and then kept, so OnEnd stops the same figure that OnStart
  // started.
  if (!characterModel) characterModel = Character::Instance()->characterModel;
  return characterModel.get();
}
void PlayerAvatarAnimation::OnStart(PointsManager&) { Model()->StartIdleAnimations(); }
void PlayerAvatarAnimation::OnEnd(PointsManager&) { Model()->StopIdleAnimations(); }

// ---- IdelLoopRandomAnimation

void IdelLoopRandomAnimation::OnStart(PointsManager& manager) {
  // The list must not be empty, since the index is taken modulo its size.
  const int count = static_cast<int>(randomClip.size());
  int next = random.Below(count);
  // If the last clip comes up again, its neighbour is taken. With three clips and index 2
  // repeated, (2 + 1) % 3 gives 0. A list with a single clip has no neighbour and plays it again.
  if (randomClip[static_cast<std::size_t>(next)] == clip_) next = (next + 1) % count;
  clip_ = randomClip[static_cast<std::size_t>(next)];
  remainingTime_ = clip_->length;
  PointAnimationCtrl* player = manager.TargetAnim();
  if (ClipState* state = player ? player->Item(clip_->name) : nullptr) {
    // The clip may have played in an earlier round, so it is rewound.
    state->SetTime(0);
    player->Play(clip_->name);
  }
}

bool IdelLoopRandomAnimation::OnUpdate(PointsManager& manager) {
  // OnStart serves as the restart: it picks the next clip and sets a new countdown. This step
  // never moves on by itself.
  if (remainingTime_ > 0) remainingTime_ -= clock.frameTime;
  else OnStart(manager);
  return false;
}

// ---- MoveRandomAnimation

void MoveRandomAnimation::OnStart(PointsManager& manager) {
  startPosition_ = manager.object().position();
  const Asset<Clip>& clip = random.OneOf(clipNames);
  if (manager.TargetAnim()) manager.TargetAnim()->CrossFade(clip->name, 0.2f);
  remainingTime_ = clip->length;
}

bool MoveRandomAnimation::OnUpdate(PointsManager& manager) {
  manager.SetPositionAccordingRefrence(startPosition_);
  manager.RotatoToPoint();
  if (remainingTime_ > 0) remainingTime_ -= clock.frameTime;
  else manager.GoToNextPoint();
  return true;
}

void MoveRandomAnimation::OnEnd(PointsManager& manager) { manager.ResetRefrence(); }

// ---- MoveAnimation

void MoveAnimation::OnStart(PointsManager& manager) {
  if (PointAnimationCtrl* player = manager.TargetAnim()) {
    player->SetSpeed(clip->name, speed);
    player->CrossFade(clip->name, 0.15f);
  }
  // `speed` must be above 0, because the times are divided by it. For a clip of 2 seconds with 30
  // frames a second, speed 2 and `frame` 15, the step lasts 1 second and `standTime` is 0.25. With
  // `front`, the actor then moves for the last 0.75 seconds, and covers a distance of 3 at a speed
  // of 4.
  remainingTime_ = clip->length / speed;
  const float standTime = frame / clip->frameRate / speed;
  moveTime_ = front ? remainingTime_ - standTime : standTime;
  // With `front`, a `frame` at the clip's end leaves no time to move. The test avoids dividing by
  // zero, and OnEnd still puts the actor in its place.
  moveSpeed_ = moveTime_ > 0 ? manager.GetDistanceToTarget() / moveTime_ : 0;
}

bool MoveAnimation::OnUpdate(PointsManager& manager) {
  if (remainingTime_ <= 0) {
    manager.GoToNextPoint();
    return true;
  }
  remainingTime_ -= clock.frameTime;
  if (animationDrive) return false;
  if (front ? remainingTime_ < moveTime_ : remainingTime_ > moveTime_) {
    manager.RotatoToPoint();
    manager.Move(moveSpeed_ * clock.frameTime);
  }
  return true;
}

// Frame times rarely add up to exactly the planned time, so the actor is set to the place itself
// at the end.
void MoveAnimation::OnEnd(PointsManager& manager) { manager.SetTransformTo(object()); }

}  // namespace play::points
