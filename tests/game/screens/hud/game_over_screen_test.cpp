/*
 * Checks what the result screen pays, shows and leads to after a run. Result sets up a finished
 * run, and its helpers tap buttons and play the part of the advertisement SDK by sending its
 * messages. Most amounts are measured with gained(), the difference to the balance before the run
 * was finished. The tests cover the ways to take or refuse the offer of a video, leaving the
 * screen early, a kill while keys are being paid, and the popups that come before or after the
 * result.
 */
#include "game/screens/hud/gameover/game_over_screen.h"

#include <gtest/gtest.h>

#include "engine/device/system_info.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/modes/worlds/special_mode.h"
#include "game/net/cache.h"
#include "game/platform/tavro_sdk.h"
#include "game/platform/tavro_sdk_listener.h"
#include "game/run/game_stats.h"
#include "game/screens/hud/gameover/game_over_new_ui.h"
#include "game/season/events/event_button.h"
#include "game/season/words/spelled_word.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/ui/screen_change.h"
#include "tests/game/profile/on_disk.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"

namespace play {
namespace {

/// A run with this many coins, and its result screen.
struct Result : RunScreens {
  // The balance must be read before Finish, since the result screen may pay from then on. The
  // SDK's answers are set first as well, so that the screen finds a video to offer.
  explicit Result(int coins, int score = 500, int runsBefore = 0) {
    systemInfo->network = true;
    sdk.answers["hasRewardAd"] = true;
    player().numberOfRuns.Set(runsBefore);
    before = player().amountOfCoins();
    Finish(coins, score);
  }
  // It can be called again for a further run on the same screens. The old balance is kept, so
  // gained() then covers all runs since the constructor.
  void Finish(int coins, int score) {
    GameStats::Instance().coins.Set(coins);
    runContext->score = score;
    game().isDead = true;
    screens.GameOverTriggered();
  }
  void Tap(const std::string& button) {
    // The button may appear only after the counting, hence up to 8 seconds of waiting. The pauses
    // around the tap let animations end and the tap take effect.
    EXPECT_EQ(Play("wait active GameoverUI/" + button + " within 8; wait 0.6; tap GameoverUI/" + button + "; wait 1.2"),
              "");
  }
  void Watch() {
    Tap("double");
    sdk.Send("onReceiveReward", "0|4|custom");
    sdk.Send("onReceiveReward", "0|4|custom");  // some SDKs report it twice
    Seconds(3);
  }
  int gained() { return player().amountOfCoins() - before; }
  int before = 0;
};

TEST(GameOverScreen, GivesTheCoinsOnceHoweverTheyAreTaken) {
  {
    Result declined(150);
    declined.Tap("noThanks");
    EXPECT_EQ(declined.gained(), 300);  // each coin of a run counts twice in the end
    EXPECT_EQ(declined.Read("GameoverUI/amount"), "300");
    declined.Watch();  // the player watches the video after all
    // The video adds 500 to the 300 already paid, and the refusal before it costs nothing.
    EXPECT_EQ(declined.gained(), 800);
  }
  {
    Result watched(2000);
    watched.Watch();
    // Twice 2000 coins and a bonus of 3000. For 150 coins the bonus was 500, so it doesn't grow in
    // proportion to the coins.
    EXPECT_EQ(watched.gained(), 4000 + 3000);
  }
  {
    Result left(150);  // before anything was counted
    left.screens.PushScreen("FrontUI");
    left.Seconds(1);
    // Leaving the screen must pay the whole 300 although the count never got going.
    EXPECT_EQ(left.gained(), 300);
  }
}

TEST(GameOverScreen, TheDailyKeysAndTheirClaimAreFoundTogetherWheneverTheGameIsKilled) {
  Result result(0);
  result.Play("introduced");
  preferences->Open();
  result.Seconds(4);
  const int keys = result.player().amountOfKeys();
  result.Tap("gemsBtn");
  // The files must hold the present number of keys before the reward arrives, or the first
  // comparison would fail.
  result.player().Save();
  result.sdk.Send("onReceiveReward", "0|20|custom");
  for (int frames = 1; frames <= 90; ++frames) {
    result.Frames();
    // Reads the files anew in each frame, as a game started after a kill at this moment would.
    const OnDisk found;
    const int claimed = found.preferences.ReadInt("GetGameOverDailyGem");
    // Either no claim and the old keys, or a claim and 3 more. A claim without keys would cost the
    // player the reward, and keys without a claim could be fetched again.
    ASSERT_EQ(found.player.amountOfKeys(), keys + 3 * claimed) << "after frame " << frames;
    ASSERT_EQ(claimed, Cache::IsGetGameOverDailyGem()) << "after frame " << frames;
  }
  // Without this the loop would also pass if the reward had never arrived.
  EXPECT_EQ(Cache::IsGetGameOverDailyGem(), 1);
}

TEST(GameOverScreen, AnotherAdvertisementStandsInForTheVideo) {
  Result result(150);
  result.sdk.answers["hasRewardAd"] = false;
  result.sdk.answers["hasFull"] = true;
  result.Seconds(12);  // the button has looked for a video
  result.Tap("double");
  (*TavroSdkListener::OnAdEvent)(AdEventType::FullAdClosed, -1, "custom", TavroSdk::ADTYPE_INTERTITIAL);
  // The same 300 + 500 as for a watched video.
  EXPECT_EQ(result.gained(), 800);
}

TEST(GameOverScreen, ShowsARunWithoutCoinsAtOnce) {
  Result result(0, 4567);
  result.Seconds(0.6);
  EXPECT_EQ(result.Read("GameoverUI/score"), "4,567");
  result.Seconds(1);
  // With no coins to double there is no offer to wait for, and the way on is open at once.
  EXPECT_TRUE(result.Sees("GameoverUI/goBtn"));
  EXPECT_FALSE(result.Sees("GameoverUI/double"));
}

TEST(GameOverScreen, TheTicketIsLongOnlyWhileItHoldsTheOffer) {
  Result result(150);
  const GameOverScreen& screen = *result.screens.GetScreen<GameOverScreen>("GameoverUI");
  const Sprite& card = *screen.panel->card;
  // Corner 0 is at the bottom and corner 1 at the top. The distance is divided by the card's
  // scale, so it is in the card's own units at any screen size.
  const auto blankBelow = [&](const Object& part) {
    return (part.Get<Widget>()->Corners()[0].y - card.Corners()[0].y) / card.object().scale().y;
  };
  result.Seconds(1);
  EXPECT_NEAR(blankBelow(screen.dailyWordTip->object()), 40, 20);
  result.Tap("noThanks");
  // The lowest part changes with the state of the offer. In each state 20 to 60 units must remain
  // below it, which a card of one fixed length couldn't keep.
  EXPECT_NEAR(blankBelow(screen.panel->doubleViewGo->object()), 40, 20);
  const Widget& seasonBar = *screen.panel->battlePassbtn->Get<Widget>();
  EXPECT_GT(card.Corners()[0].y, seasonBar.Corners()[1].y) << "the season's bar covers the ticket";
  result.Watch();
  EXPECT_NEAR(blankBelow(screen.dailyWordTip->object()), 40, 20);
}

TEST(GameOverScreen, TheNextRunsCoinsLoseTheColourOfAVideo) {
  Result result(150);
  // The label is held by reference and its first colour by value, so that later changes can be
  // compared with it.
  const Label& coins = *result.screens.GetScreen<GameOverScreen>("GameoverUI")->coinLbl;
  const glm::vec4 usual = coins.color;
  result.Watch();
  EXPECT_NE(coins.color, usual);
  result.Tap("goBtn");
  result.Finish(0, 10);
  EXPECT_EQ(coins.color, usual);
}

TEST(GameOverScreen, TheUpgradesLeaveNoCountHalfDone) {
  Result result(2000);
  result.Tap("double");
  result.sdk.Send("onReceiveReward", "0|4|custom");
  // The count ends at 2 * 2000 + 3000 = 7,000. The label must not be there yet when the screen is
  // left, or the test would say nothing about an interrupted count.
  EXPECT_EQ(result.Play(
                "wait active GameoverUI/upgradesBtn within 2; wait 0.4; expect not label GameoverUI/coins/amount 7,000;"
                "tap GameoverUI/upgradesBtn; wait screen UpgradesUI_shop within 1"),
            "");
  ScreenChange::ReturnToGameOver();
  result.Seconds(1);
  // The count was cut off by the other screen, so the return must show the final sum and not where
  // it stopped.
  EXPECT_EQ(result.Read("GameoverUI/amount"), "7,000");
}

TEST(GameOverScreen, ATrialVideoAndAShownDoublePayNothing) {
  Result result(150);
  result.Tap("noThanks");
  GameOverScreen& screen = *result.screens.GetScreen<GameOverScreen>("GameoverUI");
  // Called by hand, this changes how the coins are shown but must not pay.
  screen.DoubleCoinsSet();
  screen.panel->OnTryClick();
  result.Seconds(2);
  EXPECT_EQ(std::ranges::count(result.sdk.calls, "showRewardAd 10"), 1);
  // The number in the middle matches the one in the call above, which tells this video from that
  // for the coins.
  result.sdk.Send("onReceiveReward", "0|10|custom");
  result.Seconds(1);
  // Still twice 150, without the 500 of a video.
  EXPECT_EQ(result.gained(), 300);
  EXPECT_EQ(screen.coinLbl->color, screen.yellow);
}

TEST(GameOverDoubleConfirmPopup, DoublesTheCoinsAndLeaves) {
  Result result(150);
  EXPECT_EQ(result.Play("wait active GameoverUI/double within 8; open popup GameOverDoubleConfirmPopup; wait 0.5;"
                        "tap GameOverDoubleConfirmPopup/watchBtn; wait 2"),
            "");
  result.sdk.Send("onReceiveReward", "0|4|custom");
  result.Seconds(1);
  // The popup's video pays as much as the button on the screen does.
  EXPECT_EQ(result.gained(), 800);
  EXPECT_FALSE(result.screens.isShowingPopup());
}

TEST(GameOverScreen, CelebratesABestScoreFromTheSecondRunOn) {
  Result first(10, 900);
  // The first run of a player is a best score by nature, so it is stored without a celebration.
  EXPECT_FALSE(first.Sees("GameoverUI/newBest"));
  EXPECT_EQ(first.player().highestScore(), 900);

  Result later(10, 900, 2);
  EXPECT_EQ(later.Play("wait 3; expect label CelebrationPopup/score 900; tap CelebrationPopup/nextBtn; wait 1"), "");
  EXPECT_TRUE(later.Sees("GameoverUI/newBest"));
  EXPECT_EQ(later.player().pendingRewards().size(), 0u);  // celebrated, and out of the way
  // The offer must still work after the celebration has been in front of it.
  later.Tap("noThanks");
}

TEST(GameOverScreen, CountsUpWhenTheChestsAreOpen) {
  Result result(0);
  result.Tap("goBtn");
  // One bit set means one chest to open before the result.
  GameStats::Instance().SetChestPickups(0b1);
  result.Finish(40, 400);
  result.Seconds(3);
  EXPECT_EQ(result.screens.GetCurrentPopupName(), "Box_Open");
  // The score must wait behind the chest, or the player would miss the counting.
  EXPECT_FALSE(result.Sees("GameoverUI/score"));
  EXPECT_EQ(result.Play("back; wait 2.5; tap Box_Open/okBtn; wait active GameoverUI/noThanks within 5"), "");
}

TEST(GameOverScreen, SettlesARunOnce) {
  Result result(100, 0, 5);
  result.Tap("noThanks");
  // Read after the first visit has settled, so that any later change comes from showing the screen
  // again.
  const int shown = result.player().gameOverFullAdCount();
  result.screens.PushScreen("CoinsUI_shop");
  result.Seconds(1);
  result.screens.PushScreen("GameoverUI");
  result.Seconds(3);
  EXPECT_EQ(result.player().gameOverFullAdCount(), shown);
  // Twice 100 coins, paid in the first visit and not again in the second.
  EXPECT_EQ(result.gained(), 200);
  EXPECT_TRUE(result.Sees("GameoverUI/goBtn"));
}

TEST(UIGameOverScreenButton, PreparesTheNextSpecialRun) {
  // The flag of the other mode is set in both rounds, so the second one also shows that team work
  // goes first when both are on.
  for (const int inTeamWork : {0, 1}) {
    Result result(0);
    SetSeason(Duration::Days(1), Duration::Days(20));
    result.player().SetAmountOfLevel(SpecialMode::minLevel);
    *CrazyRunner::InCrazyRunnerGame = true;
    TeamWorkData::InTeamWorkGame.Set(inTeamWork);
    result.Tap("goBtn");
    EXPECT_EQ(result.screens.GetCurrentPopupName(), inTeamWork ? "TeamWorkPreparePopup" : "CrazyRunnerPreparePopup");
    // The popup only prepares the run; the old one must stay over until the player starts.
    EXPECT_TRUE(result.game().isDead);
  }
}

TEST(UIGameOverScreenButton, LeadsToTheRewardsWhileNoRunCounts) {
  Result result(0);
  *CrazyRunner::InCrazyRunnerGame = true;
  // Unlike above, no season is set up, and there is a score that has reached a step. So the button
  // leads to the mode's own popup instead of preparing a run.
  CrazyRunner::Score.Set(CrazyRunner::S(CrazyRunner::stepCount - 1));
  result.Tap("goBtn");
  EXPECT_EQ(result.screens.GetCurrentPopupName(), "CrazyRunnerPopup");
}

}  // namespace
}  // namespace play
