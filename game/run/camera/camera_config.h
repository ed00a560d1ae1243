#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

/// How the camera sees what it follows.
struct CameraConfig {
  RECORD(CameraConfig, PositionOffset, LookAtOffset, cameraFOV, CameraClamp)
  glm::vec3 PositionOffset{0, 36, -50};  // of the camera and of what it looks at, from the followed place
  glm::vec3 LookAtOffset{0, 9, 36};
  float cameraFOV = 34.9f;         // of a screen as high as wide; the angle from top to bottom is this / 0.5625
  glm::vec2 CameraClamp{-16, 16};  // the farthest that it goes to the left and to the right

  float Angle() const { return cameraFOV / 0.5625f; }
  static CameraConfig Lerp(const CameraConfig& from, const CameraConfig& to, float factor);  // also beyond them
};

/// The framings of a run.
struct CameraFollowPlayerConfig {
  RECORD(CameraFollowPlayerConfig, BoundConfig, FlyingConfig, NormalConfig, OverdriveConfig, SpringConfig,
         TunnelCenterConfig, WallConfig)
  CameraConfig BoundConfig, FlyingConfig, NormalConfig, OverdriveConfig, SpringConfig, TunnelCenterConfig, WallConfig;
};

/// The framings half-way down and up the stairs of the underground, and how its heights blend.
struct LomtraCameraSettings {
  RECORD(LomtraCameraSettings, LomtraDownCenterCameraConfig, LomtraUpCenterCameraConfig, DescendLookAtYoffsetAC,
         DescendPositionYoffsetAC, AscendLookAtYoffsetAC, AscendPositionYoffsetAC)
  CameraConfig LomtraDownCenterCameraConfig, LomtraUpCenterCameraConfig;
  KeyCurve DescendLookAtYoffsetAC{{0, 0}, {1, 1}}, DescendPositionYoffsetAC{{0, 0}, {1, 1}};
  KeyCurve AscendLookAtYoffsetAC{{0, 0}, {1, 1}}, AscendPositionYoffsetAC{{0, 0}, {1, 1}};
};

}  // namespace play
