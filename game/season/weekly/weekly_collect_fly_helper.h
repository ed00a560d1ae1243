#pragma once

#include "game/season/counter_flight.h"

namespace play {

class WeeklyGoals;

/// The HUD's panel with the week's goals. It appears when the runner takes a collectible, and disappears shortly after
/// the collectible has flown to it.
class WeeklyCollectFlyHelper : public CounterFlight {
 public:
  COMPONENT(WeeklyCollectFlyHelper, goals, Compeleted, staySeconds)
  Ref<WeeklyGoals> goals;
  Ref<Object> Compeleted;    // shown once both goals are met
  float staySeconds = 0.5f;  // how long the panel stays after the flight

  // These act on the HUD's panel.
  static void Show();  // called when a collectible was taken
  static void Hide();  // called when the HUD is shown

  void Created() override;
  void Step() override;

 private:
  void OnArrived() override;

  float remaining_ = -1;  // seconds until the panel disappears; below 0: it isn't waiting for that
};

}  // namespace play
