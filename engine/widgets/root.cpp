/*
 * Turns the window's size into a height in units and a matching scale for the object, at creation
 * and after each resize, while width and pixel size are computed on request from that height and
 * the window's current size.
 */
#include "engine/widgets/root.h"

#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/device/window.h"
#include "engine/widgets/z_order.h"

namespace play {

void Root::Created() {
  zOrder->AddRoot(*this);
  window->resized.Add(this, &Root::Measure);
  Measure();
}

void Root::Measure() {
  const glm::vec2 screen(window->size());
  if (screen.x <= 0 || screen.y <= 0) return;  // keeps the last layout
  // Beyond this ratio, the width stays at 720 and the height grows: 1080 × 2400 pixels give 2400 /
  // (1080 / 720) = 1600 units.
  constexpr float tall = 1.7777778f;
  SetHeight(screen.y / screen.x <= tall ? designHeight
                                        : Truncate(screen.y / (screen.x / static_cast<float>(designWidth))));
}

void Root::SetHeight(int height) {
  height_ = std::max(height, 1);
  object().SetLocalScale(2 / static_cast<float>(height_));
  zOrder->UpdateLayout();
  resized();
}

float Root::width() const {
  const glm::vec2 screen(window->size());
  return screen.y > 0 ? static_cast<float>(height_) * screen.x / screen.y : static_cast<float>(designWidth);
}

float Root::pixelSize() const {
  return static_cast<float>(height_) / static_cast<float>(std::max(window->size().y, 1));
}

Root* Root::Of(const Object& object) { return object.GetAbove<Root>(true); }

DEFINE(Root)

}  // namespace play
