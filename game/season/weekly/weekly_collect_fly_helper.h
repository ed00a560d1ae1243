#pragma once

#include "game/season/counter_flight.h"

namespace play {

class WeeklyGoals;

/// The HUD's panel of the week's goals. It is there from the taking of a collectible until just after its flight.
class WeeklyCollectFlyHelper : public CounterFlight {
 public:
  COMPONENT(WeeklyCollectFlyHelper, goals, Compeleted, stays)
  Ref<WeeklyGoals> goals;
  Ref<Object> Compeleted;  // both are met
  float stays = 0.5f;      // seconds after the flight

  // Of the HUD's panel
  static void Show();  // a collectible was taken
  static void Hide();  // the HUD is shown

  void Created() override;
  void Step() override;

 private:
  void Arrive() override;

  float staysFor_ = -1;
};

}  // namespace play
