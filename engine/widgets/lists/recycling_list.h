#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/rectangle.h"

namespace play {

/// Shows a long list with only a few children: a child that scrolls out of view at one end is reused at the other. It
/// needs enough children to fill the view, and one more. The rows of the list are numbered 0, -1, -2 … downwards.
class RecyclingList : public Component {
 public:
  COMPONENT(RecyclingList, rowPitch, lowest, highest)
  float rowPitch = 100;  // the distance from row to row
  int lowest = 0;        // rows outside of lowest..highest are hidden
  int highest = 0;

  Event<Object&, int, int> fill;  // raised for a child that has to show another row: the child, its index, the row
  void Reset();                   // scrolls back to the start and fills all children again
  void Refill();                  // fills all children again, without scrolling

  Rectangle FullRectangle() const;  // the rectangle of all rows from lowest to highest, in the object's local space

  void Started() override;
  void LateStep() override;

 private:
  float MiddleOfView() const;
  void AssignRows(float middle);
  std::vector<int> rows_;  // the row that each child shows
  int lastLowest_ = 0, lastHighest_ = 0;
};

}  // namespace play
