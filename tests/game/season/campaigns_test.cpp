/*
 * Feeds campaign lists to the campaign manager as the server would send them and checks what the
 * player is then offered. Campaign writes one entry, Reply wraps entries into an answer and hands
 * it over, and Advance moves the clock through the campaign's window. The tests then ask the
 * manager for live packs and tokens, or a PackOffer whether its popup belongs on the menu or the
 * result. The last tests compare crossed-out prices with what the shop asks.
 */
#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "game/data/upgrades.h"
#include "game/season/campaigns/exchange.h"
#include "game/shop/offers/special_offers.h"
#include "game/shop/packs/pack_offer.h"
#include "game/shop/packs/value_role.h"
#include "game/shop/purchases/in_app_data.h"
#include "game/shop/videos/watch_free_view_system.h"
#include "tests/game/profile/player.h"
#include "tests/support/server_time.h"

namespace play {
namespace {

struct Campaigns : testing::Test {
  /// A campaign that begins `from` days after the test's start and ends `to` days after it.
  std::string Campaign(const char* code, double from, double to, const char* product = "42") const {
    // Days count from the fixed start and not from the current clock, so Advance never shifts a
    // window. The start goes out as a bare number and the end in quotes, so both forms have to be
    // readable.
    const auto milliseconds = [&](double days) {
      return ToString((start + Duration::Days(days)).unixSeconds() * 1000);
    };
    return Format(R"({"title":"{0}","cgid":"{1}","start_time":{2},"end_time":"{3}"})", code, product,
                  milliseconds(from), milliseconds(to));
  }
  bool Reply(const std::string& list) {
    // An empty list gives "data":[], which is a valid answer. The clock moves on even after a
    // refusal, so two replies in a row never come at the same moment.
    const bool accepted = campaigns.Analysis(R"({"status":1,"data":[)" + list + "]}", true);
    Advance(Duration::Seconds(2));
    return accepted;
  }
  void Advance(Duration duration) { clock.SetUtc(clock.utc() + duration); }

  // Members are initialised in this order: the stage has to stand before the clock is read and the
  // manager is fetched.
  PlayerStage stage;
  const DateTime start = clock.utc();
  CollectUpgradeManager& campaigns = CollectUpgradeManager::Instance();
};

TEST_F(Campaigns, AReplyIsTakenWholeOrNotAtAll) {
  ASSERT_TRUE(Reply(Campaign("003", -1, 1)));
  // A good entry for 005 precedes each bad one. If entries were taken one by one, 005 would stay
  // behind and the count of packs below would no longer be 1.
  for (const char* bad : {"7", R"({"title":7})", R"({"cgid":"x"})", R"({"cgid":4})", R"({"end_time":"soon"})",
                          R"({"end_time":1e30})", R"({"goods":[1]})", R"({"goods":[{"goods_num":2}]})"})
    EXPECT_FALSE(Reply(Campaign("005", -1, 1) + "," + bad)) << bad;
  for (const char* bad : {"", "[]", "<html>", R"({"status":0,"data":[]})", R"({"status":1,"data":{}})"})
    EXPECT_FALSE(campaigns.Analysis(bad, true)) << bad;
  ASSERT_EQ(campaigns.packs.size(), 1u);
  EXPECT_EQ(campaigns.GetLivePack("003")->cgId, 42);
  EXPECT_TRUE(CollectUpgradeManager().GetLivePack("003")) << "The next start finds it too.";
  // An empty list is no error: it means that there are no campaigns, and it removes the stored
  // ones.
  EXPECT_TRUE(Reply(""));
  EXPECT_TRUE(campaigns.packs.empty());
}

TEST_F(Campaigns, AClockThatIsSetBackClosesEveryWindow) {
  Reply(Campaign("003", -5, 5));
  Reply(Campaign("003", -5, 5));
  // The clock stood at start plus 4 seconds. A day earlier is still well inside the window of five
  // days to either side, so it is the step back that closes the window and not its limits.
  Advance(-Duration::Days(1));
  EXPECT_FALSE(campaigns.GetLivePack("003"));
  SetServerTime(start);
  EXPECT_FALSE(campaigns.GetLivePack("003"));
}

TEST_F(Campaigns, AClockThatWasAheadClosesThemOnlyUntilTheServerTellsTheTime) {
  const std::string campaign = Campaign("003", -5, 5);
  Advance(Duration::Days(90));
  Reply(campaign);
  // Goes back 90 days, into the window. The same reply, taken again at this time, isn't enough to
  // open it.
  clock.SetUtc(start);
  Reply(campaign);
  EXPECT_FALSE(campaigns.GetLivePack("003"));
  SetServerTime(start - Duration::Seconds(2));
  EXPECT_TRUE(campaigns.GetLivePack("003"));
  EXPECT_TRUE(CollectUpgradeManager().GetLivePack("003")) << "The next start may be without a network.";
}

TEST_F(Campaigns, TokensAreClearedOnceWhenAnotherCollectionHasGoneLive) {
  const std::string both = Campaign("008", 1, 9) + "," + Campaign("007", -1, 1);
  Reply(both);
  campaigns.AddToActiveRolePack(50);
  // Set to 0 by hand, so that a 1 further down can only come from the change of collection.
  CollectUpgradeManager::AutoShowCollect.Set(0);
  Reply(both);
  EXPECT_EQ(campaigns.GetTokens("007"), 50);
  EXPECT_EQ(CollectUpgradeManager::AutoShowCollect(), 0);

  Advance(Duration::Days(2));
  // No new reply is needed: 007 ended after day 1 and 008 has run since, and Restart alone has to
  // notice this.
  campaigns.Restart();
  EXPECT_EQ(campaigns.GetTokens("007"), 0);
  EXPECT_EQ(CollectUpgradeManager::AutoShowCollect(), 1);
  // These 5 tokens have to survive the next reply, which would wipe them if the clearing were
  // repeated.
  campaigns.AddToActiveRolePack(5);
  Reply(both);
  EXPECT_EQ(campaigns.GetTokens("008"), 5);
}

TEST_F(Campaigns, AButtonFollowsTheLatestReply) {
  const PackOffer& offer = PackOffer::Of("ActiviteCollectionPopup");
  Reply(Campaign("007", -9, -1));
  EXPECT_FALSE(offer.IsOnMenu());
  Reply(Campaign("008", -1, 7));
  ASSERT_TRUE(offer.IsOnMenu());
  EXPECT_EQ(offer.livePack()->title, "008");
}

TEST_F(Campaigns, ANewValueRoleCampaignOffersTheFirstWhoIsNotOwned) {
  WatchFreeViewSystem::AddNewTime(ValueRole::coolDown, 10800);
  stage.player().nextBlackFive.Set(false);
  ValueRole::BlackFiveIndex.Set(2);
  FreeRewardManager::MakeCharacterOwned(CharacterType::magician);
  Reply(Campaign("002", -1, 4));
  // The new campaign has dropped the 2 that was set above; a role is chosen again at Begin. The
  // magician is owned, so the pirate is next.
  EXPECT_EQ(ValueRole::BlackFiveIndex(), -1);
  const PackOffer& offer = PackOffer::Of("ValueRolePopup");
  EXPECT_TRUE(offer.IsOnMenu());
  ValueRole::Begin();
  EXPECT_EQ(offer.order().character, CharacterType::pirate);
  EXPECT_GT(offer.timeLeft(), Duration::Hours(2.9));

  for (const CharacterType role : ValueRole::roles) FreeRewardManager::MakeCharacterOwned(role);
  stage.player().nextBlackFive.Set(true);
  EXPECT_FALSE(offer.IsOnMenu());
}

TEST_F(Campaigns, APackLeavesTheMenuWithTheLastOfItsLastingGoodsThatThePlayerLacksAndTheResultWithTheFirst) {
  // Returns an action for later, since the goods must be handed out one at a time in the loop. The
  // type is captured by value because the action outlives this call.
  const auto own = [](CharacterType type) { return [type] { FreeRewardManager::MakeCharacterOwned(type); }; };
  const auto ownBoard = [this](HelmType type) { return [this, type] { stage.player().UnlockHelmet(type); }; };
  const struct {
    const char *code, *product, *popup;
    std::vector<std::function<void()>> own;
  } cases[] = {
      {"001", "16", "PackPopup", {[this] { stage.player().SetHasRemoveAd(true); }}},
      {"003", "43", "SuperComboPopup", {ownBoard(HelmType::baguette), own(CharacterType::astronaut)}},
      {"004", "40", "SuperCorvessaPeacockPopup", {own(CharacterType::pirate), ownBoard(HelmType::keyhole)}},
      {"012", "49", "LimitArabianPrinceGiftPopup", {own(CharacterType::carpetseller)}},
      {"013", "", "LimitGlobeGiftPopup", {own(CharacterType::teacher)}},
  };
  // The player is the same for all rows and keeps what earlier rows gave, so no two rows may share
  // a lasting good.
  for (const auto& each : cases) {
    SCOPED_TRACE(each.popup);
    Reply(Campaign(each.code, -1, 1, each.product));
    const PackOffer& offer = PackOffer::Of(each.popup);
    EXPECT_TRUE(offer.IsOnResult());
    // For SuperComboPopup the board takes the offer off the result but leaves it on the menu; the
    // astronaut then removes it there too. With a single good both happen at once.
    for (const auto& ownOne : each.own) {
      EXPECT_TRUE(offer.IsOnMenu());
      ownOne();
      EXPECT_FALSE(offer.IsOnResult());
    }
    EXPECT_FALSE(offer.IsOnMenu());
  }
}

TEST_F(Campaigns, APackWithoutAPricedProductIsNotShown) {
  const std::pair<const char*, const char*> cases[] = {
      {"001", "PackPopup"},         {"002", "ValueRolePopup"},
      {"003", "SuperComboPopup"},   {"004", "SuperCorvessaPeacockPopup"},
      {"005", "SuperDiamondPopup"}, {"006", "HallpweentPackPopup"}};
  for (const auto& [code, popup] : cases)
    for (const auto& [product, isShown] : {std::pair("16", true), {"", false}, {"0", false}, {"77", false}}) {
      Reply(Campaign(code, -1, 1, product));
      EXPECT_EQ(PackOffer::Of(popup).IsOnMenu(), isShown) << popup << " " << product;
    }
}

/// The lowest price for this many coins or keys in the shop, in cents.
int AskedFor(InAppDataType type, int amount) {
  // Also reached when the last product gives more than was still needed; the surplus costs nothing
  // extra.
  if (amount <= 0) return 0;
  int lowest = std::numeric_limits<int>::max();
  // Tries each product as the next purchase and lets the recursion price the rest. Each must give
  // at least one coin or key, or the amount would never shrink. Prices are rounded to cents,
  // because 0.29 * 100 falls just short of 29 in floating point.
  for (const auto& [billId, product] : InAppData::inAppData())
    if (product.type == type)
      lowest = std::min(lowest, RoundHalfEven(ParseDouble(product.price.substr(1)).value() * 100) +
                                    AskedFor(type, amount - product.amountOfCoins - product.amountOfKeys));
  return lowest;
}

TEST_F(Campaigns, OnlyWhatTheShopAsksForTheGoodsOneByOneIsCrossedOut) {
  const struct {
    const char *code, *product, *popup;
  } cases[] = {{"001", "16", "PackPopup"},
               {"002", "42", "ValueRolePopup"},
               {"003", "43", "SuperComboPopup"},
               {"004", "40", "SuperCorvessaPeacockPopup"},
               {"005", "45", "SuperDiamondPopup"},
               {"006", "46", "HallpweentPackPopup"},
               {"012", "49", "LimitArabianPrinceGiftPopup"},
               {"014", "38", "NoviePackPopup"},
               {"014", "38", "MasterPackPopup"}};
  // Offers without a crossed-out price are skipped, so this count makes sure that the checks below
  // have run at all, for exactly one row.
  int crossedOut = 0;
  for (const auto& [code, product, popup] : cases) {
    Reply(Campaign(code, -1, 1, product));
    const PackOffer& offer = PackOffer::Of(popup);
    const std::string usual = offer.crossedOutPrice();
    if (usual.empty()) continue;
    ++crossedOut;
    EXPECT_FALSE(std::ranges::count(SpecialOffers::billIds, offer.order().billId)) << popup << " costs the same there";
    const PurchaseGrant grant = offer.grant().value();
    EXPECT_TRUE(grant.character == CharacterType::none && grant.board == HelmType::notset && !grant.RemovesAds())
        << popup << " contains something that isn't sold separately";
    // Goods other than coins and keys are valued in coins at the price of the first tier, so two
    // helmets add twice the helmet's price.
    const auto coinsFor = [](PropType type) { return Upgrades::upgrades().at(type).getPrice(0); };
    int coins = 0, keys = 0;
    for (const auto& [type, amount] : grant.goods) {
      if (type == RewardType::coins) coins += amount;
      else if (type == RewardType::keys) keys += amount;
      else coins += amount * coinsFor(type == RewardType::helmet ? PropType::helmet : PropType::headstart2000);
    }
    // Coins and keys are bought separately, so each has its own cheapest combination; 998 cents
    // would read $9.98.
    const int cents = AskedFor(InAppDataType::Coin, coins) + AskedFor(InAppDataType::Key, keys);
    EXPECT_EQ(usual, Format("${0:F2}", cents / 100.0)) << popup;
  }
  EXPECT_EQ(crossedOut, 1);
}

TEST_F(Campaigns, CrossedOutPrices) {
  EXPECT_EQ(CrossedOutPrice(16, 0.5f), "$9.98");
  EXPECT_EQ(CrossedOutPrice(21, 0.75f), "$7.96");
  EXPECT_EQ(CrossedOutPrice(1, 0.5f), "$0.99") << "Its row has no amount.";
  EXPECT_EQ(CrossedOutPrice(99, 0.5f), "");
}

}  // namespace
}  // namespace play
