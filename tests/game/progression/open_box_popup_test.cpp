/*
 * Follows chests from the track to the prize. A chest picked up in a run sets its bit in
 * GameStats, and Box_Open turns the bits, or the type in ShopManager, into prizes that it pays
 * into the profile first and then shows one by one. Several tests therefore compare the profile at
 * once and the labels later. Fill gives chests fixed prizes so that the sums can be foretold.
 * Further tests cover chests that wait or are owed, their look on the track and the lid's
 * movement.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "dev/stories/belongings.h"
#include "engine/content/json.h"
#include "engine/core/clock.h"
#include "engine/device/system_info.h"
#include "engine/draw/camera.h"
#include "engine/widgets/text/label.h"
#include "game/progression/chests/chest_model_factory.h"
#include "game/progression/chests/chest_pickup.h"
#include "game/progression/chests/chest_prizes.h"
#include "game/progression/chests/open_box_popup.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/daily/daily_landing_payout.h"
#include "game/run/game_stats.h"
#include "game/run/run_context.h"
#include "game/screens/hud/ingame/ingame_chest_picked_helper.h"
#include "game/shop/purchases/shop_manager.h"
#include "game/startup/init_assets.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/track_piece.h"
#include "tests/support/allocations.h"
#include "tests/support/logged_errors.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

using enum PrizeEntryType;

/// Fills the chest with these prizes, one in each pool. The sums then show which prizes were paid.
void Fill(ChestType type, std::initializer_list<std::pair<PrizeEntryType, int>> prizes) {
  Chest& chest = *const_cast<Chest*>(ChestsData::GetChest(type));
  chest.PrizeEntryses.clear();
  // The upper bound is exclusive, so a range from 4 to 5 gives exactly 4. With one pool for each
  // prize and as many entries as pools, all of them are drawn.
  for (const auto& [kind, amount] : prizes)
    chest.PrizeEntryses.push_back({{{.itemType = kind, .weight = 1, .min = amount, .max = amount + 1}}});
  chest.entryCount = static_cast<int>(prizes.size());
  ShopManager::Instance().chestType = type;
}

TEST(OpenBoxPopup, PaysThePrizeOfEachChestOfTheRunBeforeItShowsAny) {
  RunScreens run;
  Fill(ChestType::Game, {{Coin, 1}, {Key, 2}, {Coin, 4}, {Key, 8}, {Coin, 16}});
  SetBalance(Currency::Coins, 100);
  SetBalance(Currency::Keys, 10);
  // Bits 0, 1 and 4 stand for the first, second and fifth prize: coins 100 + 1 + 16 = 117 and keys
  // 10 + 2 = 12. The amounts are powers of two, so no other choice of chests gives these sums.
  GameStats::Instance().SetChestPickups(0b10011);
  ShopManager::Instance().chestsOfRun = true;
  clock.timeScale = 0;
  run.screens.PushPopup("Box_Open");
  EXPECT_EQ(run.player().amountOfCoins(), 117);
  EXPECT_EQ(run.player().amountOfKeys(), 12);
  EXPECT_EQ(GameStats::Instance().chestPickups(), 0);

  // The profile already holds 117, but the counter still shows the old 100 until the prizes have
  // been revealed.
  EXPECT_EQ(run.Play("wait 1; expect label Box_Open/numberLbl 3; expect label Box_Open/coins/amount 100"), "");
  EXPECT_EQ(run.Play("tap Box_Open/openBtn; wait 0.8; expect label Box_Open/card/amount 1"), "");
  EXPECT_EQ(run.Play("back; wait 0.8; expect label Box_Open/card/amount 2"), "");
  EXPECT_EQ(run.Play("hold Box_Open/openBtn 0.5; wait active Box_Open/okBtn within 1; wait 2"), "");
  EXPECT_EQ(run.Play("expect label Box_Open/prize2/amount 16; expect not active Box_Open/prize3"), "");
  EXPECT_EQ(run.Play("expect label Box_Open/coins/amount 117; expect label Box_Open/keys/amount 12"), "");
  EXPECT_EQ(run.Play("back; wait not active Box_Open within 1"), "");
  EXPECT_EQ(run.player().amountOfCoins(), 117);
}

TEST(OpenBoxPopup, ASkipInTheMiddleOfACountShowsTheProfile) {
  RunScreens run;
  Fill(ChestType::Normal, {{Coin, 900}, {Coin, 50}, {Key, 1}});
  SetBalance(Currency::Coins, 0);
  run.screens.PushPopup("Box_Open");
  // One second after the tap the counter is still on its way up by 900. The skip must settle it on
  // 950, which is 900 + 50, and not on some value in between.
  EXPECT_EQ(run.Play("wait 1; tap Box_Open/openBtn; wait 1; tap Box_Open/skipBtn; wait 3"), "");
  EXPECT_EQ(run.Play("expect label Box_Open/coins/amount 950; expect label Box_Open/prize1/amount 50"), "");
  EXPECT_EQ(run.player().amountOfCoins(), 950);
}

TEST(OpenBoxPopup, AVideoPaysEachPrizeOnceMore) {
  RunScreens run;
  systemInfo->network = true;
  run.sdk.answers["hasRewardAd"] = true;
  Fill(ChestType::Normal, {{Key, 3}, {KenzoSymbol, 2}});
  SetBalance(Currency::Keys, 0);
  run.screens.PushPopup("Box_Open");
  EXPECT_EQ(run.Play("wait 1; tap Box_Open/skipBtn; wait 0.5; tap Box_Open/doubleBtn; wait 1.2"), "");
  run.sdk.Send("onReceiveReward", "0|9|custom");
  run.sdk.Send("onReceiveReward", "0|9|custom");  // some SDKs report it twice
  // Doubled once: 3 keys become 6 and 2 tokens become 4. If the repeated report counted too, they
  // would be 9 and 6.
  EXPECT_EQ(run.Play("wait 1; expect label Box_Open/prize0/amount 6; expect label Box_Open/prize1/progress 4/*"), "");
  EXPECT_EQ(run.player().amountOfKeys(), 6);
  EXPECT_EQ(run.player().GetCollectedSymbols(CharacterType::tubist), 4);
}

TEST(OpenBoxPopup, TokensThatCompleteARunnerAreNotCountedAgainForTheNextGoal) {
  RunScreens run;
  // The runner is two tokens short of the price, so a chest with three completes it and leaves 3 -
  // 2 = 1 for the next goal, which is what the card must show.
  run.player().CollectSymbol(CharacterType::tubist, Characters::characterData().at(CharacterType::tubist).Price - 2);
  Fill(ChestType::Sliver, {{KenzoSymbol, 3}, {Coin, 1}});
  run.screens.PushPopup("Box_Open");
  EXPECT_EQ(run.Play("wait 1; tap Box_Open/openBtn; wait 1.5; expect label Box_Open/card/progress 1/*"), "");
}

TEST(OpenBoxPopup, ExperienceIsCountedUpBeforeItsLevelIsAnnounced) {
  RunScreens run;
  Fill(ChestType::Sliver, {{MEB, 2}});
  run.screens.PushPopup("Box_Open");
  EXPECT_EQ(run.Play("wait 1; expect label Box_Open/levelLabel \"LV. 1\"; tap Box_Open/openBtn"), "");
  EXPECT_EQ(run.Play("wait label Box_Open/levelLabel \"LV. 2\" within 3; wait 1; tap Box_Open/okBtn"), "");
  EXPECT_EQ(run.Play("wait screen LevelUp_TaskPopup within 1"), "");
}

TEST(OpenBoxPopup, AChestWithoutPrizesCanBeClosed) {
  RunScreens run;
  ShopManager::Instance().chestType = ChestType::Game;
  // No bit is set in chestPickups, so a popup for the chests of the run has nothing to pay, and
  // okBtn must work without any prize being opened.
  ShopManager::Instance().chestsOfRun = true;
  run.screens.PushPopup("Box_Open");
  EXPECT_EQ(run.Play("wait 1; tap Box_Open/okBtn; wait not active Box_Open within 1"), "");
}

TEST(OpenBoxPopup, AGoldenChestThatWasNotFoundInARunIsFull) {
  RunScreens run;
  Fill(ChestType::Gold, {{Coin, 1}, {Coin, 20}, {Coin, 300}});
  SetBalance(Currency::Coins, 0);
  GiveDailyLandingAward({.type = DailyLandingRewardType::Chest, .chestType = ChestType::Gold}, 1, {});
  EXPECT_EQ(run.player().amountOfCoins(), 321);
}

TEST(OpenBoxPopup, EachOfSeveralChestsIsTheOneThatWasWon) {
  RunScreens run;
  Fill(ChestType::Normal, {{Coin, 1}});
  Fill(ChestType::Sliver, {{Coin, 10}});
  Fill(ChestType::View, {{Coin, 100}});
  SetBalance(Currency::Coins, 0);
  std::string coins;
  // Notes the balance as each chest closes. 100, 110 and 111 show both the order and that a
  // waiting chest is paid only when its turn comes; paid on arrival, all three would read 111.
  const auto closed = [&] { coins += ToString(run.player().amountOfCoins()) + " "; };
  for (const ChestType type : {ChestType::View, ChestType::Sliver, ChestType::Normal})  // one opens, two wait
    GiveDailyLandingAward({.type = DailyLandingRewardType::Chest, .chestType = type}, 1, closed);
  for (int chest = 0; chest < 3; ++chest) EXPECT_EQ(run.Play("wait 1; close Box_Open; wait 1"), "");
  EXPECT_EQ(coins, "100 110 111 ");
}

TEST(OpenBoxPopup, AChestThatNeverHadItsTurnIsOwedUntilTheMenuOpensIt) {
  RunScreens run;
  Fill(ChestType::Sliver, {{Coin, 10}});
  Fill(ChestType::Normal, {{Coin, 1}});
  SetBalance(Currency::Coins, 0);
  // The first chest opens and pays at once, so it isn't owed. The two that wait are counted in the
  // preferences by type, which is how they outlast the queue.
  for (const ChestType type : {ChestType::Normal, ChestType::Sliver, ChestType::Sliver}) OpenBoxPopup::Open(type);
  EXPECT_EQ(preferences->ReadInt("OwedChests_Normal", 0), 0);
  EXPECT_EQ(preferences->ReadInt("OwedChests_Sliver", 0), 2);
  run.screens.CloseAllPopups();  // a kill would leave the same
  EXPECT_EQ(run.Play("wait 1"), "");
  EXPECT_EQ(run.player().amountOfCoins(), 1);

  for (int chest = 0; chest < 2; ++chest) {
    // The second call comes while Box_Open is already on its way and must not bring another. Each
    // turn pays one chest, so the balance goes from 1 to 11 to 21.
    OpenBoxPopup::OpenOwed();
    OpenBoxPopup::OpenOwed();
    EXPECT_EQ(run.Play("wait 1; close Box_Open; wait 1"), "");
  }
  EXPECT_EQ(run.player().amountOfCoins(), 21);
  EXPECT_FALSE(run.screens.IsPopupAlreadyQueued("Box_Open"));
}

TEST(ChestPrizes, OnlySomeCanBeDoubled) {
  const auto prize = [](PrizeEntryType type, int amount) { return PrizeEntry{type, 1, amount, amount}; };
  // The limits are tested from both sides: 49,999 coins and 19 keys pass, 50,000 and 20 don't.
  // Game, View and Sliver chests are refused even with small prizes.
  const PrizeEntry small = prize(Coin, 49999);
  EXPECT_TRUE((ChestPrizes{ChestType::Normal, {small, prize(Key, 19)}}.CanBeDoubled()));
  EXPECT_TRUE((ChestPrizes{ChestType::Gold, {small, prize(Helmet, 50)}}.CanBeDoubled()));
  for (const ChestPrizes& never : {ChestPrizes{ChestType::Game, {small}},
                                   {ChestType::Normal, {small, prize(Key, 20)}},
                                   {ChestType::Normal, {small, prize(Coin, 50000)}},
                                   {ChestType::View, {small, small}},
                                   {ChestType::Sliver, {small, small}}})
    EXPECT_FALSE(never.CanBeDoubled());
}

/// Lays a chest on a chest piece with this number.
ChestPickup& Lay(int number, float z) {
  ExpectError("needs a Track above it");  // the plain street has no city
  Object& piece = MakeObject("piece");
  // The chest finds its number on the piece above it, so the number is set before the chest is
  // copied and activated.
  piece.Add<TrackPiece>().chestIndex = number;
  Object& chest = CopyAt(*Load<Template>("run/Chest")->root, {0, 0, z}, {1, 0, 0, 0}, &piece);
  chest.Get<TrackObject>()->Activate();
  return *chest.Get<ChestPickup>();
}

TEST(ChestPickup, TwoThatLieAtOnceStayTwo) {
  RunScreens run;
  const float z = run.runner().z;
  Lay(1, z + 40);
  Lay(2, z + 200);
  run.RunTo(z + 210);
  // Pickups are bits and not a count, so chests 1 and 2 give 0b110. The label still counts them up
  // one after the other, x1 and then x2.
  EXPECT_EQ(GameStats::Instance().chestPickups(), 0b110);
  EXPECT_EQ(run.Play("expect label IngameUI/chests/amount x1; wait label IngameUI/chests/amount x2 within 1"), "");
  run.RunFor(2);
  EXPECT_EQ(FindOne<IngameChestPickedHelper>()->parent->color.a, 0);
}

TEST(ChestPickup, ItsLightFadesWithDistanceButTheSkylineStays) {
  RunScreens run;
  const Json air = Load<Json>("scenes/Merge")->at("objects").at("Air").at("InitAssets");
  Destroy(FindObject("air"));  // because the plain street's "air" has no glow
  MakeObject("air").Add<InitAssets>(
      [&](InitAssets& made) { made.glowGold = Load<Material>(air.at("glowGold").get<std::string>()); });
  const ChestPickup& chest = Lay(0, -500);
  run.Frames(2);
  EXPECT_GT(chest.glow->meshRenderer->materials.front()->Number(ShaderValueId("_Falloff")), 0);
  const Camera& camera = *Camera::Main();
  for (const Object* skyline : camera.object().Child("Silhouette")->children())
    EXPECT_EQ(camera.layerDistances[static_cast<std::size_t>(skyline->layer)], 0) << skyline->name;
}

TEST(ChestPickup, IsGoldenOnTuesdaysOnceThePlayerKnows) {
  RunScreens run;
  runContext->dayOfWeek = 2;
  // On a Tuesday alone the chest keeps its plain look; the golden one needs the preference as
  // well.
  EXPECT_TRUE(Lay(0, -500).gameMeshRenderer->enabled());
  PlayerInfo::HadShowActivityPopup.Set(1);
  const ChestPickup& chest = Lay(1, -500);
  EXPECT_TRUE(chest.superMeshRenderer->enabled() && !chest.gameMeshRenderer->enabled());
}

TEST(ChestPickup, AsksForNoMemoryFromTheFirstChestOn) {
  RunScreens run;
  std::vector<Ref<TrackObject>> coins;  // the first coins make the engine's lists of contacts grow
  for (const float ahead : {60.0f, 70.0f, 80.0f})
    CoinPool::Instance()->PlaceCoin(coins, {0, 0, run.runner().z + ahead});
  run.RunFor(10);
  Lay(0, run.runner().z + 40);
  run.Frames(2);
  // Taken after the chest exists, since making it asks for memory. The three seconds that follow
  // contain the pickup and the counter's change, which the label at the end confirms.
  const std::size_t before = Allocations();
  run.RunFor(3);
  EXPECT_EQ(Allocations() - before, 0u);
  EXPECT_EQ(FindOne<IngameChestPickedHelper>()->numberLbl->text, "x1");
}

TEST(PickupSuperChest, IsCountedOnceAndOpensNothing) {
  RunScreens run;
  Object& chest = MakeObject("chest");
  chest.Add<TrackObject>();
  PickupSuperChest& pickup = chest.Add<PickupSuperChest>();
  pickup.OnActivate();
  // A second notice for the same activation must not count. This chest has a counter of its own
  // and leaves the bits alone, so it adds nothing for Box_Open to show.
  for (int i = 0; i < 2; ++i) pickup.NotifyPickup(nullptr);
  EXPECT_EQ(GameStats::Instance().superChestPickups, 1);
  EXPECT_EQ(GameStats::Instance().chestPickups(), 0);
}

TEST(BoxPreviewInfoPopup, ListsKeysInPlaceOfTokensForARunnerWhoHasEverything) {
  RunScreens run;
  for (int i = 0; i < 3; ++i) run.player().CollectSymbol(CharacterType::skier, 1'000);
  ASSERT_TRUE(run.player().CheckSymbol(CharacterType::skier));
  EXPECT_EQ(run.Play("open popup BoxPreviewInfoPopup; wait 0.5; expect active BoxPreviewInfoPopup/feature8; "
                     "expect not active BoxPreviewInfoPopup/feature9; tap BoxPreviewInfoPopup/tab2; wait 0.5; "
                     "expect label BoxPreviewInfoPopup/feature4/amount 3–10"),
            "");
}

TEST(ChestView, ClosesGraduallyBeforeItOpensAgain) {
  Stage stage;
  ChestView& chest = *Copy(*Load<Template>("rewards/ChestView")->root).Get<ChestView>();
  chest.Show(Load<Template>("models/things/chest_wood"));
  const Object& lid = *chest.model()->FindBelow("lid");
  const glm::quat closed = lid.localRotation();
  chest.Play("Open");
  stage.Seconds(1);
  const glm::quat open = lid.localRotation();
  // For unit quaternions a product near 1 in size means the same rotation, whatever the sign.
  // Below 0.9 the lid has turned by more than about 51 degrees.
  ASSERT_LT(std::abs(glm::dot(open, closed)), 0.9f);

  chest.Play("Open");
  stage.Frames();
  // Playing again must start from where the lid is. Right after the call it is still within about
  // 37 degrees of open instead of having jumped to closed.
  EXPECT_GT(std::abs(glm::dot(lid.localRotation(), open)), 0.95f);
}

}  // namespace
}  // namespace play
