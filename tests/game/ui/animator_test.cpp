/*
 * Moves animated popups, screens and rows through simulated time and checks them at chosen
 * moments. Each test builds its own stage, whose layouts share one state machine for entering and
 * leaving. Screens report their events to a log that is emptied by reading it, so an expectation
 * covers just what came since the last one. Rows and cards are judged by how far their x position
 * has moved.
 */
#include <gtest/gtest.h>

#include "engine/core/delay.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/state_machine.h"
#include "game/ui/widgets/order_ani_controller.h"
#include "game/ui/widgets/ui_animator_controller.h"
#include "tests/game/ui/recorder.h"

namespace play {
namespace {

/// Screens that take 0.2 s to open and 0.2 s to close. The popup "A" has four rows, which take 0.2 s each.
struct Animated : ScreensStage {
  // The clip moves x from 0 to 20 in 0.2 s, and both states use it. The machine goes from "enter"
  // to "exit" on its trigger. The rows are children of the popup and have state machines of their
  // own.
  Animated()
      : ScreensStage(
            {},
            {{"Motion",
              R"({ "states": { "enter": { "clip": "Prefabs/Motion#move" }, "exit": { "clip": "Prefabs/Motion#move" } },
                                          "transitions": [{ "from": "enter", "to": "exit", "trigger": "trigger" }],
                                          "move": { "tracks": { "": { "position.x": [[0, 0], [0.2, 20]] } } } })"},
             {"screens/FrontUI", R"({ "Recorder": {}, "StateMachine": "Prefabs/Motion" })"},
             {"popups/A",
              R"({ "Recorder": {}, "StateMachine": "Prefabs/Motion", "UIAnimatorController": { "animators": ["row0", "row1", "row2", "row3"] },
                                            "children": { "row": { "times": 4, "StateMachine": "Prefabs/Motion" } } })"}}) {
  }
  /// How far each row has come, in tenths.
  std::string Rows() const {
    // A finished row is at x 20 and gives 10; one at x 16 gives 8.
    std::string rows;
    for (const Object* row : At("A").object().children())
      rows += ToString(std::lround(row->localPosition().x / 2)) + " ";
    return rows;
  }
  UIAnimatorController& animators() const { return *At("A").animatorCtrl; }
};

TEST(UIAnimatorController, NotifiesWhenTheScreenHasOpenedAndClosed) {
  Animated animated;
  animated.screens.PushPopup("A");
  EXPECT_EQ(animated.TakeLog(), (ScreenLog{"A Init", "A Show", "shown A"}));
  animated.stage().Seconds(0.1);
  EXPECT_EQ(animated.TakeLog(), ScreenLog());
  // AfterShow comes between 0.1 and 0.15 s, so the screen counts as shown a little before its clip
  // of 0.2 s ends.
  animated.stage().Seconds(0.05);
  EXPECT_EQ(animated.TakeLog(), (ScreenLog{"A AfterShow"}));
  animated.screens.ClosePopup();
  animated.stage().Seconds(0.1);
  EXPECT_EQ(animated.TakeLog(), (ScreenLog{"A PrepareHide"}));
  animated.stage().Seconds(0.15);
  EXPECT_EQ(animated.TakeLog(), (ScreenLog{"A Hide", "closed A", "last closed"}));

  // There is no second "A Init", as the popup is kept after closing. It is closed before it has
  // opened, so AfterShow is missing too.
  animated.screens.PushPopup("A");  // the same popup again
  animated.screens.ClosePopup();
  animated.stage().Seconds(0.3);
  EXPECT_EQ(animated.TakeLog(), (ScreenLog{"A Show", "shown A", "A PrepareHide", "A Hide", "closed A", "last closed"}));
}

TEST(UIAnimatorController, AScreenThatIsWantedBackAtOnceStays) {
  Animated animated;
  animated.screens.PushScreen("FrontUI");
  animated.stage().Seconds(1);
  animated.screens.PushScreen("B");
  // FrontUI is still on its way out when it is pushed again. The unfinished exit must not switch
  // it off later, which the following second would reveal.
  animated.screens.PushScreen("FrontUI");
  animated.stage().Seconds(1);
  EXPECT_EQ(animated.screens.GetTopScreenName(), "FrontUI");
  EXPECT_TRUE(animated.At("FrontUI").isActive());
}

TEST(UIAnimatorController, RowsEnterOneAfterAnother) {
  Animated animated;
  animated.screens.PushPopup("A");
  EXPECT_EQ(animated.Rows(), "0 0 0 0 ");
  animated.stage().Seconds(0.13);  // now the screen counts as shown
  animated.stage().Seconds(0.15);
  // The clip moves a tenth every 0.02 s, so the first row has played for about 0.16 s and the
  // second for about 0.06 s. The second starts some 0.1 s after the first and doesn't wait for its
  // end.
  EXPECT_EQ(animated.Rows(), "8 3 0 0 ");
  animated.stage().Seconds(1);
  EXPECT_EQ(animated.Rows(), "10 10 10 10 ");
}

TEST(UIAnimatorController, OnlyTheFirstOnesTakeTurns) {
  Animated animated;
  animated.screens.PushPopup("A");
  UIAnimatorController& controller = animated.animators();
  controller.limit = true;
  controller.limitCount = 2;
  controller.immediately = true;
  // With a limit of 2 the first two rows go back to the start and wait for their turn, while the
  // others jump to their end position at once.
  controller.WaitForCancel();
  EXPECT_EQ(animated.Rows(), "0 0 10 10 ");

  const std::vector<Ref<StateMachine>> before = controller.animators;
  controller.OrderAnimators({2, 1, 0});
  EXPECT_EQ(controller.animators, before);  // each swap is undone by a later one
  // With a single index there is no later swap to undo the first, so the third row stays in front.
  controller.OrderAnimators({2});
  EXPECT_EQ(controller.animators[0], before[2]);
}

TEST(OrderAniController, TakesOneStepAfterAnother) {
  Animated animated;
  Object& card = MakeObject("card");
  ClipPlayer& player = card.Add<ClipPlayer>([](ClipPlayer& made) { made.clip = Load<Clip>("Prefabs/Motion#move"); });
  player.Play();
  animated.stage().Seconds(0.1);
  // Puts the card back to the start and stops it too: 0.1 s later it is still at 0.
  OrderAniController::ResetAnimationState(player);
  EXPECT_EQ(card.localPosition().x, 0);

  bool over = false;
  std::vector<Routine> steps;
  steps.push_back(DelayInvoke::start({}, 0.2f));
  steps.push_back(OrderAniController::DoSomethingAfterAnimatorDone(player));
  // The delay fills the first 0.2 s and the clip the next 0.2 s. The checks at 0.1, 0.3 and 0.5 s
  // therefore fall into the delay, into the clip and behind both.
  CoroutineC::StartCoroutineC(OrderAniController::DoAndDo(std::move(steps), [&] { over = true; }));
  animated.stage().Seconds(0.1);
  EXPECT_EQ(card.localPosition().x, 0);
  animated.stage().Seconds(0.2);
  EXPECT_GT(card.localPosition().x, 0);
  EXPECT_FALSE(over);
  animated.stage().Seconds(0.2);
  EXPECT_TRUE(over);
}

}  // namespace
}  // namespace play
