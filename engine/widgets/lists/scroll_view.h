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

/// Scrolls a list in the view of a clipping panel, which has to be on the same object. To move the list by d, it adds d
/// to the object's local position and subtracts d from the panel's clip offset, so that the view stays where it is.
/// While it is disabled, the list still follows the finger, but neither glides nor springs.
class ScrollView : public Component {
 public:
  COMPONENT(ScrollView, movement, bar, momentumAmount)
  Movement movement = Movement::Vertical;
  OptionalRef<Bar> bar;  // its value is 0 at the start of the list and 1 at the end; Bar::SetValue scrolls the list
  float momentumAmount = 35;

  /// The speed in units per 1/30 s. When the finger is lifted, the list glides on by momentum × momentumAmount × 0.1
  /// units in total. After t seconds, e^(-9t) of this distance is still left.
  glm::vec2 momentum{0};

  virtual void MoveRelative(const glm::vec2& delta);  // even beyond the ends of the list
  glm::vec2 ClampMove(const glm::vec2& delta);        // the nearest move that leaves the list between its ends
  /// The rectangle around all active widgets of the list, in the object's local space. Cached until InvalidateBounds.
  virtual const Rectangle& bounds();
  void InvalidateBounds() { boundsKnown_ = false; }
  void ResetPosition();  // back to the start
  void UpdateBar();      // call it after code has moved the list
  void SpringTo(const glm::vec2& position, float strength, std::function<void()> then = {});
  void StopSpring();
  Panel& panel() const;

  /// If this is set, the list ends when the first or last child of this object is in the middle of the view.
  Ref<Object> carousel;

  Event<> dragStarted, dragFinished;
  Event<> holdEnded;  // a finger has left the list, unless a spring was already moving it

  // Called by PointerInput for touches of its object and of everything below it in the tree
  /// The view that a drag moves. If views are nested, it is the nearest one that scrolls in the drag's main direction;
  /// if there is none, simply the nearest one.
  static ScrollView* For(const Object& touched, const glm::vec2& delta);
  void Hold(bool down);  // a finger comes down on the list, which stops it, or is lifted
  void StartDrag(const Pointer& pointer);
  void Drag(const Pointer& pointer, const glm::vec2& pixels);
  void FinishDrag(const Pointer& pointer);

  void Created() override;  // adds a TouchArea if the object has none, so that gaps between rows can be dragged, too
  void Started() override;  // scrolls to the start, unless code has already moved the list
  void LateStep() override;

 protected:
  bool boundsKnown_ = false;
  Rectangle bounds_;

 private:
  /// How far the list would have to move along its axis to reach its start and its end.
  struct Limits {
    float start, end;
  };
  Limits FindLimits();
  Limits CarouselLimits() const;
  float DistanceToLimits();  // how far the list would have to move to be between its ends again; 0 if it is
  glm::vec2 AlongAxis(float distance) const;
  void OnBarChanged(float value);
  void MeasureMomentum(float seconds);
  void Glide(float seconds);
  void Pull(float seconds);
  void ReturnToLimits();

  std::optional<int> finger_;        // the id of the finger that drags the list
  float dragged_ = 0;                // how far it was dragged in this frame
  std::optional<glm::vec2> target_;  // where a spring pulls it
  float strength_ = 0;
  std::function<void()> then_;
  bool mustReturn_ = false;   // it was pulled beyond an end and has to return, even if a finger is holding it
  bool updatingBar_ = false;  // UpdateBar is setting the bar, which mustn't scroll the list
  bool moved_ = false;        // since the last ResetPosition
};

}  // namespace play
