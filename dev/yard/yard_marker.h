#pragma once

#include "engine/core/component.h"

namespace play {

/// Stands on one of the yard's three lanes and slides to its neighbour.
class YardMarker : public Component {
 public:
  COMPONENT(YardMarker, laneWidth, seconds)
  float laneWidth = 200;
  float seconds = 0.2f;

  void Move(int lanes);  // negative: to the left

 private:
  Routine Slide(float to);
  int lane_ = 0;  // -1 to 1
};

}  // namespace play
