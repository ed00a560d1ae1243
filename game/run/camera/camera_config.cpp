/*
 * Blends two camera framings, field by field.
 */
#include "game/run/camera/camera_config.h"

#include "engine/core/maths.h"

namespace play {

// The factor isn't limited to 0 to 1: from a cameraFOV of 35 to one of 45, a factor of 1.5 gives
// 50.
CameraConfig CameraConfig::Lerp(const CameraConfig& from, const CameraConfig& to, float factor) {
  return {LerpUnclamped(from.PositionOffset, to.PositionOffset, factor),
          LerpUnclamped(from.LookAtOffset, to.LookAtOffset, factor),
          LerpUnclamped(from.cameraFOV, to.cameraFOV, factor), LerpUnclamped(from.CameraClamp, to.CameraClamp, factor)};
}

}  // namespace play
