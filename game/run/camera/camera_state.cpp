/*
 * Copies the pose of a camera or object into a plain value and writes it back later.
 */
#include "game/run/camera/camera_state.h"

#include "engine/core/object.h"
#include "engine/draw/camera.h"

namespace play {

CameraState::CameraState(const Object* object) {
  if (!object) return;
  Position = object->position();
  Rotation = object->rotation();
}
// A null camera or object leaves the header's defaults, such as a field of view of 60.
CameraState::CameraState(const Camera* camera) : CameraState(camera ? &camera->object() : nullptr) {
  if (camera) FieldOfView = camera->fieldOfView;
}

void CameraState::ApplyToCamera(Camera& camera) const {
  ApplyToObject(camera.object());
  camera.fieldOfView = FieldOfView;
}
void CameraState::ApplyToObject(Object& object) const {
  object.SetPosition(Position);
  object.SetRotation(Rotation);
}

}  // namespace play
