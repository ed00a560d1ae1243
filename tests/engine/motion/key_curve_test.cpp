/*
 * Checks a curve through keys of time and value: how it runs between its keys and holds still
 * beyond them, how keys change in place, and how it passes through JSON unchanged. Keys stay
 * sorted by time, so an edit can give a key another index. A Gradient is read from similar pairs,
 * with colors as values.
 */
#include "engine/motion/key_curve.h"

#include <gtest/gtest.h>

#include "engine/content/records.h"
#include "engine/motion/gradient.h"

namespace play {
namespace {

TEST(KeyCurve, RunsThroughItsKeysAndNeverBeyondThem) {
  const KeyCurve lanes{{10, -20}, {70, -20}, {130, 0}, {190, 0}, {250, 20}};
  for (float time = 10; time <= 70; time += 0.37f) ASSERT_EQ(lanes(time), -20);  // exactly
  float last = -20;
  for (float time = 0; time <= 300; time += 0.5f) {
    ASSERT_GE(lanes(time), last);
    last = lanes(time);
  }
  EXPECT_EQ(last, 20);
  EXPECT_EQ(lanes(100), -10);

  const KeyCurve straight{{0, 0}, {1, 1}};
  EXPECT_EQ(straight(-1), 0);
  EXPECT_FLOAT_EQ(straight(0.25f), 0.25f);
  EXPECT_EQ(straight(2), 1);
  EXPECT_EQ(KeyCurve()(0.5f), 0);
}

TEST(KeyCurve, ChangesInPlay) {
  KeyCurve curve{{0, 0}, {1, 1}};
  EXPECT_EQ(curve.Add(0.5f, 2), 1);
  EXPECT_EQ(curve(0.5f), 2);
  // The key added at 0.5 moves past the one at 1, so its index grows from 1 to 2.
  EXPECT_EQ(curve.Move(1, 3, 5), 2);
  EXPECT_EQ(curve(4), 5);
  curve.Smooth(1, 0);  // between slopes 1 and 2
  EXPECT_FLOAT_EQ(curve.keys()[1].outTangent, 1.5f);
  curve.Smooth(1, 1);
  EXPECT_FLOAT_EQ(curve.keys()[1].outTangent, 1);

  KeyCurve leap;
  leap.Add(0, 0, 0, 4);  // with slopes of their own, keys may lead the curve beyond their values
  leap.Add(1, 0, -4, 0);
  // Halfway, the slopes 4 and -4 add (4 + 4) / 8 = 1 to two values of 0.
  EXPECT_FLOAT_EQ(leap(0.5f), 1);
}

TEST(KeyCurve, IsWrittenAsItIsRead) {
  for (const char* text : {"[[0.0,0.0],[1.0,1.0]]", "[[0.0,0.0,1.5,2.0],[0.5,3.0]]", "[]"})
    EXPECT_EQ(ToJson(FromJson<KeyCurve>(text)), text);
  EXPECT_THROW(FromJson<KeyCurve>("[[0,0],[1]]"), FieldError);
  EXPECT_THROW(FromJson<KeyCurve>("[[1,0],[0,1]]"), FieldError);
  EXPECT_THROW(FromJson<KeyCurve>("\"no such curve\""), FieldError);

  EXPECT_FLOAT_EQ(FromJson<KeyCurve>("\"arc\"")(0.25f), 0.75f);  // from content/curves.json

  const auto fade = FromJson<Gradient>(R"([[0, "FF0000"], [1, "FF000000"]])");
  EXPECT_EQ(fade(0.5f), glm::vec4(1, 0, 0, 0.5f));
  EXPECT_EQ(fade(7), glm::vec4(1, 0, 0, 0));
}

}  // namespace
}  // namespace play
