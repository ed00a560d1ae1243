#pragma once

#include <string>
#include <string_view>

#include "engine/core/date_time.h"
#include "game/profile/preference.h"

namespace play {

/// The popups that the main menu opens by itself, the more important ones first. Most don't open if another one has
/// just opened.
class MenuPopups {
 public:
  void Show();                        // when the menu is shown
  void OnGainFocus(bool inTutorial);  // the last popup over the menu has closed
  void PayOutLastSeason();            // the coins for its event tokens, then the uncollected rewards
  void TeachBonds();                  // once, when the player has reached the level for bonds

  /// Season14 becomes Season15; a name without a number stays.
  static std::string NextSeason(const std::string& name);

  static constexpr Preference ShowActivityDailyPopup{"ShowActivityDailyPopup", 1};             // 1: due today, 2: shown
  static constexpr Preference levelOfLastVideoShop{"lastAutoShowWatchVideoPopupPlayerLevel"};  // opens once per level

 private:
  static void AdvanceSeasonName();
  bool OfferCoinsForTokens();  // returns whether "SeasonOverTip" opens
  void AnnounceLevel();
  bool DailyRewardIsDue() const;
  void OpenDaily();
  void OpenDailyRewards();
  void AnnounceCollection();
  void OpenTeamWork();
  /// Opens the popup if it is due and no other one has just opened. Then stores `value` in `shown`.
  void Offer(std::string_view popup, bool due, const Preference<int>& shown, int value = 1);
  void Open(std::string_view popup);
  bool OpenCharacters();

  bool hasAutoOpened_ = false;  // a popup has opened by itself since the menu last gained focus
  bool tokensOffered_ = false;  // "SeasonOverTip" has opened since the menu was last shown
  DateTime lastDailyRewards_;   // the server's date when the daily rewards last opened by themselves
};

}  // namespace play
