/*
 * Checks when screens take touches, how they close and open again, how a run reacts when the game
 * loses the focus or is suspended, and that labels follow the language. The tests build a
 * ScreensStage, change it through its screen controller, the window or the application, and play
 * frames where a result needs time. Checks without a frame before them demand that the change is
 * immediate.
 */
#include "game/ui/ui_base_screen.h"

#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/device/application.h"
#include "engine/device/window.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/ui/language.h"
#include "tests/game/ui/recorder.h"

namespace play {
namespace {

// The stage is declared first because the references after it are bound to objects that live in
// it. `screen` comes before `on` and `off` because Add() uses it.
struct Touched {
  ScreensStage stage;
  UIBaseScreen& screen;
  TouchArea &on, &off;

  Touched() : screen(*stage.screens.ActivateScreen("FrontUI")), on(Add(true)), off(Add(false)) {
    // A screen that has just come takes no touches for about 0.3 s, so 0.4 s brings it past that.
    stage.stage().Seconds(0.4);
  }
  TouchArea& Add(bool enabled) {
    TouchArea& area = MakeObject("button", &screen.object()).Add<TouchArea>();
    area.SetEnabled(enabled);
    return area;
  }
  // The first word stands for `on`, the second for `off`: "on -" means that only the enabled area
  // takes touches.
  std::string State() const {
    return std::string(on.TakesTouches() ? "on " : "- ") + (off.TakesTouches() ? "on" : "-");
  }
};

TEST(UIBaseScreen, WhatIsSetWhileAPopupCoversItStays) {
  Touched touched;
  EXPECT_EQ(touched.State(), "on -");
  touched.stage.screens.PushPopup("A");
  // Both areas are switched while the popup covers them. Neither takes touches then, but the new
  // settings must be what comes back: "on -" turns into "- on".
  touched.off.SetEnabled(true);
  touched.stage.stage().Seconds(0.4);
  EXPECT_EQ(touched.State(), "- -");
  touched.on.SetEnabled(false);
  touched.stage.screens.ClosePopup();
  touched.stage.stage().Seconds(0.4);
  EXPECT_EQ(touched.State(), "- on");
}

TEST(UIBaseScreen, ASecondTapNeverReachesWhatHasOnlyJustCome) {
  Touched touched;
  // Plays single frames until `on` takes touches. The result is exactly 0 if it does so already,
  // as no frame is played. The loop gives up after 1 s, which is far enough from 0.3 to fail the
  // check.
  const auto secondsUntilTouched = [&] {
    const double began = clock.realTime;
    while (!touched.on.TakesTouches() && clock.realTime < began + 1) touched.stage.stage().Frames(1);
    return clock.realTime - began;
  };
  touched.stage.screens.PushPopup("A");
  touched.stage.stage().Seconds(1);
  touched.stage.screens.ClosePopup();
  EXPECT_NEAR(secondsUntilTouched(), 0.3, 0.05);
  touched.stage.screens.SwitchScreen("C");
  touched.stage.stage().Seconds(1);
  touched.stage.screens.BackToPrevious();
  EXPECT_NEAR(secondsUntilTouched(), 0.3, 0.05);

  touched.stage.screens.PushPopup("PlayerLevelPopup");  // the screen below it can still be seen
  touched.stage.stage().Seconds(1);
  touched.stage.screens.ClosePopup();
  EXPECT_EQ(secondsUntilTouched(), 0);

  // No frame is played before the check, so even a delay of one frame would fail.
  TouchArea& pause = MakeObject("pause", &touched.stage.screens.ActivateScreen("IngameUI")->object()).Add<TouchArea>();
  EXPECT_TRUE(pause.TakesTouches()) << "a run is under way at once";
}

TEST(UIBaseScreen, APopupOverALightOneCoversTheScreenToo) {
  Touched touched;
  touched.stage.screens.PushPopup("PlayerLevelPopup");
  touched.stage.screens.PushPopup("A");
  touched.stage.stage().Seconds(0.4);
  EXPECT_EQ(touched.State(), "- -");
  touched.stage.screens.ClosePopup();
  touched.stage.stage().Seconds(0.4);
  EXPECT_EQ(touched.State(), "on -");
}

TEST(UIBaseScreen, KeepsItsTouchesUnderThePopupOfThePlayersLevel) {
  Touched touched;
  touched.stage.screens.PushPopup("PlayerLevelPopup");
  touched.stage.stage().Seconds(0.4);
  // Focus and touches are separate: under this popup the screen loses the first and keeps the
  // second.
  EXPECT_FALSE(touched.screen.onFocus());
  EXPECT_EQ(touched.State(), "on -");
  touched.stage.screens.ClosePopup();
  EXPECT_TRUE(touched.screen.onFocus());
}

TEST(UIBaseScreen, RunsClosedOnce) {
  ScreensStage stage;
  UIBaseScreen& screen = *stage.screens.ActivateScreen("FrontUI");
  int closed = 0;
  screen.Closed = [&] { ++closed; };
  screen.TryHide();
  screen.TryHide();
  EXPECT_EQ(closed, 1);
}

TEST(UIBaseScreen, CloseClosesThatPopupAndNoOther) {
  ScreensStage stage({"Slow"});
  stage.screens.PushPopup("Slow");
  stage.screens.QueuePopup("Slow");
  stage.screens.PushPopup("B");
  stage.At("Slow").Close();
  stage.At("Slow").Close();  // it is already leaving, and its second opening still waits
  stage.stage().Seconds(0.5);
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "B");
  // The second call must not close "Slow", which takes the place of "B" at once.
  stage.At("B").Close();
  stage.At("B").Close();
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "Slow");
  EXPECT_TRUE(stage.At("Slow").isActive());
}

TEST(UIBaseScreen, TakesNoTouchesWhileItLeaves) {
  ScreensStage stage({}, {{"popups/Gift", R"({ "Recorder": {}, "Panel": {}, "ScaleTween": { "duration": 1 },
      "children": { "claim": { "active": false, "TouchArea": { "size": [200, 200] } } } })"}});
  int claims = 0;
  for (const int opening : {1, 2}) {
    stage.screens.PushPopup("Gift");
    Object& claim = *stage.At("Gift").object().Child("claim");
    claim.SetActive(true);  // this button was hidden at Init, as most are
    // The handler is added at the first opening only. It is still there at the second, where
    // another one would count a claim twice.
    if (opening == 1) claim.Get<TouchArea>()->clicked.Add(&stage, [&](Object&) { ++claims, stage.At("Gift").Close(); });
    // The first tap claims and starts the closing. The second comes while the popup leaves, and
    // must not claim again. Each wait of 1.1 s outlasts the tween of 1 s.
    EXPECT_EQ(stage.stage().Play("wait 1.1; tap 360 640; tap 360 640; wait 1.1"), "");
    EXPECT_EQ(claims, opening);
  }
}

/// Goes on after the base class's Hide(). If it is opened with 0, it starts a routine before the base class's Show().
class Careless : public Recorder {
 public:
  COMPONENT(Careless)
  void Show() override {
    shown_ = Arguments<int>();
    if (shown_ == 0) Start(Work());
    UIBaseScreen::Show();
  }
  void Hide() override {
    // If the next opening began inside this call, `shown_` would already hold its number, and the
    // line below would log the wrong one.
    UIBaseScreen::Hide();
    log->push_back("took " + std::to_string(shown_));
  }

 private:
  Routine Work() { co_return; }
  int shown_ = 0;
};
DEFINE(Careless)

const ScreensStage::Layouts careless{{"popups/Careless", R"({ "Careless": {}, "Panel": {} })"}};

TEST(UIBaseScreen, AnOverrideOfHideEndsBeforeTheNextOpening) {
  ScreensStage stage({}, careless);
  for (const int number : {1, 2, 3}) stage.screens.PushPopup("Careless", number);
  stage.screens.CloseAllPopups();
  ScreenLog log = stage.TakeLog();
  std::erase_if(log, [](const std::string& line) { return !line.starts_with("took"); });
  EXPECT_EQ(log, (ScreenLog{"took 1", "took 2", "took 3"}));
}

TEST(UIBaseScreen, ARoutineStartedBeforeTheBaseShowIsAnError) {
  ScreensStage stage({}, careless);
  stage.screens.PreloadUI("Careless", true);
  stage.screens.PushPopup("Careless", 0);
  EXPECT_EQ(stage.stage().Errors(), 1);
  EXPECT_TRUE(stage.stage().Logged("a routine was not started"));
}

TEST(UIBaseScreen, KnowsTallDisplays) {
  ScreensStage stage;
  // The limit lies between the two sizes: 1920 / 1080 is about 1.78, and 2340 / 1080 about 2.17.
  window->Resize({1080, 1920});
  EXPECT_FALSE(UIBaseScreen::IsOutOfProportion());
  window->Resize({1080, 2340});
  EXPECT_TRUE(UIBaseScreen::IsOutOfProportion());
}

// ---- the application

struct Away : ScreensStage {
  Away() {
    stage().Frames(1);  // the game gets the focus
    screens.PushScreen("IngameUI");
    UIScreenController::OnApplicationResumed->Add(this, [this] { ++resumed; });
  }
  void Call(void (Application::*function)()) {
    (*application.*function)();
    stage().Frames(2);
  }
  void Focus(bool on) {
    application->SetFocus(on);
    stage().Frames(2);
  }
  int resumed = 0;
};

TEST(Away, LosingTheFocusStopsTheRun) {
  Away away;
  // A speed other than 1 shows that the old value is restored, not just set to 1. Suspending and
  // resuming below happen at speed 0, which must not be remembered as the speed to return to.
  clock.timeScale = 0.5f;
  away.Focus(false);
  EXPECT_EQ(clock.timeScale, 0);
  EXPECT_FALSE(away.screens.GameIsFocused());
  away.Call(&Application::Suspend);  // the focus is lost already
  away.Call(&Application::Resume);
  away.Focus(true);
  EXPECT_EQ(clock.timeScale, 0.5f);

  away.screens.PushScreen("FrontUI");
  away.Focus(false);
  EXPECT_EQ(clock.timeScale, 0.5f) << "there is nothing to miss in the menu";
}

TEST(Away, NothingIsLostWhenTheGameIsPausedDuringTheIntro) {
  Away away;
  *UIScreenController::isGetBtnPressed = true;
  PlayerInfo& player = away.stage().player();
  SetBalance(Currency::Coins, 4321);
  // If `dirty` weren't set here, the check after Suspend would prove nothing.
  ASSERT_TRUE(player.dirty);
  away.Call(&Application::Suspend);
  EXPECT_FALSE(player.dirty);
  EXPECT_EQ(away.resumed, 0);
  away.Call(&Application::Resume);
  EXPECT_EQ(away.resumed, 1);
  EXPECT_EQ(away.screens.GetTopScreenName(), "IngameUI");
}

// ---- texts

TEST(Language, EveryLabelFollows) {
  ScreensStage stage;
  Language::Set("English");
  *Label::translate = [](const std::string& key) -> std::optional<std::string> { return play::Strings::Get(key); };
  // The key is set once, so the second text can only come from the change of language.
  Label& label = MakeObject("label").Add<Label>([](Label& made) { made.key = "LEAVING_BTN01"; });
  EXPECT_EQ(label.shownText(), "Stay");
  Language::Set("German");
  EXPECT_EQ(label.shownText(), "Bleiben");
}

}  // namespace
}  // namespace play
