/*
 * Keeps three KeyCurves, one for each axis, in step. Each change goes to all three with the same
 * time or index, so an index means the same key on each axis.
 */
#include "game/reserve/curve.h"

#include <algorithm>

namespace play {

void Curve::AddKey(float time, const glm::vec3& value) {
  for (int axis = 0; axis < 3; ++axis) axes_[axis].Add(time, value[axis]);
  ExtendRange(time);
}
void Curve::AddKey(float time, const glm::vec3& value, const glm::vec3& inTangent, const glm::vec3& outTangent) {
  for (int axis = 0; axis < 3; ++axis) axes_[axis].Add(time, value[axis], inTangent[axis], outTangent[axis]);
  ExtendRange(time);
}
void Curve::ExtendRange(float time) {
  // The range starts out inverted, at infinity and -infinity, so a first key at time 2 sets both
  // ends to 2.
  min = std::min(min, time);
  max = std::max(max, time);
}

// Leaves `min` and `max` as AddKey set them: moving the last key from 5 to 8 keeps `max` at 5.
void Curve::MoveKey(int index, float time, const glm::vec3& value) {
  for (int axis = 0; axis < 3; ++axis) axes_[axis].Move(index, time, value[axis]);
}
void Curve::MoveKey(int index, float time, const glm::vec3& value, const glm::vec3& inTangent,
                    const glm::vec3& outTangent) {
  for (int axis = 0; axis < 3; ++axis) axes_[axis].Move(index, time, value[axis], inTangent[axis], outTangent[axis]);
}

void Curve::SmoothTangents(int index, float weight) {
  for (KeyCurve& axis : axes_) axis.Smooth(index, weight);
}

}  // namespace play
