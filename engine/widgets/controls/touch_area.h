#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/rectangle.h"

namespace play {

class WidgetCamera;

/// Makes its object touchable; it needs nothing visible. The topmost enabled area under a finger takes the touch, and
/// all components of its object get the pointer steps. Switched off, it lets touches through to what lies behind.
class TouchArea : public Component {
 public:
  COMPONENT(TouchArea, size, offset)
  glm::vec2 size{0};    // 0: as the object's widget, or as the view of its panel
  glm::vec2 offset{0};  // of its middle

  // The pointer steps for listeners elsewhere, with the touched object
  Event<Object&, bool> hovered;
  Event<Object&, bool> pressed;
  Event<Object&> dragStarted;
  Event<Object&, glm::vec2> dragged;  // pixels
  Event<Object&> dragEnded;
  Event<Object&> clicked;
  Event<Object&, bool> selected;

  Rectangle rectangle() const;  // in the space of its object
  bool Holds(const glm::vec3& world) const;
  bool TakesTouches() const;  // it is running, and under no enabled TouchLock

  void Hovered(bool over) override { hovered(object(), over); }
  void Pressed(bool down) override { pressed(object(), down); }
  void DragStarted() override { dragStarted(object()); }
  void Dragged(glm::vec2 pixels) override { dragged(object(), pixels); }
  void DragEnded() override { dragEnded(object()); }
  void Clicked() override { clicked(object()); }
  void Selected(bool yes) override { selected(object(), yes); }
};

/// While it is enabled no TouchArea on or below its object takes touches, whatever their own switches say.
class TouchLock : public Component {
 public:
  COMPONENT(TouchLock)
};

// What a camera shows under a point of the screen: enabled areas that no panel cuts away.
std::vector<TouchArea*> TouchAreasAt(const WidgetCamera& camera,
                                     const glm::vec2& pixels);  // in drawing order: the topmost is the last
TouchArea* TopTouchAreaAt(const WidgetCamera& camera, const glm::vec2& pixels);

}  // namespace play
