#include "game/presentation/models/droppable_model.h"

#include <algorithm>
#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/draw/renderer.h"
#include "engine/physics/physics.h"
#include "game/run/game.h"
#include "game/run/runner/character.h"

namespace play {

DEFINE(DroppableModel)

/// A model of several parts has no renderer of its own. Then its object is switched on and off.
bool DroppableModel::IsVisible() const {
  const Renderer* renderer = Get<Renderer>();
  return renderer ? renderer->enabled() : object().active();
}
void DroppableModel::SetVisible(bool visible) {
  if (Renderer* renderer = Get<Renderer>()) renderer->SetEnabled(visible);
  else object().SetActive(visible);
}

void DroppableModel::Show() {
  if (motion_ != Motion::None) {
    object().SetLocalPosition(homePosition_);
    object().SetLocalRotation(homeRotation_);
  }
  motion_ = Motion::None;
  SetEnabled(false);
  SetVisible(true);
}

void DroppableModel::Hide() {
  Show();  // in its usual place the next time
  SetVisible(false);
}

void DroppableModel::Drop() {
  constexpr float maxHeight = 100;
  if (!IsVisible() || motion_ == Motion::Falls) return;
  if (!Game::Instance() || !Game::Instance()->IsInGame()) return Hide();  // not onto the menu's stage
  Show();
  homePosition_ = object().localPosition();
  homeRotation_ = object().localRotation();
  position_ = object().position();
  rotation_ = object().rotation();
  speed_ = {0, 0, Game::Instance()->currentLevelSpeed};
  const RayHit ground = Physics::Raycast(position_ + glm::vec3(0, 1, 0), {0, -1, 0}, maxHeight);
  groundY_ = ground ? ground.point.y : position_.y - maxHeight;
  heightAtRunner_ = position_.y - Character::Instance()->object().position().y;
  angle_ = 0;
  motion_ = Motion::Falls;
  SetEnabled(true);
}

void DroppableModel::CatchUp() {
  if (IsVisible() && motion_ != Motion::Falls) return;
  Show();
  motion_ = Motion::ComesBack;
  elapsed_ = 0;
  SetEnabled(true);
  ComeBack();
}

/// After the runner's clips, because they move the model, too.
void DroppableModel::LateStep() {
  if (motion_ == Motion::Falls) Fall();
  else ComeBack();
}

void DroppableModel::Fall() {
  constexpr float gravity = 200, braking = 700, degreesEachSecond = 400, outOfSight = 55;
  speed_.y -= gravity * clock.frameTime;
  speed_.z = std::max(speed_.z - braking * clock.frameTime, 0.0f);
  position_ += speed_ * clock.frameTime;
  // A runner who dives would leave it above, where it would fly into the camera.
  position_.y = std::min(position_.y, Character::Instance()->object().position().y + heightAtRunner_);
  if (position_.y > groundY_) angle_ -= degreesEachSecond * clock.frameTime;
  else position_.y = groundY_;
  object().SetPosition(position_);
  object().SetRotation(Euler({angle_, 0, 0}) * rotation_);
  if (std::abs(Character::Instance()->z - position_.z) >= outOfSight) Hide();
}

void DroppableModel::ComeBack() {
  constexpr float seconds = 0.2f;
  constexpr glm::vec3 behind{0, -6, -36};
  elapsed_ += clock.frameTime;
  object().SetLocalPosition(homePosition_ + behind * SmoothStep(1, 0, std::min(elapsed_ / seconds, 1.0f)));
  if (elapsed_ >= seconds) Show();
}

}  // namespace play
