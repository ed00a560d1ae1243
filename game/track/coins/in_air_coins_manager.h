#pragma once

#include <vector>

#include "engine/core/component.h"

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

  void Created() override { coins_.reserve(256); }  // for the longest flight

 private:
  Routine MoveCoins(float startZ, float length, float height);
  std::vector<Ref<TrackObject>> coins_;
  RoutineHandle placing_;
};

}  // namespace play
