#pragma once

#include <functional>

#include "engine/core/global.h"

namespace play {

struct DailyLandingAward;

/// Gives the player the reward of a day in the login calendar, and shows it. `multiple` only multiplies amounts.
/// `callback` is called when the reward's popup has closed, or at once for a character or a board.
void GiveDailyLandingAward(DailyLandingAward award, int multiple, std::function<void()> callback);

/// True while the login calendar is open and offers the day's reward. Until the player takes it, the calendar stays on
/// that day, even after midnight.
inline Global<bool> calendarOffersReward;

}  // namespace play
