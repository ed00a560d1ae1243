#pragma once

#include <algorithm>

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace play {

/// The value between two others, also beyond them when the factor is.
template <class T> T LerpFree(const T& from, const T& to, float factor) { return from + (to - from) * factor; }
/// The value between two others, with the factor held in 0..1.
template <class T> T Lerp(const T& from, const T& to, float factor) {
  return LerpFree(from, to, std::clamp(factor, 0.0f, 1.0f));
}
/// As Lerp, but leaves and arrives gently.
float SmoothStep(float from, float to, float factor);

/// One frame of a critically damped spring: returns the new place and changes the velocity.
/// It never passes the target, and a frame time of 0 changes nothing.
float SmoothDamp(float current, float target, float& velocity, float smoothTime, float frameTime);
glm::vec3 SmoothDamp(const glm::vec3& current, const glm::vec3& target, glm::vec3& velocity, float smoothTime,
                     float frameTime);

/// At most `step` nearer to the target, which is reached exactly. A negative step leads away from it.
float MoveTowards(float current, float target, float step);
glm::vec3 MoveTowards(const glm::vec3& current, const glm::vec3& target, float step);

// Rotations, with x to the right, y up and z forward.

/// Turned about z, then x, then y, by degrees.
glm::quat Euler(const glm::vec3& degrees);
/// The degrees that give this rotation, each in 0..360.
glm::vec3 EulerDegrees(const glm::quat& rotation);
/// Looks along `forward` with its head toward `up`. No direction gives no rotation.
glm::quat LookRotation(const glm::vec3& forward, const glm::vec3& up = {0, 1, 0});
/// The normalised linear blend of two rotations, the shorter way round, with the factor held in 0..1.
glm::quat Blend(const glm::quat& from, const glm::quat& to, float factor);

}  // namespace play
