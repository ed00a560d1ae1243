#pragma once

#include <string>

#include "game/progression/notices/ui_slide_in.h"

namespace play {

/// A slide-in of one line about the daily challenges, for a layout to start. What a run announces comes on the card of
/// the missions.
class UISliderDailyChallenge : public UISlideIn {
 public:
  COMPONENT(UISliderDailyChallenge)
  ACTIONS(UISliderDailyChallenge, SetupSlideInDailyChallenge)

  void SetupSlideInDailyChallenge(const std::string& message);
};

}  // namespace play
