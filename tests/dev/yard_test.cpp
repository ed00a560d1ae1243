/*
 * Plays the Yard scene in a Stage and checks that an idle second allocates nothing and that swipes
 * shift the marker in time.
 */
#include <gtest/gtest.h>

#include "engine/content/scenes.h"
#include "engine/core/object.h"
#include "engine/stories/object_path.h"
#include "tests/support/allocations.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Yard, AllocatesNothingInAFrameWhereNothingHappens) {
  Stage stage;
  ASSERT_TRUE(LoadSceneNow("Yard"));
  stage.Seconds(2);
  const std::size_t before = Allocations();
  stage.Seconds(1);
  EXPECT_EQ(Allocations() - before, 0u);
}

TEST(Yard, ASwipeMovesTheMarkerOneLaneInAFifthOfASecond) {
  Stage stage;
  ASSERT_TRUE(LoadSceneNow("Yard"));
  const Object& marker = *FindByPath("Yard/marker");
  // The second swipe right expects 200 again and the swipe up expects 0 again, so neither may move
  // the marker.
  for (const auto& [story, place] : {std::pair("swipe right", 200), std::pair("swipe right", 200),
                                     std::pair("swipe left", 0), std::pair("swipe up", 0)}) {
    const float before = marker.localPosition().x;
    EXPECT_EQ(stage.Play(story), "");
    stage.Seconds(0.1);
    // After 0.1 seconds a moving marker must still be under way; after 0.25 it must stand exactly
    // on its place.
    if (place != before) EXPECT_NE(marker.localPosition().x, place);
    stage.Seconds(0.15);
    EXPECT_EQ(marker.localPosition().x, place);
  }
}

}  // namespace
}  // namespace play
