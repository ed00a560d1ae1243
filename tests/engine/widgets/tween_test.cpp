/*
 * Checks the tweens and the spring that move, scale and fade a widget, by stepping a test stage
 * through time and reading the card afterwards. A test adds or begins an animation on the
 * fixture's card, advances the stage by seconds or frames, and compares the value with the one
 * worked out for that moment. Callbacks append their word to one shared string, which thus shows
 * which of them ran, how often and in what order.
 */
#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "engine/content/json_fields.h"
#include "engine/core/clock.h"
#include "engine/widgets/lists/spring.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget_tween.h"
#include "tests/engine/widgets/screens.h"

namespace play {
namespace {

struct Tween : testing::Test {
  Screens screens;
  Object& card = screens.Put("card", {0, 0}, {100, 100}).object();
  std::string called;
  // The text is captured by value, because the callback runs long after this call has returned.
  std::function<void()> Records(std::string text) {
    return [this, text] { called += text + " "; };
  }
  ScaleTween& Add(float duration) {
    return card.Add<ScaleTween>([&](ScaleTween& tween) {
      tween.from = 0.5f;
      tween.to = 1;
      tween.duration = duration;
    });
  }
  float scale() const { return card.localScale().x; }
};

TEST_F(Tween, PlaysInRealTimeAndDisablesItself) {
  // With game time stopped, a tween that followed it would stay at 0.5.
  clock.timeScale = 0;
  ScaleTween& tween = Add(0.5f);
  EXPECT_FLOAT_EQ(scale(), 0.5f) << "it stands at its start before the first frame shows it";
  screens.stage.Seconds(0.25);
  // Half of the 0.5 s has passed, so the scale is halfway from 0.5 to 1.
  EXPECT_NEAR(scale(), 0.75f, 1e-4);
  screens.stage.Seconds(0.3);
  EXPECT_FLOAT_EQ(scale(), 1);
  EXPECT_FALSE(tween.enabled());

  tween.PlayBackward();
  screens.stage.Seconds(0.6);
  EXPECT_FLOAT_EQ(scale(), 0.5f);
}

TEST_F(Tween, ThenBelongsToOnePlay) {
  ScaleTween& tween = Add(0.5f);
  tween.PlayForward(Records("shown"));
  screens.stage.Seconds(0.2);
  tween.PlayBackward(Records("hidden"));
  const float turned = scale();
  screens.stage.Frames(1);
  EXPECT_NEAR(scale(), turned, 0.02f) << "it changes direction where it is";
  // A new play replaces the callback of the one before, even in the same direction, so neither
  // "shown" nor "hidden" is ever logged.
  tween.PlayBackward(Records("hidden once"));
  screens.stage.Seconds(1);
  EXPECT_EQ(called, "hidden once ");

  tween.PlayBackward(Records("there already"));
  EXPECT_EQ(called, "hidden once ") << "never inside the call";
  screens.stage.Frames(1);
  EXPECT_EQ(called, "hidden once there already ");

  // The callback starts another play on the tween that is just ending, and that play's own
  // callback has to survive. Two ways of 0.5 s fit into the 1.2 s.
  tween.PlayForward([&] { tween.PlayBackward(Records("and back")); });
  screens.stage.Seconds(1.2);
  EXPECT_EQ(called, "hidden once there already and back ");
  EXPECT_FLOAT_EQ(scale(), 0.5f);

  tween.PlayForward(Records("never"));
  tween.Stop();
  screens.stage.Seconds(1);
  EXPECT_EQ(called, "hidden once there already and back ");
}

TEST_F(Tween, ADelayHoldsTheStart) {
  ScaleTween& tween = Add(0.5f);
  tween.delay = 0.5f;
  screens.stage.Seconds(0.45);
  EXPECT_FLOAT_EQ(scale(), 0.5f);
  screens.stage.Seconds(0.3);
  // 0.75 s in all, less the delay of 0.5 s, leaves 0.25 s of play: halfway.
  EXPECT_NEAR(scale(), 0.75f, 1e-3);
  tween.PlayBackward();
  screens.stage.Seconds(0.3);
  EXPECT_FLOAT_EQ(scale(), 0.5f) << "after a change of direction, it doesn't wait again";
}

TEST_F(Tween, Repeats) {
  ScaleTween& tween = Add(0.5f);
  tween.repeat = Repeat::PingPong;
  screens.stage.Seconds(0.75);
  // One way takes 0.5 s, so 0.75 s is halfway back, and 1.25 s is halfway forward again.
  EXPECT_NEAR(scale(), 0.75f, 1e-3);
  screens.stage.Seconds(0.5);
  EXPECT_NEAR(scale(), 0.75f, 1e-3);
  tween.repeat = Repeat::Loop;
  tween.ToStart();
  // A loop has no end, so its callback is never due.
  tween.PlayForward(Records("never"));
  screens.stage.Seconds(0.75);
  EXPECT_NEAR(scale(), 0.75f, 1e-3);
  EXPECT_EQ(called, "");
}

TEST_F(Tween, BeginReusesTheTweenOfThatKind) {
  PositionTween& first = PositionTween::Begin(card, 0.5f, {100, 0, 0});
  EXPECT_EQ(card.localPosition().x, 0);
  screens.stage.Seconds(0.25);
  PositionTween& second = PositionTween::Begin(card, 0.5f, {0, 0, 0});
  EXPECT_EQ(&first, &second);
  EXPECT_NEAR(card.localPosition().x, 50, 0.1) << "from the current value";
  PositionTween::Begin(card, 0, {7, 8, 9});
  EXPECT_EQ(card.localPosition(), glm::vec3(7, 8, 9)) << "a duration of 0 applies the end at once";
  EXPECT_FALSE(first.enabled());
}

TEST_F(Tween, AlphaIsThePanelsOrElseTheWidgets) {
  AlphaTween::Begin(card, 0, 0.25f);
  EXPECT_EQ(card.Get<Widget>()->color.a, 0.25f);
  Panel& panel = card.Add<Panel>();
  AlphaTween::Begin(card, 0, 0.5f);
  EXPECT_EQ(panel.alpha, 0.5f);
  EXPECT_EQ(card.Get<Widget>()->color.a, 0.25f);
}

TEST_F(Tween, AScaleCanBeWrittenAsOneNumber) {
  Scale scale;
  const Json one = ParseJson("0.5"), three = ParseJson("[1, 2, 3]");
  JsonReader reader(one), other(three);
  ReadField(reader, scale);
  EXPECT_EQ(scale, glm::vec3(0.5f));
  ReadField(other, scale);
  EXPECT_EQ(scale, glm::vec3(1, 2, 3));
}

TEST_F(Tween, ASpringShrinksTheRemainingDistance) {
  // The distance shrinks by e^(-strength * time): 100 * e^(-10 * 0.1) = 36.788.
  EXPECT_NEAR(SpringRemainder({100, 0, 0}, 10, 0.1f).x, 36.788, 1e-3);
  // A remainder this small becomes exactly 0, which lets a spring arrive and stop.
  EXPECT_EQ(SpringRemainder({0.02f, 0, 0}, 10, 0.1f), glm::vec3(0));

  Spring& spring = Spring::Begin(card, {100, 50, 0}, 10, Records("there"));
  screens.stage.Seconds(0.1);
  EXPECT_NEAR(card.localPosition().x, 63.2, 0.1);
  // A second spring on the same card takes over the target, and "there" is dropped.
  Spring::Begin(card, {200, 0, 0}, 10, Records("elsewhere"));
  screens.stage.Seconds(2);
  EXPECT_EQ(card.localPosition(), glm::vec3(200, 0, 0)) << "exactly";
  EXPECT_EQ(called, "elsewhere ");
  EXPECT_FALSE(spring.enabled());
  Spring::Begin(card, {0, 0, 0}, 10, Records("never")).Stop();
  screens.stage.Seconds(1);
  EXPECT_EQ(card.localPosition(), glm::vec3(200, 0, 0));
  EXPECT_EQ(called, "elsewhere ");
}

}  // namespace
}  // namespace play
