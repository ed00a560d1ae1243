#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

class Particles;

/// Revives the runner after a crash, or ends the run if the player declines.
class Revive : public Component {
 public:
  COMPONENT(Revive, WaitForParticlesDelay, RemoveObstaclesDistance, reviveParticle)
  float WaitForParticlesDelay = 0.144f;  // seconds for which only the effect is seen
  float RemoveObstaclesDistance = 250;   // length of street that is cleared ahead; grows with the speed
  OptionalRef<Particles> reviveParticle;

  static Revive* Instance();
  void SendRevive() { Start(ReviveNow()); }
  void SendSkipRevive();  // when the player declines

  Event<> OnRevive;           // the runner is about to go on
  Event<> OnSwitchToRunning;  // the runner continues on foot, not in a mine car

 private:
  Routine ReviveNow();
};

}  // namespace play
