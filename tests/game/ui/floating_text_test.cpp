/*
 * Checks that a collected amount appears above its starting point, fully opaque, and later removes
 * itself from the topmost popup layer without logging errors.
 */
#include <gtest/gtest.h>

#include "engine/widgets/text/label.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(FloatingText, RisesAndIsGoneAfterASecond) {
  RunScreens run;
  run.screens.SpawnCollectText({0, 0, 0}, "+30");
  run.Seconds(0.2);
  const Label* text = run.screens.superPopupAnchor->GetBelow<Label>();
  ASSERT_TRUE(text);
  EXPECT_EQ(text->color.a, 1);
  EXPECT_GT(text->height(), 0);
  EXPECT_GT(text->object().localPosition().y, 0);
  // By now 1.3 seconds have passed in all.
  run.Seconds(1.1);
  EXPECT_FALSE(run.screens.superPopupAnchor->GetBelow<Label>());
  EXPECT_EQ(run.Errors(), 0);
}

}  // namespace
}  // namespace play
