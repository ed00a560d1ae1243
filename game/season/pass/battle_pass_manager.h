#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "game/profile/preference.h"

namespace play {

enum class LanguageKey : int;

enum class SeasonState {
  Unknown,   // no server has confirmed this season, or named any season since the start
  Upcoming,  // it hasn't begun yet, by the device's clock
  Running,
  Over  // it has ended, or the server has named another season
};

/// The season for which this build was made, and the one that the server has named, with its start and end.
class BattlePassManager {
 public:
  static BattlePassManager& Instance();
  BattlePassManager();

  std::string CurSeasonName;                         // this build's season, such as "Season19"
  std::string title() const;                         // "Season 19", in the player's language
  static int SeasonNumber(std::string_view season);  // 19 for "Season19"

  // ---- the server's answer
  /// Asks the server for the season, unless it has confirmed this build's. Sends at most one request every 30 seconds,
  /// or every hour after the server has named another season.
  void RequestBattlePassInfo();
  /// Stores the season of a reply and resets all progress that belongs to a season. Rewards that the special modes
  /// still had to hand out join the UnclaimedRewards. Refuses a reply that names no end, and returns false.
  bool Analysis(const std::optional<std::string>& reply);

  /// The season that the server has named; empty until the first accepted reply.
  static constexpr Preference OnLineSeasonName{"BattlePassSeasonName", ""};
  static constexpr Preference Local_startPackTime{"BattlePassstartPackTime", "0"};
  static constexpr Preference Local_endPackTime{"BattlePassendPackTime", "0"};
  /// The local time of a Unix timestamp in seconds (10 digits) or milliseconds (13); DateTime() for anything else.
  static DateTime ConvertToDateTime(std::string_view stamp);

  // ---- what follows from it
  SeasonState state() const;
  Event<> OnStateChange;
  void CheckForChange();          // called every frame: raises OnStateChange if the state has changed
  LanguageKey whyClosed() const;  // the text that says why the season isn't running
  void ShowWhyClosed() const;     // shows that text, in answer to a tap

  bool campaignInfoFromServer() const;                           // the server has confirmed this build's season
  bool IsAwaited() const;                                        // no server has named this season or a later one
  bool NeedsUpdate() const { return isOver() && !IsAwaited(); }  // the next season comes with an update of the game
  DateTime startPackTime() const { return ConvertToDateTime(Local_startPackTime()); }
  DateTime endPackTime() const { return ConvertToDateTime(Local_endPackTime()); }
  Duration timeLeft() const;
  /// Whether the season is running. If it is, this also sets SetDaiBi_0 to 0, so that event tokens become coins when
  /// the season ends.
  bool IsInBattlePass() const;
  bool isOver() const { return state() == SeasonState::Over; }

  // Event tokens ("daibi") become coins when their season is over.
  bool TokensRemainValid() const;  // tokens that are sold now stay tokens until this season ends
  bool TokensHaveExpired() const;  // the season is over by the server's clock, too, so its tokens have to become coins
  bool RunsHaveTokens() const;     // runs have tokens to collect: the season is running and the first lessons are done
  int ExpiredTokens() const;       // how many tokens "SeasonOverTip" has to turn into coins
  int TakeExpiredTokens();         // takes these tokens away, and returns how many there were

  /// 1: as the season began, the player already had the runner that Rush hour gives, or was still owed it.
  static constexpr Preference isUnlockSeasonCharacter{"isUnlockSeasonCharacter"};
  /// 1: today the menu's button has already led the player to the promoted runners (GlobalInit::CharBtuGotype).
  static constexpr Preference gotoBPcharacter{"gotoBPcharacter"};
  /// 1: the last season's tokens have become coins. Tokens that the player has now were bought later, and stay tokens.
  static constexpr Preference SetDaiBi_0{"SetDaiBi_0"};
  /// Tokens that a new season found in the purse. They are kept apart, or they would count as the new season's.
  static constexpr Preference tokensOfLastSeason{"TokensOfLastSeason"};

 private:
  void BeginNewSeason() const;

  double nextRequestTime_ = 0;                    // no request is sent before this real time
  bool answered_ = false;                         // a server has named a season since the start
  SeasonState lastState_ = SeasonState::Unknown;  // the state at the last CheckForChange()
};

}  // namespace play
