#pragma once

#include "engine/core/component.h"
#include "engine/core/event.h"

namespace play {

class Particles;

/// Brings the runner back to the track after a crash, or tells the run that he stays where he is.
class Revive : public Component {
 public:
  COMPONENT(Revive, WaitForParticlesDelay, RemoveObstaclesDistance, reviveParticle)
  float WaitForParticlesDelay = 0.144f;  // seconds that its effect is alone to be seen
  float RemoveObstaclesDistance = 250;   // emptied ahead of the runner, at the speed at which a run begins
  OptionalRef<Particles> reviveParticle;

  static Revive* Instance();
  void SendRevive() { Start(ReviveNow()); }
  void SendSkipRevive();  // declined

  Event<> OnRevive;           // he is about to run again
  Event<> OnSwitchToRunning;  // on foot

 private:
  Routine ReviveNow();
};

}  // namespace play
