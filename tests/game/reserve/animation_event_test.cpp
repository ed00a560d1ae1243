/*
 * Checks that a clip takes an event only once for the same time and action, and that players which
 * share a clip also share its events.
 */
#include "game/reserve/animation_event.h"

#include <gtest/gtest.h>

#include "engine/motion/clip_player.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(AnimationEvent, IsAddedOnceHoweverOftenItIsAskedFor) {
  Stage stage;
  const Asset<Clip> clip(std::make_shared<Clip>());
  clip->name = "wave";
  ClipPlayer& one = MakeObject("one").Add<ClipPlayer>();
  ClipPlayer& other = MakeObject("other").Add<ClipPlayer>();
  one.Add(clip);
  other.Add(clip);
  EXPECT_TRUE(TryAddAnimationEvent(one, "wave", {0.5f, "Ring", {}}));
  EXPECT_FALSE(TryAddAnimationEvent(one, "wave", {0.5f, "Ring", {}}));
  EXPECT_FALSE(TryAddAnimationEvent(other, "wave", {0.5f, "Ring", {}})) << "both play the same clip";
  EXPECT_TRUE(TryAddAnimationEvent(one, "wave", {0.7f, "Ring", {}}));
  EXPECT_FALSE(TryAddAnimationEvent(one, "sleep", {0.5f, "Ring", {}}));
  // Two of the five calls add something, at 0.5 and at 0.7. Neither player has a clip called
  // "sleep".
  EXPECT_EQ(clip->events().size(), 2u);
}

}  // namespace
}  // namespace play
