#include "game/run/camera/camera_config.h"

#include "engine/core/maths.h"

namespace play {

CameraConfig CameraConfig::Lerp(const CameraConfig& from, const CameraConfig& to, float factor) {
  return {LerpFree(from.PositionOffset, to.PositionOffset, factor),
          LerpFree(from.LookAtOffset, to.LookAtOffset, factor), LerpFree(from.cameraFOV, to.cameraFOV, factor),
          LerpFree(from.CameraClamp, to.CameraClamp, factor)};
}

}  // namespace play
