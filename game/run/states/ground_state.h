#pragma once

#include <glm/vec3.hpp>
#include <limits>

#include "engine/core/bounds.h"
#include "game/run/camera/character_camera.h"
#include "game/run/states/character_state.h"

namespace play {

/// The common base of running and the mine car. The runner jumps, rolls and changes lanes, passes tunnels and stairs,
/// and can crash into obstacles.
class GroundState : public CharacterState {
 public:
  COMPONENT(GroundState)
  static GroundState& Current();  // the mine car during a ride, otherwise running

  void HandleCriticalHit(bool isShake) override;

  // ---- tunnels, and stairs to the underground; called by their triggers
  void StartTunnel(const Bounds& space);
  void StartUpstair(float stairLength, float slopeOfTunnel);
  virtual void StartDownstair(float stairLength, float slopeOfTunnel);
  void EndUpstair();
  void EndDownstair();
  bool inStair = false;
  float GetStairYAtZ(float z) const;

 protected:
  void Leave() override { inStair = false; }
  bool ApplySwipe(SwipeDir swipeDir);  // returns true if it has asked for a change of lane
  void ResetTunnel();
  void UpdateCameraProgress() const;  // every frame: how far the runner has come, in a tunnel or on stairs
  void KeepCameraBelowCeiling();      // every frame

 private:
  void StartStair(float length, float slope, CameraFollowMode mode);
  // The last tunnel or stairs that the runner has entered
  glm::vec3 tunnelStart_{0};
  float slope_ = 1, tunnelLength_ = 300;
  static constexpr float noCeiling = std::numeric_limits<float>::lowest();
  float ceilingY_ = 0, ceilingEndZ_ = noCeiling;  // the last ceiling above the runner
};

}  // namespace play
