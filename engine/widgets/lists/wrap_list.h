#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/rectangle.h"

namespace play {

/// Shows a long list with the few rows that are its children. Rows count 0, -1, -2 … downwards; one that leaves at one
/// end reappears at the other. There must be enough of them to fill the view and one more.
class WrapList : public Component {
 public:
  COMPONENT(WrapList, pitch, lowest, highest)
  float pitch = 100;  // from row to row
  int lowest = 0;     // rows outside of lowest..highest are hidden
  int highest = 0;

  Event<Object&, int, int> fill;  // the row, its number among the children, and what it shows now
  void Reset();                   // back to the start, and every row is filled
  void Refill();                  // every row is filled, where the list is

  Rectangle Whole() const;  // the room of all rows of the range, in its own space

  void Started() override;
  void LateStep() override;

 private:
  float MiddleOfView() const;
  void Place(float middle);
  std::vector<int> shown_;  // by row
  int seenLowest_ = 0, seenHighest_ = 0;
};

}  // namespace play
