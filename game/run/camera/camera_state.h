#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace play {

class Camera;
class Object;

/// Where a camera is, and how wide it sees.
struct CameraState {
  glm::vec3 Position{0};
  glm::quat Rotation{1, 0, 0, 0};
  float FieldOfView = 60;

  CameraState() = default;
  explicit CameraState(const Camera* camera);
  explicit CameraState(const Object* object);
  void ApplyToCamera(Camera& camera) const;
  void ApplyToObject(Object& object) const;  // without the width
};

}  // namespace play
