/*
 * Tests what the player buys with currencies in the game, and what happens when they fall short.
 * PurchaseHandler either takes the exact price and hands over the item, refuses, or opens the
 * popup for the missing currency. From there the player can buy event tokens with keys, watch a
 * video or go on to the shop. Results are read from the profile and the open popup, and from the
 * callbacks where a purchase reports to a handler.
 */
#include "game/shop/purchases/purchase_handler.h"

#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/purchases/character_screen_manager.h"
#include "game/shop/purchases/in_app_manager.h"
#include "game/shop/purchases/not_enough_event_curency_popup.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/shop/videos/watch_free_view_system.h"
#include "game/track/powerups/helmet_manager.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

// Stage and purchase handler in one. Results are appended without a separator, so `outcome` also
// keeps their order and number: a failed try and a good one read "failuresuccess".
struct Buyer : PlayerStage, IPurchaseHandler {
  void PurchaseFailure() override { outcome += "failure"; }
  void PurchaseSuccessful() override { outcome += "success"; }
  std::string outcome;
};
PlayerInfo& Player() { return PlayerInfo::Instance(); }

TEST(PurchaseHandler, TheExactPriceBuysAndOneLessOpensThePopup) {
  // A currency as the test needs it: how to read and set its balance, and the popup that must open
  // when it falls short.
  struct Purse {
    int (*get)();
    void (*set)(int);
    const char* popup;
  };
  const Purse coins{[] { return Player().amountOfCoins(); }, [](int n) { SetBalance(Currency::Coins, n); },
                    "NotEnoughCurencyPopup"};
  const Purse keys{[] { return Player().amountOfKeys(); }, [](int n) { SetBalance(Currency::Keys, n); },
                   "NotEnoughCurencyPopup"};
  const Purse daibi{[] { return Player().amountOfDaibi(); }, [](int n) { SetBalance(Currency::EventTokens, n); },
                    "NotEnoughEventCoinsPopup"};
  // Campaign tokens are kept in the preferences under the campaign's own name, not in the profile.
  const Purse tokens{[] { return preferences->ReadInt("008"); }, [](int n) { preferences->Write("008", n); },
                     "ActiviteCollectionPopup"};
  using P = PurchaseHandler;
  const struct {
    const char* what;
    Purse purse;
    int price;
    bool (*buy)(Buyer&);  // also returns whether the player has it now
  } cases[] = {
      {"a character", coins, 1500,
       [](Buyer&) {
         // The comma drops what the purchase returns and answers from the profile instead, so the
         // test sees whether the item really arrived.
         return P::PurchaseCharacter(CharacterType::baker, 0, false),
                Player().IsUnlockCharacterType(CharacterType::baker);
       }},
      {"one of an event", daibi, 6000,
       [](Buyer&) {
         return P::PurchaseCharacter(CharacterType::weatherman, 0, false),
                Player().IsUnlockCharacterType(CharacterType::weatherman);
       }},
      {"one of a campaign", tokens, 800,
       [](Buyer&) {
         return P::PurchaseCharacter(CharacterType::drummer, 0, false),
                Player().IsUnlockCharacterType(CharacterType::drummer);
       }},
      {"a board", keys, 30,
       [](Buyer& me) {
         return P::PurchaseHelmetTheme(HelmType::lantern, me), HelmetManager::isHelmetUnlocked(HelmType::lantern);
       }},
      {"one of a campaign", tokens, 650,
       [](Buyer& me) {
         return P::PurchaseHelmetTheme(HelmType::guitar, me), HelmetManager::isHelmetUnlocked(HelmType::guitar);
       }},
      {"three for the stock", coins, 900,
       [](Buyer& me) {
         // Emptied before each try, so that a stock of exactly 3 can only come from this purchase.
         SetStock(PropType::helmet, 0);
         return P::PurchaseUpgrade(PropType::helmet, true, me, 3), Player().GetUpgradeAmount(PropType::helmet) == 3;
       }},
      {"a tier", coins, 300,
       [](Buyer& me) {
         return P::PurchaseUpgradeTiers(PropType::flypack, false, me), Player().GetCurrentTier(PropType::flypack) == 1;
       }},
      {"a chest", keys, 15,
       [](Buyer& me) { return P::PurchaseChest(ChestType::Sliver, me), me.outcome.ends_with("success"); }},
      {"a chest that usually costs a video", coins, 500,
       [](Buyer& me) {
         // Given a price in coins, this chest must be sold like any other.
         ChestsData::chests().at(ChestType::View).price = 500;
         return P::PurchaseChest(ChestType::View, me), me.outcome.ends_with("success");
       }},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    Buyer buyer;
    // Campaign 008 has to be running, from yesterday until tomorrow, or its character and board
    // aren't for sale at all.
    CollectUpgradeManager::Instance().packs = {
        {"008", clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(1)}};
    // One below the price must leave the balance as it was and open the popup. The exact price
    // must then leave zero, so a check that asks for more than the price would fail here.
    each.purse.set(each.price - 1);
    EXPECT_FALSE(each.buy(buyer));
    EXPECT_EQ(each.purse.get(), each.price - 1);
    EXPECT_EQ(UIScreenController::Instance().GetCurrentPopupName(), each.purse.popup);
    each.purse.set(each.price);
    EXPECT_TRUE(each.buy(buyer));
    EXPECT_EQ(each.purse.get(), 0);
    // Empty for the characters, whose purchase takes no handler.
    EXPECT_TRUE(buyer.outcome.empty() || buyer.outcome == "failuresuccess") << buyer.outcome;
  }
}

TEST(PurchaseHandler, RefusesWhatHasNoPriceOrIsOwned) {
  Buyer buyer;
  // More than enough coins, so a refusal can't come from a shortage and no popup may open.
  SetBalance(Currency::Coins, 50'000);
  Player().UnlockHelmet(HelmType::leaf);
  // Nine free tiers, though the flypack ends at tier 6. The surplus calls change nothing, and
  // buying a further tier must fail.
  for (int tier = 0; tier < 9; ++tier) PurchaseHandler::PurchaseUpgradeFreeTiers(PropType::flypack);

  PurchaseHandler::PurchaseUpgradeTiers(PropType::flypack, false, buyer);
  PurchaseHandler::PurchaseHelmetTheme(HelmType::guitar, buyer);  // without its campaign
  PurchaseHandler::PurchaseHelmetTheme(HelmType::leaf, buyer);
  PurchaseHandler::PurchaseUpgrade(PropType::chest, false, buyer);
  PurchaseHandler::PurchaseCharacter(CharacterType::drummer, 0, false);
  PurchaseHandler::PurchaseCharacter(CharacterType::pirate, 0, false);

  // One failure for each of the first four calls: the last tier is reached, the campaign isn't
  // running, the board is owned, and a chest isn't sold as an upgrade. The two characters report
  // to no handler, so they are checked through the profile and the log.
  EXPECT_EQ(buyer.outcome, "failurefailurefailurefailure");
  EXPECT_EQ(Player().amountOfCoins(), 50'000);
  EXPECT_EQ(Player().GetCurrentTier(PropType::flypack), 6);
  EXPECT_FALSE(Player().IsUnlockCharacterType(CharacterType::drummer));
  EXPECT_TRUE(buyer.Logged("Cannot buy character with unlocktype: pay"));
  EXPECT_TRUE(UIScreenController::Instance().IsNoPop());
}

TEST(Shortage, EventTokensCostMoreKeysTheMoreAreMissing) {
  // Six keys is the price for a single token as well as for 600, and one more token raises it to
  // 7. 2,999 and 3,000 both cost 10.
  for (const auto& [tokens, keys] :
       {std::pair(1, 6), {600, 6}, {601, 7}, {2'999, 10}, {3'000, 10}, {19'999, 253}, {29'999, 459}, {31'700, 469}})
    EXPECT_EQ(NotEnoughEventCurencyPopup::KeysFor(tokens), keys) << tokens;
}

TEST(Shortage, EventTokensAreSoldForKeys) {
  RunScreens run;
  SetBalance(Currency::Keys, 6);
  // 601 tokens cost 7 keys and the player has 6, so the first tap opens the popup for the one
  // missing key. With 7 keys the same popup sells the tokens on the second tap, and nothing is
  // left over.
  InAppManager::SetupNativePopup(601, false, InAppDataType::charge);
  EXPECT_EQ(run.Play("wait 0.5; tap NotEnoughEventCoinsPopup/buy; wait 0.5;"
                     "expect label NotEnoughCurencyPopup/description \"You’re 1 key short*\";"
                     "profile AmountOfKeys 7; tap NotEnoughCurencyPopup/closeBtn; wait 0.5;"
                     "tap NotEnoughEventCoinsPopup/buy; wait 0.5"),
            "");
  EXPECT_EQ(Player().amountOfKeys(), 0);
  EXPECT_EQ(Player().amountOfDaibi(), 601);
  EXPECT_TRUE(run.screens.IsNoPop());
}

TEST(Shortage, TheVideoGivesMoreIfMuchIsMissingAndKeysThreeTimesADay) {
  RunScreens run;
  // Opens the popup for a shortage and returns the amount that its video offers, or an empty text
  // if there is no video. The amount is read before the popup closes, and the half second lets it
  // go before the next one opens.
  const auto offer = [&](int missing, InAppDataType type) {
    SetBalance(Currency::Coins, 0);
    SetBalance(Currency::Keys, 0);
    InAppManager::SetupNativePopup(missing, false, type);
    const std::string amount =
        run.Sees("NotEnoughCurencyPopup/free") ? run.Read("NotEnoughCurencyPopup/amountLbl") : "";
    run.screens.ClosePopup();
    run.Seconds(0.5);
    return amount;
  };
  // Two videos for keys were watched, so a third is offered; after three there is none.
  preferences->Write("NotEnoughKey", 2);
  EXPECT_EQ(offer(5, InAppDataType::Key), "+2");
  preferences->Write("NotEnoughKey", 3);
  EXPECT_EQ(offer(5, InAppDataType::Key), "");
  // Up to 20,000 missing coins the video gives 600, and one coin more doubles it.
  EXPECT_EQ(offer(20'000, InAppDataType::Coin), "+600");
  EXPECT_EQ(offer(20'001, InAppDataType::Coin), "+1,200");
}

TEST(Shortage, ItsOkLeadsToThatPartOfTheShop) {
  RunScreens run;
  run.screens.ShowMainMenu();
  run.Seconds(1);
  // Clears what the menu opened by itself, so that the shortage popup is the one in front.
  run.screens.CloseAllPopups();
  InAppManager::SetupNativePopup(900, false, InAppDataType::Key);
  run.Seconds(0.5);
  Component& popup = *FindObject("NotEnoughCurencyPopup")->Get<UIBaseScreen>();
  // Calls the action by its name, as the button in the layout does, so a renamed method would be
  // noticed here.
  popup.GetComponentType().FindAction("OnOkClicked")->call(popup, {});
  // Keys were missing, so the shop has to open at the tab for keys.
  EXPECT_EQ(ShopManager::Instance().barIndex, 2);
  EXPECT_EQ(run.Play("wait screen CoinsUI_shop within 1"), "");
}

TEST(BuyPopup, ShowsItsItemAndLeavesThePurchaseToItsCaller) {
  RunScreens run;
  int taps = 0;
  // The item costs real money, so its price must appear in moneyLbl while priceLbl stays hidden. A
  // tap on buy only runs the callback given here.
  ShopManager::SetShopType(
      {ShopPopupData::keys, "Keys", "diamond1", 10, "$0.99", ShopPopupData::money, false, [&] { ++taps; }});
  EXPECT_EQ(run.Play("wait 0.5; expect label BuyPopup/moneyLbl $0.99; expect not active BuyPopup/priceLbl;"
                     "expect label BuyPopup/firstTip \"Your first pack: 10\"; tap BuyPopup/buy; wait 0.1"),
            "");
  EXPECT_EQ(taps, 1);
}

TEST(WatchFreeViewSystem, ANameKeepsItsFirstInterval) {
  PlayerStage stage;
  // An unknown name is never ready and has no time to show, rather than being ready at once.
  EXPECT_FALSE(WatchFreeViewSystem::IsCoolingDownOver("Pack"));
  EXPECT_EQ(WatchFreeViewSystem::GetCoolingDownTime("Pack"), "");
  WatchFreeViewSystem::AddNewTime("Pack", 10);
  // Ignored, because the name already has an interval. With 1000 seconds the 11 seconds below
  // would not be enough.
  WatchFreeViewSystem::AddNewTime("Pack", 1000);
  // Starts the wait, so directly afterwards the name isn't ready.
  WatchFreeViewSystem::SetFreeTime("Pack");
  EXPECT_FALSE(WatchFreeViewSystem::IsCoolingDownOver("Pack"));
  clock.SetUtc(clock.utc() + Duration::Seconds(11));
  EXPECT_TRUE(WatchFreeViewSystem::IsCoolingDownOver("Pack"));
}

}  // namespace
}  // namespace play
