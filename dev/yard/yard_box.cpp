/*
 * Turns yard units into window pixels; drawing, tap tests and stories share AreaOnScreen, so what
 * is seen is also what can be hit.
 */
#include "dev/yard/yard_box.h"

#include "engine/core/fields.h"
#include "engine/device/overlay.h"
#include "engine/device/window.h"

namespace play {

DEFINE(YardBox)

namespace {

// Each axis has its own rate, so the yard fills the window and is stretched if that isn't 9 to 16.
glm::vec2 PixelsPerUnit() { return glm::vec2(window->size()) / glm::vec2(720, 1280); }

}  // namespace

glm::vec2 ToYard(glm::vec2 pixel) { return pixel / PixelsPerUnit(); }

Sight::Area YardBox::AreaOnScreen() const {
  const glm::vec2 rate = PixelsPerUnit(), middle = glm::vec2(object().position()) * rate, pixels = size * rate;
  // The position is the middle of the box: in a window of 720 by 1280, a box of 200 by 100 at
  // (360, 200) has its corner at (260, 1030).
  return {glm::vec2(middle.x, static_cast<float>(window->size().y) - middle.y) - pixels / 2.0f, pixels};
}

bool YardBox::Contains(glm::vec2 pixel) const {
  const Sight::Area area = AreaOnScreen();
  const glm::vec2 inside = pixel - area.corner;
  // The right and bottom edges don't belong to the box, so neighbours share no pixel.
  return inside.x >= 0 && inside.y >= 0 && inside.x < area.size.x && inside.y < area.size.y;
}

void YardBox::LateStep() {
  const Sight::Area area = AreaOnScreen();
  if (color.a > 0) overlay->Box(area.corner, area.size, color);
  if (text.empty()) return;
  const float height = textHeight * PixelsPerUnit().x;
  overlay->Text(area.middle() - Overlay::TextSize(text, height) / 2.0f, text, {1, 1, 1, 1}, height);
}

}  // namespace play
