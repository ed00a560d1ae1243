#pragma once

#include <string>
#include <vector>

#include "engine/core/global.h"
#include "engine/draw/mesh_renderer.h"
#include "game/profile/preference.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

/// A collectible of one of the week's two kinds. On weekends, collectibles appear at the spots of the season's tokens.
/// There are three themes with two kinds each. Their ids are 1 and 2, 3 and 4, 5 and 6; the odd id is the first kind.
/// GameStats has the counts and the goals.
class WeeklyPickup : public IPickup {
 public:
  COMPONENT(WeeklyPickup, item, models)
  Ref<MeshRenderer> item;
  std::vector<Asset<Mesh>> models;  // in the order of the ids

  static constexpr int minLevel = 3;
  static constexpr Preference CurWeeklyPickupId{"CurWeeklyPickupId"};  // the week to which the counts and goals belong

  static int FirstIdOfWeek();  // the odd id of the week's theme; in a new week, this also picks new goals
  static std::string SpriteOf(int id);
  static int weeklyCollectId();  // the id of the last collectible that was taken
  static bool ClaimSpot();  // whether a spot gets a collectible; if so, the distance to the next is counted from here

  void OnActivate() override;  // chooses its kind: the two alternate until one of the goals is met
  void NotifyPickup(PickupParticles* particles) override;

 private:
  int id_ = 1;
};

}  // namespace play
