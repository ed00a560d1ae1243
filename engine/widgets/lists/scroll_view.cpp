/*
 * Moves a list along one axis by finger, bar, momentum or spring, and brings it back when it has
 * gone past an end. Every shift goes through MoveRelative, and FindLimits measures how far the
 * list is from its start and its end, so no scroll offset is stored. StartDrag, Drag and
 * FinishDrag follow one finger by its id. LateStep continues whichever applies first: measuring
 * the finger's speed, pulling with a spring, or gliding on momentum.
 */
#include "engine/widgets/lists/scroll_view.h"

#include <cmath>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/device/touches.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/lists/spring.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"
#include "engine/widgets/widget_bounds.h"

namespace play {

void ScrollView::Created() {
  if (!Get<TouchArea>()) object().Add<TouchArea>();
  if (bar) bar->changed.Add(this, &ScrollView::OnBarChanged);
}

void ScrollView::Started() {
  if (!moved_ && !target_) ResetPosition();
}

Panel& ScrollView::panel() const {
  Panel* panel = Get<Panel>();
  if (!panel) throw std::runtime_error("a ScrollView needs a Panel on its object, which clips the list");
  return *panel;
}

// ---- where the list is

void ScrollView::MoveRelative(const glm::vec2& delta) {
  object().SetLocalPosition(object().localPosition() + glm::vec3(delta, 0));
  panel().clipOffset -= delta;
  moved_ = true;
}

const Rectangle& ScrollView::bounds() {
  if (!boundsKnown_) bounds_ = ChildWidgetBounds(object());
  boundsKnown_ = true;
  return bounds_;
}

glm::vec2 ScrollView::AlongAxis(float distance) const {
  return movement == Movement::Horizontal ? glm::vec2(distance, 0) : glm::vec2(0, distance);
}

// Both limits are moves from where the list is now, so they change with every shift. For a
// vertical view from -200 to 200 without softness and a list from -800 to 200, start is 200 - 200
// = 0 and end is -200 + 800 = 600: the list can go up by 600.
ScrollView::Limits ScrollView::FindLimits() {
  if (carousel && !carousel->children().empty()) return CarouselLimits();
  const Rectangle& list = bounds();
  Rectangle view = panel().View();
  // Without the faded edges, so that nothing looks faded when the list is at its start or end.
  view = {view.low + panel().softness, view.high - panel().softness};
  if (list.empty() || view.empty()) return {0, 0};
  const bool horizontal = movement == Movement::Horizontal;
  const float start = horizontal ? view.low.x - list.low.x : view.high.y - list.high.y;
  const float end = horizontal ? view.high.x - list.high.x : view.low.y - list.low.y;
  return {start, horizontal ? std::min(start, end) : std::max(start, end)};  // a short list stays at its start
}

ScrollView::Limits ScrollView::CarouselLimits() const {
  const glm::vec2 middle = panel().View().center();
  float min = INFINITY, max = -INFINITY;
  for (const Object* child : carousel->children()) {
    const float distance = glm::dot(middle - glm::vec2(object().ToLocal(child->position())), AlongAxis(1));
    min = std::min(min, distance);
    max = std::max(max, distance);
  }
  // Children further right or further down come later. At x = 0, 100 and 200 with the middle at 0,
  // the moves are 0, -100 and -200, so the start is the maximum; downwards, the signs are the
  // other way round.
  return movement == Movement::Horizontal ? Limits{max, min} : Limits{min, max};
}

glm::vec2 ScrollView::ClampMove(const glm::vec2& delta) {
  const Limits limits = FindLimits();
  const float along = glm::dot(delta, AlongAxis(1));
  // A horizontal list has its start above its end, and clamp needs them in ascending order.
  return AlongAxis(glm::clamp(along, std::min(limits.start, limits.end), std::max(limits.start, limits.end)));
}

// Clamping a move of 0 gives 0 between the ends, and otherwise the way back: with start 30 and end
// 630, it is 30. A tiny rest counts as 0, so that rounding doesn't set off another spring.
float ScrollView::DistanceToLimits() {
  const float inside = glm::dot(ClampMove({0, 0}), AlongAxis(1));
  return std::abs(inside) < 0.01f ? 0 : inside;
}

void ScrollView::ResetPosition() {
  StopSpring();
  momentum = glm::vec2(0);
  InvalidateBounds();
  MoveRelative(AlongAxis(FindLimits().start));
  // Has to come after MoveRelative, which sets it.
  moved_ = false;
  UpdateBar();
}

// ---- its bar

void ScrollView::UpdateBar() {
  if (!bar) return;
  const Limits limits = FindLimits();
  updatingBar_ = true;
  // With start -150 and end 450, the value is -150 / -600 = 0.25. Equal limits would divide by
  // zero.
  bar->SetValue(limits.start == limits.end ? 0 : limits.start / (limits.start - limits.end));
  updatingBar_ = false;
}

void ScrollView::OnBarChanged(float value) {
  if (updatingBar_) return;
  StopSpring();
  momentum = glm::vec2(0);
  const Limits limits = FindLimits();
  // The limits are relative to the current position, and so is this move: the value 0.5 between
  // -150 and 450 moves the list by 150.
  MoveRelative(AlongAxis(glm::mix(limits.start, limits.end, value)));
}

// ---- fingers

ScrollView* ScrollView::For(const Object& touched, const glm::vec2& delta) {
  const Movement main = std::abs(delta.x) > std::abs(delta.y) ? Movement::Horizontal : Movement::Vertical;
  ScrollView* const nearest = touched.GetAbove<ScrollView>();
  ScrollView* view = nearest;
  while (view && view->movement != main)
    view = view->object().parent() ? view->object().parent()->GetAbove<ScrollView>() : nullptr;
  return view ? view : nearest;
}

void ScrollView::Hold(bool down) {
  if (down) {
    // StopSpring forgets that the list was on its way back from beyond an end. It is remembered
    // here, so that lifting the finger without a drag sends the list back.
    const bool returning = mustReturn_;
    InvalidateBounds();  // rows may have come and gone since the last touch
    StopSpring();
    momentum = glm::vec2(0);
    mustReturn_ = returning;
  } else if (!finger_ && !target_) {
    if (mustReturn_) ReturnToLimits();
    holdEnded();
  }
}

void ScrollView::StartDrag(const Pointer& pointer) {
  finger_ = pointer.id;
  dragged_ = 0;
  momentum = glm::vec2(0);
  StopSpring();
  dragStarted();
}

void ScrollView::Drag(const Pointer& pointer, const glm::vec2& pixels) {
  const Root* root = Root::Of(object());
  if (finger_ != pointer.id || !root) return;
  // The local position counts in the parent's units, so the parent's scale relative to the root
  // has to be divided out.
  const glm::vec2 scale =
      object().parent() ? glm::vec2(object().parent()->scale() / root->object().scale()) : glm::vec2(1);
  const glm::vec2 units = pixels * root->pixelSize() / scale;
  float distance = movement == Movement::Horizontal ? units.x : units.y;
  const bool turnedVertically = pointer.id == Touches::wheel && std::abs(units.y) > std::abs(units.x);
  if (turnedVertically && movement == Movement::Horizontal)
    distance = -units.y;  // most mouse wheels only turn up and down: turning down scrolls forward
  const Limits limits = FindLimits();
  if (limits.start == limits.end) return;  // the whole list is visible
  // Beyond an end, the list follows only half as far as the finger. This is checked before the
  // move, so the step that crosses the end still counts in full.
  if (DistanceToLimits() != 0) distance *= 0.5f;
  dragged_ += distance;
  MoveRelative(AlongAxis(distance));
  UpdateBar();
}

void ScrollView::FinishDrag(const Pointer& pointer) {
  if (finger_ != pointer.id) return;
  finger_.reset();
  if (DistanceToLimits() != 0) ReturnToLimits();
  dragFinished();
}

// ---- moving by itself

void ScrollView::LateStep() {
  const float seconds = clock.realFrameTime;
  if (seconds <= 0) return;
  if (finger_) MeasureMomentum(seconds);
  else if (target_) Pull(seconds);
  else if (momentum != glm::vec2(0)) Glide(seconds);
}

/// Measures the finger's speed over the last moments, so that a list doesn't glide if the finger rests before it is
/// lifted.
void ScrollView::MeasureMomentum(float seconds) {
  constexpr float memory = 0.04f;  // after this many seconds, an older speed counts only a third
  // 20 units in a frame of 1/60 s are 20 / 0.5 = 40 units per 1/30 s.
  const glm::vec2 speed = AlongAxis(dragged_ / (seconds * 30));
  dragged_ = 0;
  momentum = momentum == glm::vec2(0) ? speed : glm::mix(speed, momentum, std::exp(-seconds / memory));
}

void ScrollView::Glide(float seconds) {
  const glm::vec2 total = momentum * (momentumAmount * 0.1f);
  const glm::vec2 remaining(SpringRemainder({total, 0}, 9, seconds));
  // The momentum shrinks at the same rate as the distance, so the next frame's total is what
  // remains now. Setting it to 0 together with the distance ends the glide.
  momentum = remaining == glm::vec2(0) ? remaining : momentum * std::exp(-9 * seconds);
  MoveRelative(total - remaining);
  if (DistanceToLimits() != 0) ReturnToLimits();
  UpdateBar();
}

void ScrollView::ReturnToLimits() {
  constexpr float strength = 13;
  momentum = glm::vec2(0);
  if (const float distance = DistanceToLimits(); distance != 0) {
    SpringTo(glm::vec2(object().localPosition()) + AlongAxis(distance), strength);
    // Has to come after SpringTo, whose StopSpring clears it.
    mustReturn_ = true;
  }
}

void ScrollView::SpringTo(const glm::vec2& position, float strength, std::function<void()> then) {
  StopSpring();
  momentum = glm::vec2(0);
  target_ = position;
  strength_ = strength;
  then_ = std::move(then);
}

void ScrollView::StopSpring() {
  target_.reset();
  then_ = {};
  mustReturn_ = false;
}

void ScrollView::Pull(float seconds) {
  const glm::vec2 distance = *target_ - glm::vec2(object().localPosition());
  const glm::vec2 remaining(SpringRemainder({distance, 0}, strength_, seconds));
  MoveRelative(distance - remaining);
  // Taken out before StopSpring clears it, and called last, so that it can start another spring.
  const std::function<void()> then = remaining == glm::vec2(0) ? std::exchange(then_, {}) : nullptr;
  if (remaining == glm::vec2(0)) StopSpring();
  UpdateBar();
  if (then) then();
}

DEFINE(ScrollView)

}  // namespace play
