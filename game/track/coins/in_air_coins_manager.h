#pragma once

#include <vector>

#include "engine/core/component.h"
#include "engine/motion/key_curve.h"

namespace play {

class TrackObject;

/// The trail of coins below a jetpack: it keeps to a lane for a while, then leads to the next.
class InAirCoinsManager : public Component {
 public:
  COMPONENT(InAirCoinsManager, stayInTrackDistance, coinDistance)
  float stayInTrackDistance = 60, coinDistance = 30;

  static InAirCoinsManager* Instance();
  void Spawn(float startZ, float length, float height);
  void ReleaseCoins();

 private:
  Routine MoveCoins(float startZ, float length, float height);
  KeyCurve curve_;  // sideways, by the place along the track
  std::vector<Ref<TrackObject>> coins_;
  RoutineHandle placing_;
};

}  // namespace play
