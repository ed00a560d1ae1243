#pragma once

#include <string_view>

#include "engine/core/enumeration.h"

namespace play {

/// Categories of analytics events; the SDK gets the names.
ENUMERATION(StatisticsEventOne,
  tutorial = 0, user_level, user_scoremultipliers, gems, coins, gems_get, gems_spend, coins_get, coins_spend,
  data_run_main, data_eventlevel, data_powerups, data_video, data_dailyscore, data_run_crazy, data_bp, eventcoins,
  helmets, data_dailycoins, data_crazy, role_get, board_use, eventcoins_get, eventcoins_spend, data_run_team, data_team,
  interface_click, letters_collect)

/// The game's analytics. They are switched off from the start, so no call sends anything.
struct OrvelApp {
  static void Statistics2(std::string_view event, int number);
  static void Statistics3(StatisticsEventOne category, std::string_view label, int number);
  static void Statistics3(StatisticsEventOne category, std::string_view data);
  static void Statistics3(std::string_view category);
};

}  // namespace play
