#pragma once

#include <functional>

#include "engine/core/global.h"

namespace play {

struct DailyLandingAward;

/// Gives and shows the reward of a day of the login calendar; `multiple` counts for amounts only. The callback comes
/// when the reward's popup has closed, for a character or a board at once.
void GiveDailyLandingAward(DailyLandingAward award, int multiple, std::function<void()> callback);

/// The open calendar offers its day's reward. Until that is taken, the day goes on, also after midnight.
inline Global<bool> calendarOffersReward;

}  // namespace play
