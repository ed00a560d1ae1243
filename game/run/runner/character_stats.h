#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/run/runner/character.h"

namespace play {

/// Counts what the runner does in GameStats, and reports stumbles to the missions.
class CharacterStats : public Component {
 public:
  COMPONENT(CharacterStats)
  void Started() override;

 private:
  void OnChangeTrack(OnChangeTrackDirection direction);
  void OnJump();
  void OnRoll();
  void OnPassedObstacle(ObstacleType type);
  void OnJumpOverTrain();
  void OnJumpOverBus();
  void OnJumpOverCar();
  void OnCriticalHit(CriticalHitType type);
  void OnStumble(StumbleType, StumbleHorizontalHit, StumbleVerticalHit, const std::string& colliderName);
};

}  // namespace play
