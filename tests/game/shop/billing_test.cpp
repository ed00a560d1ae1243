/*
 * Follows purchases from the order to the granted goods, on a stage whose store is played by the
 * recorded SDK. Billing::Buy notes the order and asks the store a frame later; the store's
 * onPurchase message leads to the grant, which is saved before the purchase is reported as
 * finished. The purchase id, not the bill id, tells whether something was granted already. Goods
 * are compared as words, and popups for them wait until a run is over.
 */
#include "game/shop/purchases/billing.h"

#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "game/platform/tavro_sdk.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/shop/offers/special_offers.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/shop/purchases/purchase_grants.h"
#include "game/track/powerups/helmet_manager.h"
#include "tests/game/profile/on_disk.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

// Puts the store on top of any stage, so the same helpers serve plain profile tests and those with
// a run. Members of the base need `this->` because it depends on the template parameter.
template <class Base> struct WithStore : Base {
  WithStore() {
    TavroSdk::Instance().Init();
    this->sdk.answers["buy"] = true;
    // Both balances start at zero, so what Belongings reports as coins and keys is just what was
    // bought.
    SetBalance(Currency::Coins, 0);
    SetBalance(Currency::Keys, 0);
    Billing::Init();
  }
  // Plays the store's message for a paid purchase. Calls that keep the default purchase id stand
  // for the same purchase delivered again.
  void Credit(int billId, std::string_view purchase = "p1") {
    this->sdk.Send("onPurchase", Format("0|{0}|{1}", billId, purchase));
    this->Frames(2);
  }
  bool Called(const std::string& call) const { return std::ranges::count(this->sdk.calls, call) > 0; }
};
using Store = WithStore<PlayerStage>;

/// Everything that a purchase can change, in words. Whatever is as in a new profile is left out.
std::string Belongings(int billId) {
  const PlayerInfo& player = PlayerInfo::Instance();
  // A new profile to compare with, so that stock and characters that a player starts with aren't
  // taken for bought goods. Coins and keys are read as they are.
  PlayerInfo fresh;
  fresh.InitNew();
  std::vector<std::string> words;
  const auto count = [&](int amount, std::string_view what) {
    if (amount != 0) words.push_back(Format("{0} {1}", amount, what));
  };
  const auto flag = [&](bool set, const std::string& what) {
    if (set) words.push_back(what);
  };
  count(player.amountOfCoins(), "coins");
  count(player.amountOfKeys(), "keys");
  for (const PropType type : {PropType::helmet, PropType::headstart2000, PropType::scorebooster})
    count(player.GetUpgradeAmount(type) - fresh.GetUpgradeAmount(type), ToString(type));
  for (const auto& [type, row] : Characters::characterData())
    flag(player.IsUnlockCharacterType(type) && !fresh.IsUnlockCharacterType(type), ToString(type));
  for (const auto& [type, owned] : player.helmetUnlockStatus()) flag(owned && type != HelmType::normal, ToString(type));
  flag(player.hadBuyCoin(), "hadBuyCoin");
  flag(player.hadBuyKeys(), "hadBuyKeys");
  flag(player.hasScoreAdd(), "hasScoreAdd");
  flag(player.hasDoubleCoins(), "hasDoubleCoins");
  flag(player.hasRemoveAd(), "hasRemoveAd");
  flag(preferences->Has("OnePaymentResult_" + ToString(billId)), "marked");
  for (const char* key : {"BufferPack1", "BufferPack2", "BlackFiveAmerica", "OneCheckPayIndex"})
    flag(preferences->ReadInt(key) == 1, key);
  return Join(words, ", ");
}

TEST(Billing, EveryBillIdGrantsItsGoodsOnce) {
  // The bill id alone doesn't settle the goods. Bill 21 gives the baguette board unless the order
  // names another, and bill 40 leaves OneCheckPayIndex unset when it is ordered for campaign 004.
  const std::pair<PurchaseOrder, const char*> cases[] = {
      {{0}, "7500 coins, hadBuyCoin"},
      {{1}, "7500 coins, hadBuyCoin"},
      {{2}, "40000 coins, hadBuyCoin"},
      {{3}, "90000 coins, hadBuyCoin"},
      {{4}, "200000 coins, hadBuyCoin"},
      {{5}, "550000 coins, hadBuyCoin"},
      {{6}, "1250000 coins, hadBuyCoin"},
      {{7}, "10 keys, hadBuyKeys"},
      {{8}, "55 keys, hadBuyKeys"},
      {{9}, "110 keys, hadBuyKeys"},
      {{10}, "250 keys, hadBuyKeys"},
      {{11}, "700 keys, hadBuyKeys"},
      {{12}, "1600 keys, hadBuyKeys"},
      {{13}, "50000 coins, 20 keys, tailor, hasScoreAdd, BufferPack2"},
      {{14}, "tailor, hasDoubleCoins, BufferPack1"},
      {{15}, "hasRemoveAd"},
      {{16, "001"}, "40000 coins, hasRemoveAd"},
      {{17}, "milkmaid, tailor"},
      {{18}, "magician, tailor"},
      {{19}, "pirate, tailor"},
      {{20}, "sweep, tailor"},
      {{21}, "tailor, baguette"},
      {{.billId = 21, .board = HelmType::keyhole}, "tailor, keyhole"},
      {{38}, "10000 coins, 10 keys, 10 helmet, tailor, marked, OneCheckPayIndex"},
      {{39}, "80000 coins, 40 keys, 60 helmet, tailor, marked, OneCheckPayIndex"},
      {{40}, "20 keys, pirate, tailor, keyhole, marked, OneCheckPayIndex"},
      {{40, "004"}, "20 keys, pirate, tailor, keyhole, marked"},
      {{42, "002", CharacterType::milkmaid}, "milkmaid, tailor, BlackFiveAmerica"},
      {{43, "003"}, "20000 coins, astronaut, tailor, baguette"},
      {{45, "005"}, "800 keys, tailor"},
      {{46, "006"}, "20000 coins, 100 keys, 10 helmet, 2 headstart2000, tailor, marked"},
      {{49, "012"}, "10 keys, 10 helmet, 6 scorebooster, tailor, carpetseller"},
  };
  for (const auto& [order, expected] : cases) {
    SCOPED_TRACE(order.billId);
    Store store;
    ASSERT_TRUE(Billing::Buy(order));
    // The store is asked only in a later frame, so the call can't be seen before this one.
    store.Frames();
    EXPECT_TRUE(store.Called("buy " + ToString(order.billId)));
    store.Credit(order.billId);
    // A second grant would double the coins or keys.
    store.Credit(order.billId + 10'000);  // the same purchase under another number
    std::vector<std::string> found = Split(Belongings(order.billId), ", "), wanted = Split(expected, ", ");
    // Sorted, so the order of the words doesn't matter, but a missing or extra one still fails.
    std::ranges::sort(found);
    std::ranges::sort(wanted);
    EXPECT_EQ(found, wanted);
    EXPECT_TRUE(store.Called("finishPurchase p1"));
  }
}

TEST(Billing, TheOrderIsOnDiskBeforeTheStoreIsAskedAndTheGoodsBeforeThePurchaseIsFinished) {
  Store store;
  preferences->Open();
  Billing::Buy({.billId = 43, .campaign = "003"});
  // The first order is still under way, so the second is refused even for another bill id.
  EXPECT_FALSE(Billing::Buy({.billId = 7})) << "a second tap";
  // Not asked yet: the order has to be on disk first. A game that ends while the store is open
  // then still finds what was ordered.
  EXPECT_FALSE(store.Called("buy 43"));
  store.Frames();
  EXPECT_TRUE(store.Called("buy 43"));
  EXPECT_TRUE(OnDisk().preferences.Has("PurchaseOrder_43"));

  // Sent directly instead of through Credit, which would run two frames at once and hide the steps
  // between.
  store.sdk.Send("onPurchase", "0|43|p1");
  for (int frames = 0; frames < 3; ++frames) {
    store.Frames();
    // Read from disk again in every frame. Coins, character and the mark for the purchase must all
    // be there in the frame in which it is finished, and none of them before. Were it finished
    // first, a crash in between would cost the player the goods.
    const OnDisk found;
    const bool finished = store.Called("finishPurchase p1");
    EXPECT_EQ(found.player.amountOfCoins(), finished ? 20'000 : 0);
    EXPECT_EQ(found.player.IsUnlockCharacterType(CharacterType::tailor), finished);
    EXPECT_EQ(found.preferences.Has("PurchaseGranted_p1"), finished);
  }
  EXPECT_TRUE(store.Called("finishPurchase p1"));
}

TEST(Billing, WhatIsUnknownStaysOpenAndWhatHasNoPriceIsNotSold) {
  Store store;
  EXPECT_FALSE(Billing::Buy({.billId = 23}));
  EXPECT_FALSE(Billing::Buy({.billId = 77, .campaign = "005"}));
  // Paid, but without an order or a pack that tells what bill 45 contains. The purchase stays
  // unfinished, so the store can deliver it again.
  store.Credit(45);
  EXPECT_TRUE(store.Logged("Bill id 45 is unknown"));
  EXPECT_FALSE(store.Called("finishPurchase p1"));

  // Once a pack names the bill, the same purchase is granted. The earlier attempt must not have
  // marked it as done.
  CollectUpgradeManager::Instance().packs.push_back({.title = "005", .cgId = 45});
  store.Credit(45);
  EXPECT_EQ(store.player().amountOfKeys(), 800);
}

TEST(Billing, GrantsAreShownAfterTheRunOneAfterAnother) {
  WithStore<RunScreens> run;
  run.Play("introduced");
  run.Credit(38, "p1");
  run.Credit(49, "p2");
  run.Seconds(1);
  // Each bill brings 10 keys. They are credited during the run, while their popups have to wait.
  EXPECT_EQ(run.player().amountOfKeys(), 20);
  EXPECT_TRUE(run.screens.IsNoPop());
  EXPECT_FALSE(run.Called("finishPurchase p1")) << "a moving run isn't saved";

  run.game().StartTopMenu();
  // The popup of bill 38 selects the tailor and that of bill 49 the carpet seller, in the order of
  // the purchases. The character changes some frames after the popup closes, so the loop waits up
  // to 60 for it.
  for (const CharacterType selected : {CharacterType::tailor, CharacterType::carpetseller}) {
    EXPECT_EQ(run.Play("wait screen GetFreeRewardPopup within 2; wait 0.5"), "");
    run.screens.ClosePopup();
    for (int frames = 0; frames < 60 && run.player().currentCharacter() != static_cast<int>(selected); ++frames)
      run.Frames();
    EXPECT_EQ(run.player().currentCharacter(), static_cast<int>(selected));
    run.Seconds(0.5);
    run.screens.ClosePopupplus("CelebrationPopup");
  }
  EXPECT_TRUE(run.Called("finishPurchase p1"));
  // Still 20: showing the goods must not grant them a second time.
  EXPECT_EQ(run.player().amountOfKeys(), 20);
}

TEST(SpecialOffers, SkipWhatIsBoughtOrOwned) {
  Store store;
  // Bill 39 counts as bought from the start, so once bill 38 is bought as well the offer moves
  // from 0 straight to 2.
  PurchaseGrant::OnePaymentResult.For(39).Set(1);
  EXPECT_EQ(SpecialOffers::Current(), 0);
  store.Credit(38);
  EXPECT_EQ(SpecialOffers::Current(), 2);
  // Offer 2 contains this board, so owning it is enough to skip the offer; -1 means that none is
  // left.
  store.player().UnlockHelmet(HelmType::keyhole);
  EXPECT_EQ(SpecialOffers::Current(), -1);
}

}  // namespace
}  // namespace play
