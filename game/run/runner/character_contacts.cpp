#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/object.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/capsule_collider.h"
#include "engine/physics/character_controller.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/run/game.h"
#include "game/run/layers.h"
#include "game/run/runner/boss.h"
#include "game/run/runner/character.h"
#include "game/run/states/mine_car.h"
#include "game/track/laying/track_controller.h"
#include "game/track/obstacles/i_touch_by_character.h"
#include "game/track/obstacles/wall.h"
#include "game/track/pickups/i_pickup.h"
#include "game/track/powerups/helmet.h"

namespace play {

namespace {

enum class HitSection { Low, Middle, High };  // where the runner has hit something, along one axis

ObstacleType ObstacleTypeByTag(std::string_view tag) {
  if (tag == "RollBarrier") return ObstacleType::RollBarrier;
  if (tag == "JumpBarrier") return ObstacleType::JumpBarrier;
  if (tag == "JumpHighBarrier") return ObstacleType::JumpHighBarrier;
  return ObstacleType::None;
}

CriticalHitType CriticalHitByTag(std::string_view tag) {
  static constexpr std::pair<std::string_view, CriticalHitType> hits[] = {
      {"HitTrain", CriticalHitType::Train},
      {"HitBarrier", CriticalHitType::Barrier},
      {"HitMovingTrain", CriticalHitType::MovingTrain},
      {"FallIntoWater", CriticalHitType::FallIntoWater},
      {"HitBus", CriticalHitType::Bus},
      {"HitMovingBus", CriticalHitType::MovingBus},
      {"HitCar", CriticalHitType::Car},
      {"HitMovingCar", CriticalHitType::MovingCar},
      {"HitFlowerBed", CriticalHitType::FlowerBed},
      {"HitB1Wall", CriticalHitType::HitB1Wall}};
  for (const auto& [known, type] : hits)
    if (known == tag) return type;
  return CriticalHitType::None;
}

/// The name under which a stumble is reported. All parts of a train have the same name.
const std::string& StumbleNameOf(const Collider& other) {
  static const std::string train = "collider stumble";
  const std::string& tag = other.object().tag;
  return tag == "HitMovingTrain" || tag == "HitTrain" ? train : other.object().name;
}

float SurfaceOf(const Collider& water) { return water.Bounds().high().y; }

/// In the mine, the only way on is through the portals and over the launch pads. So if the runner touches one of them
/// in a crash, it takes effect after the revive.
Routine PickUpAfterRevive(Ref<IPickup> pickup) {
  co_await Until([] { return !Game::Instance()->isDead || !MineCar::HasRunner(); });
  if (MineCar::HasRunner()) Character::Instance()->NotifyPickup(pickup.get());
}

// ---- where the runner has hit an obstacle

/// Low is the left side of the obstacle, High the right side.
HitSection ImpactX(const Bounds& body, const Bounds& obstacle, float trackWidth) {
  const float middle =
      (std::max(body.low().x, obstacle.low().x) + std::min(body.high().x, obstacle.high().x)) / 2 - obstacle.low().x;
  const float corner = 0.33f * trackWidth;
  if (middle > obstacle.size().x - corner) return HitSection::High;
  return middle >= corner ? HitSection::Middle : HitSection::Low;
}

/// Low is the lower third of the runner's body, High the upper third.
HitSection ImpactY(const Bounds& body, const Bounds& obstacle) {
  const float middle = (std::max(body.low().y, obstacle.low().y) + std::min(body.high().y, obstacle.high().y)) / 2;
  const float height = (middle - body.low().y) / body.size().y;
  return height < 0.33f ? HitSection::Low : height < 0.66f ? HitSection::Middle : HitSection::High;
}

/// Low is the front of the obstacle, High the back. A short obstacle has no Middle.
HitSection ImpactZ(float z, const Bounds& obstacle, float cornerTolerance) {
  const float depth = obstacle.size().z, back = depth > 30 ? cornerTolerance : depth / 2;
  if (z > obstacle.high().z - back) return HitSection::High;
  return z >= obstacle.low().z + cornerTolerance ? HitSection::Middle : HitSection::Low;
}

}  // namespace

// ---- what happens at each contact

void Character::OnCharacterColliderEnter(Collider& other) {
  if (!Game::Instance()->IsInGame() || EnterZone(other)) return;
  const Layers& layers = Layers::Instance();
  const Object& thing = other.object();
  if (stopColliding || thing.layer == layers.KeepOnHelmet || PickUpOrTouch(other)) return;
  if (thing.layer == layers.Default) {
    if (!other.trigger) return;
    if (controller_->Grounded()) IsGrounded.Set(true);
    if (const ObstacleType type = ObstacleTypeByTag(thing.tag); type != ObstacleType::None && !HasCrashed()) {
      lastObstacleTriggerType_ = type;
      lastObstacleTriggerTrackIndex_ = trackIndex;
    }
  } else if (!other.trigger) {
    RunInto(other);
  } else if (controller_->collides) {
    EnterTrigger(other);
  }
}

bool Character::EnterZone(Collider& other) {
  const std::string& tag = other.object().tag;
  if (tag == "Underpass") {
    underpass_.Enter(other);
  } else if (tag == "Lomtra") {
    lomtra_.Enter(other);
    lomtraMinY_ = other.Bounds().low().y;
    lomtraMaxY_ = other.Bounds().high().y - 17;  // the trigger ends 17 above the ceiling, so that no jump leaves it
  } else if (tag == "OneWay" && !Game::Instance()->IsInFlypackMode()) {
    oneway_.Enter(other);
    onewayLane_ = static_cast<int>(std::floor(other.Bounds().center.x / 20)) + 1;
  } else if (tag == "Speedup") {
    speedup_.Enter(other);
    if (!Game::Instance()->isDead) Game::Instance()->StartSpeedUp();
  } else {
    return false;
  }
  return true;
}

bool Character::PickUpOrTouch(Collider& other) {
  const Object& thing = other.object();
  if (IPickup* pickup = thing.GetBelow<IPickup>()) {
    NotifyPickup(pickup);
    if (pickup->canPickup() && MineCar::HasRunner() && Game::Instance()->isDead)
      pickup->Start(PickUpAfterRevive(pickup));
  } else if (auto* touched = thing.GetBelow<ITouchByCharacter>()) {
    touched->BeTouched();
  } else if (Wall* wall = thing.GetBelow<Wall>()) {
    walls_[wall->swipeDir == SwipeDir::Left ? 0 : 1] = wall;
    wall->OnTrigger();
  } else {
    return false;
  }
  return true;
}

void Character::EnterTrigger(Collider& other) {
  const std::string& name = other.object().name;
  if (name == "water") {
    FallIntoWater(other);
  } else if (name == "bush" || name == "powerbox") {
    HandleStumble(StumbleType::Bush, StumbleHorizontalHit::Center, StumbleVerticalHit::Lower, StumbleNameOf(other));
  } else {
    if (name == "HitB1Wall") lastHitTag_ = other.object().tag;
    HandleStumble(StumbleType::Normal, StumbleHorizontalHit::Center, StumbleVerticalHit::Middle, StumbleNameOf(other));
    if (name == "HitB1Wall") NotifyCriticalHit();
  }
}

void Character::RunInto(Collider& other) {
  const std::string& tag = lastHitTag_ = other.object().tag;
  const bool leftSide = tag == "HitLeftBoundSide", flies = Game::Instance()->IsOffTheTrack();
  if (flies || (!leftSide && tag != "HitRightBoundSide")) return HitSolid(other);
  ChangeTrack(leftSide ? 1 : -1, 0.2f);
  forceToOneway_ = true;
}

/// The runner's position when the runner reached the front of the obstacle, if that was during the last move; otherwise
/// the current position. By now, the runner may have fallen past the obstacle's edge.
glm::vec3 Character::HitPosition(const Bounds& body, const Bounds& obstacle) const {
  const float toFront = obstacle.low().z - body.extent.z - moveStart_.z;
  const glm::vec3 current = object().position();
  if (toFront < 0 || toFront >= intendedMove_.z) return current;
  glm::vec3 position = moveStart_ + intendedMove_ * (toFront / intendedMove_.z);
  position.y = std::max(position.y, std::min(moveStart_.y, current.y));  // the ground has stopped the fall
  return position;
}

void Character::BounceBack(Collider& from, float duration) {
  ForceChangeTrack(-trackMovement_, duration, false);
  bumpedInto_ = from;
}

/// Whether the runner has just bumped into something in the same lane. A ramp and its wagons stand in a row, so a
/// runner who bumps into one of them also touches the next.
bool Character::HasBumpedIntoRowOf(const Collider& other) const {
  constexpr float halfLane = 10;
  return bumpedInto_ && std::abs(bumpedInto_->Bounds().center.x - other.Bounds().center.x) < halfLane;
}

/// Whether the runner has got over the obstacle and only seems to touch it. Contacts are looked for on a straight line
/// from the last position to the current one. In a long frame, this line may cut the edge of a roof that the runner has
/// reached by a ramp, or has landed on and left again.
bool Character::HasCleared(const Bounds& body, const Bounds& obstacle) const {
  constexpr float tolerance = 0.1f;  // a ramp ends this far above its roof
  const float roof = obstacle.high().y - tolerance;
  if (IsGrounded() && controller_->Grounded()) return object().position().y > roof;
  const float toFront = std::max(obstacle.low().z - body.extent.z - moveStart_.z, 0.0f);
  return trackMovement_ == 0 && toFront < intendedMove_.z &&
         moveStart_.y + intendedMove_.y * toFront / intendedMove_.z > roof;
}

void Character::HitSolid(Collider& other) {
  if (!controller_->collides) return;  // a movement state takes the runner through all obstacles
  const Bounds obstacle = other.Bounds();
  Bounds body = characterCollider->Bounds();
  if (HasCleared(body, obstacle)) return;
  const bool sameBump = HasBumpedIntoRowOf(other);
  if (sameBump && static_cast<float>(trackMovement_) * (obstacle.center.x - object().position().x) < 0)
    return;  // the runner is on the way back, and only brushes it again
  const glm::vec3 hitPosition = HitPosition(body, obstacle);
  body.center += hitPosition - object().position();
  const HitSection side = ImpactX(body, obstacle, ColliderTrackWidth);
  const HitSection height = ImpactY(body, obstacle);
  const HitSection depth = ImpactZ(hitPosition.z, obstacle, stumbleCornerTolerance);
  const bool movesTowards =
      hitPosition.x == obstacle.center.x || trackMovement_ == (hitPosition.x < obstacle.center.x ? 1 : -1);
  const auto stumble = [&](StumbleHorizontalHit where, StumbleVerticalHit how) {
    HandleStumble(StumbleType::Normal, where, how, StumbleNameOf(other));
  };

  // The side of an obstacle sends the runner back to the last lane.
  if (depth == HitSection::Middle || (depth == HitSection::Low && movesTowards && body.center.z >= obstacle.low().z)) {
    if (trackMovement_ != 0) BounceBack(other, TrackController::Instance()->IsRunningOnTutorialTrack ? 0.2f : 0.5f);
    if (side == HitSection::High && !sameBump) stumble(StumbleHorizontalHit::Right, StumbleVerticalHit::Middle);
    if (side == HitSection::Low && !sameBump) stumble(StumbleHorizontalHit::Left, StumbleVerticalHit::Middle);
    return;
  }

  const bool bounceOnly = other.object().layer == Layers::Instance().HitBounceOnly;
  const bool movingTrain = other.object().tag == "HitMovingTrain";
  // The runner has hit a corner during a change of lane.
  if (side != HitSection::Middle && trackMovement_ != 0) {
    const bool runsIntoFront = depth == HitSection::Low && movesTowards;
    if (runsIntoFront && movingTrain) {
      HitByTrainSequence();
      NotifyCriticalHit();
    } else if (runsIntoFront && bounceOnly) {
      stumble(StumbleHorizontalHit::Center, StumbleVerticalHit::Lower);
    } else if (runsIntoFront || bounceOnly) {
      BounceBack(other, 0.5f);
    } else {
      bumpedInto_ = other;  // the runner may still get past it
    }
    if (!sameBump && !Game::Instance()->isDead)
      stumble(side == HitSection::High ? StumbleHorizontalHit::RightCorner : StumbleHorizontalHit::LeftCorner,
              StumbleVerticalHit::Middle);
    return;
  }

  if (depth == HitSection::Low && height == HitSection::Low) {
    verticalSpeed = CalculateJumpVerticalSpeed(9);  // the runner trips over it
    stumble(StumbleHorizontalHit::Center, StumbleVerticalHit::Lower);
    return;
  }
  const bool hitsMiddle = depth == HitSection::Low && height == HitSection::Middle;
  if (depth == HitSection::Low && movingTrain) HitByTrainSequence();
  else stumble(StumbleHorizontalHit::Center, hitsMiddle ? StumbleVerticalHit::Middle : StumbleVerticalHit::Upper);
  NotifyCriticalHit();
}

/// When the runner has bounced back from a corner, the player may swipe towards it again. The runner is still touching
/// the obstacle, so there is no new OnCharacterColliderEnter, and this function has to react.
void Character::OnCharacterColliderStay(Collider& other) {
  constexpr float minBlockedTime = 0.1f;
  if (blockedTime_ < minBlockedTime || stopColliding || !Game::Instance()->IsInRunningMode()) return;
  if (Helmet::Instance().AbsorbsCrashes() && !Helmet::Instance().IsActive) return;  // the street will soon be cleared
  const Layers& layers = Layers::Instance();
  const int layer = other.object().layer;
  const bool isObstacle = !other.trigger && layer != layers.Default && layer != layers.KeepOnHelmet;
  const float toItsMiddle = other.Bounds().center.x - object().position().x;
  const bool getsPast = verticalSpeed > 0 || static_cast<float>(trackMovement_) * toItsMiddle < 0;
  if (!isObstacle || getsPast) return;
  blockedTime_ = 0;
  RunInto(other);
}

void Character::OnCharacterColliderExit(Collider& other) {
  const Object& thing = other.object();
  for (Zone* zone : {&underpass_, &lomtra_, &speedup_})
    if (zone->Leave(other)) return;
  if (oneway_.Leave(other)) {
    forceToOneway_ = isInOneway();
    return;
  }
  const ObstacleType type = ObstacleTypeByTag(thing.tag);
  if (type == lastObstacleTriggerType_ && lastObstacleTriggerTrackIndex_ == trackIndex) OnPassedObstacle(type);
  // After a crash, the contact ends only because the obstacle is removed.
  if (type == ObstacleType::RollBarrier && !HasCrashed()) OnRollGuard();
  if (auto* touched = thing.GetBelow<ITouchByCharacter>()) touched->Leave();
}

void Character::ResetOneway() {
  oneway_.Clear();
  forceToOneway_ = false;
}

void Character::NotifyPickup(IPickup* pickup) {
  if (pickup) pickup->NotifyPickup(pickupParticles_.get());
}

// ---- water

void Character::FallIntoWater(Collider& water) {
  lastHitTag_ = water.object().tag;
  if (allowWater) CharacterRendering::Instance()->SetPYFallIntoWaterPs(SurfaceOf(water));
  if (Helmet::Instance().AbsorbsCrashes()) {
    OnJumpIfHitByTrain();
  } else if (!OnFallIntoWater.empty()) {
    touchWater = true;
    OnFallIntoWater();
  }
  NotifyCriticalHit();
}

/// Makes a ripple at every fifth call.
void Character::OnWaterColliderStay(Collider& other) {
  const Game& game = *Game::Instance();
  if (!allowWater || !game.IsInGame() || game.isPaused() || game.isDead || MineCar::HasRunner()) return;
  if (!other.trigger || other.object().name != "water" || --contactsUntilRipple_ >= 0) return;
  contactsUntilRipple_ = 4;
  CharacterRendering::Instance()->ShowLianYiPs(SurfaceOf(other) + 0.3f);
}

// ---- walls

Wall* Character::CanWallWithSwipeDir(SwipeDir dir) const {
  Wall* wall = walls_[dir == SwipeDir::Left ? 0 : 1].get();
  if (!wall) return nullptr;
  const glm::vec3 distance = glm::abs(object().position() - wall->Bounds().center), extent = wall->Bounds().extent;
  return distance.x <= extent.x && distance.y <= extent.y && distance.z <= extent.z ? wall : nullptr;
}

void Character::WallEndWithSwipeDir(SwipeDir dir) {
  if (dir == SwipeDir::Left) walls_[0] = nullptr;
  walls_[1] = nullptr;
}

void Character::ResetWalls() {
  for (Ref<Wall>& wall : walls_) {
    if (wall) wall->bCollider->SetEnabled(true);
    wall = nullptr;
  }
}

// ---- stumbles and crashes

/// True from a crash until the runner runs again, or until a broken board has cleared the street.
bool Character::HasCrashed() const {
  const Game& game = *Game::Instance();
  const Helmet& board = Helmet::Instance();
  return game.isDead || game.GoingBackToCheckpoint() || (board.AbsorbsCrashes() && board.isInCooldown);
}

void Character::HandleStumble(StumbleType type, StumbleHorizontalHit horizontal, StumbleVerticalHit vertical,
                              const std::string& colliderName) {
  if (Game::Instance()->IsOffTheTrack()) return;
  OnStumble(type, horizontal, vertical, colliderName);
  StartStumble();
}

void Character::StartStumble() {
  isStumbling = newIsInStumbling = true;
  Boss& boss = *Boss::Instance();
  if (!TrackController::Instance()->IsRunningOnTutorialTrack && !MineCar::HasRunner()) boss.CatchUp();
  // The routine runs on the chaser, because each change of lane stops all routines of this component.
  boss.Stop(stumbleDecay_);
  stumbleDecay_ = boss.Start(StumbleDecay());
}

Routine Character::StumbleDecay() {
  co_await Seconds(0.5);
  newIsInStumbling = false;
  co_await Seconds(stumbleDecayTime - 0.5);
  StopStumble();
}

void Character::StopStumble() {
  Boss::Instance()->ResetCatchUp();
  isStumbling = newIsInStumbling = false;
}

void Character::NotifyCriticalHit() {
  lastObstacleTriggerType_ = ObstacleType::None;  // the runner hasn't passed the obstacle
  OnCriticalHit(CriticalHitByTag(lastHitTag_));
}

void Character::HitByTrainSequence() {
  if (Helmet::Instance().AbsorbsCrashes()) OnJumpIfHitByTrain();
  else OnHitByTrain();
}

}  // namespace play
