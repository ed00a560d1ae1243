/*
 * Checks the tables that progression is built on: goals, achievements, levels, chests and daily
 * awards. The first tests look for gaps and contradictions in the game's own tables, the next one
 * saves and reloads them, and the rest load faulty, odd or missing ones. The tables are static and
 * are overwritten by each load. Where they are read from depends on the content folder, so that
 * has to be chosen before loading.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/content/records.h"
#include "game/data/strings.h"
#include "game/progression/missions/tasks_manager.h"
#include "tests/engine/content/test_content.h"
#include "tests/game/profile/player.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

// Fills all five groups of tables from the current content folder. Results aren't looked at here:
// the caller checks the contents and the logged errors.
void LoadAll() {
  TasksData::LoadFiles();
  Achievements::LoadFile();
  LevelExpManager::LoadFile();
  ChestsData::LoadFile();
  DailyLandingAwards::LoadFile();
}

// The aim of a mission is filled in at {0}, so a text without it couldn't tell the player how much
// is wanted.
bool HasPlaceholder(LanguageKey key) { return Strings::Get(key).find("{0}") != std::string::npos; }

TEST(ProgressionTables, HaveARuleAndATextForEveryGoal) {
  PlayerStage stage;
  EXPECT_EQ(stage.Errors(), 0);
  // Each kind has its own key, so equal sizes mean that no kind lacks a rule.
  EXPECT_EQ(TasksData::taskTemplates().size(), EnumValues<TaskType>().size());
  for (const auto& [type, rule] : TasksData::taskTemplates())
    if (type != TaskType::none) EXPECT_TRUE(HasPlaceholder(rule.description)) << ToString(type);

  // A goal that is never reported, or only once a day, would block all missions after it.
  const std::set<TaskTarget> hopeless = {TaskTarget::none,         TaskTarget::Chestes,     TaskTarget::RecordShare,
                                         TaskTarget::ReachTaskSet, TaskTarget::DailyQuests, TaskTarget::DailyQuestInRow,
                                         TaskTarget::ViewVideoDays};
  EXPECT_EQ(TasksData::singleuseTasks().size(), 30u);
  for (const std::vector<TaskSet>* sets : {&TasksData::singleuseTasks(), &TasksData::repeatableTasks()})
    for (const TaskSet& set : *sets)
      for (const Task& task : set) {
        EXPECT_FALSE(hopeless.contains(TasksData::taskTemplates().at(task.type).taskTarget)) << ToString(task.type);
        EXPECT_GE(task.aim, 2) << "the texts speak of several";
      }
}

TEST(ProgressionTables, HaveThreeRisingTiersForEachAchievement) {
  PlayerStage stage;
  ASSERT_EQ(Achievements::achievementArray().size(), 60u);
  for (std::size_t i = 0; i < 60; ++i) {
    const Task& task = Achievements::achievementArray()[i];
    EXPECT_FALSE(Strings::Get(Achievements::achievementInfo()[i].title).empty());
    EXPECT_GT(Achievements::achievementInfo()[i].rewardAmount, 0);
    // Achievements come in groups of three tiers. The first of a group has nothing to be compared
    // with, while entries 4 and 5, for example, must be of the same type as entry 3, each with a
    // higher aim than the one before.
    if (i % 3 == 0) continue;
    EXPECT_EQ(task.type, Achievements::achievementArray()[i - 1].type);
    EXPECT_GT(task.aim, Achievements::achievementArray()[i - 1].aim);
  }
  // For an old profile, the game counts what the player owns at exactly these places.
  EXPECT_EQ(Achievements::achievementArray()[15].type, TaskType::GetHelmetAmount);
  // These places are multiples of 3, so each is the first tier of a group. Moving a group within
  // the table would break the count.
  EXPECT_EQ(Achievements::achievementArray()[21].type, TaskType::HaveCharacters);
  EXPECT_EQ(Achievements::achievementArray()[24].type, TaskType::HaveCharacterThemes);
}

TEST(ProgressionTables, HaveLevelsChestsAndDaysWithoutGaps) {
  PlayerStage stage;
  float before = 0;
  for (int level = 1; level <= 30; ++level) {
    // The experience needed for a level is its coefficient times the levels below it, and it must
    // rise even where the coefficient falls. A fall from 39 at level 15 to 29 at level 16 would
    // fail, as 39 * 14 = 546 but 29 * 15 = 435. Level 1 costs 0 and is left out of the comparison.
    const float price = LevelExpManager::GetExpCoefficient(level) * static_cast<float>(level - 1);
    EXPECT_TRUE(level == 1 || price > before) << level;
    EXPECT_GT(LevelExpManager::GetTaskLevelRewards(static_cast<float>(level))[LevelAwardType::Exp], 0) << level;
    before = price;
  }
  EXPECT_EQ(ChestsData::prizeEntryTemplates().size(), 12u);
  EXPECT_EQ(ChestsData::chests().size(), 6u);
  constexpr std::size_t placesOnTheTrack = 5;
  for (const auto& [type, chest] : ChestsData::chests()) {
    SCOPED_TRACE(ToString(type));
    EXPECT_EQ(chest.type, type);
    EXPECT_NE(ChestsData::GetChestTemplate(type), nullptr);
    // The count is stored beside the list and could differ from it after an edit.
    EXPECT_EQ(static_cast<std::size_t>(chest.entryCount), chest.PrizeEntryses.size());
    if (type == ChestType::Game || type == ChestType::Gold) EXPECT_EQ(chest.PrizeEntryses.size(), placesOnTheTrack);
    // A weight of 0 would keep a prize from being drawn. `min` must be truly below `max`, so a
    // fixed amount can't be written as two equal limits.
    for (const PrizeEntryPool& pool : chest.PrizeEntryses)
      for (const PrizeEntry& prize : pool.prizeEntries)
        EXPECT_TRUE(prize.weight > 0 && 0 < prize.min && prize.min < prize.max);
  }
  EXPECT_EQ(DailyLandingAwards::firstAwards().size(), 7u);
}

TEST(ProgressionTables, AreTheSameAfterSaving) {
  TestContent player;  // its folder serves as the player's folder
  // The path has to be noted now, because the next line replaces the content folder.
  const std::string folder = ContentFolder();
  SetContentFolder({});
  LoadAll();
  // Only the saving below is meant to go to the test's folder, so it is opened after the tables
  // have been read.
  files->Open(folder);
  EXPECT_TRUE(TasksData::SaveTaskTemplates() && TasksData::SaveStorylineTasks() && TasksData::SaveRepeatableTasks() &&
              Achievements::SaveFile() && LevelExpManager::SaveFile() && ChestsData::SaveFile() &&
              DailyLandingAwards::SaveFile());
  // These samples are taken before the second load overwrites the tables. Last entries are a good
  // choice, since a list that was cut short would show there.
  const std::string last = DailyLandingAward::ToJson(DailyLandingAwards::awards().back());
  const std::string chest = ToJson(ChestsData::chests().at(ChestType::Gold));
  const int aim = Achievements::achievementArray().back().aim;

  // The saved files lie below Resources in the player's folder, so from here on the tables come
  // from what was just written.
  SetContentFolder(folder + "/Resources");
  LoadAll();
  EXPECT_EQ(TestContent::Errors(), "");
  EXPECT_EQ(TasksData::taskTemplates().size(), EnumValues<TaskType>().size());
  EXPECT_EQ(TasksData::singleuseTasks().size(), 30u);
  EXPECT_EQ(Achievements::achievementArray().back().aim, aim);
  EXPECT_EQ(ToJson(ChestsData::chests().at(ChestType::Gold)), chest);
  EXPECT_EQ(LevelExpManager::levelExpDatas().size(), 6u);
  EXPECT_EQ(DailyLandingAward::ToJson(DailyLandingAwards::awards().back()), last);
}

TEST(ProgressionTables, SayWhereTheyAreFaulty) {
  TestContent content;
  // A mission is JSON inside a JSON string, hence the escaped quotes.
  const std::string good = R"("{\"type\":\"Jump\",\"goal\":5}")";
  content.Write("Text/Task/storylineTasks.json", "[" + good + "]");
  // Here the set does have three missions, but the type is written "jump". Names must match in
  // case too.
  content.Write("Text/Task/repeatableTasks.json",
                R"(["[\"{\\\"type\\\":\\\"jump\\\",\\\"goal\\\":5}\",\"{}\",\"{}\"]"])");
  content.Write("Text/Task/taskTemplates.json", R"({"Jump": "{\"taskTarget\":\"Jump\"}", "Fly": "{}"})");
  TasksData::LoadFiles();
  // One faulty entry empties the whole table: even the rule for Jump, which is well formed, isn't
  // kept.
  EXPECT_TRUE(TasksData::singleuseTasks().empty() && TasksData::repeatableTasks().empty() &&
              TasksData::taskTemplates().empty());
  for (const char* expected :
       {"Text/Task/storylineTasks, 0: a set needs three missions", "Text/Task/repeatableTasks, 0: type can't be jump",
        "Text/Task/taskTemplates, Fly: there is no such kind of goal"})
    EXPECT_NE(TestContent::Errors().find(expected), std::string::npos) << TestContent::Errors();
}

TEST(ProgressionTables, AnAchievementMayHaveAHyphenAndMissingOnesAreBlank) {
  TestContent content;
  // The two halves of an entry are joined by a hyphen, but the goal -5, the title A-B and the
  // amount -1 contain hyphens as well. Cutting at the first or the last hyphen would split a
  // number.
  content.Write("Text/Task/Achievements.json",
                R"(["{\"type\":\"Jump\",\"goal\":-5}-{\"title\":\"A-B\",\"rewardType\":2,\"rewardAmount\":-1}"])");
  ASSERT_TRUE(Achievements::LoadFile());
  // The file has a single entry. The table is filled up to 60, so that indexes into it stay valid.
  ASSERT_EQ(Achievements::achievementArray().size(), 60u);
  EXPECT_EQ(Achievements::achievementArray()[0].aim, -5);
  EXPECT_EQ(Achievements::achievementInfo()[0].title, "A-B");
  EXPECT_EQ(Achievements::achievementInfo()[0].rewardType, RewardType::keys);
  EXPECT_EQ(Achievements::achievementArray()[1].type, TaskType::none);
}

TEST(ProgressionTables, BuiltInLevelsServeWhenTheTableIsMissing) {
  // Both messages are announced before the load that logs them.
  ExpectError("Characters/levelExp");
  ExpectError("the table of levels is missing");
  TestContent content;
  EXPECT_FALSE(LevelExpManager::LoadFile());
  // The levels are chosen to show the bands: 9 still belongs to the first one, 10 begins the next,
  // and at 25 the coefficient is back at 29.
  for (const auto& [level, coefficient] :
       {std::pair(1, 29), std::pair(9, 29), std::pair(10, 39), std::pair(15, 39), std::pair(25, 29)})
    EXPECT_EQ(LevelExpManager::GetExpCoefficient(level), static_cast<float>(coefficient)) << level;
  EXPECT_EQ(LevelExpManager::GetTaskLevelRewards(1).size(), 1u);  // although each band names coins twice
}

}  // namespace
}  // namespace play
