/*
 * Takes the daily challenge through its life: a day begins with the band that the player's level
 * gives, gathers score and coins, and after its end is either kept for its rewards or replaced.
 * The day is static state of Daily and GameStats, so the tests write score, coins and claimed
 * tiers into it and move its end with EndDay. The fixture begins a day before each of its tests.
 * The last tests look at the tier button and at the panel in a run.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/tiers/score_targets.h"
#include "game/modes/tiers/tier_button.h"
#include "game/profile/timers.h"
#include "game/run/game_stats.h"
#include "game/social/rivals/highest_score_helper_daily.h"
#include "tests/game/profile/player.h"
#include "tests/support/allocations.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"

namespace play {
namespace {

using Daily = DailyChallengeDatas;
using DayState = Daily::DayState;

// Puts the day's end this long before now; a negative duration leaves the day running. The day
// isn't replaced until it is asked for again, as by FreshUnlockTime.
void EndDay(Duration ago) { Daily::freshTime().SetFreeTime(clock.utc() - ago); }

struct DailyChallenges : testing::Test {
  DailyChallenges() {
    // The level has to be set before the day begins, because the band is fixed then. Level 4 gives
    // band 1, and at level 3 no day can be unlocked.
    player.SetAmountOfLevel(4);
    Daily::FreshUnlockTime();
  }
  PlayerStage stage;
  PlayerInfo& player = stage.player();
};

TEST_F(DailyChallenges, TheTablesAreChecked) {
  const Daily& shipped = Daily::Instance();
  EXPECT_EQ(shipped.ValidationError(), "");
  EXPECT_EQ(Daily::NeedCoin(Daily::coinBoxCount - 1), 5000);

  DailyChallengeRewards tiers = shipped.dailyChallengeRewards1;
  EXPECT_EQ(tiers.ValidationError(9), "it needs 9 score tiers");
  ++tiers.rewards[1].minLevelC;
  EXPECT_EQ(tiers.ValidationError(6), "score tier 1 is out of order in band 3");
}

TEST_F(DailyChallenges, TheLevelChoosesTheBandWhenADayBegins) {
  // The pairs agree with level / 4 in whole numbers: 27 / 4 gives 6, and 28 / 4 gives 7.
  for (const auto& [level, band] : {std::pair{4, 1}, {7, 1}, {8, 2}, {27, 6}, {28, 7}, {30, 7}}) {
    player.SetAmountOfLevel(level);
    GameStats::Instance().SetDailyChallenge();
    EXPECT_EQ(GameStats::dailyScoreLevel(), band) << level;
    EXPECT_EQ(Daily::tiers.Threshold(5), Daily::Instance().dailyChallengeRewards1.rewards[5].PointsIn(band));
  }
  player.SetAmountOfLevel(3);
  EndDay(Duration::Days(5));
  EXPECT_FALSE(Daily::canUnLockDailyTask());
  EXPECT_EQ(GameStats::dailyScoreLevel(), 7);
}

TEST_F(DailyChallenges, TiersThatAKillHasLostAreMadeAgain) {
  const std::vector<float> tiers = Daily::tiers.RewardsScore();
  // Level 20 would give another band. The tiers must still come out as before, so they have to
  // follow the day's band and not the level.
  player.SetAmountOfLevel(20);
  for (const Scores& stale : {Scores{}, Scores{1, 2, 3, 4, 5, 6}}) {
    player.dailyTaskScore.Set(stale);
    EXPECT_EQ(Daily::tiers.RewardsScore(), tiers);
  }
}

TEST_F(DailyChallenges, UnclaimedRewardsKeepAFinishedDayForOneMore) {
  // takenTiers has one bit for each tier, so 63 means all six. 5000 is the lowest score that earns
  // something and 400 coins fill the first box; 4999 and 399 miss both, and the day is replaced.
  const struct {
    int hoursOver, score, coins, takenTiers;
    bool joined;
    DayState day;
    bool replaced;
  } cases[] = {
      {-1, 5000, 0, 0, false, DayState::Running, false},
      {10, 5000, 0, 0, false, DayState::RewardsLeft, false},
      {10, 0, 400, 0, false, DayState::RewardsLeft, false},
      {25, 5000, 400, 0, false, DayState::Running, true},
      {10, 4999, 399, 0, false, DayState::Running, true},
      {10, 5000, 0, 1, false, DayState::Running, true},  // only the video's reward is left
      {10, 60000, 0, 0, true, DayState::RankResult, false},
      {23, 60000, 0, 63, true, DayState::RankResult, false},
      {25, 60000, 0, 0, true, DayState::Running, true},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    GameStats::Instance().SetDailyChallenge();
    GameStats::dailyHistoryScore.Set(each.score);
    Daily::ChallengeCoinNum.Set(each.coins);
    GameStats::dilyChallengeReward.Set(each.takenTiers);
    Daily::InHighestScoreChallenge.Set(each.joined);
    EndDay(Duration::Hours(each.hoursOver));
    // This call both names the state and replaces the day, so the score is read after it.
    EXPECT_EQ(Daily::FreshUnlockTime(), each.day);
    EXPECT_EQ(GameStats::dailyHistoryScore(), each.replaced ? 0 : each.score);
    EXPECT_EQ(Daily::HasJoined(), each.joined && !each.replaced);
  }
}

TEST_F(DailyChallenges, AClaimPaysOnlyWhatIsReachedAndOnlyOnce) {
  const int before = player.amountOfCoins();
  const Tier video = Daily::tiers.At(Tier::videoTier);
  EXPECT_FALSE(video.Claim());
  GameStats::dailyHistoryScore.Set(5000);
  EXPECT_TRUE(video.Claim());
  EXPECT_FALSE(video.Claim());
  EXPECT_EQ(player.amountOfCoins(), before + 300);
  // Bit 1 belongs to the video tier. Tier 0 needs the same 5000 points but stays unclaimed.
  EXPECT_EQ(GameStats::dilyChallengeReward(), 0b10);
}

TEST_F(DailyChallenges, TokensAreCoinsOnlyWhileTheSeasonIsOver) {
  GameStats::dailyHistoryScore.Set(22000);
  const int before = player.amountOfCoins();
  Daily::ReadyRewards();  // asks before the season is known
  SetSeason(Duration::Days(9), Duration::Days(-1));
  Daily::tiers.At(2).Claim();
  EXPECT_EQ(player.amountOfCoins(), before + 320);
  SetSeason(Duration::Days(1), Duration::Days(9));
  Daily::tiers.At(3).Claim();
  EXPECT_EQ(player.amountOfDaibi(), 30);
}

TEST_F(DailyChallenges, TheRankPrizeComesWithTheUnclaimedRewards) {
  SetSeason(Duration::Days(1), Duration::Days(9));
  // A score equal to the rival's doesn't pass it; the point added below does.
  GameStats::dailyHistoryScore.Set(GameStats::rankChallengeRandomScore(2));
  EXPECT_EQ(Daily::RankBand(), 1) << "a rival has to be beaten";
  GameStats::dailyHistoryScore.Add(1);
  // Tiers 2 to 5 count as taken. Of the two left, the video tier isn't paid by collecting a
  // finished day.
  GameStats::dilyChallengeReward.Set(0b111100);
  Daily::ChallengeCoinNum.Set(400);
  Daily::InHighestScoreChallenge.Set(1);
  const int before = player.amountOfCoins();
  EXPECT_FALSE(Daily::CollectFinishedDay());

  EndDay(Duration::Hours(1));
  EXPECT_TRUE(Daily::CollectFinishedDay());
  EXPECT_FALSE(Daily::CollectFinishedDay());
  EXPECT_EQ(player.amountOfCoins(), before + 2000 + 200 + 100);  // for the band, the first tier and the first box
}

TEST_F(DailyChallenges, ARunTargetsTheTiersAboveTheDaysBest) {
  const auto targets = [] {
    std::string all;
    // Tiers with the same score share a target, as 1-2 does for 5000. Levels count from 1, so
    // level 1 is tier 0.
    for (const auto& [score, level, lastLevel] : ScoreTargets::InitNewTopRun_Dily().targets)
      all += Format("{0}:{1}-{2} ", score, level, lastLevel);
    return all;
  };
  EXPECT_EQ(targets(), "5000:1-2 12000:3-3 22000:4-4 36000:5-5 60000:6-6 ");
  GameStats::dailyHistoryScore.Set(22000);
  EXPECT_EQ(targets(), "36000:5-5 60000:6-6 ");
  EndDay(Duration::Hours(1));
  EXPECT_EQ(targets(), "") << "its rewards wait";
}

TEST(TierButton, ALayoutShowsAndHidesItsMarks) {
  PlayerStage stage;
  Daily::FreshUnlockTime();
  TierButton& button = *Copy(*Load<Template>("modes/TierButton")->root).Get<TierButton>();
  for (const int tier : {0, Tier::videoTier}) {
    button.Show(Daily::tiers.At(tier), true, {});
    // The same button is used for both tiers, so its marks must follow each call.
    for (const bool act : {false, true}) {
      button.setAct(act);
      EXPECT_EQ(button.redtip->active(), act);
      EXPECT_EQ(button.videotip->active(), act && tier == Tier::videoTier);
    }
  }
}

TEST(ChallengePanel, AddsNoAllocationToAFrame) {
  RunScreens run;
  PlayerInfo::Instance().SetAmountOfLevel(4);
  run.Play("introduced");
  run.RunFor(5);
  run.StartRun();
  run.game().GameStart();
  run.RunFor(5);
  ASSERT_TRUE(run.Sees("IngameUI/tier/bg"));
  const Label& points = *HighestScoreHelper_Daily::Instance()->points;
  // The text is copied before the allocations are counted, because a copy may allocate. It must
  // differ at the end, or the label wasn't written at all and the count proves nothing.
  const std::string gap = points.text;
  const std::size_t before = Allocations();
  run.RunFor(3);
  EXPECT_EQ(Allocations(), before);
  EXPECT_NE(points.text, gap);
}

TEST(ChallengePanel, ComesInDuringTheCountdownAfterAPause) {
  RunScreens run;
  PlayerInfo::Instance().SetAmountOfLevel(4);
  run.Play("introduced");
  run.RunFor(5);
  run.StartRun();
  run.game().GameStart();
  ASSERT_EQ(run.Play("wait active IngameUI/tier/bg within 5"), "");
  const Object& panel = HighestScoreHelper_Daily::Instance()->background->object();
  ASSERT_GT(panel.localPosition().x, 0);
  // Scaled time stands still from here, so the panel has to arrive by real time.
  clock.timeScale = 0;
  run.Seconds(1);
  EXPECT_EQ(panel.localPosition().x, 0);
}

}  // namespace
}  // namespace play
