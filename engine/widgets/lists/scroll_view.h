#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <optional>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/rectangle.h"

namespace play {

class Bar;
class Panel;
struct Pointer;

ENUMERATION(Movement, Horizontal, Vertical)

/// Moves a list behind its clipping panel, which is on the same object: by d it adds d to the object's local position
/// and takes it from the panel's clip offset. Switched off, it still follows the finger, but moves nothing by itself.
class ScrollView : public Component {
 public:
  COMPONENT(ScrollView, movement, bar, momentumAmount)
  Movement movement = Movement::Vertical;
  OptionalRef<Bar> bar;  // 0 at the start, 1 at the end; writing it moves the list inside the call
  float momentumAmount = 35;

  /// The way of the finger in units for each 1/30 s. After the release the list glides on by momentum × momentumAmount
  /// × 0.1 units in all, the rest of it shrinking by e^(-9t).
  glm::vec2 momentum{0};

  virtual void MoveRelative(const glm::vec2& way);  // without limits
  glm::vec2 Limited(const glm::vec2& way);          // the nearest way that leaves the list between its ends
  virtual const Rectangle& bounds();  // of all active widgets below, in its own space; kept until BoundsChanged
  void BoundsChanged() { boundsKnown_ = false; }
  void ResetPosition();          // back to the start
  void UpdateBar(bool measure);  // after moves by code; `measure`: the bounds anew, too
  void SpringTo(const glm::vec2& position, float strength, std::function<void()> then = {});
  void StopSpring();
  Panel& panel() const;

  /// Where set, the list ends with the outermost children of this object in the middle of the view, not at its edges.
  Ref<Object> carousel;

  Event<> dragStarted, dragFinished;
  Event<> holdEnded;  // a finger has stopped the list and left without dragging it

  // Called by Pointers for touches of whatever lies on or below its object.
  /// The view that follows a drag: of nested ones that which moves in its main direction, else the nearest.
  static ScrollView* For(const Object& touched, const glm::vec2& way);
  void Hold(bool down);  // a finger rests on it: it stops gliding
  void DragBegan(const Pointer& pointer);
  void DragMoved(const Pointer& pointer, const glm::vec2& pixels);
  void DragOver(const Pointer& pointer);

  void Created() override;  // adds a TouchArea where the object has none, for drags in its gaps
  void Started() override;  // goes to the start, unless code has moved the list already
  void LateStep() override;

 protected:
  bool boundsKnown_ = false;
  Rectangle bounds_;

 private:
  /// How far the list would have to move along its axis to stand at its start and at its end.
  struct Limits {
    float start, end;
  };
  Limits FindLimits();
  Limits CarouselLimits() const;
  float Outside();  // how far it would have to move to be between them
  glm::vec2 Along(float way) const;
  void FollowBar(float value);
  void MeasureMomentum(float seconds);
  void Glide(float seconds);
  void Pull(float seconds);
  void ReturnToLimits();

  std::optional<int> finger_;        // that drags it
  float dragged_ = 0;                // in this frame
  std::optional<glm::vec2> target_;  // where a spring pulls it
  float strength_ = 0;
  std::function<void()> then_;
  bool returns_ = false;  // from beyond an end, also while a finger holds it up
  bool writesBar_ = false;
  bool moved_ = false;  // since the last ResetPosition
};

}  // namespace play
