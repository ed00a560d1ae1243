#pragma once

#include <glm/vec3.hpp>
#include <vector>

#include "engine/core/component.h"

namespace play {

class CollectUpgrade;
class TrackObject;

/// The trail of coins along a jetpack flight. It stays in a lane for a while, then may change to the next lane. While a
/// campaign with a collection is live, a few of the collection's tokens are placed where the trail changes lane.
class InAirCoinsManager : public Component {
 public:
  COMPONENT(InAirCoinsManager, stayInTrackDistance, coinDistance, collects)
  float stayInTrackDistance = 60, coinDistance = 30;
  std::vector<Ref<CollectUpgrade>> collects;  // the places for tokens, so a trail can't have more

  static InAirCoinsManager* Instance();
  void Spawn(float startZ, float length, float height);
  void ReleaseCoins();

  void Created() override;

 private:
  Routine PlaceTrail(float startZ, float length, float height);
  void PlaceToken(CollectUpgrade& holder, const glm::vec3& position);

  std::vector<Ref<TrackObject>> coins_;
  std::vector<Object*> chosen_;  // scratch list of PlaceToken
  RoutineHandle placing_;
};

}  // namespace play
