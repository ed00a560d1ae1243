/*
 * Checks that the arrow of a hint has its full size ahead of the runner and none beside or behind,
 * and that it yields to the camera's own arrow while that is active.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/draw/camera.h"
#include "game/run/tutorial/swipe_hint.h"
#include "tests/game/run/plain_street.h"

namespace play {
namespace {

TEST(SwipeHint, MakesWayForTheRunnerAndIsThereAgainForTheNextTry) {
  PlainStreet street;
  Object& hint = Copy(*Load<Template>("run/Hint")->root);
  // The hint is placed anew from the runner's current position, so earlier frames don't add to the
  // distance.
  const auto sizeAt = [&](float ahead) {
    hint.SetPosition(street.runner().object().position() + glm::vec3(0, 20, ahead));
    street.Frame();
    return hint.Get<SwipeHint>()->arrow->localScale().x;
  };
  EXPECT_EQ(sizeAt(100), 1);
  EXPECT_EQ(sizeAt(0), 0);
  EXPECT_EQ(sizeAt(-30), 0);  // between the runner and the camera
  EXPECT_EQ(sizeAt(100), 1);

  Object& lessonArrow = *Camera::Main()->object().Child("Arrow");
  lessonArrow.SetActive(true);
  EXPECT_EQ(sizeAt(100), 0);
  lessonArrow.SetActive(false);
  street.RunFor(0.2);
  EXPECT_EQ(sizeAt(100), 1);
}

}  // namespace
}  // namespace play
