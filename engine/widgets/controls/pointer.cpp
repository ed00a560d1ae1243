/*
 * Turns touches into callbacks on the components of the object under them. Read matches touches
 * with fingers by id, and passes them through Begin, Move and End. A finger keeps the target that
 * it found at its beginning, wherever it goes, until it ends or the target is lost. Callbacks may
 * destroy objects or change the touches, so objects are held by Ref and looked up again between
 * calls.
 */
#include "engine/widgets/controls/pointer.h"

#include <algorithm>

#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/device/touches.h"
#include "engine/draw/camera.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/widget_camera.h"

namespace play {

struct PointerInput::Finger {
  Pointer pointer;
  Target target;
  glm::vec2 startPosition{0};
  float clickThreshold = 30, dragThreshold = 30;
  bool canClick = true;  // it is still near the point where it began
  bool dragging = false;
  bool over = false;                       // it is over its target now
  std::vector<Ref<ScrollView>> heldViews;  // on the touched object and above it in the tree
  Ref<ScrollView> view;                    // the one that it drags, even after the touched row is gone
};

const Pointer& Pointer::Current() { return pointerInput->current_; }

PointerInput::PointerInput() { frame->input.Add(this, &PointerInput::Read); }
// Defined here because destroying the fingers needs the complete type Finger.
PointerInput::~PointerInput() = default;

// ---- what is under a finger

void PointerInput::Add(TouchCamera& camera) { cameras_.push_back(&camera); }
void PointerInput::Remove(TouchCamera& camera) { std::erase(cameras_, &camera); }

// Sorts on demand, because a camera's `order` may change after it was added. The check first
// avoids sorting a list that is already in order.
std::span<TouchCamera* const> PointerInput::Cameras() const {
  // Cameras with the same `order` stay in the order in which they were enabled.
  const auto drawnLater = [](const TouchCamera* one, const TouchCamera* other) {
    // The highest order comes first: what is drawn last lies on top, and gets the touch first.
    return one->camera().order > other->camera().order;
  };
  if (!std::is_sorted(cameras_.begin(), cameras_.end(), drawnLater))
    std::stable_sort(cameras_.begin(), cameras_.end(), drawnLater);
  return cameras_;
}

namespace {

bool SeesPixel(const Camera& camera, const glm::vec2& pixels) {
  const glm::vec4 view = camera.PixelViewport();
  // The viewport holds a corner and a size, but a Rectangle needs two corners.
  return Rectangle{{view.x, view.y}, {view.x + view.z, view.y + view.w}}.Contains(pixels);
}

std::vector<RayHit> CollidersAt(const Camera& camera, const glm::vec2& pixels) {
  const Ray ray = camera.RayThrough(pixels);
  return Physics::RaycastAll(ray.origin, ray.direction, camera.far, camera.layers);
}

}  // namespace

// The first camera that finds something wins. A widget camera without a touch area at this point
// still tries colliders, and then the next camera gets its turn.
PointerInput::Target PointerInput::TargetAt(const glm::vec2& pixels) const {
  for (TouchCamera* camera : Cameras()) {
    if (!SeesPixel(camera->camera(), pixels)) continue;
    if (const auto* widgets = dynamic_cast<const WidgetCamera*>(camera))
      if (TouchArea* area = TopTouchAreaAt(*widgets, pixels))
        return {&area->object(), area, camera, widgets->ToWorld(pixels)};
    const std::vector<RayHit> hits = CollidersAt(camera->camera(), pixels);
    if (!hits.empty()) return {&hits.front().collider->object(), nullptr, camera, hits.front().point};
  }
  return {};
}

// Tests the finger's own target alone. Another area or collider in front of it doesn't matter
// here, unlike in TargetAt.
bool PointerInput::IsOver(const Finger& finger) const {
  const Object* object = finger.target.object.get();
  const TouchCamera* camera = finger.target.camera.get();
  if (!object || !object->ActiveInScene() || !camera) return false;
  if (const TouchArea* area = finger.target.area.get())
    return area->TakesTouches() &&
           area->Contains(static_cast<const WidgetCamera*>(camera)->ToWorld(finger.pointer.position));
  const std::vector<RayHit> hits = CollidersAt(camera->camera(), finger.pointer.position);
  return std::any_of(hits.begin(), hits.end(), [&](const RayHit& hit) { return &hit.collider->object() == object; });
}

// ---- a touch from beginning to end

void PointerInput::Read() {
  const std::vector<Touch> all = touches->all();  // a copy, because a callback may change them
  // A touch that has vanished without an end counts as cancelled. The loop runs backwards and
  // tests the index again, because End removes the finger and its callbacks may remove others.
  for (std::size_t i = fingers_.size(); i-- > 0;)
    if (i < fingers_.size() && !touches->Find(fingers_[i]->pointer.id)) End(*fingers_[i], true);
  for (const Touch& touch : all) {
    if (touch.phase == TouchPhase::Began) Begin(touch);
    // Looked up only after Begin, whose callbacks may already have removed the finger.
    const auto found = std::find_if(fingers_.begin(), fingers_.end(),
                                    [&](const auto& finger) { return finger->pointer.id == touch.id; });
    if (found == fingers_.end()) continue;
    Finger& finger = **found;
    // Moves before ending, so that a last jump beyond the threshold still prevents a click.
    Move(finger, touch);
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled)
      End(finger, touch.phase == TouchPhase::Cancelled);
  }
}

/// Calls a pointer callback of all the object's components, even of disabled ones. A component is skipped if an earlier
/// one has destroyed it or deactivated the object.
void PointerInput::Dispatch(Finger& finger, Object* object, const char* callbackName,
                            const std::function<void(Component&)>& call) {
  if (!object || !object->ActiveInScene()) return;
  const Ref<Object> receiver(object);
  // A copy, because a callback may add or remove components.
  const std::vector<Ref<Component>> components(object->components().begin(), object->components().end());
  for (const Ref<Component>& component : components) {
    if (!component || !receiver || !receiver->ActiveInScene()) continue;
    // Set again for each component, because a callback may lead to a Dispatch for another finger.
    current_ = finger.pointer;
    try {
      call(*component);
    } catch (...) {
      // An exception is logged, and the remaining components still get their call.
      LogCurrentException(component.get(), callbackName);
    }
  }
}

void PointerInput::Begin(const Touch& touch) {
  Finger& finger = *fingers_.emplace_back(std::make_unique<Finger>());
  finger.target = TargetAt(touch.position);
  finger.pointer = {touch.id, touch.position, finger.target.hit, finger.target.object};
  finger.startPosition = touch.position;
  finger.over = true;
  if (const TouchCamera* camera = finger.target.camera.get()) {
    finger.clickThreshold = camera->clickThreshold;
    // The mouse's wheel has no threshold, because one notch may be shorter than that in a small window.
    finger.dragThreshold = touch.id == Touches::wheel ? 0 : camera->dragThreshold;
  }
  Object* object = finger.target.object.get();
  // Holds the scroll views from the touched object up to the root, until End lets them go.
  for (const Object* above = object; above; above = above->parent())
    if (ScrollView* view = above->Get<ScrollView>()) finger.heldViews.emplace_back(view);
  for (const Ref<ScrollView>& view : finger.heldViews) view->Hold(true);
  Dispatch(finger, object, "Hovered", [](Component& component) { component.Hovered(true); });
  // Reads the target again instead of using `object`, which the Hovered callbacks may have
  // destroyed.
  Dispatch(finger, finger.target.object.get(), "Pressed", [](Component& component) { component.Pressed(true); });
  Select(finger);
}

void PointerInput::Select(Finger& finger) {
  const Ref<Object> old = selected_;
  if (old == finger.target.object) return;
  // Changed before the callbacks, so that they already find the new selection. A touch on nothing
  // clears it.
  selected_ = finger.target.object;
  Dispatch(finger, old.get(), "Selected", [](Component& component) { component.Selected(false); });
  Dispatch(finger, finger.target.object.get(), "Selected", [](Component& component) { component.Selected(true); });
}

void PointerInput::Move(Finger& finger, const Touch& touch) {
  const glm::vec2 delta = touch.position - finger.pointer.position;
  finger.pointer.position = touch.position;
  Object* object = finger.target.object.get();
  // The target is gone, for example a row that its list has removed, but the scroll view that the
  // finger drags goes on following it.
  if (!object) {
    if (finger.view) finger.view->Drag(finger.pointer, delta);
    return;
  }
  if (finger.target.area && !finger.target.area->TakesTouches()) {  // it was disabled under the finger
    LetGo(finger);
    if (finger.over)
      Dispatch(finger, finger.target.object.get(), "Hovered", [](Component& component) { component.Hovered(false); });
    // Without a target, the finger can no longer click or get callbacks, even if the area is
    // enabled again.
    finger.target.object = nullptr;
    return;
  }
  if (delta == glm::vec2(0)) return;
  // For a collider, `hit` stays the point where the touch began.
  if (const TouchCamera* camera = finger.target.camera.get(); camera && finger.target.area)
    finger.pointer.hit = static_cast<const WidgetCamera*>(camera)->ToWorld(touch.position);

  const bool over = IsOver(finger);
  if (over != finger.over) {
    finger.over = over;
    Dispatch(finger, object, "Hovered", [over](Component& component) { component.Hovered(over); });
  }
  // Measured from the start, not along the path. Once `canClick` is false, coming back doesn't
  // restore it.
  const float distance = glm::distance(finger.startPosition, touch.position);
  if (distance > finger.clickThreshold) finger.canClick = false;
  if (!finger.dragging && distance > finger.dragThreshold) {
    finger.dragging = true;
    finger.canClick = false;
    Dispatch(finger, finger.target.object.get(), "DragStarted", [](Component& component) { component.DragStarted(); });
    // Uses the whole way since the start, not just this step, to choose the view.
    if (const Object* touched = finger.target.object.get())
      finger.view = ScrollView::For(*touched, touch.position - finger.startPosition);
    if (finger.view) finger.view->StartDrag(finger.pointer);
  }
  if (!finger.dragging) return;
  // Gets this step alone, even when the drag has just begun. With a threshold of 30, moves to 20
  // and then to 35 start the drag at 35, and `delta` is 15.
  Dispatch(finger, finger.target.object.get(), "Dragged", [delta](Component& component) { component.Dragged(delta); });
  if (finger.view) finger.view->Drag(finger.pointer, delta);
}

// The order matters to receivers: a drag ends before the press does.
void PointerInput::LetGo(Finger& finger) {
  if (finger.dragging)
    Dispatch(finger, finger.target.object.get(), "DragEnded", [](Component& component) { component.DragEnded(); });
  Dispatch(finger, finger.target.object.get(), "Pressed", [](Component& component) { component.Pressed(false); });
}

void PointerInput::End(Finger& ended, bool cancelled) {
  const auto found =
      std::find_if(fingers_.begin(), fingers_.end(), [&](const auto& finger) { return finger.get() == &ended; });
  const std::unique_ptr<Finger> kept = std::move(*found);  // removed first: a callback may begin or end other touches
  fingers_.erase(found);
  Finger& finger = *kept;
  // Asks anew at each use, because the callback before may have destroyed the object.
  const auto object = [&] { return finger.target.object.get(); };
  // Decided before LetGo, but the click also needs the finger to be over the target afterwards. If
  // Pressed(false) hides the object, there is no click.
  const bool clicks = !cancelled && finger.canClick && !finger.dragging && object();
  if (finger.view) finger.view->FinishDrag(finger.pointer);
  LetGo(finger);
  if (clicks && IsOver(finger))
    Dispatch(finger, object(), "Clicked", [](Component& component) { component.Clicked(); });
  if (finger.over) Dispatch(finger, object(), "Hovered", [](Component& component) { component.Hovered(false); });
  for (const Ref<ScrollView>& view : finger.heldViews)
    if (view) view->Hold(false);
}

}  // namespace play
