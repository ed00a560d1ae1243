/*
 * Checks CoinJumpCurve::InvertedSpeed at four points of the jump: 0 at the start, 1 halfway and
 * equal values at both quarters.
 */
#include <gtest/gtest.h>

#include "game/track/coins/coin_jump_curve.h"

namespace play {
namespace {

TEST(CoinJumpCurve, InvertedSpeedPeaksWhereTheArcIsLevel) {
  for (const auto& [along, value] : {std::pair(0.0f, 0.0f), {0.25f, 0.3354f}, {0.5f, 1.0f}, {0.75f, 0.3354f}})
    EXPECT_NEAR(CoinJumpCurve::InvertedSpeed(along), value, 0.001) << along;
}

}  // namespace
}  // namespace play
