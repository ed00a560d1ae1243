#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace play {

class Camera;
class Object;

/// A camera's position, rotation and field of view.
struct CameraState {
  glm::vec3 Position{0};
  glm::quat Rotation{1, 0, 0, 0};
  float FieldOfView = 60;

  CameraState() = default;
  explicit CameraState(const Camera* camera);
  explicit CameraState(const Object* object);
  void ApplyToCamera(Camera& camera) const;
  void ApplyToObject(Object& object) const;  // without the field of view
};

}  // namespace play
