/*
 * Checks the two special worlds, the crazy runner and team work, which share one path: Enter picks
 * the world, SettleRun adds a run's score to it, and TargetsOfRun shows what the next run still
 * has to reach. The fixture opens a season before each test. The tests then write progress into
 * the static state, move the clock or the season, and look at what can be claimed, opened or
 * counted.
 */
#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/content/assets.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/sprite.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/tiers/score_targets.h"
#include "game/modes/worlds/special_mode.h"
#include "game/progression/daily/daily_landing_awards.h"
#include "game/progression/daily/daily_landing_payout.h"
#include "game/run/game.h"
#include "game/season/season_item.h"
#include "game/startup/global_init.h"
#include "tests/game/profile/player.h"
#include "tests/support/season.h"

namespace play {
namespace {

struct SpecialModes : testing::Test {
  SpecialModes() { SetSeason(Duration::Days(1), Duration::Days(20)); }
  static void Enter(World world) {
    *CrazyRunner::InCrazyRunnerGame = true;
    // The flag above is set for either world; this one tells team work from the crazy runner.
    TeamWorkData::InTeamWorkGame.Set(world == World::TeamWork);
  }
  static std::vector<int> TargetsOfRun() {
    std::vector<int> scores;
    for (const ScoreTargets::Target& target : ScoreTargets::OfThisRun().targets) scores.push_back(target.score);
    return scores;
  }

  PlayerStage stage;
  PlayerInfo& player = PlayerInfo::Instance();
};

TEST_F(SpecialModes, ARunnerFromTheCalendarWaitsForTheWayHome) {
  Enter(World::TeamWork);
  const int lent = player.currentCharacter();
  // In the team work world the current runner is a lent one, so the gift must change the chosen
  // runner and leave the current one alone.
  GiveDailyLandingAward({.type = DailyLandingRewardType::Character, .characterType = CharacterType::fox}, 1, {});
  EXPECT_EQ(player.currentCharacter(), lent);
  EXPECT_EQ(Game::ChosenCharacter(), CharacterType::fox);
}

TEST_F(SpecialModes, EachInvitationShowsItsOwnRunner) {
  const auto face = [](const std::string& popup) {
    const Asset<Template> layout = Load<Template>("Prefabs/popups/" + popup);
    return Copy(*layout->root->Child("card/right"), &MakeScreenRoot()).Child("picture")->Get<Sprite>()->sprite;
  };
  EXPECT_EQ(face("TeamWorkStartPopup"), "face_courier");
  EXPECT_EQ(face("CrazyRunnerStartPopup"), SeasonItem::Of(SeasonReward::rushRunner).sprite());
}

// ---- the crazy runner

TEST_F(SpecialModes, ARunAddsUpToTheStagesLastTargetAndBeginsTheCoolDown) {
  Enter(World::CrazyRunner);
  SpecialMode::SettleRun(46000);
  EXPECT_FALSE(CrazyRunner::IsReady());
  // A target is what is left to a step: 46000 + 44000 = 90000, and for the last one 46000 + 164000
  // = 210000. The largest int can't be added to 46000 without overflow, so the next run has to
  // stop at 210000.
  EXPECT_EQ(TargetsOfRun(), (std::vector{44000, 104000, 164000}));
  EXPECT_EQ(SpecialMode::SettleRun(std::numeric_limits<int>::max()).score, 46000) << "before the run";
  EXPECT_EQ(CrazyRunner::Score(), 210000);
}

TEST_F(SpecialModes, TheFingerPointsOnlyAtAStepThatTheScoreHasPassed) {
  CrazyRunner::Score.Set(210000);
  // With 210000 points steps 4 and 5 are both reached, but step 5 only just. If it alone is
  // unclaimed, its reward waits without a finger.
  for (const auto& [claimed, finger] : {std::pair{0b001111, true}, {0b011111, false}}) {
    CrazyRunner::claimedSteps.Set(claimed);
    EXPECT_EQ(CrazyRunner::Progress().state, EventButtonState::GetReward);
    EXPECT_EQ(CrazyRunner::Progress().wantsFinger, finger);
  }
}

TEST_F(SpecialModes, NoCalendarLeadsBeyondTheLastStage) {
  SetSeason(Duration::Days(200), Duration::Days(1));
  SetBalance(Currency::Keys, 1000);
  CrazyRunner::stagesBought.Set(3);
  for (const bool opens : {true, false}) {
    // The mask lacks bit 1, the video step, so the hub's calendar refuses while the popup's opens
    // the last stage. In the second pass there is no further stage for either.
    CrazyRunner::claimedSteps.Set(0b111101);
    EXPECT_FALSE(CrazyRunner::OpenStageOnItsDay(CrazyRunner::hubCalendar)) << "the hub also asks for the video step";
    EXPECT_EQ(CrazyRunner::OpenStageOnItsDay(CrazyRunner::popupCalendar), opens);
  }
  EXPECT_FALSE(CrazyRunner::BuyNextStage());
  EXPECT_EQ(CrazyRunner::stage(), CrazyRunner::lastStage);
  EXPECT_EQ(player.amountOfKeys(), 1000);
}

TEST_F(SpecialModes, AVideoThatEndsInTheNextStagePaysNothing) {
  CrazyRunner::Score.Set(600000);
  // The tier is made in one stage and claimed after the next has opened. It must remember its own
  // stage, since the score alone wouldn't tell the two apart.
  const Tier video = CrazyRunner::StepAsTier(CrazyRunner::videoStep);
  CrazyRunner::stagesOpened.Set(1);
  EXPECT_FALSE(video.Claim());
}

TEST_F(SpecialModes, TheBoardsStepGoesOnShowingWhatItHasPaid) {
  constexpr int boardStage = 2, boardStep = CrazyRunner::stepCount - 1;
  const auto reward = [] { return CrazyRunner::StepAsTier(boardStep).rewards.front().type; };
  for (const RewardType paid : {RewardType::bp_helmet, RewardType::keys}) {  // the second round: the board is owned
    CrazyRunner::BeginNewSeason();
    CrazyRunner::stagesOpened.Set(boardStage);
    CrazyRunner::Score.Set(CrazyRunner::S(boardStep));
    EXPECT_EQ(reward(), paid);
    EXPECT_TRUE(CrazyRunner::StepAsTier(boardStep).Claim());
    // The claim has made the board the player's own. The step must go on naming it, and name the
    // keys only in the next round.
    EXPECT_EQ(reward(), paid);
  }
}

TEST_F(SpecialModes, TheBandIsMigratedOnceWithItsCarry) {
  player.SetAmountOfLevel(20);
  CrazyRunner::band.Set(2);
  CrazyRunner::stagesOpened.Set(1);
  CrazyRunner::MigrateOnce();
  EXPECT_EQ(CrazyRunner::Score(), 6 * 210000);
  player.SetAmountOfLevel(30);
  CrazyRunner::MigrateOnce();
  EXPECT_EQ(CrazyRunner::band(), 5);
}

// ---- team work

TEST_F(SpecialModes, ACycleLastsThreeDaysInEveryZoneAndTheLastOneToTheSeasonsEnd) {
  const Duration days3 = Duration::Days(3), almost6 = Duration::Hours(6 * 24 - 1);
  for (const int zone : {-11, 0, 13}) {
    // A cycle that would leave less than three days runs to the season's end. Of 145 hours, 72
    // leave 73, enough for another cycle; of 143 they would leave 71, so the cycle takes all 143.
    for (const auto& [left, lasts] : {std::pair{Duration::Hours(6 * 24 + 1), days3}, {almost6, almost6}}) {
      clock.zone = Duration::Hours(zone);
      SetSeason(Duration::Days(1), left);
      TeamWorkData::SetTeamWork();
      EXPECT_EQ(TeamWorkData::NextFreeDTime().unixSeconds(), (clock.utc() + lasts).unixSeconds()) << zone;

      TeamWorkData::tiers.score.Set(5);
      clock.SetUtc(TeamWorkData::NextFreeDTime() - Duration::Minutes(1));
      TeamWorkData::RenewCycle();
      EXPECT_EQ(TeamWorkData::tiers.score(), 5) << zone;
    }
  }
}

TEST_F(SpecialModes, AnUnreadableRestIsOverAndTheCycleGoesOn) {
  TeamWorkData::SetTeamWork();
  TeamWorkData::AddRun(3200);
  EXPECT_FALSE(TeamWorkData::IsRested(CharacterType::courier));
  player.teamworkCharacterCD.Set({{CharacterType::courier, "soon"}});
  EXPECT_TRUE(TeamWorkData::IsRested(CharacterType::courier));
  EXPECT_TRUE(TeamWorkData::IsRested(CharacterType::baker));
  EXPECT_EQ(player.teamworkCharacterCD().size(), 2u);
  Enter(World::TeamWork);
  EXPECT_EQ(TargetsOfRun().front(), TeamWorkData::tiers.Threshold(0) - 3200);
}

TEST_F(SpecialModes, ARunThatOutlastsItsCycleCountsForTheNext) {
  TeamWorkData::SetTeamWork();
  Enter(World::TeamWork);
  SpecialMode::SettleRun(500);
  clock.SetUtc(clock.utc() + Duration::Days(4));
  // A cycle of three days is over after four, so this run counts for the next one: the 500 are
  // gone, and the renewal below must not clear the 700.
  SpecialMode::SettleRun(700);
  TeamWorkData::RenewCycle();
  EXPECT_EQ(TeamWorkData::tiers.score(), 700);
}

TEST_F(SpecialModes, BeforeTheFirstCycleNothingIsReachedOrTaken) {
  // SetTeamWork has not been called, so there is no cycle yet, and a score of zero must not pass
  // for a target reached.
  EXPECT_FALSE(TeamWorkData::AredayDidHightestScore());
  EXPECT_FALSE(TeamWorkData::Has_chan_RewardToGet_InTask(true));
  EXPECT_EQ(TeamWorkData::Progress().state, EventButtonState::Normal);
}

TEST_F(SpecialModes, AFaultyTeamIsNamed) {
  using enum CharacterType;
  EXPECT_EQ(TeamWorkData::Instance().ValidationError(), "");
  const std::pair<std::vector<OneTeamCharacter>, const char*> teams[] = {
      {{{baker}}, "courier"},
      {{{courier}, {fox}, {fox}}, "twice"},
      {{{courier}, {GlobalInit::SuperRunCharReward}}, "can't be bought"}};
  // Each team breaks one rule: the courier is missing, a runner comes twice, or one can't be
  // bought. The message is only searched for a word of the rule, so its wording may change.
  for (const auto& [team, word] : teams) {
    TeamWorkData table;
    table.TeamCharacters = team;
    EXPECT_NE(table.ValidationError().find(word), std::string::npos) << word;
  }
}

}  // namespace
}  // namespace play
