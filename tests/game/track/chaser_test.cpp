/*
 * Lets the automatic player run through each city while the chaser is called up and sent off in
 * turns, and samples the chaser's position after each frame. Frames in which it is inside
 * something, above nothing or suddenly nearer are counted, and the totals are judged at the end,
 * so that brief slips are tolerated but leaps aren't.
 */
#include <gtest/gtest.h>

#include <deque>

#include "engine/physics/character_controller.h"
#include "engine/physics/physics.h"
#include "game/run/game.h"
#include "game/run/runner/boss.h"
#include "game/run/states/running.h"
#include "game/track/laying/track.h"
#include "tests/game/track/city_stage.h"
#include "tests/support/auto_player.h"

namespace play {
namespace {

constexpr glm::vec3 up{0, 1, 0};

/// Whether this position is inside something solid: a ray from above and one from below then hit the same collider.
bool IsInside(const glm::vec3& position) {
  constexpr float far = 60;
  const std::vector<RayHit> above = Physics::RaycastAll(position + up * far, -up, far);
  const std::vector<RayHit> below = Physics::RaycastAll(position - up * far, up, far);
  // Both rays end at the position, so a thing entirely above or below it is hit by one of them
  // only.
  return std::ranges::any_of(above, [&](const RayHit& hit) {
    return !hit.collider->trigger && std::ranges::find(below, hit.collider, &RayHit::collider) != below.end();
  });
}

class Chase : public testing::TestWithParam<std::string> {};

/// Follows the chaser in every lane, on roofs, between trains, over gaps and on stairs.
TEST_P(Chase, LeadsOnlyWhereOneCanRun) {
  CityStage stage({GetParam()});
  Load<City>("City/" + GetParam())->order = 0;  // runs begin here
  Game& game = *Game::Instance();
  const Character& runner = *Character::Instance();
  Boss& chaser = *Boss::Instance();
  AutoPlayer player;
  game.StartNewRun(false, false);

  std::deque<float> onGround;  // where the runner was on the ground
  int frames = 0, inThings = 0, onAir = 0, leaps = 0;
  float before = INFINITY;  // how far the chaser was behind
  bool ran = true;
  for (int frame = 0; frame < 150 * 60; ++frame) {
    const bool runs = game.characterState() == Running::Instance(), ranBefore = std::exchange(ran, runs);
    // Called up every 480 frames and sent off 300 frames later; also called up whenever the runner
    // returns to plain running.
    if (runs && (!ranBefore || frame % (8 * 60) == 0)) chaser.CatchUp();
    if (frame % (8 * 60) == 5 * 60) chaser.ResetCatchUp();
    player.Play();
    stage.Frames();
    ASSERT_FALSE(game.isDead) << stage.Place();
    if (runner.characterController()->Grounded()) onGround.push_back(runner.z);
    while (!onGround.empty() && onGround.front() < runner.z - 100) onGround.pop_front();

    constexpr float inSight = 35, waist = 8.5f, halfWidth = 2.5f, step = 2, stride = 4;
    const glm::vec3 position = chaser.enemies.front()->position();
    const float behind = runner.z - position.z;
    // Infinite if the chaser wasn't showing before, so appearing within sight counts as a leap
    // too. A gap that shrinks from 30 to 25 gives 5, which is more than a stride.
    const float closer = std::exchange(before, chaser.isShowing() ? behind : INFINITY) - behind;
    if (runner.z < inSight || !chaser.isShowing() || behind > inSight) continue;
    ++frames;
    leaps += closer > stride;
    for (const float side : {-halfWidth, halfWidth})
      if (IsInside(position + glm::vec3(side, waist, 0))) {
        ++inThings;
        break;
      }
    // Where the runner was never on the ground, as over a gap, the chaser may be in the air as
    // well.
    const bool couldStand =
        std::ranges::any_of(onGround, [&](float z) { return std::abs(z - position.z) < game.currentSpeed() / 60; });
    onAir += couldStand && !Physics::Raycast(position + up * step, -up, 2 * step);
  }
  // Ensures that the shares below rest on enough samples.
  EXPECT_GT(frames, 3000);
  EXPECT_LT(inThings, frames / 50) << "the chaser may brush a corner";
  EXPECT_LT(onAir, frames / 50) << "the chaser may leap from roof to roof";
  EXPECT_EQ(leaps, 0) << "the chaser comes from behind";
}

INSTANTIATE_TEST_SUITE_P(Cities, Chase, testing::Values("Start", "Water", "TeamWork"),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace play
