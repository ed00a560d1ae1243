#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/profile/remembered.h"

namespace play {

/// The season: its name in this build, and its name and time as the server has given them.
class BattlePassManager {
 public:
  static BattlePassManager& Instance();
  BattlePassManager();

  std::string CurSeasonName;  // of this build
  std::string title() const;  // "Season 19", in the player's language

  // ---- the server's answer
  void RequestBattlePassInfo();  // unless this build's season is known; at most once in 30 seconds
  /// An accepted reply stores the season and resets all progress that belongs to one.
  bool Analysis(const std::optional<std::string>& reply);
  Event<> OnSeasonReported;

  static constexpr Remembered OnLineSeasonName{"BattlePassSeasonName", ""};  // empty until the first accepted reply
  static constexpr Remembered Local_startPackTime{"BattlePassstartPackTime", "0"};
  static constexpr Remembered Local_endPackTime{"BattlePassendPackTime", "0"};
  /// Local time of a Unix stamp with 10 digits (seconds) or 13 (milliseconds); anything else is the earliest date.
  static DateTime ConvertToDateTime(std::string_view stamp);

  // ---- what follows from it
  bool campaignInfoFromServer() const { return OnLineSeasonName() == CurSeasonName; }
  DateTime startPackTime() const { return ConvertToDateTime(Local_startPackTime()); }
  DateTime endPackTime() const { return ConvertToDateTime(Local_endPackTime()); }
  Span timeLeft() const;
  bool IsInBattlePass() const;    // it is running
  bool isOver() const;            // also before the first reply
  bool TokensAreOnTrack() const;  // it is running, and the player is past his first lessons

  static constexpr Remembered isUnlockSeasonCharacter{"isUnlockSeasonCharacter"};  // 1: owned as the season began
  static constexpr Remembered gotoBPcharacter{"gotoBPcharacter"};
  static constexpr Remembered SetDaiBi_0{"SetDaiBi_0"};  // 1: the last season's tokens have become coins

 private:
  void BeginNewSeason() const;

  double packTime_ = 0;  // game time before which no request is sent
};

}  // namespace play
