#pragma once

#include <string>
#include <string_view>

#include "engine/core/enumeration.h"
#include "engine/core/global.h"
#include "game/net/reply.h"

namespace play {

/// The categories of analytics events. The SDK gets their names.
ENUMERATION(StatisticsEventOne,
  tutorial = 0, user_level, user_scoremultipliers, gems, coins, gems_get, gems_spend, coins_get, coins_spend,
  data_run_main, data_eventlevel, data_powerups, data_video, data_dailyscore, data_run_crazy, data_bp, eventcoins,
  helmets, data_dailycoins, data_crazy, role_get, board_use, eventcoins_get, eventcoins_spend, data_run_team, data_team,
  interface_click, letters_collect)

/// The game's analytics, and its requests to the maker's server for mail, gift codes and feedback.
struct OrvelApp {
  // ---- analytics
  struct Analytics {
    bool Statistics3Close = true;  // the game never sets this to false, so Statistics3 sends nothing
    std::string lastData;          // "label,number" of the last call that had both
  };
  static inline Global<Analytics> analytics;

  static void Statistics3(StatisticsEventOne category, std::string_view label, int number);
  static void Statistics3(StatisticsEventOne category, std::string_view data);  // "label,number"
  static void Statistics3(StatisticsEventOne category);                         // with `lastData`
  static void Statistics3(std::string_view category);
  static void Statistics2(std::string_view /*event*/, int /*number*/) {}

  // ---- requests to the server. `lid` is the server's number for a language.
  static void Email(int lid, ReplyCallback listener);       // the list of personal mails
  static void MultiEmail(int lid, ReplyCallback listener);  // the list of mails that many players get
  static void DeleteEmail(const std::string& id, ReplyCallback listener);
  static void DeleteMultiEmail(const std::string& id, ReplyCallback listener);
  static void Recode(const std::string& recode, ReplyCallback listener);  // redeems a gift code
  static void AddResponse(const std::string& email, const std::string& response, ReplyCallback listener);  // feedback
  /// Reports only the first of the three events that isn't empty.
  static void Statistics(const std::string& event1, const std::string& event2, const std::string& event3, int number,
                         ReplyCallback listener);
};

}  // namespace play
