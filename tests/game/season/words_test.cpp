/*
 * Tests the word of the day and the weekly collectibles, from the tables and calendar rules behind
 * them to the objects on the track. Progress lives in static profile fields, so a test plays a
 * later start of the game by moving the clock and building a second DailyWordsData, which finds
 * what the first one left. The weekly tests move the clock or the day of the week and call
 * FirstIdOfWeek, which begins a new week when one is due.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/widgets/preview/layout_preview.h"
#include "game/data/strings.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/season/weekly/weekly_pickup.h"
#include "game/season/words/daily_words_data.h"
#include "tests/support/allocations.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

// Picks up whichever letter is asked for next until none is missing. It returns at once for a
// complete word, and also for an id that the table doesn't have.
void Spell(DailyWordsData& words) {
  while (words.IsLetterMissing()) words.PickedupLetter(words.GetNewDailyLetter());
}

TEST(Words, AreFitForTheTrackAndHaveAHintInEachLanguage) {
  Stage stage;
  const WordTable& table = WordTable::Instance();
  std::set<int> ids;
  for (const WordTable::OneWords& each : table.WordsList) {
    // An id of zero or less fails before it is inserted; a duplicate fails because insert reports
    // that nothing was added.
    EXPECT_TRUE(each.id > 0 && ids.insert(each.id).second) << each.word;
    EXPECT_TRUE(each.word.size() >= 4 && each.word.size() <= 7) << each.word;
    EXPECT_EQ(each.word.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ"), std::string::npos) << each.word;
  }
  // The '#' must occur exactly once in each translated hint, so the language is switched before
  // the hints are looked up.
  for (const auto& [code, language] : allLanguages) {
    Strings::SetLanguage(std::string(language));
    for (const WordTable::OneWords& each : table.WordsList)
      EXPECT_EQ(std::ranges::count(Strings::Get(each.question), '#'), 1) << language << " " << each.word;
  }
  for (const auto& chest : table.WordsReward) EXPECT_LE(chest.num, chest.reward == ChestType::Gold ? 5 : 1);
}

TEST(Words, TheStreakGrowsOnlyOnTheDayAfterACompleteWord) {
  // A word spelled at 1 p.m. gives a streak of 1 if the game starts on the next day, but 0 if a
  // day is skipped. In the last case 13 hours after noon is already 1 a.m., and the word still
  // counts for the streak.
  const struct {
    const char *spelledAfter, *startedAfter;  // counted from noon; null: the word isn't spelled
    int streak;
    bool newWord;
  } cases[] = {{"+1h", "+1h", 0, false},
               {"+1h", "+1d", 1, true},
               {nullptr, "+1d", 0, true},
               {"+1h", "+2d", 0, true},
               {"+13h", "+1h", 1, true}};  // after midnight, in a game that was left open
  for (const auto& each : cases) {
    PlainStreet stage;
    DailyWordsData first;
    const int id = DailyWordsData::current_wordID();
    if (each.spelledAfter) {
      stage.Play(std::string("clock ") + each.spelledAfter);
      Spell(first);
    }
    stage.Play(std::string("clock ") + each.startedAfter);
    // Building this object takes over the new day, so the static fields are read only after it.
    const DailyWordsData next;
    EXPECT_EQ(DailyWordsData::current_dayRewardID(), each.streak) << each.startedAfter;
    EXPECT_EQ(DailyWordsData::current_wordID() != id, each.newWord);
    // A new word has all its letters still to find, while the old one was spelled in full, so both
    // expectations follow from the same flag.
    EXPECT_EQ(next.IsLetterMissing(), each.newWord);
  }
}

TEST(Words, AChestThatWaitsStaysThatOfItsDay) {
  PlainStreet stage;
  DailyWordsData first;
  // Set before the word is spelled, so that the chest earned is the one for day 10. Three days
  // later the streak is broken, yet the chest must still be the gold one, and it can be taken only
  // once.
  DailyWordsData::current_dayRewardID.Set(10);
  Spell(first);
  stage.Play("clock +3d");
  const DailyWordsData next;
  EXPECT_EQ(DailyWordsData::TakeChest().value().reward, ChestType::Gold);
  EXPECT_FALSE(DailyWordsData::TakeChest());
}

TEST(Words, OneThatTheTableNoLongerHasIsNeverComplete) {
  PlainStreet stage;
  const DailyWordsData words;
  DailyWordsData::current_wordID.Set(9999);
  // No missing letter doesn't mean a complete word: for an unknown id both answers are false, so
  // no chest can be earned with it.
  EXPECT_FALSE(words.IsLetterMissing());
  EXPECT_FALSE(words.isDailyWordComplete());
}

TrackObject& Lay(const char* name) { return *Copy(*Load<Template>(name)->root, nullptr).Get<TrackObject>(); }

TEST(Words, AllLettersOnTheTrackChangeTogetherWithoutMemory) {
  RunScreens run;
  DailyWordsData& words = DailyWordsData::Instance();
  DailyWordsData::current_wordID.Set(11);
  ASSERT_EQ(words.dailyWord(), "BANANA");
  TrackObject &taken = Lay("run/Letter"), &other = Lay("run/Letter");
  // Far ahead of the runner, so that the two frames below can't pick it up.
  other.object().SetPosition({0, 0, 500});
  taken.Activate();
  other.Activate();
  const auto item = [](TrackObject& letter) { return letter.object().Child("item")->Get<MeshRenderer>(); };
  const Asset<Mesh> b = item(other)->mesh();

  // BANANA starts with B, so this pickup moves the other letter on to A, whose mesh differs.
  taken.Get<IPickup>()->NotifyPickup(nullptr);
  EXPECT_FALSE(item(taken)->enabled());
  EXPECT_TRUE(item(other)->mesh() != b);
  run.Frames(2);
  // Taken after two frames, so that the work that follows the pickup isn't counted. What is
  // measured is the way back to the first letter, and the meshes are looked up only after the
  // count is compared.
  const std::size_t before = Allocations();
  run.player().current_wordGet.Set(0);
  words.OnLetterChanged();
  EXPECT_EQ(Allocations(), before);
  EXPECT_TRUE(item(other)->mesh() == b);
  Spell(words);
  EXPECT_FALSE(item(other)->enabled());
}

TEST(WeeklyCollectibles, LieEverFurtherApartOnWeekendsFromLevelThree) {
  RunScreens run;
  run.Play("introduced");
  const auto laidAt = [&](int day, int level) {
    runContext->dayOfWeek = day;
    run.player().SetAmountOfLevel(level);
    GameStats& stats = GameStats::Instance();
    // Each call starts from zero again, otherwise the last place of the previous call would shift
    // the first one here.
    stats.LastMetersForWeeklyCollectPickup = 0;
    std::vector<float> places;
    for (stats.meters = 0; stats.meters < 8000; stats.meters += 25)
      if (WeeklyPickup::ClaimSpot()) places.push_back(stats.meters);
    return places;
  };
  EXPECT_TRUE(laidAt(6, 2).empty());
  EXPECT_TRUE(laidAt(5, 3).empty());
  // The gaps are 500, 625, 1000, 1500, 1875 and 1875 meters. Spots are tried every 25 meters, so
  // each place is a multiple of 25.
  for (const int day : {6, 0}) EXPECT_EQ(laidAt(day, 3), (std::vector<float>{500, 1125, 2125, 3625, 5500, 7375}));
}

TEST(WeeklyCollectibles, TakeTurnsUntilOneGoalIsMetAndANewWeekBeginsAnew) {
  RunScreens run;
  TrackObject& collectible = Lay("run/Collectible");
  WeeklyPickup::FirstIdOfWeek();
  GameStats::WeeklyCollectTaskMaxNum1.Set(4);
  GameStats::WeeklyCollectTaskMaxNum2.Set(1);
  std::vector<int> ids;
  // The limit of ten keeps a task that can't be completed from looping forever.
  while (!GameStats::WeeklyCollectTaskAllCompeleted() && ids.size() < 10) {
    collectible.Activate();
    collectible.Get<IPickup>()->NotifyPickup(nullptr);
    // Ids are brought down to the two kinds: 1 and 3 give 1, 2 and 4 give 2. The second kind
    // reaches its goal of one at once, so the remaining pickups are all of the first, up to its
    // goal of four.
    ids.push_back((WeeklyPickup::weeklyCollectId() - 1) % 2 + 1);
  }
  EXPECT_EQ(ids, (std::vector{1, 2, 1, 1, 1}));
  run.Play("clock +7d");
  WeeklyPickup::FirstIdOfWeek();
  EXPECT_TRUE(GameStats::WeeklyCollectTaskAllCompeleted()) << "its chest is owed until a result opens it";
  // With a goal of 20 the four held no longer complete the task. Nothing is owed any more, so the
  // next call may begin the new week and clear the count.
  GameStats::WeeklyCollectTaskMaxNum1.Set(20);
  WeeklyPickup::FirstIdOfWeek();
  EXPECT_EQ(GameStats::WeeklyCollectNum1(), 0);
}

TEST(WeeklyCollectibles, AWeekBeginsOnMondayEvenOverNewYear) {
  const PlayerStage stage;
  // An open goal, because a completed task would hold back the new week.
  GameStats::WeeklyCollectTaskMaxNum1.Set(20);
  std::vector<int> weeks;
  for (int day = 0; day < 10; ++day) {  // from Friday, 28 December 2029
    clock.SetUtc(DateTime(2029, 12, 28) + Duration::Days(day));
    WeeklyPickup::FirstIdOfWeek();
    weeks.push_back(WeeklyPickup::CurWeeklyPickupId());
  }
  const int first = weeks.front(), next = first + 1;
  // Friday to Sunday belong to the first week. Monday, 31 December begins the next, which runs on
  // to Sunday, 6 January without a break at New Year, and its id is just one higher.
  EXPECT_EQ(weeks, (std::vector{first, first, first, next, next, next, next, next, next, next}));
}

}  // namespace
}  // namespace play
