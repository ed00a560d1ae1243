/*
 * Starts powerups, boards and boosts in a simulated run and reads back what the HUD shows for
 * them. Most tests share the fixture, whose helpers look into the live ingame screen, so the order
 * matters: cause something through GameStats or a script, let frames pass, then read. An empty
 * answer from Play means that the script went through. The last two tests use no fixture and time
 * a floating label and the colour of the boost button.
 */
#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/content/assets.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/run/game_stats.h"
#include "game/screens/hud/ingame/ingame_screen.h"
#include "game/screens/hud/ingame/slidein_powerup_button.h"
#include "game/ui/widgets/scrolling_text_label.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

struct PowerupWidgets : testing::Test {
  // The name must exist below the ingame screen, since the result is dereferenced at once.
  Object& Below(std::string_view name) const { return *IngameScreen::Instance()->object().FindBelow(name); }
  /// The icon, side and row of each bar that can be seen.
  std::string Bars() const {
    std::string bars;
    // The lower edge of the display, brought into the coordinates of the bars' parent, so that the
    // row numbers don't depend on where the display stands.
    const float bottom = Below("bar0").parent()->ToLocal(Below("display").Get<Widget>()->Corners()[0]).y;
    // Bars are listed in child order, not by place. The cast cuts the height down to whole rows of
    // 72: a bar 100 above the bottom is in row 1.
    for (const Object* bar : Below("bars").children())
      if (bar->active())
        bars += std::string(bar->Child("icon")->Get<Sprite>()->sprite) + (bar->localPosition().x < 0 ? " L" : " R") +
                std::to_string(static_cast<int>((bar->localPosition().y - bottom) / 72)) + ", ";
    return bars;
  }
  void OfferBoosts() {
    run.game().isReadyForSlideinPowerups = true;
    run.Frames(2);
  }
  // Members are built in this order, so the run is set up before GameStats is asked for its
  // instance.
  RunScreens run;
  GameStats& stats = GameStats::Instance();
};

TEST_F(PowerupWidgets, TheNewestBarIsOnTheLeftAndOnTop) {
  // The rows build on each other. With three bars the newest has the upper row to itself. Starting
  // the magnet again moves its bar to the front instead of adding a fourth.
  const struct {
    PropType starts;
    const char* bars;
  } rows[] = {{PropType::coinmagnet, "magnet L0, "},
              {PropType::supershoes, "springshoes L0, magnet R0, "},
              {PropType::doubleMultiplier, "multiplier L1, springshoes R0, magnet L0, "},
              {PropType::coinmagnet, "magnet L1, multiplier R0, springshoes L0, "}};
  const glm::vec4 usual = IngameScreen::Instance()->multiplierLabel->color;
  for (const auto& row : rows) {
    stats.RegisterPowerup(row.starts);
    run.Frames(3);
    EXPECT_EQ(Bars(), row.bars);
  }
  run.RunFor(5);
  // Half a bar after 5 seconds means about 10 in all, so 10.1 seconds after the last start each
  // bar is gone.
  EXPECT_NEAR(Below("bar0").GetBelow<Bar>()->value, 0.5, 0.02);
  EXPECT_NE(IngameScreen::Instance()->multiplierLabel->color, usual);
  run.RunFor(5.1);
  EXPECT_EQ(Bars(), "");
  EXPECT_EQ(IngameScreen::Instance()->multiplierLabel->color, usual);
}

TEST_F(PowerupWidgets, TheButtonShowsTheCoolDownOfABoardThatHasRunOut) {
  EXPECT_EQ(run.Play("wait 1; tap helmetBtnHelp/board; wait 1; expect not active helmetBtnHelp/board"), "");
  // One second of the ride passed in the script, so 29 more end it at 30. Half of the 5.15 seconds
  // of cool down then leaves the fill near 0.5.
  run.RunFor(29 + 5.15 / 2);
  EXPECT_NEAR(Below("coolDown").Get<Sprite>()->fillAmount, 0.5, 0.03);
  // Both taps together cost one board, from 3 to 2, so a tap during the cool down starts none. The
  // remaining 2.6 seconds end within the wait of 3.
  EXPECT_EQ(run.Play("tap helmetBtnHelp/board; expect stock helmet 2; wait 3"), "");
  EXPECT_EQ(Below("coolDown").Get<Sprite>()->fillAmount, 0);
}

TEST_F(PowerupWidgets, TapsOnABoostUseOneAndStartNoBoard) {
  SetStock(PropType::scorebooster, 3);
  OfferBoosts();
  // The tap after 0.2 seconds comes too early and changes nothing. Of the two quick taps later
  // only one counts, so the stock goes from 3 to 2.
  EXPECT_EQ(run.Play("wait 0.2; tap booster; expect stock scorebooster 3; wait 0.5; tap booster; tap booster"), "");
  EXPECT_EQ(run.Play("expect stock scorebooster 2; expect stock helmet 3"), "");
  EXPECT_EQ(stats.scoreboosterUseInGame, 1);
  OfferBoosts();
  EXPECT_EQ(run.Play("wait 1; expect not active booster"), "") << "One in a run.";
}

TEST_F(PowerupWidgets, AUsedBoostLeavesDuringTheCountdownAfterAPause) {
  SetStock(PropType::scorebooster, 1);
  OfferBoosts();
  EXPECT_EQ(run.Play("wait 1; tap booster; expect stock scorebooster 0; expect active booster"), "");
  clock.timeScale = 0;
  // Game time stands still here, so the button must finish its exit without it.
  run.Seconds(1);
  EXPECT_FALSE(run.Sees("booster"));
}

TEST_F(PowerupWidgets, WithoutAStockABoostIsOfferedOnlyToPlayersWhoKnowItAndLeavesAfterFiveSeconds) {
  OfferBoosts();
  EXPECT_FALSE(run.Sees("booster"));
  run.player().hasScoreboosterTutorial.Set(true);
  OfferBoosts();
  EXPECT_EQ(run.Play("wait 1; expect label booster/amount Get; expect not active slideinPowerupHelper/finger"), "");
  run.player().IncreaseUpgradeAmount(PropType::scorebooster, 2);
  // The label follows a stock that grows while the offer is open. After 1 + 3.8 seconds the button
  // is still there, and 0.7 later, at 5.5, it is gone.
  EXPECT_EQ(run.Play("wait 3.8; expect label booster/amount 2; wait 0.7; expect not active booster"), "");
}

TEST_F(PowerupWidgets, ThePopupCountsNewBoardsInOneByOne) {
  EXPECT_EQ(run.Play("stock helmet 0; wait 1; tap helmetBtnHelp/board; wait 1; stock helmet 3; wait 0.1"), "");
  for (const char* amount : {"1", "2"}) {
    EXPECT_EQ(run.Read("HelmetPopup/amountLabel"), amount);
    EXPECT_EQ(FindAll<ScrollingTextLabel>().size(), 1u) << "\"+1\" is drawn over \"+1\".";
    run.Seconds(0.4);
  }
  run.Seconds(1.5);
  EXPECT_EQ(run.Read("HelmetPopup/amountLabel"), "3");
  EXPECT_TRUE(FindAll<ScrollingTextLabel>(true).empty());
  EXPECT_TRUE(run.game().isPaused());
  // Lost focus and a pause of the app come on top of the popup's own pause. None of them may
  // outlast the popup.
  EXPECT_EQ(run.Play("focus off; pause; resume; focus on; wait 0.5; close HelmetPopup; wait 0.5"), "");
  EXPECT_FALSE(run.game().isPaused());
  EXPECT_EQ(clock.timeScale, 1);
}

TEST(ScrollingText, FadesOnItsLastStretch) {
  Stage stage;
  Object& made = Copy(*Load<Template>("Prefabs/hud/PlusOne")->root);
  ScrollingTextLabel& text = *made.Get<ScrollingTextLabel>();
  // Lasts 1 second and fades during the last 0.25, so alpha is still 1 at 0.7. At 0.86 it is (1 -
  // 0.86) / 0.25 = 0.56, and at 1.06 the label is off at its goal.
  text.StartScrolling("+1", {0, 0, 0}, {0, 100, 0}, 1, 0.25f, false);
  stage.Seconds(0.7);
  EXPECT_EQ(text.label->color.a, 1);
  stage.Seconds(0.16);
  EXPECT_NEAR(text.label->color.a, 0.5, 0.1);
  stage.Seconds(0.2);
  EXPECT_EQ(made.localPosition().y, 100);
  EXPECT_FALSE(text.label->enabled());
}

TEST(SlideinPowerupButton, LightsUpAtOnceAndFadesInHalfASecond) {
  RunScreens run;
  auto& button = *IngameScreen::Instance()->GetBelow<SlideinPowerupButton>(true);
  button.Show({});
  button.SetPowerupColor(false);
  run.RunFor(0.25);
  EXPECT_NEAR(button.background->color.r, 0.5, 0.06);
  // Lighting up has to end the fade that is half done. Had it gone on, the button would be dark at
  // the next check, 0.65 seconds after the fade began.
  button.SetPowerupColor(true);
  run.RunFor(0.4);
  EXPECT_GT(button.background->color.r, 0.9) << "the fade is over";
}

}  // namespace
}  // namespace play
