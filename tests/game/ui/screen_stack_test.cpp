/*
 * Drives the game's screen controller through ScreensStage and checks in which order screens come
 * and go, what stays on the stack and what is drawn behind. The screens are Recorders, which write
 * their steps into one shared log together with the controller's own events. TakeLog empties that
 * log, so each comparison covers only what happened since the call before. Slow screens need 0.1 s
 * to close, and the tests let that time pass with Seconds.
 */
#include "game/ui/screen_stack.h"

#include <gtest/gtest.h>

#include "engine/draw/camera.h"
#include "engine/widgets/widget.h"
#include "tests/game/ui/recorder.h"

namespace play {

DEFINE(Recorder)

namespace {

// Init comes only when a screen is first opened. NotebookPanel is shown along with
// CharacterScreen, before it, but has no "changed" entry of its own.
TEST(ScreenStack, TheOldScreenLeavesBeforeTheNewOneComes) {
  ScreensStage stage;
  stage.screens.PushScreen("FrontUI");
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"FrontUI Init", "FrontUI Show", "FrontUI AfterShow", "changed FrontUI"}));

  EXPECT_NE(stage.screens.ActivateScreen("CharacterScreen"), nullptr);
  EXPECT_EQ(stage.TakeLog(),
            (ScreenLog{"FrontUI PrepareHide", "FrontUI Hide", "CharacterScreen Init", "NotebookPanel Init",
                       "NotebookPanel Show", "NotebookPanel AfterShow", "CharacterScreen Show",
                       "CharacterScreen AfterShow", "changed CharacterScreen"}));

  // The screen is already on top, so it is shown again without being hidden or set up anew.
  stage.screens.PushScreen("CharacterScreen");
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"NotebookPanel Show", "NotebookPanel AfterShow", "CharacterScreen Show",
                                        "CharacterScreen AfterShow", "changed CharacterScreen"}));
  stage.screens.PushScreen("");
  EXPECT_EQ(stage.TakeLog(), ScreenLog());
}

TEST(ScreenStack, OneThatTakesItsTimeToLeaveKeepsItsPlaceUntilThen) {
  ScreensStage stage({"SlowUI"});
  stage.screens.PushScreen("SlowUI");
  stage.stage().Seconds(0.2);
  stage.TakeLog();

  // There is no screen to return yet, as SlowUI is still closing.
  EXPECT_EQ(stage.screens.ActivateScreen("A"), nullptr);
  stage.screens.PushScreen("B");  // the last call counts
  stage.stage().Seconds(0.05);
  EXPECT_EQ(stage.screens.GetTopScreenName(), "SlowUI");
  stage.stage().Seconds(0.2);
  EXPECT_EQ(stage.screens.GetTopScreenName(), "B");
  // B took the place of A while both were waiting, so A was never even made.
  EXPECT_EQ(stage.screens.GetScreenFromCache("A"), nullptr);

  stage.screens.PushScreen("SlowUI");
  stage.stage().Seconds(0.2);
  stage.screens.PushScreen("A");
  stage.screens.PushScreen("SlowUI");  // so this screen has to stay
  // This is as long as the next test gives a stuck screen to be hidden, so a closing that was
  // still under way would show by now.
  stage.stage().Seconds(3);
  EXPECT_EQ(stage.screens.GetTopScreenName(), "SlowUI");
  EXPECT_TRUE(stage.At("SlowUI").object().ActiveInScene());
}

// The end of the tween normally completes the closing. Here it can't come, first because the
// object is inactive, which is noticed within 0.1 s, then because the tween was stopped, which
// takes up to 3 s.
TEST(ScreenStack, OneThatNeverFinishesLeavingIsHiddenAllTheSame) {
  ScreensStage stage({"SlowUI"});
  for (const bool switchedOff : {true, false}) {
    stage.screens.PushScreen("SlowUI");
    stage.stage().Seconds(0.2);
    stage.screens.PushScreen("B");
    if (switchedOff) stage.At("SlowUI").object().SetActive(false);
    else stage.At("SlowUI").tween->Stop();
    stage.stage().Seconds(switchedOff ? 0.1 : 3);
    EXPECT_EQ(stage.screens.GetTopScreenName(), "B") << switchedOff;
    EXPECT_FALSE(stage.At("SlowUI").isActive());
  }
}

// The second CharacterScreen removes the first from the stack, so the way back has three steps
// instead of four. PathBack stops when the name on top no longer changes, which leaves FrontUI
// there for the second half.
TEST(ScreenStack, OpeningAScreenAgainShortensTheWayBack) {
  ScreensStage stage;
  for (const char* name : {"FrontUI", "CharacterScreen", "HelmScreen", "CharacterScreen"})
    stage.screens.PushScreen(name);
  EXPECT_EQ(stage.PathBack(), (ScreenLog{"CharacterScreen", "HelmScreen", "FrontUI"}));

  // The way from a run's result through the shops isn't shortened.
  stage.stage().player().lastScreenIsGameOver = true;
  // With the flag set, CoinsUI_shop stays on the stack twice.
  for (const char* name : {"GameoverUI", "CoinsUI_shop", "UpgradesUI_shop", "CoinsUI_shop"})
    stage.screens.PushScreen(name);
  EXPECT_TRUE(stage.screens.IsinGameOver());
  EXPECT_EQ(stage.PathBack(), (ScreenLog{"CoinsUI_shop", "UpgradesUI_shop", "CoinsUI_shop", "GameoverUI", "FrontUI"}));
  // Opening FrontUI clears the flag, after which the stack is shortened again.
  stage.screens.PushScreen("FrontUI");
  EXPECT_FALSE(stage.stage().player().lastScreenIsGameOver);
}

// Unlike a push, going back doesn't wait: FrontUI is shown while SlowUI is still closing, and the
// Hide of SlowUI follows once its 0.1 s are over.
TEST(ScreenStack, GoingBackShowsTheLowerScreenAtOnce) {
  ScreensStage stage({"SlowUI"});
  stage.screens.PushScreen("FrontUI");
  stage.screens.PushScreen("SlowUI");
  stage.stage().Seconds(0.2);
  stage.TakeLog();
  stage.screens.BackToPrevious();
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"SlowUI PrepareHide", "FrontUI Show", "FrontUI AfterShow",
                                        "NotebookPanel PrepareHide", "NotebookPanel Hide"}));
  stage.stage().Seconds(0.2);
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"SlowUI Hide"}));
  stage.screens.BackToPrevious();  // there is nothing below
  EXPECT_EQ(stage.TakeLog(), ScreenLog());
  EXPECT_EQ(stage.screens.GetTopScreenName(), "FrontUI");
}

TEST(ScreenStack, TheWorldIsDrawnOnlyWhereItCanBeSeen) {
  // The bare layout of NotebookPanel has no backgrounds, so this one replaces it.
  ScreensStage stage(
      {},
      {{"screens/NotebookPanel",
        R"({ "Panel": {}, "ShopBackgroundScreen": {}, "children": { "background1": { "Sprite": {} }, "background2": { "Sprite": {} } } })"}});
  Camera& world = MakeObject("world").Add<Camera>();
  stage.screens.mainCamera = world;
  // Joins the names of all that is drawn, so that two things seen at once give a text that matches
  // no case. The panel is null until a screen first needs it, as with FrontUI at the start.
  const auto background = [&] {
    std::string seen = world.enabled() ? "world" : "";
    const UIBaseScreen* panel = stage.screens.GetScreenFromCache("NotebookPanel");
    for (const char* each : {"background1", "background2"})
      if (panel && panel->isActive() && panel->object().Child(each)->Get<Widget>()->enabled()) seen += each;
    return seen;
  };
  const struct {
    const char *screen, *seen;
  } cases[] = {{"FrontUI", "world"},  {"CharacterScreen", "background1"}, {"CoinsUI_shop", "background2"},
               {"IngameUI", "world"}, {"GameoverUI", "background1"},      {"FrontUI_CrazyRunner", "world"}};
  // All cases share one stack, so the world has to be switched off and come back twice.
  for (const auto& [screen, seen] : cases) {
    stage.screens.PushScreen(screen);
    EXPECT_EQ(background(), seen) << screen;
  }
}

TEST(ScreenStack, OneCanOpenOverAnother) {
  ScreensStage stage;
  stage.screens.PushScreen("GameoverUI");
  stage.screens.ActivateScreenOver("UpgradesUI_shop");
  EXPECT_TRUE(stage.At("GameoverUI").isActive());
  EXPECT_EQ(stage.screens.GetTopScreenName(), "UpgradesUI_shop");
  // GameoverUI is at the bottom here. In the test of the way back it lay above FrontUI, and there
  // it counted.
  EXPECT_FALSE(stage.screens.IsinGameOver());  // the lowest screen never counts
}

}  // namespace
}  // namespace play
