/*
 * Tests the presents that the shop gives for watching videos, first the lists in the shop's layout
 * and then small lists built in the tests. A present picks an item by weight, counts the videos in
 * the preferences and pays when the needed number is reached, so the tests read stored values as
 * well as the balance.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "dev/stories/belongings.h"
#include "engine/content/folder.h"
#include "engine/content/json.h"
#include "engine/device/preferences.h"
#include "game/data/character_themes.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/shop/videos/video_present.h"
#include "tests/game/profile/player.h"

namespace play {
namespace {

using enum RewardType;

// Outfits are numbered from 1. For a character without custom themes the pointer is null and the
// loop doesn't run.
void OwnWithAllOutfits(CharacterType type) {
  FreeRewardManager::MakeCharacterOwned(type);
  const auto* outfits = CharacterThemes::TryGetCustomThemesForChar(type);
  for (int outfit = 1; outfits && outfit <= std::ssize(*outfits); ++outfit)
    PlayerInfo::Instance().UnlockTheme(type, outfit);
}

TEST(VideoPresent, TheShopsListsAreComplete) {
  Stage stage;
  const Json layout = ParseJson(ReadContentText("Prefabs/popups/VideoShopPopup.json"));
  for (const char* slot : {"card/coinSlot", "card/keySlot", "card/upgradeSlot", "card/symbolSlot"}) {
    int percent = 0;
    for (const Json& item : layout["children"][slot]["VideoShopSlot"]["present"]["items"]) {
      percent += Int(item["weight"]);
      EXPECT_TRUE(Int(item["needCount"]) >= 1 && Int(item["needCount"]) <= 3) << slot;
    }
    EXPECT_EQ(percent, 100) << slot;
  }
}

TEST(VideoPresent, PicksOnlyTokensThatAreOfUse) {
  PlayerStage stage;
  const VideoPresent tokens{"Symbol", {{kenzoSymbol, 5, 2, 99}, {vampireSymbol, 5, 2, 1}}};
  OwnWithAllOutfits(CharacterType::tubist);
  // The first item has 99 of the total weight of 100, so twenty picks without it show that it was
  // left out and not missed by chance.
  for (int day = 0; day < 20; ++day) {
    tokens.PickItem();
    EXPECT_EQ(tokens.item().rewardType, vampireSymbol);
  }

  // Two other characters still need tokens, but the list has none for them.
  tokens.OnVideoWatched();
  OwnWithAllOutfits(CharacterType::photographer);
  tokens.PickItem();
  EXPECT_FALSE(tokens.IsOffered());
  EXPECT_EQ(preferences->ReadInt("SymbolVideoItemWatchTime"), 1);
}

TEST(VideoPresent, PaysOnceADayAndSurvivesAShorterList) {
  PlayerStage stage;
  const VideoPresent present{"Key", {{keys, 4, 2, 100}}};
  // The list has one item, so the stored index 7 lies beyond its end.
  preferences->Write("KeyVideoItemIndex", 7);
  SetBalance(Currency::Keys, 0);
  stage.player().watchFreeVideoTime.Set(4);
  stage.player().newDayVideoShop.Set(false);
  // The item needs two videos: the first pays nothing, the second 4 keys and the third nothing
  // more. The counter set to 4 falls by one in all, not by one per video.
  for (const int keysAfterwards : {0, 4, 4}) {
    present.OnVideoWatched();
    EXPECT_EQ(stage.player().amountOfKeys(), keysAfterwards);
  }
  EXPECT_EQ(stage.player().watchFreeVideoTime(), 3);
  present.PickItem();
  EXPECT_FALSE(present.completed());
}

}  // namespace
}  // namespace play
