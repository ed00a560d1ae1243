/*
 * Places figures by a table with one row per kind of anchor, and attaches a touch target to a
 * figure's right hand. The scaler sets position and tilt once at the start; later only the tilt
 * can be repeated, through lookAtCamera. The touch target stays inactive until Enable() moves it
 * to the hand bone.
 */
#include "game/reserve/menu_models.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/draw/camera.h"
#include "engine/widgets/root.h"
#include "game/presentation/models/character_model.h"

namespace play {

DEFINE(CharacterScaler)
DEFINE(RightHandCollider)

namespace {

struct Placement {
  float x, y;
  float nearer;       // z is the screen's height minus this
  float tiltDivisor;  // 0: no tilt
};

Placement PlacementOf(ScaleAnchorType anchor, int height) {
  switch (anchor) {
    // The height is halved as an integer: 1280 gives y = 640 - 230 = 410.
    case ScaleAnchorType::GameOverAnchor: return {-70, static_cast<float>(height / 2 - 230), 720, 32};
    case ScaleAnchorType::TutorialPupupAnchor: return {0, -50, 600, 0};
    // Here `nearer` equals the height, so z is 0 on every screen.
    case ScaleAnchorType::CelebrationPopupAnchor: return {0, 0, static_cast<float>(height), 0};
    case ScaleAnchorType::BondSystemAnchor: return {0, 0, 412, 0};
    case ScaleAnchorType::LevelupAnchor: return {0, -50, 1600, 0};
    default: return {0, 30, 900, 56};
  }
}

}  // namespace

void CharacterScaler::Started() {
  const Root* root = Root::Of(object());
  if (!root) return LogWarning("This figure isn't below a Root, so it stays where it is.", this);
  const Placement placement = PlacementOf(anchorType_, root->height());
  object().SetLocalPosition({placement.x, placement.y, static_cast<float>(root->height()) - placement.nearer});
  Tilt();
}

void CharacterScaler::Step() {
  // Clearing the flag while reading it makes one request cause one tilt.
  if (std::exchange(lookAtCamera, false)) Tilt();
}

void CharacterScaler::Tilt() {
  const Root* root = Root::Of(object());
  if (!root) return;
  const float divisor = PlacementOf(anchorType_, root->height()).tiltDivisor;
  // A height of 1280 with divisor 56 gives -(560 / 56 + 5) = -15. Divisor 0 has to be caught
  // before the division.
  object().SetLocalAngles({divisor != 0 ? -(static_cast<float>(root->height() - 720) / divisor + 5) : 0.0f, 0, 0});
}

void RightHandCollider::Created() { object().SetActive(false); }

void RightHandCollider::Enable() {
  object().SetActive(true);
  // The local values below are relative to the bone, so the parent is set first.
  object().SetParent(characterModel_->BoneRightHand());
  object().SetLocalPosition({0.8f, 0, 0});
  object().SetLocalRotation({1, 0, 0, 0});
  object().SetLocalScale(1);
}

void RightHandCollider::Pressed(bool down) {
  if (down) OnHi5Pressed();
  else OnHi5Released();
}

}  // namespace play
