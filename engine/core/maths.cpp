/*
 * Computes eased and damped values, steps toward a target, and conversions between directions,
 * angles and quaternions. Nothing is stored between calls: the state of a spring is the velocity,
 * which the caller keeps and hands in again each frame. The float and vector versions of
 * SmoothDamp share one template, which picks its overshoot test by type. EulerDegrees relies on
 * the axis order that Euler builds, so the two must change together.
 */
#include "engine/core/maths.h"

#include <cmath>

#include <glm/geometric.hpp>
#include <glm/mat3x3.hpp>
#include <glm/trigonometric.hpp>

namespace play {

float SmoothStep(float from, float to, float factor) {
  factor = std::clamp(factor, 0.0f, 1.0f);
  // The curve is flat at both ends: 0.25 becomes 0.0625 * 2.5 = 0.156. Beyond 0..1 it would turn
  // back, hence the clamp.
  return LerpUnclamped(from, to, factor * factor * (3 - 2 * factor));
}

namespace {
bool Passed(float target, float from, float to) { return (target > from) == (to > target); }
bool Passed(const glm::vec3& target, const glm::vec3& from, const glm::vec3& to) {
  return glm::dot(target - from, to - target) > 0;
}

template <class T> T Spring(const T& current, const T& target, T& velocity, float smoothTime, float frameTime) {
  if (frameTime <= 0) return current;
  const float pull = 2 / std::max(0.0001f, smoothTime);
  const float x = pull * frameTime;
  // Approximates exp(-x): for x = 1 it is 1 / 2.715 = 0.368. It stays between 0 and 1 however long
  // the frame is.
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const T distance = current - target;
  const T change = (velocity + pull * distance) * frameTime;
  const T next = target + (distance + change) * decay;
  velocity = (velocity - pull * change) * decay;

  // A high velocity can carry the value past the target. It then stops there, and without the
  // reset the old velocity would push it on in the next frame.
  if (!Passed(target, current, next)) return next;
  velocity = T(0);
  return target;
}
}  // namespace

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float frameTime) {
  return Spring(current, target, velocity, smoothTime, frameTime);
}
glm::vec3 SmoothDamp(const glm::vec3& current, const glm::vec3& target, glm::vec3& velocity, float smoothTime,
                     float frameTime) {
  return Spring(current, target, velocity, smoothTime, frameTime);
}

float MoveTowards(float current, float target, float step) {
  const float offset = target - current;
  return std::abs(offset) <= step ? target : current + (offset < 0 ? -step : step);
}
glm::vec3 MoveTowards(const glm::vec3& current, const glm::vec3& target, float step) {
  const glm::vec3 offset = target - current;
  const float distance = glm::length(offset);
  // The test for 0 matters with a negative step, where the first test fails and the division would
  // give NaN.
  return distance <= step || distance == 0 ? target : current + offset / distance * step;
}

glm::quat Euler(const glm::vec3& degrees) {
  const glm::vec3 angles = glm::radians(degrees);
  return glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
         glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
}

glm::vec3 EulerDegrees(const glm::quat& rotation) {
  const glm::mat3 axes = glm::mat3_cast(glm::normalize(rotation));
  // The columns show where the axes end up. In Euler's order forward.y is -sin(x), while right.y
  // and up.y are sin(z) and cos(z), both times cos(x).
  const glm::vec3 right = axes[0], up = axes[1], forward = axes[2];
  const float x = std::atan2(-forward.y, std::hypot(forward.x, forward.z));
  const bool upright = std::abs(forward.y) < 0.999999f;
  // If it looks straight up or down, rotations about y and about z have the same effect. All of it is given to y.
  const float y = upright ? std::atan2(forward.x, forward.z) : std::atan2(-right.z, right.x);
  const float z = upright ? std::atan2(right.y, up.y) : 0;

  glm::vec3 degrees = glm::degrees(glm::vec3(x, y, z));
  for (int i = 0; i < 3; ++i) {
    if (degrees[i] < 0) degrees[i] += 360;
    // A tiny negative angle plus 360 rounds to exactly 360 in a float.
    if (degrees[i] >= 360) degrees[i] = 0;
  }
  return degrees;
}

glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up) {
  const float length = glm::length(forward);
  // Written as a negation so that a NaN length is caught too.
  if (!(length > 0)) return {1, 0, 0, 0};
  const glm::vec3 z = forward / length;
  glm::vec3 x = glm::cross(up, z);
  if (glm::length(x) < 1e-6f) x = glm::cross(glm::vec3(0, 1, 0), z);  // `forward` is parallel to `up` …
  if (glm::length(x) < 1e-6f) x = {1, 0, 0};                          // … and both are vertical
  x = glm::normalize(x);
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

glm::quat Nlerp(const glm::quat& from, const glm::quat& to, float factor) {
  // A quaternion and its negative are the same rotation. With a negative dot product the blend
  // would go the long way round.
  const glm::quat nearer = glm::dot(from, to) < 0 ? -to : to;
  factor = std::clamp(factor, 0.0f, 1.0f);
  return glm::normalize(from * (1 - factor) + nearer * factor);
}

}  // namespace play
