#pragma once

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// Offers a head start and a score booster when a run begins. There are none yet.
struct SlideinPowerupHelper {
  static void ShowPowerups() {}
  static void HidePowerups(bool /*instant*/) {}
  static Event<>& OnScoreBoostActivated() { return *boosted; }

 private:
  static inline Global<Event<>> boosted;
};

}  // namespace play
