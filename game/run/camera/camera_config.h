#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

/// The camera's position, direction and field of view, relative to the position that it follows.
struct CameraConfig {
  RECORD(CameraConfig, PositionOffset, LookAtOffset, cameraFOV, CameraClamp)
  glm::vec3 PositionOffset{0};      // where the camera is …
  glm::vec3 LookAtOffset{0, 0, 1};  // … and the point at which it looks
  float cameraFOV = 35;             // the vertical field of view in degrees, times 0.5625
  glm::vec2 CameraClamp{-16, 16};   // how far it follows to the left and to the right

  float FieldOfView() const { return cameraFOV / 0.5625f; }
  static CameraConfig Lerp(const CameraConfig& from, const CameraConfig& to, float factor);  // can also extrapolate
};

/// The framings that the camera uses during a run.
struct CameraFollowPlayerConfig {
  RECORD(CameraFollowPlayerConfig, BoundConfig, FlyingConfig, NormalConfig, OverdriveConfig, SpringConfig,
         TunnelCenterConfig, WallConfig)
  CameraConfig BoundConfig, FlyingConfig, NormalConfig, OverdriveConfig, SpringConfig, TunnelCenterConfig, WallConfig;
};

/// The framings half-way down the stairs to the underground and half-way up again, and how the camera's height changes
/// on the way there.
struct LomtraCameraSettings {
  RECORD(LomtraCameraSettings, LomtraDownCenterCameraConfig, LomtraUpCenterCameraConfig, DescendLookAtYoffsetAC,
         DescendPositionYoffsetAC, AscendLookAtYoffsetAC, AscendPositionYoffsetAC)
  CameraConfig LomtraDownCenterCameraConfig, LomtraUpCenterCameraConfig;
  KeyCurve DescendLookAtYoffsetAC{{0, 0}, {1, 1}}, DescendPositionYoffsetAC{{0, 0}, {1, 1}};
  KeyCurve AscendLookAtYoffsetAC{{0, 0}, {1, 1}}, AscendPositionYoffsetAC{{0, 0}, {1, 1}};
};

}  // namespace play
