#include "tests/support/season.h"

#include <gtest/gtest.h>

#include <set>

#include "engine/content/assets.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/preview/layout_preview.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/tiers/unclaimed_rewards.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_rewards.h"
#include "game/season/pass/milestone_tip.h"
#include "game/shop/offers/offers_datas.h"
#include "game/shop/offers/offers_ui_screen.h"
#include "game/startup/global_init.h"
#include "tests/game/profile/player.h"
#include "tests/support/run_screens.h"
#include "tests/support/server_time.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

struct Season : testing::Test {
  static const BattlePassDatas& Tiers() { return BattlePassDatas::Instance(); }
  // The points at which `tier` begins, with all tiers before it exactly full: PointsBelow(3) adds
  // the distances of tiers 0, 1 and 2, and PointsBelow(0) is 0.
  static int PointsBelow(int tier) {
    int points = 0;
    for (int each = 0; each < tier; ++each) points += Tiers().GetDistanceNum(each);
    return points;
  }
  // A season always lasts 30 days here. OnDay(1) began 1.5 days ago and has 28.5 left; from
  // OnDay(30) on the end lies in the past. The half day keeps the moment away from a change of
  // day.
  static void OnDay(int day) { SetSeason(Duration::Days(day + 0.5), Duration::Days(29.5 - day)); }

  PlayerStage stage;
  BattlePassManager& season = BattlePassManager::Instance();
};

// ---- what GlobalInit names

TEST_F(Season, GivesWhatTheGameIsReadyFor) {
  const std::string name(GlobalInit::BattlePassSeasonName);
  // Builds the name again from its number, so another prefix or a leading zero doesn't pass.
  ASSERT_EQ(name, "Season" + ToString(BattlePassManager::SeasonNumber(name))) << "is written like Season19";

  constexpr const char* advice = ": run art/bake Text";
  // A set drops duplicates, so two runners and two boards add up to 4 only if all of them differ.
  std::set<CharacterType> runners{GlobalInit::BattlePassCharReward, GlobalInit::SuperRunCharReward};
  std::set<HelmType> boards{GlobalInit::BattlePassHelmReward, GlobalInit::SuperRunHelmReward};
  EXPECT_EQ(runners.size() + boards.size(), 4u) << "the ticket and Rush hour give the same";
  // Works both ways: the season's rewards must carry its name, and every other row must be empty,
  // which finds a name left over from another season.
  for (const auto& [type, row] : Characters::characterData())
    EXPECT_EQ(row.BattlePassSeason, runners.contains(type) ? name : "") << ToString(type) << advice;
  for (const auto& [type, row] : Helmets::helmData())
    EXPECT_EQ(row.BattlePassSeason, boards.contains(type) ? name : "") << ToString(type) << advice;

  for (const CharacterType type : GlobalInit::CharBtuGotype)
    EXPECT_FALSE(runners.contains(type)) << "the menu leads to " << ToString(type)
                                         << " to be bought: change CharBtuGotype";
  RunScreens run;
  EXPECT_EQ(run.Play("open screen OffersUI_shop"), "");
  for (const RoleOfferCells* star : run.screens.GetScreenFromCache("OffersUI_shop")->GetAllBelow<RoleOfferCells>(true))
    EXPECT_TRUE(star->reward != SeasonReward::none || star->item().price())
        << star->item().name()
        << " can't be bought for event tokens or coins: put another star into OffersUI_shop.json";
}

// ---- the server's answer

TEST_F(Season, OnlyAWholeReplyBeginsOne) {
  // Progress from before, which a refused reply must leave alone and an accepted one must reset.
  GameStats::SetBattlePassCollectNum(50);
  GameStats::SetBattlePassRewardIdx(2);
  CrazyRunner::Score.Set(900);
  EXPECT_FALSE(season.Analysis({}));
  for (const char* reply :
       {"", "[", "7", R"({"msg":"no","data":{}})", R"({"msg":"success"})", R"({"msg":"success","data":3})",
        R"({"msg":"success","data":{"season":1,"start_time":1893542400}})",
        R"({"msg":"success","data":{"season":1,"start_time":1893542400,"end_time":0}})"})
    EXPECT_FALSE(season.Analysis(reply)) << reply;
  EXPECT_EQ(GameStats::BattlePassCollectNum(), 50);
  EXPECT_EQ(BattlePassBtn::CheckState(), EventButtonState::No_online);
  EXPECT_FALSE(season.isOver()) << "nobody knows";

  stage.player().SetAmountOfLevel(8);
  clock.zone = Duration::Hours(2);
  // The start is a number in seconds, the end a text in milliseconds, and both must be understood.
  // The season's number comes from CurSeasonName, so the reply always fits the season that the
  // game contains.
  EXPECT_TRUE(
      season.Analysis(R"({"msg":"success","data":{"start_time":1893542400,"end_time":"1896134400000","season":)" +
                      ToString(BattlePassManager::SeasonNumber(season.CurSeasonName)) + "}}"));
  // 1893542400 is midnight UTC on January 2, 2030; the zone set above adds the two hours.
  EXPECT_EQ(ToString(season.startPackTime()), "01/02/2030 02:00:00");
  EXPECT_EQ(ToString(season.endPackTime()), "02/01/2030 02:00:00");
  EXPECT_TRUE(season.IsInBattlePass());
  EXPECT_EQ(GameStats::BattlePassCollectNum(), 0);
  // -1 means that no tier is claimed yet, as 0 is already the first tier.
  EXPECT_EQ(GameStats::BattlePassRewardIdx(), -1);
  EXPECT_EQ(CrazyRunner::Score(), 0);
  EXPECT_EQ(CrazyRunner::S(0), 30000);

  // Well formed, so it is accepted, but the game doesn't contain season 999: the pass is closed
  // and an update is wanted. The number may come as a text, and the start may be absent.
  EXPECT_TRUE(season.Analysis(R"({"msg":"success","data":{"season":"999","end_time":1896134400}})"));
  EXPECT_FALSE(season.IsInBattlePass());
  EXPECT_TRUE(season.isOver());

  EXPECT_TRUE(season.NeedsUpdate());
}

/// The update has another runner, whom the player may have bought long ago.
TEST_F(Season, WhatWasWonInTheLastRushHourIsntARunnerWhomThePlayerHas) {
  // Any other season's name will do: the reply then ends that season, and what was won but not
  // claimed is put aside.
  BattlePassManager::OnLineSeasonName.Set("Season1");
  FreeRewardManager::MakeCharacterOwned(GlobalInit::SuperRunCharReward);
  // With the last stage open and the score of its last step reached, every step of the stage is
  // won and none is claimed.
  CrazyRunner::stagesOpened.Set(CrazyRunner::lastStage);
  CrazyRunner::Score.Set(CrazyRunner::S(CrazyRunner::stepCount - 1));
  const int keys = stage.player().amountOfKeys();
  EXPECT_TRUE(season.Analysis(R"({"msg":"success","data":{"season":999,"end_time":1896134400}})"));
  EXPECT_FALSE(UnclaimedRewards::Contains(RewardType::bp_role));
  EXPECT_TRUE(UnclaimedRewards::Contains(RewardType::keys));
  EXPECT_EQ(stage.player().amountOfKeys(), keys) << "they come with the menu";
}

TEST_F(Season, AnUpdateThatIsThereBeforeItsSeasonAsksForItOnceAnHour) {
  UseStandInServer(stage);
  LogInAsGuest(stage);
  const auto ask = [this] {
    season.RequestBattlePassInfo();
    stage.Seconds(1);
  };
  // Season 18 stands for the one before: the update is installed, but the server still announces
  // the old season.
  ASSERT_EQ(stage.Play(R"(server answer battlepass/getInfo = )"
                       R"("{\"msg\":\"success\",\"data\":{\"season\":18,\"end_time\":1894017600}}")"),
            "");
  ask();
  EXPECT_EQ(BattlePassBtn::CheckState(), EventButtonState::Finish);
  EXPECT_FALSE(season.NeedsUpdate()) << "the player has it";

  stage.player().Add(Currency::EventTokens, 4000);
  BattlePassManager::SetDaiBi_0.Set(1);  // bought after the last season, to pay for a runner
  // Requests within an hour of the last are held back, so without this step the old answer
  // wouldn't be fetched a second time. That answer must not take the tokens.
  clock.Advance(3600);
  ask();
  EXPECT_EQ(stage.player().amountOfDaibi(), 4000);
  EXPECT_EQ(BattlePassManager::SetDaiBi_0(), 1);

  ASSERT_EQ(stage.Play("server back"), "");
  stage.Seconds(60);
  // The server now has the right season, but only a minute has passed since the last request, so
  // nothing changes yet.
  ask();
  EXPECT_FALSE(season.IsInBattlePass());
  clock.Advance(3600);
  ask();
  EXPECT_TRUE(season.IsInBattlePass());
  // The tokens go when the new season begins, although SetDaiBi_0 had kept them until then.
  EXPECT_EQ(stage.player().amountOfDaibi(), 0) << "coins come with the menu";
}

TEST_F(Season, ItsStripCanOnlyBePressedWhenItIsKnown) {
  BattlePassBtn& strip = *Copy(*Load<Template>("season/PassBar")->root, &MakeScreenRoot()).Get<BattlePassBtn>();
  EXPECT_FALSE(strip.Get<Button>()->usable());
  OnDay(1);
  // The strip was set up before the season was known and has to be told to look again.
  strip.Fresh();
  EXPECT_TRUE(strip.Get<Button>()->usable());
}

TEST_F(Season, ItsStripLosesTheMarkOfTheDoubleDayWithThatDay) {
  OnDay(1);
  OffersDatas::freshTimeBPX2().SetFreeTime(clock.utc() + Duration::Hours(1));
  const BattlePassBtn& strip = *Copy(*Load<Template>("season/PassBar")->root, &MakeScreenRoot()).Get<BattlePassBtn>();
  EXPECT_TRUE(strip.doubleicon->active());
  clock.SetUtc(clock.utc() + Duration::Hours(2));
  // Fresh isn't called here: the strip has to notice the end of the double day by itself while
  // frames pass.
  stage.Frames();
  EXPECT_FALSE(strip.doubleicon->active());
}

TEST_F(Season, OneThatAnEarlierVersionHasStoredWithoutAnEndIsAskedForAgain) {
  UseStandInServer(stage);
  LogInAsGuest(stage);
  // The name alone is stored, as if the season were known, but no end. The request must go out all
  // the same.
  BattlePassManager::OnLineSeasonName.Set(season.CurSeasonName);
  EXPECT_FALSE(season.isOver());
  season.RequestBattlePassInfo();
  stage.Seconds(1);
  EXPECT_TRUE(season.IsInBattlePass());
}

TEST_F(Season, ALateReplyToAnEarlierRequestTakesNothingBack) {
  UseStandInServer(stage);
  LogInAsGuest(stage);
  // Only the first answer is delayed. The second request leaves after 31 seconds and is answered
  // by 32; the first answer arrives at 40, when points have already been collected.
  ASSERT_EQ(stage.Play("server next battlepass/getInfo late 40"), "");
  season.RequestBattlePassInfo();
  stage.Seconds(31);
  season.RequestBattlePassInfo();
  stage.Seconds(1);
  ASSERT_TRUE(season.IsInBattlePass());
  GameStats::SetBattlePassCollectNum(50);
  // Ends at 42 seconds, after the late answer. Had it begun the season anew, the 50 points would
  // be gone.
  stage.Seconds(10);
  EXPECT_EQ(GameStats::BattlePassCollectNum(), 50);
}

TEST_F(Season, TokensWaitForItsEndByTheServersTime) {
  SetSeason(Duration::Days(31), Duration::Days(-1));
  EXPECT_TRUE(season.isOver());
  EXPECT_FALSE(season.TokensHaveExpired()) << "the device's clock may be wrong";
  // The season ended a day ago by the device's clock, so this server time is one minute before the
  // end. After 61 more seconds it is one second past it.
  SetServerTime(clock.utc() - Duration::Days(1) - Duration::Minutes(1));
  EXPECT_FALSE(season.TokensHaveExpired());
  stage.Seconds(61);
  EXPECT_TRUE(season.TokensHaveExpired());
  // Marks the tokens as bought after the season, and such tokens don't expire with it.
  BattlePassManager::SetDaiBi_0.Set(1);
  EXPECT_FALSE(season.TokensHaveExpired());
}

// ---- the tiers

TEST_F(Season, ThePassHasTheShapeThatItsScreensRelyOn) {
  using enum RewardType;
  const std::set withIcon{coins,       keys,        headstart2000, scorebooster, helmet,
                          NormalChest, SliverChest, bp_helmet,     bp_role};
  ASSERT_EQ(Tiers().BattlePassData.size(), 31u);
  ASSERT_EQ(Tiers().BattlePassData_Loop.size(), 5u);
  // The number runs on through both lists: the tiers are 0 to 30 and the loop tiers 31 to 35.
  int number = 0, day = 0;
  for (const BattlePassItemData& tier : Tiers().BattlePassData) {
    EXPECT_EQ(tier.idx, number++);
    // std::exchange returns the day of the tier before and stores this one, so the days may stay
    // equal or rise but never fall.
    EXPECT_GE(tier.lockedday, std::exchange(day, tier.lockedday)) << tier.idx;
    EXPECT_TRUE(tier.distance > 0 && tier.FreerewardNum > 0 && withIcon.contains(tier.Freereward)) << tier.idx;
  }
  // Days count from 0, so the fourth week is 21 to 27.
  EXPECT_TRUE(day >= 21 && day < 28) << "The last tier has to open in the fourth week.";
  for (const BattlePassItemData_Loop& tier : Tiers().BattlePassData_Loop) {
    EXPECT_EQ(tier.idx, number++);
    EXPECT_TRUE(tier.distance > 0 && tier.Freereward != NormalChest && tier.Freereward != SliverChest) << tier.idx;
  }
  for (const auto& [stop, reward] : {std::pair(10, coins), {20, bp_helmet}, {30, bp_role}})
    EXPECT_TRUE(Tiers().BattlePassData[static_cast<std::size_t>(stop)].Freereward == reward)
        << "the ticket's own texts promise " << ToString(reward) << " at stop " << stop;
  EXPECT_FALSE(Tiers().updateMetersForBattlePassPickup.empty());
}

TEST_F(Season, TheLastLoopTierNeedsItsPointsTwiceAndThenRepeats) {
  // `all` is the sum for tiers 0 to 35, yet at that point the position is still tier 35 with 0
  // points: it has to be filled once more. If `last` were 1000, all + 1000 would reach tier 36 and
  // all + 2001 would be tier 37 with 1 point.
  const int first = Tiers().GetDistanceNum(0), all = PointsBelow(36), last = Tiers().GetDistanceNum(35);
  const struct {
    int points, tier, within, withinBeforeRun;
  } cases[] = {{0, 0, 0, 0},
               {first - 1, 0, first - 1, first - 1},
               {first, 1, 0, 0},
               {all, 35, 0, 0},
               {all + last, 36, 0, last},
               {all + 2 * last + 1, 37, 1, 1}};
  for (const auto& [points, tier, within, withinBeforeRun] : cases) {
    GameStats::SetBattlePassCollectNum(points);
    // Takes the current points as those from before the run. On a full loop tier the two positions
    // differ: the current one starts again at 0, the earlier one still shows the whole distance.
    BattlePassBtn::SetStartState();
    EXPECT_EQ(Tiers().GetRewardLevelByCollectNum(), (PassPosition{tier, within, Tiers().GetDistanceNum(tier)}))
        << points;
    EXPECT_EQ(Tiers().GetRewardLevelByLastCollectNum().points, withinBeforeRun) << points;
  }
}

TEST_F(Season, TiersAreClaimedInOrderOnceTheyAreFullAndTheirDayHasCome) {
  using enum EventButtonState;
  // `filling` is the number of full tiers and `claimed` the last one taken, so the next is claimed
  // + 1. With 9 full and 5 claimed, tier 6 is full but shut on day 0, which gives Time; on day 1
  // it gives GetReward. With 5 full and 4 claimed, tier 5 is open but not full: Normal. On day 30
  // the season is over, and full tiers no longer count.
  const struct {
    int day, filling, claimed;
    EventButtonState state;
  } cases[] = {{0, 0, -1, Normal},      {0, 1, -1, GetReward},   {0, 9, 3, GetReward}, {0, 9, 5, Time},
               {0, 6, 5, Time},         {0, 5, 4, Normal},       {1, 9, 5, GetReward}, {25, 31, 30, Normal},
               {25, 32, 30, GetReward}, {25, 34, 29, GetReward}, {30, 9, 3, Finish}};
  for (const auto& [day, filling, claimed, state] : cases) {
    OnDay(day);
    GameStats::SetBattlePassCollectNum(PointsBelow(filling));
    GameStats::SetBattlePassRewardIdx(claimed);
    EXPECT_EQ(BattlePassBtn::CheckState(), state) << day << " " << filling << " " << claimed;
    // The tier after the next can't be taken even when it is full, which keeps the claims in
    // order.
    EXPECT_FALSE(BattlePassBtn::HasRewardToGet(claimed + 2));
    EXPECT_EQ(BattlePassBtn::HasLoopRewardToGet(), claimed == 30 && filling == 32);
  }
  OnDay(0);
  // Tier 6 is still shut on day 0, so it can't be skipped, although points already count towards
  // it.
  GameStats::SetBattlePassCollectNum(PointsBelow(6) + 500);
  EXPECT_EQ(Tiers().ShownPosition(), (PassPosition{6, 500, Tiers().GetDistanceNum(6)}));
  EXPECT_FALSE(BattlePassRewards::CanSkip());
}

TEST_F(Season, OnlyWhatWasOwnedAtTheFirstLookIsReplaced) {
  // The board is owned before the tiers are first read, so tier 20 turns into 10000 of something
  // else. The runner comes after that first look, and tier 30 stays as it was.
  stage.player().UnlockHelmet(GlobalInit::BattlePassHelmReward);
  EXPECT_EQ(Tiers().GetBattlePassItemData(20)->FreerewardNum, 10000);
  EXPECT_EQ(Tiers().GetBattlePassItemData(30)->Freereward, RewardType::bp_role);
  stage.player().CollectSymbol(GlobalInit::BattlePassCharReward, 1);
  EXPECT_EQ(Tiers().GetBattlePassItemData(30)->Freereward, RewardType::bp_role);
}

TEST_F(Season, TheMilestoneTipNamesWhatLiesAhead) {
  // The milestones are 10, 20 and 30. A claimed tier 11 puts 10 behind the player, so 20 is named;
  // claiming 20 itself still names 20, and 21 moves on to 30. The answer is 0 at the end of the
  // list or once 31 is claimed.
  const struct {
    float scrolled;
    int claimed, tier;
  } cases[] = {{0, -1, 10}, {0.5f, -1, 20}, {0.2f, 11, 20}, {0.5f, 20, 20}, {0.5f, 21, 30}, {1, -1, 0}, {0, 31, 0}};
  for (const auto& [scrolled, claimed, tier] : cases) {
    GameStats::SetBattlePassRewardIdx(claimed);
    EXPECT_EQ(MilestoneTip::TierFor(scrolled), tier) << scrolled << " " << claimed;
  }
}

// ---- the offers

TEST_F(Season, EachDayPicksAVideoAndTwoPricedOffersFromTheWholePool) {
  const std::vector<OneOffersRewardPool>& pool = OffersDatas::Instance().rewardsPool;
  std::set<int> seen;
  for (int day = 0; day < 200; ++day) {
    // One second into the next day, so that the offers are due again however late the clock was.
    clock.SetUtc(clock.utc().midnight() + Duration::Days(1) + Duration::Seconds(1));
    OffersDatas::RefreshIfDue();
    for (int slot = 1; slot <= 3; ++slot) {
      const auto [index, bought] = OffersDatas::TodayThreeReward(slot);
      ASSERT_FALSE(bought);
      ASSERT_EQ(pool.at(static_cast<std::size_t>(index)).isVideo, slot == 1);
      seen.insert(index);
      // Marked as bought to tell the refreshes apart: the one at 23:54:01 on the same day must
      // keep the mark, the one on the next day must clear it.
      OffersDatas::SetTodayThreeReward(slot, {index, true});
    }
    ASSERT_NE(OffersDatas::TodayThreeReward(2).index, OffersDatas::TodayThreeReward(3).index);
    clock.SetUtc(clock.utc() + Duration::Hours(23.9));
    OffersDatas::RefreshIfDue();
    ASSERT_TRUE(OffersDatas::TodayThreeReward(1).bought);
  }
  // 200 days are enough for each offer to come up, so an offer that could never be drawn shows
  // here.
  EXPECT_EQ(seen.size(), pool.size());
}

TEST_F(Season, OffersAreCheaperThanTheShop) {
  const std::map<RewardType, PropType> sold{{RewardType::helmet, PropType::helmet},
                                            {RewardType::headstart2000, PropType::headstart2000},
                                            {RewardType::scorebooster, PropType::scorebooster}};
  for (const OneOffersRewardPool& offer : OffersDatas::Instance().rewardsPool)
    if (!offer.isVideo && sold.contains(offer.reward)) {
      // Offers may hold several items, so the comparison is with the shop's first-tier price times
      // their number.
      EXPECT_LT(offer.neednum, Upgrades::upgrades().at(sold.at(offer.reward)).getPrice(0) * offer.rewardnum);
    }
}

TEST_F(Season, AfterItOnlyOffersWithEventTokensAreGone) {
  const std::vector<OneOffersRewardPool>& pool = OffersDatas::Instance().rewardsPool;
  // An offer counts whether the tokens are its reward or its price.
  const auto isInTokens = [&pool](int index) {
    const OneOffersRewardPool& offer = pool.at(static_cast<std::size_t>(index));
    return offer.reward == RewardType::daibi || offer.need == RewardType::daibi;
  };
  const auto offered = [] {
    OffersDatas::RefreshIfDue();
    return std::array{OffersDatas::TodayThreeReward(1).index, OffersDatas::TodayThreeReward(2).index,
                      OffersDatas::TodayThreeReward(3).index};
  };
  // Draws today's offers first, so that no refresh falls due and replaces those set by hand below.
  offered();
  const std::array inTokens{1, 17, 14};  // tokens for a video, tokens for coins, boards for tokens
  ASSERT_TRUE(std::ranges::all_of(inTokens, isInTokens));
  for (int slot = 1; const int index : inTokens) OffersDatas::SetTodayThreeReward(slot++, {index});
  EXPECT_EQ(offered(), inTokens) << "no season is known yet";
  OnDay(0);
  EXPECT_EQ(offered(), inTokens);

  OnDay(31);
  OffersDatas::SetTodayThreeReward(2, {17, true});
  EXPECT_EQ(offered()[1], 17) << "An offer that was bought stays.";
  // The same offer, no longer marked as bought, now has to give way, as the season is over.
  OffersDatas::SetTodayThreeReward(2, {17});
  std::set<int> seen;
  for (int day = 0; day < 200; ++day) {
    for (const int index : offered()) seen.insert(index);
    // Picks new offers without moving the clock, so the season stays just as long over throughout
    // the loop.
    GameStats::Instance().SetOffersReward();
  }
  EXPECT_TRUE(std::ranges::none_of(seen, isInTokens));
  int others = 0;
  for (int index = 0; index < std::ssize(pool); ++index) others += !isInTokens(index);
  // None of those seen is in tokens, so equal counts mean that every other offer has come up.
  EXPECT_EQ(std::ssize(seen), others);
}

// ---- the crazy runner's stages

TEST_F(Season, AClaimedStageOpensTheNextOnItsDayAndCarriesTheScore) {
  stage.player().SetAmountOfLevel(12);
  CrazyRunner::band.Set(2);
  CrazyRunner::Score.Set(420000);
  // The rows build on each other. On day 3 all six steps are claimed, but it is too early; on day
  // 4 the second step is missing, since its bit is 0; only with both conditions met does stage 1
  // open.
  const struct {
    int day, claimedSteps, stage;
  } cases[] = {{3, 0b111111, 0}, {4, 0b111101, 0}, {4, 0b111111, 1}};
  for (const auto& [day, claimedSteps, reached] : cases) {
    OnDay(day);
    CrazyRunner::claimedSteps.Set(claimedSteps);
    CrazyRunner::OpenStageOnItsDay(CrazyRunner::hubCalendar);
    EXPECT_EQ(CrazyRunner::stage(), reached) << day;
  }
  // The new stage starts without claimed steps, while the score isn't lost: 420000 becomes 700000.
  EXPECT_EQ(CrazyRunner::claimedSteps(), 0);
  EXPECT_EQ(CrazyRunner::Score(), 700000);
  EXPECT_EQ(CrazyRunner::GR(3, 5).front().i, RewardType::bp_helmet);
  // The reward is worked out at each call, so owning the board turns it into keys at once.
  stage.player().UnlockHelmet(GlobalInit::SuperRunHelmReward);
  EXPECT_EQ(CrazyRunner::GR(3, 5).front().i, RewardType::keys);
}

}  // namespace
}  // namespace play
