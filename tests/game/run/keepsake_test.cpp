/*
 * Reads a keepsake from JSON with three different conditions in turn and checks that each is built
 * but not met on a fresh stage, even a run length with a target of 0.
 */
#include "game/run/keepsake.h"

#include <gtest/gtest.h>

#include "engine/content/records.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Keepsake, IsReadWithEachKindOfConditionAndNoneIsMet) {
  Stage stage;
  for (const std::string condition : {R"({"RunLength":{"target":0}})", R"({"ScoreMultiplier":{"target":1}})",
                                      R"({"AllKeepsakeCollected":{"city":"Start"}})"}) {
    const auto keepsake = FromJson<Keepsake>(R"({"sakeName":"Stamp","condition":)" + condition + "}");
    ASSERT_TRUE(keepsake.condition) << condition;
    EXPECT_FALSE(keepsake.IfMeet()) << condition;
  }
}

}  // namespace
}  // namespace play
