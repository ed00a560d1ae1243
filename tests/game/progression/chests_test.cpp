#include <gtest/gtest.h>

#include <map>

#include "game/progression/weighted.h"
#include "game/ui/ui_screen_controller.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

struct Weighted {
  int name;
  float weight;
};

TEST(Chests, PickByWeightAndOnlyWhatIsWanted) {
  random.Seed(5);
  const std::vector<Weighted> entries = {{0, 0}, {1, 1}, {2, 3}, {3, 4}};
  std::map<int, int> picked;
  for (int i = 0; i < 8000; ++i)
    ++picked[PickWeighted(entries, [](const Weighted& entry) { return entry.name < 3; })->name];
  EXPECT_EQ(picked.size(), 2u);
  EXPECT_NEAR(picked[1], 2000, 150);
  EXPECT_EQ(PickWeighted(entries, [](const Weighted& entry) { return entry.name == 0; })->name, 0);
  EXPECT_EQ(PickWeighted(std::vector<Weighted>{}), nullptr);
}

void Complete(PlayerInfo& player, CharacterType type) {
  player.CollectSymbol(type, Characters::characterData().at(type).Price);
  for (int outfit = 1; outfit <= 2; ++outfit) player.UnlockTheme(type, outfit);
}

TEST(Chests, GiveNothingThatThePlayerCantUse) {
  PlayerStage stage;
  struct Case {
    PrizeEntryType picked, paid;
    int min, max;
  };
  const int point = ChestsData::GetPrizeEntryTemplate(PrizeEntryType::MEB)->ExpPoint;
  for (const bool hasAll : {false, true}) {
    if (hasAll) {
      Complete(stage.player(), CharacterType::tubist);
      stage.player().SetAmountOfLevel(30);
    }
    for (const Case& test : {Case{PrizeEntryType::KenzoSymbol, PrizeEntryType::Key, 3, 5},
                             Case{PrizeEntryType::WembrastSymbol, PrizeEntryType::WembrastSymbol, 3, 5},
                             Case{PrizeEntryType::MEB, PrizeEntryType::Coin, 3 * 5 * point, 5 * 5 * point}}) {
      const PrizeEntry prize = PrizeEntryPool{{{test.picked, 1, 3, 5}}}.Roll();
      EXPECT_EQ(prize.itemType, hasAll ? test.paid : test.picked);
      EXPECT_EQ(prize.min, hasAll ? test.min : 3);
      EXPECT_EQ(prize.max, hasAll ? test.max : 5);
    }
  }
}

TEST(Chests, HoldOnePrizeOfEachPoolInItsAmount) {
  PlayerStage stage;
  const PrizeEntryPool coins{{{PrizeEntryType::Coin, 1, 5, 7}}}, boards{{{PrizeEntryType::Helmet, 1, 4, 4}}};
  std::map<int, int> amounts;
  for (int i = 0; i < 50; ++i) {
    const std::vector<PrizeEntry> prizes = Chest{.entryCount = 2, .PrizeEntryses = {coins, boards, boards}}.Roll();
    ASSERT_EQ(prizes.size(), 2u);
    EXPECT_EQ(prizes[1].min, 4);
    ++amounts[prizes[0].min];
  }
  EXPECT_EQ(amounts.size(), 2u);  // 5 and 6
  EXPECT_EQ((Chest{.entryCount = 3, .PrizeEntryses = {coins, {}}}.Roll().size()), 2u);
}

TEST(Chests, ExperienceThatRaisesTheLevelIsAnnouncedOnce) {
  PlayerStage stage;
  UIScreenController& screens = UIScreenController::Instance();
  const PrizeEntryTemplate& box = *ChestsData::GetPrizeEntryTemplate(PrizeEntryType::LEB);
  screens.QueuePopup("HelmetPopup");
  screens.QueuePopup("BattlePassPopup");
  box.PayoutReward(3);
  EXPECT_GT(stage.player().amountOfLevel(), 2);
  EXPECT_FALSE(stage.player().hadLevelup);
  EXPECT_FALSE(screens.IsPopupAlreadyQueued("BattlePassPopup"));
  EXPECT_TRUE(screens.IsPopupAlreadyQueued("LevelUp_TaskPopup"));
  stage.player().hadLevelupChest = false;
  box.PayoutReward(10);
  EXPECT_FALSE(stage.player().hadLevelupChest);
}

TEST(Chests, TokensShowWhatTheNextGoalCosts) {
  PlayerStage stage;
  const PrizeEntryTemplate& tokens = *ChestsData::GetPrizeEntryTemplate(PrizeEntryType::KenzoSymbol);
  const int price = Characters::characterData().at(CharacterType::tubist).Price;
  EXPECT_EQ(tokens.Total(), price);
  tokens.PayoutReward(price + 2);
  EXPECT_EQ(tokens.Have(), 2);
  EXPECT_EQ(tokens.Total(), CharacterThemes::GetThemeForCharacter(CharacterType::tubist, 1)->price);
  Complete(stage.player(), CharacterType::tubist);
  EXPECT_EQ(tokens.Total(), -1);
}

TEST(VideoBox, GivesTokensOnlyOfCharactersThatAreNotComplete) {
  PlayerStage stage;
  const auto kinds = [](float level) {
    std::map<LevelPrizeType, int> picked;
    for (int i = 0; i < 300; ++i) ++picked[LevelExpManager::GetLevelFreeViewBox(level, 1, true).at(2)->itemType];
    return picked;
  };
  EXPECT_EQ(kinds(3).size(), 4u);
  for (const CharacterType type : {CharacterType::tubist, CharacterType::beekeeper, CharacterType::photographer})
    Complete(stage.player(), type);
  EXPECT_EQ(kinds(3), (std::map<LevelPrizeType, int>{{LevelPrizeType::Work, 300}}));
  Complete(stage.player(), CharacterType::skier);
  EXPECT_EQ(kinds(3), (std::map<LevelPrizeType, int>{{LevelPrizeType::Gem, 300}}));

  EXPECT_LE(LevelExpManager::GetLevelFreeViewBox(3, 1, false).at(0)->itemType, LevelPrizeType::LEB);
  stage.player().SetAmountOfLevel(30);
  EXPECT_EQ(LevelExpManager::GetLevelFreeViewBox(30, 1, false).at(0)->itemType, LevelPrizeType::Gem);
  LevelExpManager::levelExpDatas().clear();
  EXPECT_EQ(LevelExpManager::GetLevelFreeViewBox(3, 1, false), (std::vector<const LevelExpManager::PrizeEntry*>(2)));
}

}  // namespace
}  // namespace play
