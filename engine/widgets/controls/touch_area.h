#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/rectangle.h"

namespace play {

class WidgetCamera;

/// Makes its object touchable, even if nothing of it is visible. The topmost enabled area under a finger takes the
/// touch, and all components of its object get the pointer callbacks (Pressed, Clicked …). A disabled area lets touches
/// through to whatever is behind it.
class TouchArea : public Component {
 public:
  COMPONENT(TouchArea, size, offset)
  glm::vec2 size{0};    // 0: the rectangle of the object's widget or, without a widget, the view of its panel
  glm::vec2 offset{0};  // moves the middle

  // The pointer callbacks as events, for listeners on other objects. The first argument is the touched object.
  Event<Object&, bool> hovered;
  Event<Object&, bool> pressed;
  Event<Object&> dragStarted;
  Event<Object&, glm::vec2> dragged;  // by this many pixels
  Event<Object&> dragEnded;
  Event<Object&> clicked;
  Event<Object&, bool> selected;

  Rectangle rectangle() const;  // in the object's local space
  bool Contains(const glm::vec3& world) const;
  bool TakesTouches() const;  // it is running, and neither its object nor one above has an enabled TouchLock

  void Hovered(bool over) override { hovered(object(), over); }
  void Pressed(bool down) override { pressed(object(), down); }
  void DragStarted() override { dragStarted(object()); }
  void Dragged(glm::vec2 pixels) override { dragged(object(), pixels); }
  void DragEnded() override { dragEnded(object()); }
  void Clicked() override { clicked(object()); }
  void Selected(bool yes) override { selected(object(), yes); }
};

/// While this is enabled, no TouchArea on its object or below it in the tree takes touches, not even an enabled one.
class TouchLock : public Component {
 public:
  COMPONENT(TouchLock)
};

/// The enabled touch areas that a camera shows at a point of the screen, in drawing order: the topmost area comes last.
/// Areas that a panel clips there don't count.
std::vector<TouchArea*> TouchAreasAt(const WidgetCamera& camera, const glm::vec2& pixels);
TouchArea* TopTouchAreaAt(const WidgetCamera& camera, const glm::vec2& pixels);

}  // namespace play
