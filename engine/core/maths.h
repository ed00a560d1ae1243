#pragma once

#include <algorithm>

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace play {

/// Linear interpolation. A factor below 0 or above 1 gives a value beyond the two.
template <class T> T LerpUnclamped(const T& from, const T& to, float factor) { return from + (to - from) * factor; }
/// Linear interpolation, with the factor clamped to 0..1.
template <class T> T Lerp(const T& from, const T& to, float factor) {
  return LerpUnclamped(from, to, std::clamp(factor, 0.0f, 1.0f));
}
/// Like Lerp, but starts and ends slowly.
float SmoothStep(float from, float to, float factor);

/// One frame of a critically damped spring: returns the new value and updates the velocity. The value never overshoots
/// the target. A frame time of 0 changes nothing.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float frameTime);
glm::vec3 SmoothDamp(const glm::vec3& current, const glm::vec3& target, glm::vec3& velocity, float smoothTime,
                     float frameTime);

/// Moves toward the target by `step`, but never past it. A negative step moves away from the target.
float MoveTowards(float current, float target, float step);
glm::vec3 MoveTowards(const glm::vec3& current, const glm::vec3& target, float step);

// Rotations, with x to the right, y up and z forward.

/// The rotation about z, then x, then y.
glm::quat Euler(const glm::vec3& degrees);
/// The reverse of Euler. The angles are from 0 to 360.
glm::vec3 EulerDegrees(const glm::quat& rotation);
/// The rotation that turns z to `forward`, and y as far toward `up` as possible. If `forward` is 0, nothing is rotated.
glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up = {0, 1, 0});
/// The normalised linear blend of two rotations, the shorter way round. The factor is clamped to 0..1.
glm::quat Nlerp(const glm::quat& from, const glm::quat& to, float factor);

}  // namespace play
