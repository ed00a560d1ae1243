#include "engine/widgets/widget_bounds.h"

#include "engine/core/object.h"
#include "engine/widgets/lists/recycling_list.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"

namespace play {

namespace {

/// Collects the rectangle around several others. Unlike Rectangle::Grow, it counts even a rectangle without a size,
/// because a widget that marks the end of a list may have none.
struct RectangleUnion {
  Rectangle bounds;
  bool hasAny = false;
  void Add(const Rectangle& other) {
    bounds = hasAny ? Rectangle{glm::min(bounds.low, other.low), glm::max(bounds.high, other.high)} : other;
    hasAny = true;
  }
};

void Add(const Object& object, const glm::mat4& toTop, bool includeSelf, RectangleUnion& bounds) {
  if (const auto* list = object.Get<RecyclingList>()) {
    if (const Rectangle full = list->FullRectangle(); !full.empty()) bounds.Add(full.Transformed(toTop));
    return;
  }
  if (const Panel* panel = object.Get<Panel>(); includeSelf && panel && panel->clips()) {
    bounds.Add(panel->View().Transformed(toTop));
    return;
  }
  for (const Component* component : object.components())
    if (const auto* widget = dynamic_cast<const Widget*>(component); widget && includeSelf && widget->enabled())
      bounds.Add(widget->rectangle().Transformed(toTop));
  for (const Object* child : object.children())
    if (child->active()) Add(*child, toTop * child->LocalMatrix(), true, bounds);
}

Rectangle ComputeBounds(const Object& object, bool includeSelf) {
  RectangleUnion all;
  Add(object, glm::mat4(1), includeSelf, all);
  return all.bounds;
}

}  // namespace

Rectangle WidgetBounds(const Object& object) { return ComputeBounds(object, true); }
Rectangle ChildWidgetBounds(const Object& object) { return ComputeBounds(object, false); }

}  // namespace play
