/*
 * Decides which popups and screens open by themselves when the main menu appears or regains focus.
 * Show goes through the candidates in a fixed order, and Offer queues one only if it is due and
 * hasAutoOpened_ is still false, so the order of the calls is the priority. Steps that call Open
 * without that test can still follow another popup. OnGainFocus clears the flag and checks a
 * shorter list. Stored preferences remember what has been shown.
 */
#include "game/screens/menu/main/menu_popups.h"

#include <algorithm>
#include <array>
#include <string>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/tiers/unclaimed_rewards.h"
#include "game/modes/worlds/special_mode.h"
#include "game/net/serve_time_update.h"
#include "game/profile/new_day.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/progression/levels/level_up_task_popup.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/hud/gameover/chest_chain.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/social/promotion/pomotion_info_helper.h"
#include "game/startup/global_init.h"
#include "game/ui/loaded_screens.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr Preference noNetworkShown{"ShowNotifyNetwork"};

constexpr std::string_view characters = "CharacterScreen";

PlayerInfo& Player() { return PlayerInfo::Instance(); }
int DaysSinceInstall() { return (clock.utc() - Player().firstInstallDate()).days(); }
DateTime ServerDate() { return ServeTimeUpdate::Instance().ServerDateTime().midnight(); }

// Makes the daily activity due again when NewDay::utc fires. The subscription is an object at
// namespace scope, so it lasts as long as the program.
const Subscription newDay(NewDay::utc, [] { MenuPopups::ShowActivityDailyPopup.Set(1); });

}  // namespace

void MenuPopups::Show() {
  AdvanceSeasonName();
  // Must come before OfferCoinsForTokens, which returns false while this is set.
  tokensOffered_ = false;
  const bool offersCoins = OfferCoinsForTokens();
  OpenBoxPopup::OpenOwed();
  ChestChain::OpenOwedRunChests();
  // When the coins are offered, the popup gets PayOut as its callback, so the rewards must not be
  // paid out here as well.
  if (!offersCoins) UnclaimedRewards::PayOut();
  if (GlobalInit::PlayerHasLevel() == 2) {  // the profile has just been given levels, which is enough news
    hasAutoOpened_ = true;
    GlobalInit::PlayerHasLevel.Set(3);
  }
  AnnounceLevel();
  const int level = Player().amountOfLevel();
  const bool inSeason = SpecialMode::IsOpen();
  const auto& promoted = PomotionInfoHelper::HasPomotionInfoPopup;
  Offer("PromotionInfoPopup", DaysSinceInstall() >= 1 && promoted() == 0 && PomotionInfoHelper::IsShowing(), promoted);
  OpenDaily();
  AnnounceCollection();
  const auto& crazy = CrazyRunner::AutoShowStartPopup;
  Offer("CrazyRunnerStartPopup", inSeason && crazy() == 0 && !CrazyRunner::IsComplete(), crazy);
  if (inSeason) OpenTeamWork();
  // Stores the level instead of 1: once shown at level 5, the popup stays away until the level is
  // no longer 5.
  Offer("VideoShopPopup", Player().watchFreeVideoTime() >= 1 && level >= 3 && levelOfLastVideoShop() != level,
        levelOfLastVideoShop, level);
  Offer("NoNetworkTipPopup", !noNetworkShown.IsSet() && !GlobalInit::CheckNetwork(), noNetworkShown);
  // Both push the same screen, and OpenCharacters doesn't set hasAutoOpened_, so its result is
  // what keeps the screen from being pushed twice.
  if (!OpenCharacters()) TeachBonds();
}

void MenuPopups::OnGainFocus(bool inTutorial) {
  // Cleared before AnnounceLevel, which may set it again and so hold back TeachBonds.
  hasAutoOpened_ = false;
  PayOutLastSeason();
  AnnounceLevel();
  if (!inTutorial) return;
  // On the day of installation, OpenDaily lets the activity go first. The rewards get their turn
  // here, when that popup has closed.
  if (DaysSinceInstall() <= 0 && DailyRewardIsDue()) OpenDailyRewards();
  TeachBonds();
}

void MenuPopups::PayOutLastSeason() {
  if (!OfferCoinsForTokens()) UnclaimedRewards::PayOut();
}

// ---- one after the other

void MenuPopups::Open(std::string_view popup) {
  hasAutoOpened_ = true;
  UIScreenController::Instance().QueuePopup(popup);
}

// A popup that is held back leaves `shown` untouched, so it can still be due at the next Show.
void MenuPopups::Offer(std::string_view popup, bool due, const Preference<int>& shown, int value) {
  if (hasAutoOpened_ || !due) return;
  Open(popup);
  shown.Set(value);
}

std::string MenuPopups::NextSeason(const std::string& name) {
  // For Season14 the last character that isn't a digit is at 5, so `digits` is 6 and the number is
  // 14. In a name of digits alone none is found, and npos + 1 wraps to 0, so the whole name is the
  // number.
  const std::size_t digits = name.find_last_not_of("0123456789") + 1;
  const std::optional<int> number = ParseInt(std::string_view(name).substr(digits));
  return number ? name.substr(0, digits) + ToString(*number + 1) : name;
}

void MenuPopups::AdvanceSeasonName() {
  if (!BattlePassManager::Instance().TokensHaveExpired()) return;
  const std::string last = GlobalInit::LastBattlePassSeasonName();
  const std::string_view current = GlobalInit::BattlePassSeasonName;
  // If the last name is Season14, a current name that is empty or also Season14 gives Season15,
  // while Season16 is taken as it stands.
  GlobalInit::SetLastBattlePassSeasonName(current.empty() || last == current ? NextSeason(last) : std::string(current));
}

/// Opens the popup once in each visit to the menu. If the player closes it without collecting, the coins are still
/// waiting at the next visit. The unclaimed rewards follow when it has closed.
bool MenuPopups::OfferCoinsForTokens() {
  if (tokensOffered_ || BattlePassManager::Instance().ExpiredTokens() == 0) return false;
  tokensOffered_ = true;
  UIScreenController::Instance().PushPopup("SeasonOverTip", {}, UnclaimedRewards::PayOut);
  return true;
}

/// The player may have bought an upgrade that completed a mission.
void MenuPopups::AnnounceLevel() {
  if (LevelUp_TaskPopup::QueueIfDue()) hasAutoOpened_ = true;
}

bool MenuPopups::DailyRewardIsDue() const {
  // ServerDate is cut to midnight, so a second opening on the same server day is held back,
  // whatever the hour.
  return ServeTimeUpdate::Instance().ServerTimeValid() && lastDailyRewards_ != ServerDate() &&
         Player().DailyLandingPayOut();
}

void MenuPopups::OpenDailyRewards() {
  // Returning before the date is noted leaves the rewards due for a later try.
  if (Player().showActivityOpen) return;
  Open("DailyRewardsPopup");
  lastDailyRewards_ = ServerDate();
}

/// On the first day, the day's activity comes before the daily rewards, later after them.
void MenuPopups::OpenDaily() {
  bool isToday = false;
  Player().GetDailyLandingDaysInRow(isToday);
  const bool activityIsDue = ShowActivityDailyPopup() == 1, rewardIsDue = DailyRewardIsDue();
  // If both are due three days after installation, the rewards open and the activity's flag stays
  // 1 for a later Show.
  const bool rewardGoesFirst = rewardIsDue && DaysSinceInstall() > 0;
  if (!rewardGoesFirst && activityIsDue) {
    Open("ActivityDailyPopup");
    ShowActivityDailyPopup.Set(2);
  } else if (rewardIsDue) {
    OpenDailyRewards();
  }
}

/// Opens once, even if another popup is open. New players see it only after their first mission.
void MenuPopups::AnnounceCollection() {
  const auto& isNew = CollectUpgradeManager::AutoShowCollect;
  if (isNew() != 1 || Player().tutorialStep() <= TutorialStep::AfterShopClick ||
      !CollectUpgradeManager::Instance().GetActiveRolePack())
    return;
  Open("ActiviteCollectionPopup");
  isNew.Set(0);
}

void MenuPopups::OpenTeamWork() {
  if (hasAutoOpened_) return;
  // Comes first, so that the checks below read the state after the renewal.
  TeamWorkData::RenewCycle();
  const auto& shown = TeamWorkData::AutoShowStartPopup;
  const bool isOpen = TeamWorkData::RunCounts() && !TeamWorkData::AredayDidHightestScore();
  Offer("TeamWorkStartPopup", isOpen && shown() == 0, shown);
}

bool MenuPopups::OpenCharacters() {
  if (hasAutoOpened_ || !Player().shouldShowPlayerMenuPopup() || Player().hasShownPlayerMenuPopup()) return false;
  Player().hasShownPlayerMenuPopup.Set(true);
  Player().shouldShowPlayerMenuPopup.Set(false);
  UIScreenController::Instance().PushScreen(characters);
  return true;
}

void MenuPopups::TeachBonds() {
  // The flag for bonds is read here but not set, so further calls push the screen again until it
  // is nonzero.
  if (hasAutoOpened_ || Player().amountOfLevel() < CharactersEntanglementController::unlocklevel ||
      PlayerInfo::EntanglementIsAlreadyTeached() != 0)
    return;
  UIScreenController::Instance().PushScreen(characters);
}

}  // namespace play
