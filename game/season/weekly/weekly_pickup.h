#pragma once

#include <string>
#include <vector>

#include "engine/core/global.h"
#include "engine/draw/mesh_renderer.h"
#include "game/profile/remembered.h"
#include "game/track/pickups/i_pickup.h"

namespace play {

/// One of the week's two kinds of collectibles, which lie on the season's spots on weekends. Each of three themes has
/// two ids: 1 and 2, 3 and 4, 5 and 6; the odd one is its first kind. GameStats has the counts and the goals.
class WeeklyPickup : public IPickup {
 public:
  COMPONENT(WeeklyPickup, item, models)
  Ref<MeshRenderer> item;
  std::vector<Asset<Mesh>> models;  // by id

  static constexpr int fromLevel = 3;
  static constexpr Remembered CurWeeklyPickupId{"CurWeeklyPickupId"};  // the week of the counts and goals

  static int FirstIdOfWeek();  // in a new week, it draws new goals
  static std::string SpriteOf(int id);
  static int weeklyCollectId();  // of the collectible taken last
  static bool TakeTurn();        // whether a free spot gets one; the way to the next is then counted from here

  void OnActivate() override;  // chooses its kind: in turns, or that whose goal is still open
  void NotifyPickup(PickupParticles* particles) override;

 private:
  int id_ = 1;
};

}  // namespace play
