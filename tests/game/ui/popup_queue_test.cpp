/*
 * Checks the order in which popups open, close and pass on the focus. A pushed popup opens over
 * the current one, while a queued one waits until those before it have closed. The recorder
 * screens and the controller's events write into one log, and TakeLog returns what was added since
 * the last call, so a test can compare the exact sequence after each step. Further tests watch
 * depths and shades, which have to follow whichever popup is in front, and let handlers change the
 * queue while it is working.
 */
#include "game/ui/popup_queue.h"

#include <gtest/gtest.h>

#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/panel.h"
#include "tests/game/ui/recorder.h"

namespace play {
namespace {

TEST(PopupQueue, OnePushedOverAnotherTakesItsFocusAndGivesItBack) {
  ScreensStage stage;
  stage.screens.PushScreen("FrontUI");
  stage.TakeLog();
  stage.screens.PushPopup("A");
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"A Init", "FrontUI OnLooseFocus", "A Show", "A AfterShow", "shown A"}));
  stage.screens.PushPopup("B");
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"A OnLooseFocus", "B Init", "B Show", "B AfterShow", "shown B"}));
  EXPECT_EQ(stage.At("B").parentScreen, "A");
  EXPECT_GT(stage.At("B").Get<Panel>()->depth, stage.At("A").Get<Panel>()->depth);
  // The covered popup is locked against touches until it is in front again.
  EXPECT_TRUE(stage.At("A").Get<TouchLock>()->enabled());

  stage.screens.ClosePopup("A");  // the popup in front closes, whatever name is given
  // A popup that returns to the front is reported as shown again, although it gets no new Show.
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"B PrepareHide", "B Hide", "closed B", "A OnGainFocus", "shown A"}));
  EXPECT_EQ(stage.At("B").parentScreen, "");
  EXPECT_EQ(stage.At("B").Get<Panel>()->depth, stage.At("A").Get<Panel>()->depth) << "as its layout says";
  EXPECT_FALSE(stage.At("A").Get<TouchLock>()->enabled());

  stage.screens.ClosePopup();
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"A PrepareHide", "A Hide", "closed A", "FrontUI OnGainFocus", "last closed"}));
  // With no popup open, closing does nothing and reports nothing.
  stage.screens.ClosePopup();
  EXPECT_EQ(stage.TakeLog(), ScreenLog());
}

TEST(PopupQueue, OneBelowCanCloseFirst) {
  ScreensStage stage;
  stage.screens.PushPopup("A");
  stage.screens.PushPopup("B");
  stage.TakeLog();
  stage.screens.ClosePopupplus("A");
  // Unlike ClosePopup, this call goes by the name. B had the focus all along, so it gets no
  // OnGainFocus, but it is still reported as shown.
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"A PrepareHide", "A Hide", "closed A", "shown B"}));
  stage.screens.ClosePopupplus("A");  // this popup is already closed
  stage.screens.ClosePopupplus("C");
  EXPECT_EQ(stage.TakeLog(), ScreenLog());
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "B");
}

TEST(PopupQueue, QueuedOnesWaitUntilTheEarlierOnesHaveClosed) {
  ScreensStage stage({"SlowA"});
  stage.screens.QueuePopup("SlowA");
  stage.screens.QueuePopup("B");
  // C goes in front of B, which was queued earlier.
  stage.screens.QueuePopupRightAfterCurrentActivePopup("C");
  stage.stage().Seconds(0.2);
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"SlowA Init", "SlowA Show", "shown SlowA", "SlowA AfterShow"}));

  stage.screens.ClosePopup();
  // The new entry goes to the end of the queue, behind C and B, and doesn't stop the popup from
  // leaving.
  stage.screens.QueuePopup("SlowA");  // while it is still leaving
  // Hide and the closed event wait for the animation to end, and so does the next popup.
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"SlowA PrepareHide"}));
  stage.stage().Seconds(0.2);
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"SlowA Hide", "closed SlowA", "C Init", "C Show", "C AfterShow", "shown C"}));
  // C and B close without an animation, so both calls take effect at once and the second SlowA
  // follows.
  stage.screens.ClosePopup();
  stage.screens.ClosePopup();
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "SlowA");
  stage.TakeLog();
  stage.screens.ClosePopup();
  stage.stage().Seconds(0.2);
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"SlowA PrepareHide", "SlowA Hide", "closed SlowA", "last closed"}));
  EXPECT_TRUE(stage.screens.IsNoPop());
}

TEST(PopupQueue, TheCallerIsNotifiedFirstThatOneHasClosed) {
  ScreensStage stage;
  // The caller's own callback runs before the general closed event, so it comes before anything
  // that listeners of that event do.
  stage.screens.PushPopup("A", {}, [] { Recorder::log->push_back("its caller is notified"); });
  stage.TakeLog();
  stage.screens.ClosePopup();
  EXPECT_EQ(stage.TakeLog(),
            (ScreenLog{"A PrepareHide", "A Hide", "its caller is notified", "closed A", "last closed"}));
}

TEST(PopupQueue, TheSameNameCanBeInItTwice) {
  ScreensStage stage;
  stage.screens.QueuePopup("A");
  stage.screens.QueuePopup("A");
  stage.TakeLog();
  stage.screens.ClosePopup();
  // Both entries share one screen, which is why the second showing has no Init.
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"A PrepareHide", "A Hide", "closed A", "A Show", "A AfterShow", "shown A"}));
}

TEST(PopupQueue, ClosesManyFromTheBack) {
  const auto begin = [](ScreensStage& stage) {
    // From the bottom to the top these are C, VideoLoadingPopup and A. D waits and is never shown.
    for (const char* name : {"C", "VideoLoadingPopup", "A"}) stage.screens.PushPopup(name);
    stage.screens.QueuePopup("D");
    stage.TakeLog();
  };
  const auto closed = [](const ScreenLog& log) {
    std::string all;
    for (const std::string& line : log)
      if (line.starts_with("closed ")) all += line.substr(7) + " ";
    return all;
  };
  {
    ScreensStage stage;
    begin(stage);
    // Closes all but the named popup, starting at the bottom. D is dropped without a closed event,
    // as it never opened.
    stage.screens.CloseAllPopupsEX("VideoLoadingPopup");
    EXPECT_EQ(closed(stage.TakeLog()), "C A ");
    EXPECT_EQ(stage.screens.GetCurrentPopupName(), "VideoLoadingPopup");
    stage.screens.CloseAllPopups();
    EXPECT_TRUE(stage.screens.IsPopupQueueEmpty());
  }
  {
    ScreensStage stage;
    begin(stage);
    // Closes from the front down to the named popup, which is included, so C below it stays.
    stage.screens.CloseActivePopups("VideoLoadingPopup");
    EXPECT_EQ(closed(stage.TakeLog()), "A VideoLoadingPopup ");
    EXPECT_EQ(stage.screens.GetCurrentPopupName(), "C");
  }
}

TEST(PopupQueue, TheOneInFrontIsAboveAllOthers) {
  ScreensStage stage({"SlowA"});
  const auto depth = [&](std::string_view name) { return stage.At(name).Get<Panel>()->depth; };
  // They are made in the opposite order to their opening, so the order of creation can't give the
  // right depths by chance.
  for (const char* name : {"SlowA", "B"}) stage.screens.PreloadUI(name, true);

  stage.screens.PushPopup("B");
  stage.screens.PushPopup("SlowA");
  stage.stage().Seconds(0.2);
  stage.screens.ClosePopup();
  // The popup opens again before its closing has ended. What is left of the closing must neither
  // hide it nor take back its new depth.
  stage.screens.PushPopup("SlowA");  // again, while it is still leaving
  stage.stage().Seconds(0.3);
  EXPECT_TRUE(stage.At("SlowA").isActive());
  EXPECT_GT(depth("SlowA"), depth("B"));

  // C takes the place of SlowA while B stays open underneath, so C needs a depth above B even
  // though it came from the queue.
  stage.screens.QueuePopupRightAfterCurrentActivePopup("C");
  stage.screens.ClosePopup();
  stage.stage().Seconds(0.3);
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "C");
  EXPECT_GT(depth("C"), depth("B"));
}

TEST(PopupQueue, TheViewIsAsDimUnderThreeAsUnderOne) {
  const std::string dims = R"({ "Recorder": {}, "Panel": {}, "children": { "shade": { "Panel": {} } } })";
  ScreensStage stage({}, {{"popups/A", dims}, {"popups/B", dims}, {"popups/C", dims}});
  const auto shades = [&] {
    // Gives the shades time to finish fading before they are read.
    stage.stage().Seconds(0.2);
    std::string seen;
    for (const char* name : {"A", "B", "C"})
      if (stage.At(name).isActive())
        seen += name + ToString(stage.At(name).object().Child("shade")->Get<Panel>()->alpha) + " ";
    return seen;
  };
  for (const char* name : {"A", "B", "C"}) stage.screens.PushPopup(name);
  // Only the shade of the popup in front is visible. Three on top of each other would darken the
  // view three times.
  EXPECT_EQ(shades(), "A0 B0 C1 ");
  stage.screens.ClosePopupplus("B");
  EXPECT_EQ(shades(), "A0 C1 ");
  stage.screens.ClosePopup();
  EXPECT_EQ(shades(), "A1 ");
  stage.screens.PushPopup("B");
  EXPECT_EQ(shades(), "A0 B1 ");
  // A popup without a shade leaves the dimming to the one below it, so B keeps its shade. C only
  // waits here and isn't listed.
  stage.screens.PushPopup("PlayerLevelPopup");
  stage.screens.QueuePopupRightAfterCurrentActivePopup("C");
  EXPECT_EQ(shades(), "A0 B1 ") << "PlayerLevelPopup is light, so it has no shade";
}

/// While a popup closes, nobody knows yet what follows.
TEST(PopupQueue, TheViewStaysDimUntilAPopupHasGone) {
  const std::string closesSlowly = R"({
    "Recorder": {}, "Panel": {}, "ScaleTween": { "duration": 0.1 }, "children": { "shade": { "Panel": {} }, "backdrop": {} }
  })";
  ScreensStage stage({}, {{"popups/Slow", closesSlowly}});
  // This shade belongs to the popup layer itself. It takes over the dimming while a popup leaves
  // with its own shade.
  Object& shade = MakeObject("shade", &*stage.screens.popupAnchor);
  const Panel& dimness = shade.Add<Panel>([](Panel& panel) { panel.alpha = 0; });
  const auto closesAndThen = [&](float after) {
    stage.stage().Seconds(0.3);
    EXPECT_NEAR(dimness.alpha, 0, 0.01) << "an open popup has a shade of its own";
    stage.screens.ClosePopup();
    // After 0.08 of the 0.1 seconds the popup is still on its way out, so the shared shade must
    // already have taken over.
    stage.stage().Seconds(0.08);
    EXPECT_GT(dimness.alpha, 0.7);
    EXPECT_TRUE(shade.Child("backdrop")) << "whatever covered the view still does";
    stage.stage().Seconds(0.25);
    EXPECT_NEAR(dimness.alpha, after, 0.01);
  };
  // Both entries use the same popup, so the first closing is followed by the same screen opening
  // again.
  for (const int chest : {1, 2}) stage.screens.QueuePopup("Slow", chest);
  closesAndThen(0);  // the same popup opens again
  stage.screens.QueuePopup("A");
  closesAndThen(0);  // another popup opens
  stage.screens.PushPopup("Slow");
  closesAndThen(0);  // the popup below is in front again
  EXPECT_TRUE(stage.At("A").onFocus());

  stage.screens.PushPopup("Slow");
  stage.stage().Seconds(0.3);
  stage.screens.ClosePopup();
  while (!stage.At("A").onFocus()) stage.stage().Frames(1);
  // Checked in the first frame in which A has the focus. The shared shade has to fade from here,
  // not vanish, while A's own shade comes back.
  EXPECT_GT(dimness.alpha, 0.7);
  EXPECT_GT(dimness.depth, stage.At("A").Get<Panel>()->depth) << "Otherwise the popup below would light up suddenly.";
}

TEST(PopupQueue, HandlersMayOpenAndClosePopups) {
  ScreensStage stage;
  stage.screens.PushScreen("FrontUI");
  stage.screens.OnPopupClosed.Add(&stage, [&](const std::string& name) {
    // The check of the name matters: without it, closing C would push C again.
    if (name == "A") stage.screens.PushPopup("C");
  });
  stage.screens.OnPopupShown.Add(&stage, [&](const std::string& name) {
    if (name == "D") stage.screens.ClosePopup();
  });
  stage.screens.PushPopup("A");
  stage.screens.QueuePopup("D");
  stage.screens.QueuePopup("B");
  // Closing A makes the handler push C from inside the closed event. C then comes before D and B,
  // which were already waiting.
  stage.screens.ClosePopup();
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "C");
  // C closes, D opens and is closed by the handler for shown popups, and B follows. FrontUI must
  // not get the focus in between.
  stage.screens.ClosePopup();  // "D" closes by itself
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "B");
  EXPECT_TRUE(stage.At("B").isActive());
  EXPECT_FALSE(stage.At("D").isActive());
  EXPECT_FALSE(stage.At("FrontUI").onFocus());
  stage.screens.ClosePopup();
  EXPECT_TRUE(stage.At("FrontUI").onFocus());
  EXPECT_EQ(stage.TakeLog().back(), "last closed");
}

/// A popup that has nothing to show, and so closes at once.
class Fleeting : public UIBaseScreen {
 public:
  COMPONENT(Fleeting)
  void AfterShow() override { UIScreenController::Instance().ClosePopup(); }
};
DEFINE(Fleeting)

TEST(PopupQueue, OneMayCloseWhileItIsBeingShown) {
  // The popup closes inside its own AfterShow, before it could be reported as shown, so the log
  // has only its closing. The queue must then be free for A.
  ScreensStage stage({}, {{"popups/Fleeting", R"({ "Fleeting": {} })"}});
  stage.screens.QueuePopup("Fleeting");
  EXPECT_EQ(stage.TakeLog(), (ScreenLog{"closed Fleeting", "last closed"}));
  stage.screens.QueuePopup("A");
  EXPECT_TRUE(stage.At("A").isActive());
}

TEST(PopupQueue, PopupsCanBePutAside) {
  ScreensStage stage;
  for (const char* name : {"A", "B", "C"}) stage.screens.QueuePopup(name);
  // The open popup is put aside together with the waiting ones, and all return in their old order.
  stage.screens.SaveAndDelayPopups();
  EXPECT_TRUE(stage.screens.IsNoPop());
  stage.screens.RequeueDelayedPopups();
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "A");
  stage.screens.ClosePopup();
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "B");
}

}  // namespace
}  // namespace play
