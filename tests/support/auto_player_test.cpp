#include "tests/support/auto_player.h"

#include <gtest/gtest.h>

#include "engine/physics/box_collider.h"
#include "game/presentation/runner/character_rendering.h"
#include "game/track/laying/track_controller.h"
#include "game/track/laying/track_piece.h"
#include "tests/game/run/plain_street.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

/// With long frames, the player often swipes for a roll just before the last roll ends. The new roll then begins a
/// frame later.
TEST(AutoPlayer, RollsUnderGatesThatFollowEachOther) {
  constexpr float apart = 138, end = 4000;
  PlainStreet street(220, 15);
  ExpectError("needs a Track above it");  // the plain street has no city
  TrackPiece& piece = MakeObject("piece").Add<TrackPiece>();
  piece.zSize = end + 500;
  TrackController::Instance()->activeTrackPieces = {piece};
  Object& ground = MakeObject("ground", &piece.object());
  ground.tag = "Ground";
  ground.Add<BoxCollider>([&](BoxCollider& box) { box.SetSize({60, 0.1f, 2 * piece.zSize}); });
  for (float z = street.runner().z + 200; z < end; z += apart)
    for (const int lane : {-1, 0, 1}) street.Put("gate", lane, z).SetParent(&piece.object());
  AutoPlayer player;
  while (street.runner().z < end && !street.game().isDead) {
    player.Play();
    street.Frame();
  }
  EXPECT_EQ(street.hits, "") << "at " << street.runner().z;
}

TEST(AutoPlayer, KnowsHowLongARollLasts) {
  const PlainStreet street;
  const CharacterRendering& figure = *CharacterRendering::Instance();
  for (const Clips* clips : {&figure.defaultAnimations.roll, &figure.MineCarRunAnimations.roll})
    for (const Asset<Clip>& clip : *clips) {
      EXPECT_GT(clip->length, PathFinder::Rolls::shortest) << clip->name;
      EXPECT_LT(clip->length, PathFinder::Rolls::longest) << clip->name;
    }
}

}  // namespace
}  // namespace play
