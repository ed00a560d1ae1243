#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/profile/remembered.h"

namespace play {

enum class LanguageKey : int;

enum class SeasonState {
  Unknown,  // no server has named it, nor any other since the start
  Ahead,    // it has yet to begin, by the device's clock
  Running,
  Over  // or the server names another one
};

/// The season: its name in this build, and its name and time as the server has given them.
class BattlePassManager {
 public:
  static BattlePassManager& Instance();
  BattlePassManager();

  std::string CurSeasonName;                         // of this build
  std::string title() const;                         // "Season 19", in the player's language
  static int SeasonNumber(std::string_view season);  // 19 of "Season19"

  // ---- the server's answer
  /// Unless this build's season is known. At most once in 30 seconds, and once an hour while another is named.
  void RequestBattlePassInfo();
  /// An accepted reply stores the season and resets all progress that belongs to one; what could be collected joins the
  /// Leftovers. It has to name the end.
  bool Analysis(const std::optional<std::string>& reply);

  static constexpr Remembered OnLineSeasonName{"BattlePassSeasonName", ""};  // empty until the first accepted reply
  static constexpr Remembered Local_startPackTime{"BattlePassstartPackTime", "0"};
  static constexpr Remembered Local_endPackTime{"BattlePassendPackTime", "0"};
  /// Local time of a Unix stamp with 10 digits (seconds) or 13 (milliseconds); anything else is the earliest date.
  static DateTime ConvertToDateTime(std::string_view stamp);

  // ---- what follows from it
  SeasonState state() const;
  Event<> OnStateChange;
  void NoticeChange();            // raises it; called in each frame
  LanguageKey whyClosed() const;  // what the player is told while it doesn't run …
  void TellWhyClosed() const;     // … as the answer to a tap

  bool campaignInfoFromServer() const;                           // this build's season is known
  bool IsAwaited() const;                                        // neither it nor a later one has been named
  bool NeedsUpdate() const { return isOver() && !IsAwaited(); }  // the next season comes with one
  DateTime startPackTime() const { return ConvertToDateTime(Local_startPackTime()); }
  DateTime endPackTime() const { return ConvertToDateTime(Local_endPackTime()); }
  Span timeLeft() const;
  /// It is running. If so, SetDaiBi_0 becomes 0, too: at its end the tokens are to become coins.
  bool IsInBattlePass() const;
  bool isOver() const { return state() == SeasonState::Over; }
  bool TokensLast() const;        // event tokens that are sold now won't become coins before its end
  bool TokensAreDue() const;      // it is over by the server's time, too, and its tokens are to become coins
  bool TokensAreOnTrack() const;  // it is running, and the player is past his first lessons
  int EndedTokens() const;        // those that have outlived their season, for "SeasonOverTip" to turn into coins
  int TakeEndedTokens();

  static constexpr Remembered isUnlockSeasonCharacter{"isUnlockSeasonCharacter"};  // 1: owned as the season began
  static constexpr Remembered gotoBPcharacter{"gotoBPcharacter"};
  /// 1: the last season's tokens have become coins. Those that he has now were bought since, and stay tokens.
  static constexpr Remembered SetDaiBi_0{"SetDaiBi_0"};
  /// What a new season has found in the purse, where the tokens would have become its own.
  static constexpr Remembered tokensOfLastSeason{"TokensOfLastSeason"};

 private:
  void BeginNewSeason() const;

  double packTime_ = 0;    // real time before which no request is sent
  bool answered_ = false;  // a server has named a season since the start
  SeasonState noticed_ = SeasonState::Unknown;
};

}  // namespace play
