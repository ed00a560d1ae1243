#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"
#include "game/profile/remembered.h"

namespace play {

/// The popups that the main menu opens by itself, the more important ones first. Most give way when another one is
/// open.
class MenuPopups {
 public:
  void Show();                     // with the menu
  void OnGainFocus(bool teaches);  // the last popup over it has closed; teaches: the introduction has steps left
  void HandOverLastSeason();       // coins for its event tokens, then what was left to collect
  void TeachBonds();               // once, when the player is old enough

  /// Season14 becomes Season15; a name without a number stays.
  static std::string NextSeason(const std::string& name);

  static constexpr Remembered ShowActivityDailyPopup{"ShowActivityDailyPopup", 1};             // 1: due today, 2: shown
  static constexpr Remembered levelOfLastVideoShop{"lastAutoShowWatchVideoPopupPlayerLevel"};  // it comes once a level

 private:
  static void RollSeason();
  bool OfferCoinsForTokens();  // whether "SeasonOverTip" comes
  void AnnounceLevel();
  bool DailyRewardIsDue() const;
  void OpenDaily();
  void OpenDailyRewards();
  void AnnounceCollection();
  void OpenTeamWork();
  void Offer(std::string_view popup, bool due, const Remembered<int>& shown, int value = 1);
  void Open(std::string_view popup);
  bool OpenPlayerMenu();

  bool autoShowPopup_ = false;  // since the menu last gained focus
  bool tokensOffered_ = false;  // since the menu was last shown
  DateTime lastDailyRewards_;   // the server's day on which they have opened by themselves
};

}  // namespace play
