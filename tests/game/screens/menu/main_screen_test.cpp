/*
 * Checks the main menu at different steps of the tutorial, the popups that open by themselves, and
 * what a new day changes. Menu runs the whole game with FrontUI on top, while Popups uses a
 * lighter stage and calls MenuPopups directly. Clock, preferences and player are shared by all of
 * this code, so the tests first write the marks that keep unrelated popups away, then move the
 * clock or the player's progress, and only then show a screen or check the day.
 */
#include "game/screens/menu/main/main_screen.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/device/preferences.h"
#include "engine/device/system_info.h"
#include "engine/device/touches.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/new_day.h"
#include "game/run/run_context.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/main/menu_popups.h"
#include "game/season/campaigns/collect_upgrade_manager.h"
#include "game/startup/global_init.h"
#include "game/track/powerups/helmet_manager.h"
#include "tests/game/ui/recorder.h"
#include "tests/support/run_screens.h"
#include "tests/support/season.h"
#include "tests/support/server_time.h"
#include "tests/support/stand_in_server.h"

namespace play {
namespace {

// ---- the player's first menus

struct Menu : RunScreens {
  explicit Menu(int step) {
    player().tutorialStep.Set(step);
    // Must be written before the menu opens. It keeps the day's activity popup from covering the
    // buttons.
    preferences->Write("ShowActivityDailyPopup", 2);
    screens.PushScreen("FrontUI");
    Seconds(1);
  }
  /// The menu's buttons that can be pressed.
  std::string Open() const {
    // Only names that end in "Btn" count, so other touchable parts, such as the level display,
    // don't appear. The order is that of the object tree.
    std::string open;
    for (const TouchArea* area : screens.GetScreenFromCache("FrontUI")->GetAllBelow<TouchArea>())
      if (area->enabled() && area->object().name.ends_with("Btn")) open += area->object().name + " ";
    return open;
  }
};

TEST(MainScreen, ShowsANewPlayerOnePartAfterTheOther) {
  // Each menu is a temporary that is destroyed at the end of its statement, before the next one
  // sets up the same shared state.
  EXPECT_EQ(Menu(TutorialStep::Begin).Open(), "goBtn ");
  EXPECT_EQ(Menu(TutorialStep::EndTutorial).Open(), "settingsBtn mailBtn charactersBtn goBtn ");
  EXPECT_EQ(Menu(TutorialStep::AfterUnlockCharacterSkin).Open(), "settingsBtn mailBtn charactersBtn shopBtn goBtn ");
  EXPECT_EQ(
      Menu(TutorialStep::AfterLookOverTheRankPop).Open(),
      "settingsBtn dailyBtn lotteryBtn onlineBtn foldBtn eventBtn battlePassBtn moreBtn wordsBtn mailBtn tasksBtn charactersBtn shopBtn boardsBtn ranksBtn goBtn ");
}

TEST(MainScreen, TheFingerPointsOnlyAtWhatCanBePressedNext) {
  EXPECT_TRUE(Menu(TutorialStep::Begin).Sees("FrontUI/finger"));
  EXPECT_FALSE(Menu(TutorialStep::AfterShopClick).Sees("FrontUI/finger"));
}

TEST(MainScreen, TheFingerStaysNextToItsButtonUnderABanner) {
  Menu menu(TutorialStep::EndTutorial);
  const Object& screen = menu.screens.GetScreenFromCache("FrontUI")->object();
  // Measures the finger relative to its button. A banner may move both, so their positions alone
  // would prove nothing.
  const auto aside = [&] {
    return screen.FindBelow("finger")->position() - screen.FindBelow("charactersBtn")->position();
  };
  const glm::vec3 usual = aside();
  TavroSdk::Instance().ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP);
  menu.Seconds(0.1);
  EXPECT_LT(glm::distance(aside(), usual), 0.001f);
}

TEST(MainScreen, ItsPurseGivesWayToThatOfAPopup) {
  Menu menu(TutorialStep::AfterLookOverTheRankPop);
  const Widget& coins = *menu.screens.GetScreenFromCache("FrontUI")->object().FindBelow("coins")->Get<Widget>();
  // Closes the popup and waits again after reading, so that the purse has returned before the next
  // measurement.
  const auto alphaUnder = [&](const char* popup) {
    menu.screens.PushPopup(popup);
    menu.Seconds(0.5);
    const float alpha = coins.color.a;
    menu.screens.ClosePopup();
    menu.Seconds(0.5);
    return alpha;
  };
  EXPECT_EQ(alphaUnder("ExitPopup"), 1) << "it has none";
  EXPECT_EQ(alphaUnder("ScoringChallengePopup"), 0);
  EXPECT_EQ(coins.color.a, 1);

  menu.screens.PushPopup("LotteryPopup");
  // The queued popup opens when the first one closes. Both have a purse, so the menu's own must
  // not show up for even one of the next 30 frames.
  menu.screens.QueuePopup("ScoringChallengePopup");
  menu.Seconds(0.5);
  menu.screens.ClosePopup();
  for (int frame = 0; frame < 30; ++frame, menu.Frames(1))
    ASSERT_EQ(coins.color.a, 0) << "Another popup with a purse follows.";
  menu.screens.ClosePopup();
  while (coins.color.a == 0) menu.Frames(1);
  // The loop above stops at the first frame with any alpha, so a value below half shows that the
  // purse fades in.
  EXPECT_LT(coins.color.a, 0.5f) << "It doesn't appear within one frame.";
}

TEST(MainScreen, TheTipOnLevelsGoesWithATapThoughAnotherFingerRests) {
  Menu menu(TutorialStep::AfterLookOverTheRankPop);
  // This finger stays down for the rest of the test, and the taps of the script have to work
  // beside it.
  touches->Down(1, {700, 20});
  EXPECT_EQ(menu.Play("wait 0.5; tap FrontUI/level; wait screen PlayerLevelPopup; wait 0.5; tap FrontUI/goBtn; "
                      "wait 2; expect screen IngameUI"),
            "");
}

TEST(MainScreen, TheTipOnLevelsGoesWithATapThoughAThumbHasComeToRestSince) {
  Menu menu(TutorialStep::AfterLookOverTheRankPop);
  EXPECT_EQ(menu.Play("tap FrontUI/level; wait screen PlayerLevelPopup; wait 0.5"), "");
  // Here the tip is open before the finger comes down. That touch alone must not close it; the tap
  // on goBtn must, and has to start the run as well.
  touches->Down(1, {700, 20});
  EXPECT_EQ(menu.Play("wait 0.5; expect screen PlayerLevelPopup; tap FrontUI/goBtn; wait 2; expect screen IngameUI"),
            "");
}

TEST(MainScreen, TheFoldedSideMenuMarksOnlyItsOwnNews) {
  Menu menu(TutorialStep::AfterLookOverTheRankPop);
  const auto isLit = [&] {
    menu.Seconds(0.5);
    return menu.Sees("FrontUI/menuTip/dot");
  };
  EXPECT_FALSE(isLit()) << "it is open";
  EXPECT_EQ(menu.Play("tap FrontUI/foldBtn"), "");
  EXPECT_TRUE(isLit()) << "a spin of the wheel is free";

  // With the free spin used, the only news left is the trophy that the 5000 have earned. It has
  // its mark elsewhere, so the folded menu must go dark.
  menu.player().UseLotteryFree();
  menu.player().SetCurrentTaskProgress(3, 5000);
  ASSERT_TRUE(menu.player().GetAllAchievementAward()) << "a trophy, which has a button elsewhere";
  EXPECT_FALSE(isLit());
}

TEST(MainScreen, StaysVisibleWhenANewDayBegins) {
  Menu menu(TutorialStep::AfterLookOverTheRankPop);
  const Panel& panel = *menu.screens.GetScreenFromCache("FrontUI")->Get<Panel>();
  clock.SetUtc(clock.utc() + Duration::Days(1));
  // The server's time moves along with the device's, so both agree on the new day before the game
  // hears that it was resumed.
  SetServerTime(clock.utc());
  (*UIScreenController::OnApplicationResumed)();
  // Looks at each of ten frames, the first before any time passes, because a menu that fades out
  // and in again would be visible again by the end.
  for (int i = 0; i < 10; ++i) {
    EXPECT_EQ(panel.alpha, 1);
    menu.Frames(1);
  }
  EXPECT_EQ(menu.screens.GetCurrentPopupName(), "DailyRewardsPopup");
}

TEST(MainScreen, FindsTheNextSeasonWithinAnHourWhenItsUpdateWasThereFirst) {
  Menu menu(TutorialStep::AfterLookOverTheRankPop);
  UseStandInServer(menu);
  LogInAsGuest(menu);
  // The server keeps answering with season 18 until "server back" removes this answer. Meanwhile
  // the game takes its season for over.
  ASSERT_EQ(menu.Play(R"(server answer battlepass/getInfo = )"
                      R"("{\"msg\":\"success\",\"data\":{\"season\":18,\"end_time\":1894017600}}")"),
            "");
  menu.Seconds(31);
  const BattlePassManager& season = BattlePassManager::Instance();
  ASSERT_EQ(season.state(), SeasonState::Over);

  ASSERT_EQ(menu.Play("server back"), "");
  // Jumps over the hour instead of playing its frames. The second after it gives the game the
  // frames in which to ask again.
  clock.Advance(3600);
  menu.Seconds(1);
  EXPECT_EQ(season.state(), SeasonState::Running);
}

// ---- popups that open by themselves

struct Popups : ScreensStage {
  Popups() {
    preferences->Write("HasPomotionInfoPopup", 1);
    // The current season counts as seen already, so its popup doesn't mix with those under test.
    preferences->Write("LastBattlePassSeasonName", GlobalInit::BattlePassSeasonName);
  }
  // Lets the server's time arrive, equal to the device's. Before this call the daily reward
  // doesn't open.
  void Answer() { SetServerTime(clock.utc()); }
  /// Closes all open popups, and returns their names in this order.
  std::string Close() {
    std::string all;
    // Closing one popup can bring up the next, so the name is read anew each time. The order in
    // the string is the order in which the player sees them.
    while (screens.isShowingPopup()) {
      all += screens.GetCurrentPopupName() + " ";
      screens.ClosePopup();
    }
    return all;
  }
  MenuPopups popups;
};

TEST(MenuPopups, TheFirstDayBeginsWithItsActivity) {
  Popups first;
  systemInfo->network = true;
  first.Answer();
  first.popups.Show();
  EXPECT_EQ(first.Close(), "ActivityDailyPopup ");
  // Regaining focus opens the next popup by itself, without another Show.
  first.popups.OnGainFocus(true);
  EXPECT_EQ(first.Close(), "DailyRewardsPopup ");
  first.popups.Show();  // these open only once a day, and once per start
  EXPECT_EQ(first.Close(), "");
}

TEST(MenuPopups, LaterDaysBeginWithTheirReward) {
  Popups later;
  systemInfo->network = true;
  // Three days after the install the player is no longer on the first day, and the reward no
  // longer has to wait for a return of the focus.
  later.stage().player().firstInstallDate.Set(clock.utc() - Duration::Days(3));
  later.popups.Show();  // the server hasn't answered yet
  EXPECT_EQ(later.Close(), "ActivityDailyPopup ");
  later.Answer();
  later.popups.Show();
  EXPECT_EQ(later.Close(), "DailyRewardsPopup ");
}

TEST(MenuPopups, TheVideoShopComesBackWithEachLevel) {
  Popups shop;
  systemInfo->network = true;
  // Without this mark the activity popup would take the first visit and put an "x" at level 2.
  preferences->Write("ShowActivityDailyPopup", 2);
  std::string seen;
  // Level 2 is too low, 3 opens the shop, the second 3 brings nothing new, and 5 opens it again
  // although 4 was skipped.
  for (const int level : {2, 3, 3, 5}) {
    shop.stage().player().SetAmountOfLevel(level);
    shop.popups.OnGainFocus(false);
    shop.popups.Show();
    seen += shop.Close().empty() ? '-' : 'x';
  }
  EXPECT_EQ(seen, "-x-x");
}

TEST(MenuPopups, AllThatIsDueComesOneAVisitInItsOrder) {
  RunScreens all;
  MenuPopups popups;
  // Being offline is itself a reason for a popup, the tip that comes last.
  systemInfo->network = false;
  PlayerInfo& player = all.player();
  GlobalInit::SetLastBattlePassSeasonName(GlobalInit::BattlePassSeasonName);
  NewDay::Check();  // as each start does
  all.game().StartTopMenu();
  player.SetAmountOfLevel(4);
  player.tutorialStep.Set(TutorialStep::AfterShopClick);
  SetSeason(Duration::Days(1), Duration::Days(20));
  // The pack began yesterday and ends tomorrow, so it is running now.
  CollectUpgradeManager::Instance().packs = {{"008", clock.utc() - Duration::Days(1), clock.utc() + Duration::Days(1)}};
  CollectUpgradeManager::AutoShowCollect.Set(1);
  const auto visit = [&] {
    popups.OnGainFocus(false);
    popups.Show();
    std::string opened;
    // Goes on until nothing is open, with half a second after each closing. A second popup in the
    // same visit would therefore add its name and fail the comparison.
    for (; all.screens.isShowingPopup(); all.Seconds(0.5)) {
      opened += all.screens.GetCurrentPopupName() + " ";
      all.screens.ClosePopup();
    }
    return opened;
  };
  EXPECT_EQ(visit(), "ActivityDailyPopup ") << "The collection waits for the player's first mission.";
  player.tutorialStep.Set(TutorialStep::FirstTaskComplete);
  // One visit for each entry, in order of precedence. The empty one at the end shows that nothing
  // is repeated once all have been seen.
  for (const char* popup : {"ActiviteCollectionPopup ", "CrazyRunnerStartPopup ", "TeamWorkStartPopup ",
                            "VideoShopPopup ", "NoNetworkTipPopup ", ""})
    EXPECT_EQ(visit(), popup);
}

TEST(MenuPopups, NumbersTheNextSeason) {
  Popups menu;
  SetSeason(Duration::Days(31), Duration::Days(-1));
  menu.Answer();
  menu.popups.Show();
  EXPECT_EQ(GlobalInit::LastBattlePassSeasonName(),
            MenuPopups::NextSeason(std::string(GlobalInit::BattlePassSeasonName)));

  // A number at the end counts up and may gain a digit, as from 99 to 100. A name without one, or
  // an empty name, comes back unchanged.
  for (const auto& [name, next] : {std::pair{"Season99", "Season100"}, {"7", "8"}, {"Spring", "Spring"}, {"", ""}})
    EXPECT_EQ(MenuPopups::NextSeason(name), next);
}

// ---- a new day

TEST(NewDay, RefillsOnceADay) {
  const PlayerStage stage;
  PlayerInfo& player = PlayerInfo::Instance();
  // Differs from the 4 that a refill gives, so the value shows whether one took place.
  player.watchFreeVideoTime.Set(1);
  NewDay::Check();  // for a new profile, this day isn't new
  EXPECT_EQ(player.watchFreeVideoTime(), 1);
  clock.SetUtc(clock.utc() - Duration::Days(1));  // any other date is a new day, even an earlier one
  NewDay::Check();
  EXPECT_EQ(player.watchFreeVideoTime(), 4);
}

TEST(NewDay, EachTrialRunnerHasATurn) {
  const PlayerStage stage;
  const PlayerInfo& player = PlayerInfo::Instance();
  preferences->Write("HadShowActivityPopup", 1);
  std::string turns;
  for (int day = 0; day < 14; ++day) {  // from a Thursday on
    // The clock moves before the check, so the first digit belongs to the Thursday. Four days
    // until Sunday give 1111, three from Monday give 222, then come 3333 and, starting over, 000.
    clock.SetUtc(clock.utc() + Duration::Days(1));
    NewDay::Check();
    turns += ToString(player.characterOrHelmetIndex());
  }
  EXPECT_EQ(turns, "11112223333000") << "the trial runner changes on Mondays and Thursdays";
}

TEST(NewDay, WednesdayBringsABoardThatThePlayerDoesntOwn) {
  const PlayerStage stage;
  PlayerInfo& player = PlayerInfo::Instance();
  preferences->Write("HadShowActivityPopup", 1);
  runContext->dayOfWeek = 2;  // the day of the last run: the game has been open overnight
  constexpr auto& boards = RunContext::helmetTypes;
  // Leaves boards 0 and 2 as the only ones that can still be offered.
  for (const HelmType board : boards)
    if (board != boards[0] && board != boards[2]) player.UnlockHelmet(board);
  const auto next = [&] {
    // Moves the stored date back instead of the clock forward, so each call counts as a new day
    // while the weekday stays the same.
    player.gameOverFullAdDate.Set(clock.utc() - Duration::Days(2));
    NewDay::Check();
    return player.helmetIndex();
  };
  EXPECT_EQ(next(), 2);
  // The search goes on after board 2, wraps around at the end of the list and stops at 0, the
  // other board that isn't owned.
  EXPECT_EQ(next(), 0);
  player.UnlockHelmet(boards[0]);
  player.UnlockHelmet(boards[2]);
  EXPECT_EQ(next(), 0);  // the player owns them all, and rides the one last offered
  EXPECT_EQ(player.currentHelmet(), boards[0]);
}

}  // namespace
}  // namespace play
