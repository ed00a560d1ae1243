/*
 * Puts coins, keys and event tokens through the player's purse and checks the balances at their
 * limits and what the missions make of each payment. Missions that can't be completed serve as
 * counters: coins spent, keys spent and coins earned, in that order. A table lists ways to pay,
 * some through a tap on a screen and some through a direct call, each with the coins and keys it
 * should cost. For each entry a new run is built, the purse filled, the payment made, and the
 * counters compared with the price.
 */
#include <gtest/gtest.h>

#include <limits>

#include "dev/stories/belongings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/worlds/special_mode.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/season/pass/battle_pass_rewards.h"
#include "game/season/season_item.h"
#include "game/shop/offers/offers_datas.h"
#include "game/shop/packs/pack_offer.h"
#include "game/shop/purchases/in_app_manager.h"
#include "game/shop/purchases/purchase_handler.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"

namespace play {
namespace {

constexpr int maxInt = std::numeric_limits<int>::max();

PlayerInfo& Player() { return PlayerInfo::Instance(); }

TEST(Purse, StopsAtTheLimitsAndRefusesWhatItCantPay) {
  PlayerStage stage;
  using Balance = int (PlayerInfo::*)() const;
  for (const auto& [currency, balance] : {std::pair<Currency, Balance>{Currency::Coins, &PlayerInfo::amountOfCoins},
                                          {Currency::Keys, &PlayerInfo::amountOfKeys},
                                          {Currency::EventTokens, &PlayerInfo::amountOfDaibi}}) {
    SCOPED_TRACE(ToString(currency));
    SetBalance(currency, maxInt - 1);
    // Adding 5 to one less than the limit stops at the limit instead of wrapping round to a
    // negative balance. Adding -5 then changes nothing, because Add doesn't take money away; that
    // is left to Spend.
    Player().Add(currency, 5);
    Player().Add(currency, -5);
    EXPECT_EQ((Player().*balance)(), maxInt);

    SetBalance(currency, 10);
    EXPECT_FALSE(Player().Spend(currency, 11));
    // A negative price must be refused, or paying it would raise the balance from 10 to 11.
    EXPECT_FALSE(Player().Spend(currency, -1));
    EXPECT_EQ((Player().*balance)(), 10);
    EXPECT_TRUE(Player().Spend(currency, 10));
    EXPECT_EQ((Player().*balance)(), 0);
  }
  // A new player already owns 3 helmets, so the plain sum would overflow.
  Player().IncreaseUpgradeAmount(PropType::helmet, maxInt);
  EXPECT_EQ(Player().GetUpgradeAmount(PropType::helmet), maxInt);
}

TEST(Purse, AKillWithTheCoinsOfARunLeavesAFullPurseFull) {
  PlayerStage stage;
  SetBalance(Currency::Coins, maxInt - 1);
  // Coins of a run that the player hasn't been given yet. The restart pays them into the purse,
  // where 5 more than the limit less 1 must stop at the limit.
  Player().unclaimedCoins.Set(5);
  Player().Save();
  EXPECT_EQ(stage.RestartGame().amountOfCoins(), maxInt);
}

// ---- missions

/// A run with missions that only count, and are never completed.
struct Counting : RunScreens {
  Counting() {
    // The order fixes the numbers used with Count: 0 for coins spent, 1 for keys spent, 2 for
    // coins earned. The missions are put in place before their set is chosen.
    TasksData::singleuseTasks().at(1) = {Task{TaskType::SpendCoin, maxInt}, Task{TaskType::SpendKeys, maxInt},
                                         Task{TaskType::EarnCoin, maxInt}};
    TasksManager::Instance().SetCurrentTaskSet(1);
  }
  static int Count(int mission) { return TasksManager::Instance().GetTaskInfo(mission).progress; }
};

TEST(Purse, OnlyEarnedCoinsCountAsEarned) {
  Counting run;
  Player().Add(Currency::Coins, 70);
  // The 70 coins above reach the purse without counting as earned, so the mission stands at 7 and
  // not at 77.
  Player().EarnCoins(7);
  EXPECT_EQ(run.Count(2), 7);
}

// Adds nothing to the interface: the purchases need a handler to be passed, but the test looks at
// the purse and the missions instead.
struct Buyer : IPurchaseHandler {};

TEST(Purse, MissionsCountEachPaymentOnce) {
  const struct {
    const char* what;
    int coins, keys;
    // A plain function pointer, so the lambdas in the table can't capture and get the run as an
    // argument.
    void (*pay)(RunScreens& run);
  } payments[] = {
      {"to run on", 0, 2,
       [](RunScreens& run) {
         run.Crash();
         EXPECT_EQ(run.Play("wait 0.5; tap SaveMePopup/keys"), "");
       }},
      {"a skipped mission", 1200, 0,
       [](RunScreens& run) {
         run.screens.PushScreen("PauseUI");
         EXPECT_EQ(run.Play("wait 0.5; tap PauseUI/task2/skip"), "");
       }},
      {"a spin of the wheel", 800, 0,
       [](RunScreens& run) {
         // Uses up the free spin first, so that the next one has to be paid.
         Player().UseLotteryFree();
         EXPECT_EQ(run.Play("open popup LotteryPopup; wait 0.6; tap LotteryPopup/usePay"), "");
       }},
      {"boards for the stock", 900, 0,
       [](RunScreens&) {
         Buyer buyer;
         PurchaseHandler::PurchaseUpgrade(PropType::helmet, false, buyer, 3);
       }},
      {"a tier", 300, 0,
       [](RunScreens&) {
         Buyer buyer;
         PurchaseHandler::PurchaseUpgradeTiers(PropType::flypack, false, buyer);
       }},
      {"a chest", 0, 15,
       [](RunScreens&) {
         Buyer buyer;
         PurchaseHandler::PurchaseChest(ChestType::Sliver, buyer);
       }},
      {"a board", 0, 30,
       [](RunScreens&) {
         Buyer buyer;
         PurchaseHandler::PurchaseHelmetTheme(HelmType::lantern, buyer);
       }},
      {"a runner", 1500, 0, [](RunScreens&) { PurchaseHandler::PurchaseCharacter(CharacterType::baker, 0, false); }},
      {"a runner among the offers", 1500, 0,
       [](RunScreens& run) {
         run.screens.PushPopup("SeasoRoleOrBoardPopup", SeasonItem{CharacterType::baker});
         EXPECT_EQ(run.Play("wait 0.6; tap SeasoRoleOrBoardPopup/Buyobj"), "");
       }},
      {"an offer of the day", 600, 0,
       [](RunScreens& run) {
         // The refresh comes first, so that it can't replace the offer set by hand below.
         OffersDatas::RefreshIfDue();
         OffersDatas::SetTodayThreeReward(2, {.index = 7});
         run.screens.PushPopup("OffersPropPopup", 2);
         EXPECT_EQ(run.Play("wait 0.6; tap OffersPropPopup/priceObj"), "");
       }},
      {"a pack", 100'000, 0,
       [](RunScreens&) {
         // The pack's time runs from yesterday to tomorrow, which puts the present moment well
         // inside it.
         CollectUpgradeManager::Instance().packs = {{std::string(CollectUpgradeManager::globeLimitedTitle),
                                                     clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(1)}};
         PackOffer::Of("LimitGlobeGiftPopup").Buy();
       }},
      {"event tokens", 0, 7,
       [](RunScreens& run) {
         InAppManager::SetupNativePopup(601, false, InAppDataType::charge);
         EXPECT_EQ(run.Play("wait 0.5; tap NotEnoughEventCoinsPopup/buy"), "");
       }},
      {"a stop of the season ticket", 0, 10, [](RunScreens&) { BattlePassRewards::Skip(); }},
      {"a wait in Rush hour", 0, 2, [](RunScreens&) { CrazyRunner::SkipCoolDownForKeys(); }},
      {"a stage of Rush hour", 0, 300,
       [](RunScreens&) {
         CrazyRunner::claimedSteps.Set(0b111101);
         CrazyRunner::BuyNextStage();
       }},
      {"a rest in Teamwork", 0, 4,
       [](RunScreens& run) {
         Player().SetAmountOfLevel(SpecialMode::minLevel);
         EXPECT_EQ(run.Play("open popup TeamWorkPreparePopup; wait 0.6"), "");
         // The rest is set with the popup already open, so its click handler is called by hand
         // before the price is tapped.
         Player().teamworkCharacterCD.raw()[*TeamWorkData::selectCharacterType] =
             ToString(clock.utc() + Duration::Hours(1));
         (*TeamWorkData::OnPointClick)();
         EXPECT_EQ(run.Play("tap TeamWorkPreparePopup/price"), "");
       }},
  };
  for (const auto& payment : payments) {
    SCOPED_TRACE(payment.what);
    // Built anew for each payment, so the counters start again and a payment can't profit from
    // what another has unlocked.
    Counting run;
    SetSeason(Duration::Hours(1), Duration::Days(29));
    // Enough for the dearest entries, 100,000 coins and 300 keys, so no payment fails for lack of
    // money.
    SetBalance(Currency::Coins, 200'000);
    SetBalance(Currency::Keys, 1000);
    payment.pay(run);
    EXPECT_EQ(run.Count(0), payment.coins);
    EXPECT_EQ(run.Count(1), payment.keys);
    // Asks whether a balance fell, not by how much, as the exact price is checked by the counters
    // above. A payment in keys must leave at least the 200,000 coins, and the other way round.
    EXPECT_EQ(Player().amountOfCoins() < 200'000, payment.coins > 0);
    EXPECT_EQ(Player().amountOfKeys() < 1000, payment.keys > 0);
  }
}

}  // namespace
}  // namespace play
