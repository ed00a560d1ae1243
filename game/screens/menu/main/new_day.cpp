/*
 * Resets what is counted or offered per day, and reports the player's balances. Begin and BeginUtc
 * have separate guards: the first a cached flag, the second a stored date compared with today's
 * UTC midnight. Each updates its guard before the resets and then saves everything together.
 * Several of the values reset here are the ones that MenuPopups reads to decide what to open.
 */
#include "game/screens/menu/main/new_day.h"

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/net/cache.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/run/run_context.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/social/promotion/pomotion_info_helper.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

void Report(const PlayerInfo& player) {
  using enum StatisticsEventOne;
  OrvelApp::Statistics3(gems, "gems", player.amountOfKeys());
  OrvelApp::Statistics3(coins, "coins", player.amountOfCoins());
  OrvelApp::Statistics3(eventcoins, "eventcoins", player.amountOfDaibi());
  OrvelApp::Statistics3(helmets, "helmets", player.GetUpgradeAmount(PropType::helmet));
  // At level 4 after the season has ended, the first two events report 1 and the last two 0.
  const bool grown = player.amountOfLevel() >= 4;
  for (const StatisticsEventOne each : {data_dailyscore, data_dailycoins})
    OrvelApp::Statistics3(each, grown ? "unlcok,1" : "unlcok,0");
  const bool inSeason = grown && !BattlePassManager::Instance().isOver();
  for (const StatisticsEventOne each : {data_crazy, data_team})
    OrvelApp::Statistics3(each, inSeason ? "unlcok,1" : "unlcok,0");
}

/// The day's trial runner is the next one, its trial board the next that the player doesn't own.
void ChangeTryOuts(PlayerInfo& player) {
  // The test for a count above 0 also protects the remainder from a division by zero. With five
  // runners, index 4 is followed by 0.
  if (const int count = static_cast<int>(runContext->characterTypes.size());
      count > 0 && runContext->DayBrings(DayActivity::TrialRunner))
    player.SetCharacterOrHelmetIndex((player.characterOrHelmetIndex() + 1) % count);

  const std::vector<HelmType>& boards = runContext->helmetTypes;
  if (!runContext->DayBrings(DayActivity::TrialBoard) || boards.empty()) return;
  // The remainder keeps a stored index within the list, even if the list has become shorter.
  const auto shown = [&] { return boards[static_cast<std::size_t>(player.helmetIndex()) % boards.size()]; };
  const int before = player.helmetIndex();
  // Moves at least one board on, then past owned ones, and stops after a full round. With four
  // boards and index 3, it tries 0, 1, 2 and 3. A stored index of 6 is compared as 2, because the
  // loop would never meet 6 and could run forever.
  do player.SetHelmetIndex((player.helmetIndex() + 1) % static_cast<int>(boards.size()));
  while (player.helmetIndex() != before % static_cast<int>(boards.size()) && HelmetManager::isHelmetUnlocked(shown()));
  player.onTryingHelmet.Set(true);
  // True only if the full round found every board owned.
  if (HelmetManager::isHelmetUnlocked(shown())) player.currentHelmet.Set(shown());
}

}  // namespace

void NewDay::Begin() {
  if (Cache::IsInitTodayStatistics() == 1) return;
  Cache::IsInitTodayStatistics.Set(1);
  // With 0, MenuPopups::Show can offer the popup again.
  CrazyRunner::AutoShowStartPopup.Set(0);
  BattlePassManager::gotoBPcharacter.Set(0);
  PlayerInfo& player = PlayerInfo::Instance();
  // MenuPopups::Show offers the video shop only while at least one of these is left.
  player.watchFreeVideoTime.Set(4);
  PlayerInfo::istodayshowchallenge.Set(0);
  PlayerInfo::istodayClickChallengeActive.Set(0);
  SaveTogether();
  Report(player);
}

/// A calendar that was set back counts as a new day, too.
void NewDay::BeginUtc() {
  PlayerInfo& player = PlayerInfo::Instance();
  const DateTime today = clock.utc().midnight();
  if ((today - player.gameOverFullAdDate()).days() == 0) return;
  // This date also marks the last reset, so it must be set for a second call on the same day to
  // return above.
  player.gameOverFullAdDate.Set(today);
  // Must be set before ChangeTryOuts asks runContext what the day brings.
  runContext->dayOfWeek = today.weekDay();  // the program may have lived through midnight since the last run
  for (Kept<bool>* each :
       {&player.nextDailyLimit, &player.nextBlackFive, &player.newDayVideoShop, &player.videoShopEveryDayShowTip})
    each->Set(true);
  for (Kept<int>* each :
       {&player.gameOverFullAdCount, &player.openFreeViewChestCountPerDay, &player.clickGameOverChestButtonCountPerDay})
    each->Set(0);
  player.collectPopupShow.Set(false);
  NotEnoughKey.Set(0);
  if (HadShowActivityPopup.IsSet()) ChangeTryOuts(player);
  ShowActivityDailyPopup.Set(1);
  // With 0, the promotion popup can be offered again, just as the 1 above makes the activity due.
  PomotionInfoHelper::HasPomotionInfoPopup.Set(0);
  SaveTogether();
}

}  // namespace play
