/*
 * Checks the data tables behind characters, outfits, boards, upgrades, prizes and tasks. The
 * fixture tests run on the game's real tables: rows must agree with their enums, with each other
 * and with the models, sprites and texts they name, and must survive saving and loading. The
 * remaining tests write their own small or damaged files into a test folder and check what each
 * loader accepts, repairs or refuses. The loaders fill tables that are shared by the whole
 * program, so each load replaces what the one before has left.
 */
#include <gtest/gtest.h>

#include <functional>
#include <set>

#include "engine/content/folder.h"
#include "engine/content/json.h"
#include "engine/core/random.h"
#include "engine/widgets/sprite_info.h"
#include "game/data/character_themes.h"
#include "game/data/characters.h"
#include "game/data/helmets.h"
#include "game/data/language_key.h"
#include "game/data/name_tools.h"
#include "game/data/row.h"
#include "game/data/upgrades.h"
#include "game/progression/chests/chests_data.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/progression/missions/achievements.h"
#include "game/run/run_context.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/startup/global_init.h"
#include "tests/engine/content/test_content.h"
#include "tests/game/profile/player.h"
#include "tests/support/logged_errors.h"
#include "tests/support/season.h"

namespace play {
namespace {

/// The game's own tables, as players get them.
class GameTables : public testing::Test {
 protected:
  // The stage is a member and is therefore complete before this body runs, so an error logged
  // while it was set up fails the test.
  GameTables() { EXPECT_EQ(stage.Errors(), 0); }
  PlayerStage stage;

  static bool HasModel(const std::string& path) {
    // Only a .glb file counts, so another file of the same name can't stand in for the model.
    const std::vector<std::string> glb = {".glb"};
    return !FindContent(path, glb).empty();
  }
};

TEST_F(GameTables, HaveEveryCharacterWithItsModelsAndAnIndexOfItsOwn) {
  // One value of the enum stands for no character and has no row.
  EXPECT_EQ(Characters::characterData().size(), EnumValues<CharacterType>().size() - 1);
  std::set<CharacterType> shown(Characters::characterOrder().begin(), Characters::characterOrder().end());
  // Both sets live across all characters: names must differ between runners, and titles between
  // the outfits of all runners together.
  std::set<LanguageKey> names, titles;
  for (const auto& [type, row] : Characters::characterData()) {
    SCOPED_TRACE(ToString(type));
    EXPECT_TRUE(shown.contains(type));
    EXPECT_TRUE(names.insert(row.name).second) << "two runners have this name";
    EXPECT_TRUE(HasModel(row.modelName));
    // A runner who costs nothing would belong to every player with an old profile.
    EXPECT_EQ(row.Price == 0, row.unlockType == Characters::UnlockType::free);
    // 32767 is the largest signed 16-bit number.
    EXPECT_LE(row.Price, 32767)
        << "a purchase is stored as this many tokens, in 16 bits: the runner could be paid for and never owned";
    // The two go together in both directions: a symbol without this unlock type is as wrong as the
    // type without a symbol.
    EXPECT_EQ(row.symbolName != LanguageKey::NULL_, row.unlockType == Characters::UnlockType::symbols);
    const std::vector<CharacterTheme>* outfits = CharacterThemes::TryGetCustomThemesForChar(type);
    // Outfits are numbered from 1 but stored from 0: outfit 2 has the model name ending in _2 and
    // is entry 1 of the list. The pointer is null for a runner without outfits, hence the test in
    // the condition.
    for (std::size_t outfit = 1; outfits && outfit <= outfits->size(); ++outfit) {
      EXPECT_TRUE(HasModel(row.modelName + "_" + ToString(outfit)));
      EXPECT_TRUE(titles.insert(outfits->at(outfit - 1).title).second)
          << "another outfit has the title of outfit " << outfit;
    }
  }
}

/// An unknown word is read as a different one. The outfit would have a wrong name, or cost coins instead of keys.
TEST_F(GameTables, KnowTheWordsOfEachOutfit) {
  // The file is JSON within JSON: each character holds a string with a list, and each entry of
  // that list is again a string with one row. So there are three rounds of parsing.
  const Json file = ParseJson(ReadContentText("Text/CharacterThemes.json"));
  for (const auto& [type, outfits] : CharacterThemes::characterCustomThemes()) {
    const Json rows = ParseJson(String(file.at(ToString(type))));
    for (std::size_t i = 0; i < outfits.size(); ++i) {
      const Json row = ParseJson(String(rows.at(i)));
      // The word in the file is compared with the name of the value it was read as. If "gold" was
      // read as coins, "gold" and "coins" differ and the test fails.
      EXPECT_EQ(String(row.at("title")), ToString(outfits[i].title)) << "needs its name in game/data/language_key.h";
      EXPECT_EQ(String(row.at("unlockType")), ToString(outfits[i].unlockType));
    }
  }
}

TEST_F(GameTables, HaveEveryBoardWithItsModel) {
  EXPECT_EQ(Helmets::helmData().size(), EnumValues<HelmType>().size());
  // One board has data but isn't in the order.
  EXPECT_EQ(Helmets::helmOrder().size(), Helmets::helmData().size() - 1);
  for (const HelmType type : Helmets::helmOrder())
    EXPECT_TRUE(Load<Template>(Helmets::helmData().at(type).helmModelName)) << ToString(type);
}

TEST_F(GameTables, NameSpritesThatExist) {
  // Shared by all the loops below; it prints the sprite's name, since the line alone wouldn't tell
  // which row is at fault.
  const auto expect = [](const std::string& sprite) { EXPECT_TRUE(SpriteInfo::Find(sprite)) << sprite; };
  for (const auto& [type, row] : Characters::characterData()) {
    expect(row.buttonBgSpriteName);
    expect(row.buttonIconSpriteName);
    // This name may be empty, but if it is given, the sprite must exist.
    if (!row.symbolSprite2dName.empty()) expect(row.symbolSprite2dName);
  }
  for (const auto& [type, outfits] : CharacterThemes::characterCustomThemes())
    for (const CharacterTheme& outfit : outfits) {
      expect(outfit.buttonBgSpriteName);
      expect(outfit.buttonIconSpriteName);
    }
  for (const auto& [type, row] : Upgrades::upgrades())
    if (!row.iconName.empty()) expect(row.iconName);
  for (const auto& [type, prize] : ChestsData::prizeEntryTemplates())
    for (const std::string& sprite : {prize.bg_small, prize.bg_large, prize.icon}) expect(sprite);
  // The sprite's name is built from the board's, so renaming a board in the enum also needs a new
  // sprite name.
  for (const HelmType type : Helmets::helmOrder()) expect("board_" + std::string(ToString(type)));
  for (int head = 1; head <= 24; ++head) expect(NameTools::GetHeadSprite(head));
}

TEST_F(GameTables, PriceEveryTierThatTheShopOffers) {
  for (const auto& [type, row] : Upgrades::upgrades()) {
    SCOPED_TRACE(ToString(type));
    // Tier 0 is what the player starts from. Each further tier must cost more and last longer than
    // the one before it.
    for (int tier = 1; tier < row.numberOfTiers; ++tier) {
      EXPECT_GT(row.getPrice(tier), row.getPrice(tier - 1));
      EXPECT_GT(row.durations.at(static_cast<std::size_t>(tier)), row.durations.at(static_cast<std::size_t>(tier - 1)));
    }
    // A price of -1 marks the end of the tiers. An upgrade without tiers is asked for tier 1,
    // because its tier 0 isn't past the end.
    EXPECT_EQ(row.getPrice(std::max(row.numberOfTiers, 1)), -1);
  }
}

TEST_F(GameTables, AreTheSameAfterSaving) {
  // Puts all rows into one string, so that a change in any field that is saved shows up in a
  // single comparison.
  const auto allRows = [] {
    std::string rows;
    for (const auto& [type, row] : Characters::characterData()) rows += Characters::Model::ToJson(row) + "\n";
    for (const auto& [type, row] : Helmets::helmData()) rows += Helmets::Helm::ToJson(row) + "\n";
    for (const auto& [type, row] : Upgrades::upgrades()) rows += Upgrade::ToJson(row) + "\n";
    for (const auto& [type, list] : CharacterThemes::characterCustomThemes())
      for (const CharacterTheme& theme : list) rows += CharacterTheme::ToJson(theme) + "\n";
    return rows;
  };
  const std::string before = allRows();
  const std::vector<HelmType> order = Helmets::helmOrder();

  EXPECT_TRUE(Characters::SaveFile() && Helmets::Save() && CharacterThemes::SaveFile() && Upgrades::Save());
  // From here the loaders read the files just saved instead of the game's own.
  SetContentFolder((stage.folder / "Resources").string());
  EXPECT_TRUE(Characters::LoadFile() && Helmets::Load() && CharacterThemes::LoadFile());
  // Not part of the expectation above; a failed load shows in the comparison of the rows.
  Upgrades::LoadFile();
  // Sets the folder back before the comparison, so that the saved copies aren't used any longer.
  SetContentFolder({});
  EXPECT_EQ(allRows(), before);
  EXPECT_EQ(Helmets::helmOrder(), order);
}

TEST_F(GameTables, GiveTheBonusOfTheDayAndOfTheSeason) {
  const Characters::Model& diver = Characters::characterData().at(CharacterType::diver);
  EXPECT_EQ(diver.ScoreMultiple(CharacterType::diver), 2);
  // On this day, index 0 picks the diver, whose multiple rises from 2 to 7, while index 2 picks
  // someone else.
  runContext->dayOfWeek = 1;
  EXPECT_EQ(diver.ScoreMultiple(CharacterType::diver), 2) << "a new profile has nobody to honour";
  stage.player().SetCharacterOrHelmetIndex(0);
  EXPECT_EQ(diver.ScoreMultiple(CharacterType::diver), 7);
  EXPECT_EQ(diver.ScoreMultiple(CharacterType::fox), 2);
  stage.player().SetCharacterOrHelmetIndex(2);
  EXPECT_EQ(diver.ScoreMultiple(CharacterType::diver), 2);

  // The season's bonus is 0 until the server has named the season, and counts from then on.
  constexpr CharacterType type = GlobalInit::BattlePassCharReward;
  // These are copies, so the numbers set below don't reach the shared tables.
  Characters::Model character = Characters::characterData().at(type);
  Helmets::Helm board = Helmets::helmData().at(GlobalInit::BattlePassHelmReward);
  character.scoreMultiple = 8;
  board.SetUseMutiplier(5);
  EXPECT_EQ(character.ScoreMultiple(type), 0);
  SetSeason(Duration::Days(1), Duration::Days(1));
  EXPECT_EQ(character.ScoreMultiple(type), 8);
  EXPECT_EQ(board.useMutiplier(), 5);
  // A running season isn't enough: under a name other than their own, both rewards lose their
  // bonus again.
  BattlePassManager::Instance().CurSeasonName = "Season99";
  EXPECT_EQ(character.ScoreMultiple(type), 0);
  EXPECT_EQ(board.useMutiplier(), 0);
}

TEST(Tables, StopAtWhatWouldGiveAWrongCharacter) {
  TestContent content;
  const auto load = [&content](const std::string& table) {
    content.Write("Characters/data.json", table);
    return Characters::LoadFile();
  };
  EXPECT_FALSE(load(""));
  EXPECT_FALSE(load("{}"));
  // A row's key may be the character's name or its number, and 1 is the baker. Without an order of
  // its own, the baker comes before the courier with order 1.
  EXPECT_TRUE(load(R"({"courier": "{\"order\":1}", "1": "{\"Price\":40,\"BattlePassSeason\":\"Season1\"}"})"));
  EXPECT_EQ(Characters::characterOrder(), (std::vector{CharacterType::baker, CharacterType::courier}));
  EXPECT_EQ(Characters::characterData().at(CharacterType::baker).Price, 40);
  // In turn: an unknown name, a row that isn't a string, a price with a fraction, an unknown
  // unlock type, an order that leaves place 0 empty, a negative order, an unreadable date, and one
  // character given by both name and number.
  for (const char* faulty :
       {R"({"somebody": "{\"Price\":1}"})", R"({"baker": {"Price": 1}})", R"({"baker": "{\"Price\":40.0}"})",
        R"({"baker": "{\"unlockType\":\"gold\"}"})", R"({"baker": "{\"order\":1}"})", R"({"baker": "{\"order\":-1}"})",
        R"({"baker": "{\"defaultStartDate\":\"soon\"}"})", R"({"baker": "{\"Price\":1}", "1": "{\"Price\":1}"})"})
    EXPECT_THROW(load(faulty), JsonError) << faulty;
}

TEST(Tables, SayWhichBoardIsWrong) {
  // Announced beforehand, because a logged error that no test expects counts as a failure.
  ExpectError("surfboard is not a membor of HelmType!");
  TestContent content;
  // An unknown word is reported and makes the load return false, but the rest of the row is still
  // read: the price is 5 afterwards.
  content.Write("Text/Helm.json", R"({"notset": "{}", "normal": "{\"unlockType\":\"gold\",\"price\":5}"})");
  content.Write("Text/HelmOrder.json", R"(["normal", "normal"])");
  EXPECT_FALSE(Helmets::Load());
  EXPECT_EQ(TestContent::Errors(), "gold is not one of UnlockType!\nnormal has exist!\n");
  EXPECT_EQ(Helmets::helmData().at(HelmType::normal).price, 5);
  content.Write("Text/Helm.json", R"({"surfboard": "{}"})");
  EXPECT_FALSE(Helmets::Load());
}

TEST(Tables, LoseNoOutfitsToAFaultyNeighbour) {
  ExpectError("the outfits of baker can't be read");
  ExpectError("the outfits of nobody can't be read");
  TestContent content;
  // The baker's price is a string instead of a number, and nobody isn't a character. Both are
  // reported and left out, while the load as a whole succeeds.
  content.Write("Text/CharacterThemes.json", R"({
    "baker": "[\"{\\\"price\\\":\\\"100\\\"}\"]",
    "nobody": "[]",
    "fox": null,
    "diver": "[\"{\\\"price\\\":100,\\\"unlockType\\\":\\\"gold\\\",\\\"title\\\":\\\"no title\\\"}\", \"{\\\"price\\\":7}\"]"})");
  EXPECT_TRUE(CharacterThemes::LoadFile());
  EXPECT_EQ(CharacterThemes::TryGetCustomThemesForChar(CharacterType::baker), nullptr);
  // A null in the file gives an empty list, not a missing one, so the pointer can be used.
  EXPECT_TRUE(CharacterThemes::TryGetCustomThemesForChar(CharacterType::fox)->empty());
  const auto outfit = [](int index) { return CharacterThemes::GetThemeForCharacter(CharacterType::diver, index); };
  EXPECT_EQ(outfit(1)->price, 100);
  // Here unknown words don't refuse the row: "gold" becomes coins, and the unknown title becomes
  // the one below.
  EXPECT_EQ(outfit(1)->unlockType, Characters::UnlockType::coins);
  EXPECT_EQ(outfit(1)->title, LanguageKey::COURIER_RAINCOAT_THEME_TITLE);
  EXPECT_EQ(outfit(2)->price, 7);
  // The diver has two outfits, numbered 1 and 2; everything outside that range gives null.
  for (const int index : {-1, 0, 3}) EXPECT_EQ(outfit(index), nullptr);
}

/// Damages the tables at random. Each one has to be read, or refused with a reason.
TEST(Tables, SurviveAnyDamage) {
  ExpectError("");  // any error that the damage causes
  const std::pair<const char*, std::function<void()>> tables[] = {{"Characters/data", Characters::LoadFile},
                                                                  {"Characters/levelExp", LevelExpManager::LoadFile},
                                                                  {"Text/Helm", Helmets::Load},
                                                                  {"Text/HelmOrder", Helmets::Load},
                                                                  {"Text/Upgrades", Upgrades::LoadFile},
                                                                  {"Text/CharacterThemes", CharacterThemes::LoadFile},
                                                                  {"Text/dailyLanding", DailyLandingAwards::LoadFile},
                                                                  {"Text/Task/Achievements", Achievements::LoadFile},
                                                                  {"Text/Task/taskTemplates", TasksData::LoadFiles},
                                                                  {"Text/Task/storylineTasks", TasksData::LoadFiles},
                                                                  {"Text/Chest/chest", ChestsData::LoadFile},
                                                                  {"Text/Chest/chestTemplate", ChestsData::LoadFile}};
  std::vector<std::string> texts;
  // The real files must be read before the test folder below takes their place.
  for (const auto& [path, load] : tables) texts.push_back(ReadContentText(std::string(path) + ".json"));
  TestContent content;
  // A fixed seed makes the same damage in each run, so a failure can be repeated.
  Random chance(9);
  // Characters that mean something in JSON reach deeper into a loader than random bytes, which the
  // parser would mostly refuse at once.
  constexpr std::string_view likely = "\"\\{}[],:-0189.eN";
  for (std::size_t table = 0; table < texts.size(); ++table)
    for (int round = 0; round < 60; ++round) {
      std::string damaged = texts[table];
      // Asks for the size at each call. It must not be 0, or there would be no index to choose.
      const auto randomIndex = [&] { return static_cast<std::size_t>(chance.Below(static_cast<int>(damaged.size()))); };
      // Replaces one to four characters and keeps the length.
      for (int i = chance.From(1).UpTo(4); i > 0; --i)
        damaged[randomIndex()] = likely[static_cast<std::size_t>(chance.Below(static_cast<int>(likely.size())))];
      // Every fourth round also cuts the file short, down to nothing if the index is 0.
      if (round % 4 == 0) damaged.resize(randomIndex());
      content.Write(std::string(tables[table].first) + ".json", damaged);
      // Loading may succeed or throw a runtime error with a message. Any other exception leaves
      // the block and fails the test.
      try {
        tables[table].second();
      } catch (const std::runtime_error& refused) {
        EXPECT_STRNE(refused.what(), "");
      }
    }
}

TEST(CharacterTheme, ReadsColours) {
  // Fewer than four numbers give a colour of zeros, not a partly filled one.
  EXPECT_EQ(CharacterTheme::StringToColor32("1,2,3"), glm::u8vec4(0));
  // Spaces are ignored, a part that isn't a number becomes 0, and the fifth part is dropped.
  EXPECT_EQ(CharacterTheme::StringToColor32("1, 2 ,x,4,5"), glm::u8vec4(1, 2, 0, 4));
  EXPECT_EQ(CharacterTheme::StringToColor32(CharacterTheme::Color32ToString({255, 128, 0, 255})),
            glm::u8vec4(255, 128, 0, 255));
}

}  // namespace
}  // namespace play
