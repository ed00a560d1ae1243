#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <limits>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/run/camera/camera_config.h"
#include "game/run/camera/camera_state.h"

namespace play {

class Camera;
class CameraShakeController;
class CameraWobbleController;
class ClipPlayer;

/// How the camera follows the runner. The modes with Up, Down or Transition in their names lead from one framing to
/// another.
ENUMERATION(CameraFollowMode,
  TunnelTransition = 0,
  TopMenu,                             // the camera stands still
  Normal,
  FlyUp, Flying, FlyDown,              // Flying keeps the framing on which FlyUp, SpeedUp or WallUp has ended
  StairDown, StairUp, TransitionDown, TransitionUp,
  SpringUp, SpringDown, SpeedUp, SpeedDown, WallUp, WallDown,
  Fighting, FinishLine, Overdrive)  // the camera stands still

/// The run's camera. It moves only when the movement state calls UpdatePosition, once a frame.
class CharacterCamera : public Component {
 public:
  COMPONENT(CharacterCamera, shake, wobble, currentCameraFollowPlayerConfig, LomtraStairCameraSettings, XFactor,
            YFactor, FOVBlendSpeed, LomtraEnterStairCameraBlending, LomtraExitStairCameraBlending,
            LomtraPostStairCameraBlending, LomtraCameraSpringBlending, LomtraSpringDownCameraBlending,
            LomtraSpringUpCameraBlending, TunnelCameraBlending)
  Ref<CameraShakeController> shake;
  OptionalRef<CameraWobbleController> wobble;
  CameraFollowPlayerConfig currentCameraFollowPlayerConfig;
  LomtraCameraSettings LomtraStairCameraSettings;
  float XFactor = 0.05f, YFactor = 0.1f;  // by how many seconds the camera lags behind
  float FOVBlendSpeed = 6;
  KeyCurve LomtraEnterStairCameraBlending{{0, 0}, {1, 1}}, LomtraExitStairCameraBlending{{0, 0}, {1, 1}},
      LomtraPostStairCameraBlending{{0, 0}, {1, 1}}, LomtraCameraSpringBlending{{0, 0}, {1, 1}},
      LomtraSpringDownCameraBlending{{0, 0}, {1, 1}}, LomtraSpringUpCameraBlending{{0, 0}, {1, 1}};
  KeyCurve TunnelCameraBlending{{0, 0}, {0.2f, 1}, {0.8f, 1}, {1, 0}};

  static CharacterCamera* Instance();
  Camera& camera() const;
  float Aspect() const;           // width / height
  ClipPlayer* animation() const;  // on the parent object; has "introPan" and "startPan"
  CameraFollowMode mode() const { return mode_; }
  float followedHeight() const { return y_; }  // the height of the followed position, after smoothing

  void StartRun(const glm::vec3& position, const glm::quat& rotation);
  /// Moves the camera for one frame. Without `allowHeightBlending`, it follows each change of height at once; with
  /// `reset`, it jumps to its new position.
  void UpdatePosition(const glm::vec3& position, const glm::quat& rotation, float frameTime, bool allowHeightBlending,
                      bool reset);
  void Reset(const glm::vec3& position, const glm::quat& rotation, bool resetPos);  // `resetPos`: moves there at once
  void Revive();
  void SetCameraToTopMenu();
  void SetCameraToTunnleTransition();
  void SetCameraTransition(CameraFollowMode mode, float transitionTime);

  static constexpr float noHeightLimit = std::numeric_limits<float>::infinity();
  void SetMaxCameraHeight(float height) { maxHeight_ = height; }  // for the camera itself, until the next transition
  void SetStartPositionY(float y) { startY_ = y; }
  // How far the runner has come, from 0 to 1: in a high jump, through a tunnel, and on stairs down and up
  float currentSpringProgress = 0, currentTunnelProgress = 0;
  float LomtraEnterCameraProgress = 0, LomtraExitCameraProgress = 0;

  void Created() override;

 private:
  void Follow(glm::vec3 position, const glm::quat& rotation, float frameTime, bool allowHeightBlending, bool reset);
  void BlendOverTime(float frameTime);
  void BlendThroughTunnel();
  void BlendOnStairs(float& progress, bool down);
  void RiseOnSpring();
  void SinkFromSpring(float frameTime);

  CameraFollowMode mode_ = CameraFollowMode::TopMenu;
  CameraConfig current_, start_, end_;
  CameraState state_, menuState_, menuParentState_;
  float progress_ = 0, transitionTime_ = 0;  // of a transition that takes a fixed time
  float maxHeight_ = noHeightLimit;
  float startY_ = 0;                               // the camera's height when a high jump began
  float x_ = 0, y_ = 0, xSpeed_ = 0, ySpeed_ = 0;  // the followed position, after smoothing
};

}  // namespace play
