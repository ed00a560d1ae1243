/*
 * Keeps a value within 0..1 and shows it through the length of the foreground and the place of the
 * thumb. Fingers go the opposite way: ValueAt turns a position into a value, and SetValue shows
 * and reports it. LateStep catches direct writes to the value, and a background that has moved or
 * changed its size.
 */
#include "engine/widgets/controls/bar.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/widgets/controls/pointer.h"

namespace play {

namespace {

bool IsVertical(FillFrom from) { return from == FillFrom::Bottom || from == FillFrom::Top; }
bool IsReversed(FillFrom from) { return from == FillFrom::Right || from == FillFrom::Top; }

}  // namespace

void Bar::SetValue(float newValue) {
  value = std::isfinite(newValue) ? glm::clamp(newValue, 0.0f, 1.0f) : 0;
  // Compares with the value last shown, not with the old `value`, so that LateStep can pass
  // `value` itself and still have the change shown and reported.
  if (value == lastValue_) return;
  ShowValue();
  changed(value);
}

// Shows the value without raising `changed`.
void Bar::Enabled() {
  value = std::isfinite(value) ? glm::clamp(value, 0.0f, 1.0f) : 0;
  ShowValue();
}

void Bar::LateStep() {
  if (value != lastValue_) SetValue(value);
  if (Thumb() && background && background->rectangle() != track_) ShowValue();
}

/// Null if the layout has no thumb: `thumb` is then the bar's own widget.
Widget* Bar::Thumb() const { return thumb && &thumb->object() != &object() ? thumb.get() : nullptr; }

void Bar::ShowValue() {
  lastValue_ = value;
  if (foreground) {
    foreground->fillFrom = fillFrom;
    foreground->ShortenTo(value);
  }
  Widget* const thumbWidget = Thumb();
  if (!thumbWidget || !background) return;
  const Object& thumbObject = thumbWidget->object();
  const Rectangle track = track_ = background->rectangle(),
                  thumbArea = thumbWidget->rectangle().Transformed(glm::inverse(background->object().Matrix()) *
                                                                   thumbObject.Matrix());
  // The thumb's middle stays half a thumb away from both ends. On a track from 0 to 200, a thumb
  // 40 wide has its middle between 20 and 180: value 0.25 puts it at 60, or at 140 if the bar
  // fills from the right.
  const glm::vec2 half = thumbArea.size() * 0.5f;
  const float position = IsReversed(fillFrom) ? 1 - value : value;
  const glm::vec2 middle = glm::mix(track.low + half, track.high - half, position);
  const glm::vec2 offset = IsVertical(fillFrom) ? glm::vec2(0, middle.y - thumbArea.center().y)
                                                : glm::vec2(middle.x - thumbArea.center().x, 0);
  const Object& space = background->object();
  // Subtracting the transformed origin leaves a pure shift in world space.
  thumbWidget->object().SetPosition(thumbObject.position() + space.ToWorld({offset, 0}) - space.ToWorld({0, 0, 0}));
}

// ---- fingers

float Bar::ValueAt(const glm::vec3& world) const {
  const Widget* track = background ? background.get() : Get<Widget>();
  if (!track) return value;
  const Rectangle trackArea = track->rectangle();
  const glm::vec2 half = Thumb() ? Thumb()->rectangle().size() * 0.5f : glm::vec2(0);
  // The inverse of ShowValue: with the same track and thumb, 60 gives (60 - 20) / 160 = 0.25. The
  // divisor is at least 1, for a thumb as long as its track. The result may lie outside 0..1,
  // which SetValue corrects.
  const glm::vec2 position = (glm::vec2(track->object().ToLocal(world)) - trackArea.low - half) /
                             glm::max(trackArea.size() - half * 2.0f, glm::vec2(1));
  const float along = IsVertical(fillFrom) ? position.y : position.x;
  return IsReversed(fillFrom) ? 1 - along : along;
}

void Bar::Pressed(bool down) {
  if (!down || !Running()) return;
  const glm::vec3& hit = Pointer::Current().hit;
  const Widget* thumbWidget = Thumb();
  // A finger on the thumb keeps its distance from the thumb's middle, so the thumb doesn't jump.
  // Elsewhere the offset is 0, and the thumb comes to the finger.
  grabOffset_ = thumbWidget && thumbWidget->rectangle().Contains(glm::vec2(thumbWidget->object().ToLocal(hit)))
                    ? value - ValueAt(hit)
                    : 0;
  SetValue(ValueAt(hit) + grabOffset_);
}

void Bar::Dragged(glm::vec2) {
  if (Running()) SetValue(ValueAt(Pointer::Current().hit) + grabOffset_);
}

DEFINE(Bar)

}  // namespace play
