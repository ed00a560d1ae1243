#pragma once

#include <vector>

#include "engine/core/component.h"
#include "game/track/laying/track_object.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

/// A token of the season's pass. It brings one point, or two on a double day.
class BattlePassPickup : public IPickup {
 public:
  COMPONENT(BattlePassPickup)
  void NotifyPickup(PickupParticles* particles) override;
};

/// Lends tokens and weekly collectibles to the spots on the track. They are the pool's children; it copies one only
/// when all of its kind are lent.
class BattlePassPool : public Component {
 public:
  COMPONENT(BattlePassPool)
  static BattlePassPool* Instance();  // null if no scene has one

  TrackObject& GetBattlePassPickup();
  TrackObject& GetWeelyCollectPickup();
  void Put(TrackObject& token);  // takes it back

  void Created() override;

 private:
  template <class Kind> TrackObject& Lend();

  std::vector<Ref<TrackObject>> free_;
};

/// A spot on a piece of track. It gets a token if the runner has come far enough since the last token was laid, or else
/// a weekly collectible if it is time for one.
class BattlePassTrackObj : public BaseO {
 public:
  COMPONENT(BattlePassTrackObj)
  void OnActivate() override;
  void OnDeactivate() override;

 private:
  Ref<TrackObject> token_;  // or the weekly collectible
};

}  // namespace play
