#pragma once

#include <string>

#include "game/progression/notices/ui_slide_in.h"

namespace play {

/// A slide-in with one line about the daily challenges, which a layout can start. During a run, such messages are shown
/// on the missions' card instead.
class UISliderDailyChallenge : public UISlideIn {
 public:
  COMPONENT(UISliderDailyChallenge)
  ACTIONS(UISliderDailyChallenge, SetupSlideInDailyChallenge)

  void SetupSlideInDailyChallenge(const std::string& message);
};

}  // namespace play
