/*
 * Chooses a child and moves the scroll view until that child is in the middle. Recenter chooses by
 * position and momentum, the other methods by object, number or place on the screen. They call
 * FindView first, which on first use finds the view and connects its handlers. Unless the move is
 * instant, SpringTo then does the moving, and records the child in `settled_` when the spring has
 * arrived.
 */
#include "game/ui/widgets/lists/center_on_child.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/device/window.h"
#include "engine/widgets/lists/scroll_view.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/root.h"

namespace play {

namespace {

constexpr float springStrength = 8;

/// The nearest child, or the first of several that are equally near. Null if there are no children.
template <class Distance> Object* NearestChild(const Object& parent, Distance distanceOf) {
  // A later child has to be nearer by more than this, so that rounding doesn't decide between
  // equal distances. After a child at 100, one at 99.995 is passed over, but one at 99.9 is taken.
  constexpr float roundingError = 0.01f;  // units
  Object* nearest = nullptr;
  float minDistance = INFINITY;
  for (Object* child : parent.children()) {
    const float distance = distanceOf(*child);
    if (distance >= minDistance - roundingError) continue;
    minDistance = distance;
    nearest = child;
  }
  return nearest;
}

}  // namespace

// ---- choosing a child

void CenterOnChild::Recenter() {
  if (!FindView()) return;
  // The content would still coast along its momentum, so the child that would arrive in the middle
  // now lies that far before it. With a momentum of 20 and a `momentumAmount` of 50, the search is
  // centred 20 * 5 = 100 units back from the middle.
  const glm::vec2 expectedCenter = view_->panel().View().center() - view_->momentum * (view_->momentumAmount * 0.1f);
  view_->momentum = glm::vec2(0);
  selected_ = NearestChild(object(), [&](const Object& child) {
    return glm::distance(glm::vec2(view_->object().ToLocal(child.position())), expectedCenter);
  });
  if (selected_) OnCenter(*selected_);
  // Checked again, because an override of OnCenter may have called ClearCenterObject.
  if (selected_) SpringTo(*selected_);
}

void CenterOnChild::CenterOnTransform(Object& target, bool instant) {
  if (!FindView() || target.parent() != &object()) return;
  view_->momentum = glm::vec2(0);
  selected_ = &target;
  if (!instant) return SpringTo(target);
  view_->StopSpring();  // it would go on pulling towards the previous child
  view_->MoveRelative(OffsetToCenter(target));
  view_->UpdateBar();
}

bool CenterOnChild::CenterChild(int childNo) {
  const auto children = object().children();
  if (!FindView() || childNo < 0 || childNo >= std::ssize(children)) return false;
  // Numbers run from the end of the list: of 5 children, number 0 is at index 4, and number 4 at
  // index 0.
  return Choose(*children[children.size() - 1 - static_cast<std::size_t>(childNo)]);
}

bool CenterOnChild::CenterOnClosestChildAtPosition(const glm::vec2& clickPositionOnScreen) {
  const Root* root = Root::Of(object());
  if (!FindView() || !root) return false;
  const glm::vec2 onScreen = (clickPositionOnScreen - glm::vec2(window->size()) / 2.0f) * root->pixelSize();
  const float x = object().ToLocal(root->object().ToWorld({onScreen, 0})).x;
  Object* nearest = NearestChild(object(), [x](const Object& child) { return std::abs(child.localPosition().x - x); });
  return nearest && Choose(*nearest);
}

bool CenterOnChild::Choose(Object& child) {
  const bool wasSelected = selected_.get() == &child;
  if (wasSelected && settled_.get() == &child) return true;
  selected_ = &child;
  // Stays empty until the spring arrives. Choosing the same child again in the meantime therefore
  // starts the spring anew, but still returns true.
  settled_ = nullptr;
  SpringTo(child);
  return wasSelected;
}

// ---- the view

/// Finds the view, unless it is already known. Returns whether there is a view with a panel.
bool CenterOnChild::FindView() {
  if (!view_) {
    view_ = GetAbove<ScrollView>(true);
    if (!view_) {
      LogWarning(GetComponentType().name + " requires ScrollView on a parent object in order to work", this);
      SetEnabled(false);
      return false;
    }
    view_->carousel = &object();
    view_->dragFinished.Set(this, &CenterOnChild::OnDragFinished);
    view_->holdEnded.Add(this, &CenterOnChild::OnHoldEnded);
  }
  return view_->Get<Panel>() != nullptr;
}

glm::vec2 CenterOnChild::OffsetToCenter(const Object& child) const {
  const glm::vec2 offset = view_->panel().View().center() - glm::vec2(view_->object().ToLocal(child.position()));
  // Keeps only the axis on which the view scrolls, so that a child placed off the other axis
  // doesn't pull the view sideways.
  return view_->movement == Movement::Horizontal ? glm::vec2(offset.x, 0) : glm::vec2(0, offset.y);
}

void CenterOnChild::SpringTo(const Object& child) {
  const glm::vec2 target = glm::vec2(view_->object().localPosition()) + OffsetToCenter(child);
  view_->SpringTo(target, springStrength, [self = Ref<CenterOnChild>(this)] {
    if (self) self->settled_ = self->selected_;
  });
}

void CenterOnChild::OnDragFinished() {
  if (enabled()) Recenter();
}

/// A touch stops the spring. Without this, the view could stay between two children.
void CenterOnChild::OnHoldEnded() {
  if (enabled() && selected_) SpringTo(*selected_);
}

DEFINE(CenterOnChild)
DEFINE(CenterOnChildXX)

}  // namespace play
