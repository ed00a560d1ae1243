/*
 * Builds small screens with one widget helper on each and checks what it does to its label,
 * sprite, panel or object after some frames. Several helpers only act when a frame runs, while
 * others must work at once; a check without frames before it relies on the latter. Screens gives a
 * root to put widgets on, Stage is enough where nothing is touched or laid out, and RunScreens
 * brings the whole set of screens of a run.
 */
#include <gtest/gtest.h>

#include "engine/core/maths.h"
#include "engine/device/keyboard.h"
#include "engine/draw/particles.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/text/label.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/reserve/celebration_background.h"
#include "game/reserve/fly_effect.h"
#include "game/reserve/scroll_view_adjusters.h"
#include "game/reserve/string_selection_label.h"
#include "game/reserve/tween_rect.h"
#include "game/reserve/ui_card.h"
#include "game/reserve/ui_slider_colors.h"
#include "game/reserve/ui_slider_daily_challenge.h"
#include "game/reserve/ui_sprite_shadow_helper.h"
#include "tests/engine/content/test_content.h"
#include "tests/engine/widgets/screens.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(StringSelectionLabel, CopiesWhatTheMouseHasSelected) {
  Screens screens;
  Label& label = screens.Put<Label>("code", {0, 0}, {600, 60});
  label.SetText("Grüße aus der Post");
  label.object().Add<StringSelectionLabel>([&](StringSelectionLabel& made) { made.uiLabel = label; });
  // Drags from one caret position to another with the given pointer, presses the copy keys and
  // returns the clipboard after a frame. The clipboard isn't emptied in between, so a call that
  // selects nothing would return the text of the one before. That is why the finger comes first.
  const auto copyBetween = [&](int from, int to, int id) {
    screens.Down(label.CaretRectangle(from).center(), id);
    screens.Move(label.CaretRectangle(to).center(), id);
    screens.Up(label.CaretRectangle(to).center(), id);
    keyboard->Press({Key::C, true});
    screens.stage.Frames(1);
    return keyboard->clipboard();
  };
  EXPECT_EQ(copyBetween(0, 9, 1), "") << "a finger selects nothing";
  // Dragging backwards gives the same text as forwards. Positions count characters and not bytes,
  // though ü and ß take two bytes each in UTF-8.
  EXPECT_EQ(copyBetween(8, 3, Touches::mouse), "ße au");
  keyboard->shiftHeld = true;
  // With shift held, the click keeps the start of the last drag, position 8, and moves only the
  // other end to 13.
  EXPECT_EQ(copyBetween(13, 13, Touches::mouse), "s der");
}

TEST(StringSelectionLabel, DropsOpeningTags) {
  // Only complete opening tags go. Closing tags, [-], a colour in capitals and a bracket that is
  // never closed all stay as they are.
  EXPECT_EQ(StringSelectionLabel::getStringWithInformal("[ff0000]Red[-] and [b]bold[/b] [url=x]a [FF0000] [abc"),
            "Red[-] and bold[/b] a [FF0000] [abc");
}

TEST(TweenRect, MovesThePartOfATextureThatIsShown) {
  Stage stage;
  Picture& picture = MakeObject("picture").Add<Picture>();
  // With a duration of zero the area is set at once, without a frame in between.
  TweenRect::Begin(picture.object(), 0, {0, 0, 0.5f, 0.5f});
  EXPECT_EQ(picture.area, glm::vec4(0, 0, 0.5f, 0.5f));
  TweenRect::Begin(picture.object(), 1, {0.5f, 0, 0.5f, 0.5f});
  stage.Seconds(0.5);
  EXPECT_NEAR(picture.area.x, 0.25f, 0.02f);
  // An object without a picture is accepted, but there is nothing to change, so the value stays
  // zero.
  EXPECT_EQ(TweenRect::Begin(MakeObject("no picture"), 0, glm::vec4(1)).value(), glm::vec4(0));
}

TEST(TweenControl, PlaysAndStopsATweenElsewhere) {
  Stage stage;
  Object& swelling = MakeObject("swelling");
  TweenControl& control = MakeObject("control").Add<TweenControl>();
  control.Play();  // it has no tween yet
  control.tweenDouble = ScaleTween::Begin(swelling, 1, 3);
  // The scale grows from 1 to 3 in one second, but only the middle half second is played. It must
  // therefore stop at 2, and a tween that ignored either call would end elsewhere.
  for (const bool plays : {false, true, false}) {
    if (plays) control.Play();
    else control.Stop();
    stage.Seconds(0.5);
  }
  EXPECT_NEAR(swelling.localScale().x, 2, 0.05f);
}

TEST(UISpriteShadowHelper, FollowsItsSprite) {
  Screens screens;
  Sprite& front = screens.Put<Sprite>("front", {10, 20}, {50, 50});
  Sprite& shadow = screens.Put<Sprite>("other", {0, 0}, {50, 50});
  front.object().Add<UISpriteShadowHelper>([&](UISpriteShadowHelper& made) {
    made.shadow = shadow;
    made.updateDynamically = true;
    made.shadowOffset = {0, -4, 0};
  });
  // The sprite changes after the helper has been added, so the shadow can only follow through the
  // dynamic update in the next frame.
  front.SetSprite("coin");
  screens.stage.Frames(1);
  EXPECT_EQ(shadow.info(), front.info());
  // The offset is added to the sprite's place: 20 - 4 gives 16. The lower depth keeps the shadow
  // behind its sprite.
  EXPECT_EQ(shadow.object().localPosition(), glm::vec3(10, 16, 0));
  EXPECT_LT(shadow.depth, front.depth);
  front.object().SetActive(false);
  // Hiding doesn't wait for a frame: the shadow goes together with its sprite.
  EXPECT_FALSE(shadow.object().active());
}

TEST(ScrollViewOptimize, MovesTheRowsThatHaveLeftToTheEnd) {
  Screens screens;
  Object& list = MakeObject("list", &screens.root);
  list.Add<Panel>();
  ScrollViewOptimize& view = list.Add<ScrollViewOptimize>();
  for (const char* name : {"a", "b", "c", "d"}) view.children.push_back(MakeObject(name, &list));
  screens.stage.Frames(1);
  view.MoveRelative({0, 250});
  // Scrolling by 250 takes a and b out of view. They go to the end of the list, so the order of
  // children is the order of the rows and not that of their creation.
  view.RefreshUI();
  EXPECT_EQ(view.children.front()->name, "c");
  EXPECT_EQ(view.children.back()->localPosition().y, 1340);
}

TEST(ScrollPanelPixelPerfect, MovesToTheNearestPixel) {
  Screens screens({360, 640});  // two units make one pixel
  Object& list = MakeObject("list", &screens.root);
  list.Add<Panel>();
  list.Add<ScrollView>().MoveRelative({0, 11.3f});
  list.Add<ScrollPanelPixelPerfect>();
  screens.stage.Frames(3);
  // With two units to a pixel only even positions are sharp: 11.3 units are 5.65 pixels, which
  // rounds to 6 and so to 12 units.
  EXPECT_NEAR(list.localPosition().y, 12, 0.001);
}

TEST(ScrollViewHeightResizer, LeavesRoomForTheFixedPartsAndBlocksThemOnce) {
  Screens screens;
  Object& list = MakeObject("list", &screens.root);
  ScrollViewHeightResizer& resizer = list.Add<ScrollViewHeightResizer>([&](ScrollViewHeightResizer& made) {
    made.scrollBar = MakeObject("bar", &list).Add<Bar>();
    // The same object serves as collider and grid here.
    made.scrollCollider = made.grid = MakeObject("area", &list);
    made.scrollPanel = MakeObject("panel", &list).Add<Panel>([](Panel& panel) { panel.clip = {0, 0, 600, 100}; });
    made.Height = 380;
    made.addTopCollider = true;
  });
  // The screen is 1280 high and the fixed parts take 380 of it, which leaves 900 for the list. The
  // bar then sits at half of that, 450.
  EXPECT_EQ(resizer.clipping().w, 900);
  screens.stage.Frames(1);
  EXPECT_EQ(list.Child("bar")->localPosition().y, 450);
  // A second touch area would mean that the blocker had been added again. The one that exists
  // covers the full width and half of the fixed height.
  ASSERT_EQ(list.GetAllBelow<TouchArea>().size(), 1u);
  EXPECT_EQ(list.GetBelow<TouchArea>()->size, glm::vec2(720, 190));
}

TEST(CelebrationClone, StandsCopiesInACircleThatLookAtItsMiddle) {
  TestContent content;
  // The template gives no number of copies, so the four below are the default. Its position isn't
  // zero, which shows that the circle is laid around the object itself.
  content.Write("Ring.json", R"({"position": [5, 0, 0], "CelebrationClone": {"targetObject": "star", "radius": 2},
                                 "children": {"star": {}}})");
  Object& ring = Copy(*Load<Template>("Ring")->root);
  ASSERT_EQ(ring.children().size(), 4u) << "the original is gone";
  const Object& second = *ring.children()[1];
  // The second of four copies is a quarter turn along: two units above the middle, looking
  // straight down at it.
  EXPECT_LT(glm::distance(second.position(), glm::vec3(5, 2, 0)), 0.001);
  EXPECT_LT(glm::distance(second.forward(), glm::vec3(0, -1, 0)), 0.001);
}

TEST(SliderColors, LieBetweenTheTwoNearest) {
  Stage stage;
  Object& made = MakeObject("bar");
  Sprite& sprite = made.Add<Sprite>();
  made.Add<UISliderColors>().sprite = sprite;
  // The alpha is set beforehand and must survive: only red, green and blue depend on how full the
  // bar is.
  sprite.SetAlpha(0.5f);
  for (const auto& [fill, color] : {std::pair{0.25f, glm::vec4(1, 0.5f, 0, 0.5f)}, {1.0f, {0, 1, 0, 0.5f}}}) {
    sprite.fillAmount = fill;
    stage.Frames(2);
    EXPECT_EQ(sprite.color, color);
  }
}

TEST(UICard, NamesTheRangeAndWhatAScoreBoosterAdds) {
  RunScreens run;
  UICard& card = MakeObject("card").Add<UICard>();
  // Set writes to all four parts, so they are filled in before it is called.
  for (Ref<Sprite>* sprite : {&card.bg, &card.icon}) *sprite = MakeObject("sprite").Add<Sprite>();
  for (Ref<Label>* label : {&card.amount, &card.score}) *label = MakeObject("label").Add<Label>();

  card.Set("panel", "coin", 200, 500, false);
  EXPECT_EQ(card.amount->text, "200-500");
  EXPECT_FALSE(card.score->object().active());
  // The same card is used again, so the score label that the first call has hidden must come back.
  card.Set("panel", "scorebooster", 1, 2, true);
  EXPECT_TRUE(card.score->object().active());
  EXPECT_EQ(card.score->text, "+5");
}

TEST(CelebrationBackground, BeginsUprightAtEachShowAndTurnsOnlyIfAskedTo) {
  Stage stage;
  Object& root = MakeObject("background");
  CelebrationBackground& background = root.Add<CelebrationBackground>();
  background.backgroundRoot = MakeObject("rays", &root);
  background.celebrationCloner = MakeObject("stripes", &root);
  const Particles& stripes = background.celebrationCloner->Add<Particles>();
  // The angle around the z axis, the one in which the rays turn.
  const auto degrees = [&] { return glm::degrees(glm::roll(background.backgroundRoot->localRotation())); };
  background.InvertParticlesDirection(true);
  background.Hide();

  background.Show(Euler({0, 0, 10}), true, true);
  background.SetParticleAnimationSpeed(3);
  stage.Seconds(1);
  // From 10 degrees at the start to 55 after one second: the rays turn by 45 degrees a second.
  EXPECT_NEAR(degrees(), 55, 1);
  EXPECT_EQ(background.celebrationCloner->localPosition().y, -20);
  EXPECT_EQ(stripes.playbackSpeed, 3);

  background.Show(Euler({0, 0, 10}), false, false);
  stage.Seconds(1);
  // The second show starts from its own rotation and not from where the last one had stopped, and
  // without turning it stays there.
  EXPECT_NEAR(degrees(), 10, 0.1);
  EXPECT_FALSE(background.celebrationCloner->active());
}

TEST(FlyEffect, TrailsOnlyOnItsWayAndEndsExactlyAtItsGoal) {
  RunScreens run;
  Object& object = MakeObject("effect");
  Trail& trail = object.Add<Trail>();
  FlyEffect& effect = object.Add<FlyEffect>([&](FlyEffect& made) { made.trailRenderers = {trail}; });
  MakeObject("effects").Add<UIRewardFlyingEffects>([&](UIRewardFlyingEffects& made) { made.coin = effect; });
  EXPECT_FALSE(trail.enabled());
  bool arrived = false;
  // The flight takes 0.25 seconds. The trail is checked at 0.1, on the way, and at 0.4, when it
  // has to be off again.
  UIRewardFlyingEffects::Instance()->coin->Flying({0, 0}, {3, 4}, 0.25f, [&] { arrived = true; });
  run.Seconds(0.1);
  EXPECT_TRUE(trail.enabled());
  run.Seconds(0.3);
  EXPECT_TRUE(arrived);
  EXPECT_FALSE(trail.enabled());
  // Compared exactly: a long last frame must not carry the effect past its goal or leave it just
  // short of it.
  EXPECT_EQ(object.position(), glm::vec3(3, 4, 0));
}

TEST(DailySlideIn, ComesWithItsMessageAndGoes) {
  RunScreens run;
  const UISlideIn& messageSlide = *run.screens.GetBelow<UISliderInController>()->messageSlide;
  Object& card = Copy(messageSlide.object(), messageSlide.object().parent());
  // The label is looked up by the path "daily/text" further down, so the copy needs this name.
  card.name = "daily";
  auto& slide = card.Add<UISliderDailyChallenge>();
  // Icon and line are taken from the copy's own slide, so that the new one doesn't need a layout
  // of its own.
  slide.icon = card.Get<UISlideIn>()->icon;
  slide.line2 = card.Get<UISlideIn>()->line2;
  slide.SetupSlideInDailyChallenge("Well run");
  run.Seconds(1.5);
  // An empty answer means that the expectation was met.
  EXPECT_EQ(run.Play("expect label daily/text \"Well run\""), "");
  EXPECT_NEAR(card.localPosition().y, slide.posOn.y, 1);
  run.Seconds(2);
  EXPECT_FALSE(card.active());
}

}  // namespace
}  // namespace play
