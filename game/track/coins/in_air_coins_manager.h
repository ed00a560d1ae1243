#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class CollectUpgrade;
class TrackObject;

/// The trail of coins below a jetpack: it keeps to a lane for a while, then leads to the next. While a collection
/// runs, a few of its tokens lie between the lanes.
class InAirCoinsManager : public Component {
 public:
  COMPONENT(InAirCoinsManager, stayInTrackDistance, coinDistance, collects)
  float stayInTrackDistance = 60, coinDistance = 30;
  std::vector<Ref<CollectUpgrade>> collects;  // as many as a trail can hold

  static InAirCoinsManager* Instance();
  void Spawn(float startZ, float length, float height);
  void ReleaseCoins();

  void Created() override;

 private:
  Routine MoveCoins(float startZ, float length, float height);
  void PlaceToken(CollectUpgrade& holder, const glm::vec3& place);

  std::vector<Ref<TrackObject>> coins_;
  std::vector<Object*> chosen_;  // within PlaceToken
  RoutineHandle placing_;
};

}  // namespace play
