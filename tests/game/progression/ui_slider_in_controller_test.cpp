/*
 * Checks the notices that slide in over the screens: which come, in what order, for how long and
 * where. The tests call static functions of the controller, which queue a text, then let time run
 * and look at its cards. Finished tasks and the like use taskSlide, errors use messageSlide, and
 * the short lines of a run have a place of their own. Besides the order, the tests compare edges
 * and rectangles with the widgets that a notice must not cover.
 */
#include "game/progression/notices/ui_slider_in_controller.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/text.h"
#include "engine/device/window.h"
#include "engine/widgets/preview/layout_preview.h"
#include "engine/widgets/root.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/platform/tavro_sdk.h"
#include "game/progression/notices/ui_message_helper.h"
#include "game/progression/notices/ui_slide_in.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/screens/hud/ingame/ingame_screen.h"
#include "game/ui/language.h"
#include "game/ui/widgets/coin_box_sizer.h"
#include "game/ui/widgets/top_edge.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

using Slides = UISliderInController;

// The controller is looked up while the struct is built, which works because the base RunScreens,
// and with it the screens, is made first.
struct SlideIns : RunScreens {
  Slides& controller = *screens.GetBelow<Slides>();

  /// The texts that slide in at the top within this time, such as "first, second".
  std::string Watch(double seconds) {
    std::string seen;
    // Measures real time, so it also works while the run is paused. The cards are looked at before
    // each frame, so one that is already up is seen at once.
    for (const double end = clock.realTime + seconds; clock.realTime < end; Frame())
      for (const Ref<UISlideIn>& card : {controller.taskSlide, controller.messageSlide}) {
        if (!card->object().active() || card->line2->text == last) continue;
        last = card->line2->text;
        seen += (seen.empty() ? "" : ", ") + last;
      }
    return seen;
  }
  // Kept from one call of Watch to the next, so a card that is still up isn't reported again. A
  // text is reported a second time only after another one came between.
  std::string last;
};

TEST(SlideIns, ComeOneAfterTheOtherAndNotTwiceInARow) {
  SlideIns run;
  const std::string network = Strings::Get(LanguageKey::UI_TOP_TIP_NET_ERROR),
                    video = Strings::Get(LanguageKey::UI_TOP_TIP_NO_ADS);
  run.game().TriggerPause(true);  // a pause doesn't stop the messages
  Slides::OnErrorMessage("first");
  // The second of these equals the message queued just before it and is dropped. The one after the
  // video message has another before it and stays, so four of the five are shown.
  for (int i = 0; i < 2; ++i) Slides::OnNetErrorPickedUp();
  Slides::OnNoFreeViewPickedUp();
  Slides::OnNetErrorPickedUp();
  // A card has about 3 seconds, so 2.9 end just before the change and the next 3 see only the
  // second message.
  EXPECT_EQ(run.Watch(2.9), "first");
  EXPECT_EQ(run.Watch(3), network);
  EXPECT_EQ(run.Watch(10), video + ", " + network);
}

TEST(SlideIns, GiveWayToTheRunsOwnMessagesAndComeBackToBeRead) {
  SlideIns run;
  const UISlideIn& card = *run.controller.taskSlide;
  // Being active isn't enough, as a card that gave way may still be active outside its place. It
  // counts as in up to 10 units above its resting height.
  const auto isIn = [&] { return card.object().active() && card.object().localPosition().y < card.posOn.y + 10; };
  Slides::OnTaskCompleted("Jump twice");
  run.Play("wait 1.5");
  EXPECT_TRUE(isIn());
  run.Play("pickup Collectible; wait active IngameUI/week/goals; wait 0.3");
  EXPECT_FALSE(isIn());
  Slides::QueueMessage("Jump!");  // more urgent than the week's goals
  // The line of the run goes before the week's goals, and these go before the card. The goals are
  // made invisible at once, and the card has to stay away until both are gone.
  run.Play("wait 0.1");
  EXPECT_EQ(
      run.screens.GetScreen<IngameScreen>("IngameUI")->display->object().Child("week/goals")->Get<Widget>()->color.a,
      0);
  run.Play("wait not active IngameUI/week/goals; wait 0.3");
  EXPECT_FALSE(isIn());
  run.Play("wait not active place/line; wait 0.5");
  EXPECT_TRUE(isIn());
}

/// In every language, on every shape of screen, and next to everything that a run can show.
TEST(SlideIns, FitBetweenPauseAndScore) {
  SlideIns run;
  UISlideIn& card = *run.controller.taskSlide;
  const auto heightWith = [&](const std::string& text) {
    // The card takes its height from its text, so the height is read after each SetUp.
    card.SetUp("postmark", "Mission complete", text, 0);
    return card.Get<Widget>()->height();
  };
  int tallest = 0;
  for (const auto& [code, name] : allLanguages) {
    Language::Set(std::string(name));
    // Tries the description of each task with a number of three digits, since a longer text may
    // need another line.
    for (const LanguageKey key : EnumValues<LanguageKey>())
      if (ToString(key).starts_with("TASK_") && ToString(key).ends_with("_DESCRIPTION"))
        tallest = std::max(tallest, heightWith(Format(Strings::Get(key), 100)));
    run.controller.messageSlide->SetUp("info", {}, Strings::Get(LanguageKey::UI_TOP_TIP_NO_ADS), 0);
    tallest = std::max(tallest, run.controller.messageSlide->Get<Widget>()->height());
  }
  // The card now holds the short text, so the rectangle below is built from the tallest height
  // found, not from the card as it is.
  EXPECT_LT(heightWith("Jump twice"), tallest - 30);  // a short text makes a low card

  const Root& root = *run.screens.Get<Root>();
  const Object& display = run.screens.GetScreen<IngameScreen>("IngameUI")->display->object();
  const auto rectangleOf = [&](const char* path) {
    const Widget& widget = *display.Child(path)->Get<Widget>();
    // Goes from the widget's own coordinates to the world and from there into those of the root,
    // where the rectangle of the notice is given.
    return widget.rectangle().Transformed(glm::inverse(root.object().Matrix()) * widget.object().Matrix());
  };
  for (const glm::ivec2 shape : {glm::ivec2(720, 1280), glm::ivec2(1080, 2400), glm::ivec2(1536, 2048)})
    for (const bool banner : {false, true}) {
      SCOPED_TRACE(ToString(shape.x) + (banner ? " under a banner" : ""));
      window->Resize(shape);
      if (banner) TavroSdk::Instance().ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP);
      else TavroSdk::Instance().CloseBanner();
      // The layout has to follow the new window and banner before anything is measured.
      run.Frames(2);
      const Rectangle notice = NoticeRectangle(root, {card.Get<Widget>()->width(), tallest});
      for (const char* other : {"pauseButton", "scoreLabel", "multiplier", "coins", "rival/panel", "season/counter",
                                "counters/belowRival/tier/bg"})
        EXPECT_FALSE(notice.Overlaps(rectangleOf(other))) << other;
      // The week's goals share the place of the notices, which is why the two take turns and the
      // goals aren't in the list above.
      EXPECT_TRUE(notice.Contains(rectangleOf("week/goals").center()));
    }
}

TEST(SlideIns, ALineOfARunFollowsTheScreensEdge) {
  SlideIns run;
  Slides::QueueMessage("Swipe left!");
  run.Seconds(0.5);
  // The window changes while the line is on show, so its place has to move along and not only be
  // right when it opens.
  window->Resize({1440, 1280});
  run.Frames(2);
  const Widget& place = *run.controller.place;
  const Rectangle target = NoticeRectangle(*run.screens.Get<Root>(), place.rectangle().size());
  EXPECT_NEAR(place.object().localPosition().x, target.At(Side::Top).x, 0.1f);
}

TEST(SlideIns, StayBelowACoinBox) {
  SlideIns run;
  Slides::OnErrorMessage("on show");
  FreeRewardManager::SetAwards({{RewardType::coins, 5}});
  run.Seconds(1.5);
  // Compares the top edge of the card, corner 1, with the lower edge of the coins, corner 0, with
  // y growing upwards. The tests of the titles below do the same.
  EXPECT_LT(run.controller.messageSlide->Get<Widget>()->Corners()[1].y,
            run.screens.GetBelow<CoinBoxSizer>()->_coinsParent->Get<Widget>()->Corners()[0].y);
}

/// The popup for a new level opens between a run and its result. Its title is where the run shows its notices.
TEST(SlideIns, KeepOffTheTitleOfAPopupOverARun) {
  SlideIns run;
  run.Play("open popup LevelUpPopup; wait 0.5");
  Slides::OnTaskCompleted("Jump twice");
  run.Seconds(1);
  EXPECT_LT(
      run.controller.taskSlide->Get<Widget>()->Corners()[1].y,
      run.screens.GetScreenFromCache("LevelUpPopup")->object().Child("stage/ribbon")->Get<Widget>()->Corners()[0].y);
}

TEST(SlideIns, KeepOffTheRunnerAndTheTitleOfAResult) {
  // In the second case a popup opens and closes over the result first. The notices then have to
  // take the place that suits the result again.
  for (const char* before : {"", "open popup VideoLoadingPopup; wait 0.5; close VideoLoadingPopup"}) {
    SCOPED_TRACE(before);
    SlideIns run;
    run.screens.PushScreen("GameoverUI");
    run.Play(before);
    Slides::OnErrorMessage("no video");
    run.Seconds(1);
    const Object& result = run.screens.GetScreenFromCache("GameoverUI")->object();
    EXPECT_LT(run.controller.messageSlide->Get<Widget>()->Corners()[1].y,
              result.Child("panel/card/Title")->Get<Widget>()->Corners()[0].y);
  }
}

TEST(SlideIns, ThatWaitedForTheEndOfAResultAreReadAtTheTopOfWhatFollows) {
  SlideIns run;
  run.screens.PushScreen("GameoverUI");
  run.Seconds(0.5);
  Slides::OnTaskCompleted("Jump twice");
  // A finished task waits while the result is up, unlike the error message in the test above,
  // which is shown there.
  EXPECT_EQ(run.Watch(1), "");
  run.screens.PushScreen("FrontUI");
  run.Seconds(1);
  EXPECT_TRUE(run.controller.taskSlide->object().active());
  EXPECT_GT(run.controller.place->object().localPosition().y, 0);
}

TEST(SlideIns, HaveTheIconsStarsAndTextsOfTheirKinds) {
  SlideIns run;
  run.game().TriggerPause(true);
  // Reads the card before any time has run, so a notice has to be set up within the call that
  // queues it. The 3.1 seconds afterwards let it leave, so that the next one finds the card free.
  const auto next = [&] {
    const UISlideIn& card = *run.controller.taskSlide;
    const std::string look = Format(
        "{0} {1} {2}", std::string(card.icon->sprite),
        std::ranges::count_if(card.star, [](const Ref<Object>& star) { return star->active(); }), card.line2->text);
    run.Seconds(3.1);
    return look;
  };
  for (const int tier : {12, 13}) run.player().SetCurrentAchivementReward(tier);
  Slides::OnAchievementCompleted("Busy_4");
  EXPECT_EQ(next(), "trophy 3 Busy");
  Slides::OnDailyChallengeCompleted("Teamwork");
  EXPECT_EQ(next(), "team 0 Teamwork");
  // A challenge without a known name keeps the icon and shows the given text as it is.
  Slides::OnDailyChallengeCompleted("unknown");
  EXPECT_EQ(next(), "team 0 unknown");
  Slides::OnGoToDailyRank("not shown");
  EXPECT_EQ(next(), "rank 0 Unlocked");
  Slides::OnTaskSetCompleted();
  EXPECT_EQ(next(), "postmark 0 lV.1");
}

TEST(SlideIns, WaitWhileTheyAreStopped) {
  SlideIns run;
  Slides::OnTaskCompleted("on show");
  run.Seconds(0.1);
  Slides::SetStop(true);
  Slides::OnTaskCompleted("later");
  // The stop comes after 0.1 seconds. The card on show is still seen, but the task queued after it
  // isn't, however long one waits.
  EXPECT_EQ(run.Watch(5), "on show");
  // Errors aren't held back by the stop.
  Slides::OnErrorMessage("the answer to a tap");
  EXPECT_EQ(run.Watch(5), "the answer to a tap");
  Slides::SetStop(false);
  EXPECT_EQ(run.Watch(4), "on show, later") << "the first had no time to be read";
  Slides::OnTaskSetCompleted();
  // Keeps the two sets apart, as a message equal to the one queued just before it can be dropped.
  // Only the sets are counted, not this task.
  Slides::OnTaskCompleted("between");
  Slides::OnTaskSetCompleted();
  EXPECT_EQ(Slides::NumberOfTaskSetSlideIns(), 2);
}

TEST(SlideIns, WaitUntilAChestIsClosed) {
  SlideIns run;
  run.game().TriggerPause(true);
  Slides::OnTaskCompleted("Open a chest");  // the purchase completes this mission
  run.screens.PushPopup("Box_Open");
  run.Seconds(0.6);
  EXPECT_FALSE(run.controller.taskSlide->object().active());
  run.Play("wait 1; close Box_Open");
  EXPECT_EQ(run.Watch(1), "Open a chest");
}

TEST(SlideIns, AMessageThatWasHiddenForGoodDoesNotComeBack) {
  SlideIns run;
  const Label& line = *run.controller.messageHelper->Get<Label>();
  Slides::QueueMessage("jump");
  // Hiding for a time halts the label and showing it again lets it run on. After DisableShowLabel
  // the same call no longer starts it.
  for (const bool hidden : {true, false}) {
    UIMessageHelper::SetTemporaryHidden(hidden);
    EXPECT_EQ(line.Running(), !hidden);
  }
  UIMessageHelper::DisableShowLabel();
  UIMessageHelper::SetTemporaryHidden(false);
  EXPECT_FALSE(line.Running());
}

TEST(SlideIns, AMessageOfOneLineStandsStillInAPausedRun) {
  SlideIns run;
  const auto line = [&] {
    return run.controller.messageHelper->object().active() ? run.controller.messageHelper->Get<Label>()->text : "";
  };
  Slides::QueueMessage("jump");
  Slides::QueueMessage("roll");
  run.Seconds(1);
  run.game().TriggerPause(true);
  run.Seconds(5);
  EXPECT_EQ(line(), "jump");
  run.game().TriggerPause(false);
  // Only the time outside the pause counts for a line: 1 + 1.4 = 2.4 seconds and it is gone,
  // though 5 more passed in the pause. The cards at the top differ, as they go on while the run is
  // paused.
  run.Seconds(1.4);
  EXPECT_EQ(line(), "");
  run.Seconds(0.4);
  EXPECT_EQ(line(), "roll");
}

}  // namespace
}  // namespace play
