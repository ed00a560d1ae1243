/*
 * Examines the track pieces of the loaded cities as they are, without letting a frame pass. One
 * test reduces each piece to a set of names, its kinds, and compares the totals with a fixed list,
 * so that a kind which no piece offers any more is noticed. The other two measure bounds: the room
 * after a dead end, and the height of things that could block the camera. A new kind that cities
 * depend on has to be added to the list and, if it is a variant, to KindsOn() as well.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/content/settings.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh_renderer.h"
#include "game/track/coins/coin_jump_curve.h"
#include "game/track/coins/coin_line.h"
#include "game/track/obstacles/flag_object.h"
#include "game/track/obstacles/moving_train.h"
#include "game/track/obstacles/tunnel.h"
#include "tests/game/track/city_stage.h"

namespace play {
namespace {

/// Everything that a run can handle and that some city needs. No city needs VisibleObject, SuperChestPickup and the two
/// Transition types.
constexpr const char* kinds[] = {
    // components
    "BattlePassTrackObj", "BoundJumpCoins", "BoundJumpPickup", "CoinBag", "CoinJumpCurve", "CoinLine",
    "CoinMagnetPickup", "CoinPlaceholder", "DoubleScoreMultiplierPickup", "FadeShowFadeHide", "FlagObject",
    "FlypackPickup", "GemPickup", "HelmetPickup", "KickedInFly", "MineBlackCatController", "MineBoundJumpPickUp",
    "MineCarExitPickUp", "MineCarPickUP", "MovingAnimal", "MovingCoin", "MovingOCrocodile", "MovingTrain", "RaftPickup",
    "RandomizerHold", "RandomizerOne", "RandomizerTarget", "SelectorOffset", "SpawnUpgrade", "SpringJumpPickup",
    "SuperShoesPickup", "TransltionPickup", "TriggerOAnimation", "TriggerOMoveOCrocodile", "Wall", "WaterBoard",
    // tags and names of colliders
    "FallIntoWater", "HitB1Wall", "HitBarrier", "HitBus", "HitCar", "HitFlowerBed", "HitLeftBoundSide", "HitMovingBus",
    "HitMovingCar", "HitMovingTrain", "HitRightBoundSide", "HitTrain", "JumpBarrier", "JumpHighBarrier", "Lomtra",
    "OneWay", "RollBarrier", "Speedup", "Station", "Underpass", "bush", "lightSignal", "powerbox",
    // types of pieces and of tunnels
    "Chest", "CityTransition", "Jetpack", "Jetpacklanding", "Normal", "SubsceneTransition", "Tutorial", "CitytoSewer",
    "Downstair", "SewertoCity", "Tunnel", "Upstair",
    // variants
    "a train that brakes", "a train that crosses", "a high coin line", "an arc for shoes", "a piece that comes once",
    "something on HitBounceOnly"};

// Gathers the names under which a piece counts: its own type, the type of each component, tags and
// names of colliders, and the variants. As it is a set, a piece with five cars still counts once
// for cars.
std::set<std::string> KindsOn(const TrackPiece& piece) {
  std::set<std::string> found{ToString(piece.trackPieceType)};
  const auto addIf = [&](bool isThere, const char* kind) {
    if (isThere) found.insert(kind);
  };
  addIf(piece.changeCityOnce, "a piece that comes once");
  for (const Component* part : piece.GetAllBelow<Component>(true)) {
    const Object& thing = part->object();
    const auto* tunnel = dynamic_cast<const Tunnel*>(part);
    // A tunnel is entered by its tunnel type instead of its class, so "Tunnel" in the list means
    // that one type and not just any tunnel.
    found.emplace(tunnel ? ToString(tunnel->type) : std::string(part->GetComponentType().name));
    if (dynamic_cast<const Collider*>(part)) {
      // Both are entered because the list names some colliders by tag and others by object name.
      found.insert({thing.tag, thing.name});
      addIf(thing.layer == LayerNumber("HitBounceOnly"), "something on HitBounceOnly");
    } else if (const auto* train = dynamic_cast<const MovingTrain*>(part)) {
      addIf(train->type == TrainType::Across, "a train that crosses");
      // Only a train that runs along the track counts as braking. One that crosses is a kind of
      // its own, whatever its `willStop` says.
      addIf(train->type == TrainType::Along && train->willStop, "a train that brakes");
    } else if (const auto* line = dynamic_cast<const CoinLine*>(part)) {
      // The height is taken relative to the piece, so it does not matter where the piece lies at
      // the moment.
      addIf(thing.position().y - piece.object().position().y > line->topLevelHight, "a high coin line");
    } else if (const auto* arc = dynamic_cast<const CoinJumpCurve*>(part)) {
      addIf(arc->superSneakers, "an arc for shoes");
    }
  }
  return found;
}

TEST(Kinds, AreAllLaidInSomeCity) {
  CityStage stage;
  // Number of pieces for each kind, not number of things.
  std::map<std::string, int> pieces;
  // A piece with probability 0 is left out, so a kind that occurs only on such pieces is reported
  // as missing.
  for (const TrackPiece* piece : FindAll<TrackPiece>(true))
    if (piece->probability > 0)
      for (const std::string& kind : KindsOn(*piece)) ++pieces[kind];
  // The index operator enters 0 for an unknown kind, so a missing one fails here by name and the
  // loop goes on to the next.
  for (const char* kind : kinds) EXPECT_GT(pieces[kind], 0) << "No city lays " << kind;
  for (const char* counted : {"HitCar", "HitBus", "HitMovingTrain", "bush", "lightSignal"})
    EXPECT_GE(pieces[counted], 10) << "Missions count " << counted;
  // Exactly one piece may have it, so both a second one and its loss fail here.
  EXPECT_EQ(pieces["MineBlackCatController"], 1) << "The mine car knows only one.";
}

/// A board or a revive puts the runner there, in the middle lane. With a board, the obstacles ahead vanish only a
/// moment later, and the runner must not reach any of them before that.
TEST(Kinds, ADeadEndHasACheckPointAfterItWithRoomToRun) {
  // `room` is the free distance needed after the check point. `lane` is half the width of a lane:
  // a body whose centre is less than 10 from the middle stands in the middle lane.
  constexpr float room = 40, lane = 10;
  CityStage stage;
  for (const TrackPiece* piece : FindAll<TrackPiece>(true)) {
    const std::vector<Collider*> colliders = piece->GetAllBelow<Collider>(true);
    for (const Collider* deadEnd : colliders) {
      if (deadEnd->object().tag != "HitB1Wall") continue;
      // The search begins 10 units behind the far side of the dead end, not at the wall itself.
      const auto checkPoint = piece->GetNextCheckPoint(deadEnd->Bounds().high().z + 10);
      ASSERT_TRUE(checkPoint) << deadEnd->Path();
      for (const Collider* other : colliders) {
        const Bounds body = other->Bounds();
        // The body must overlap the stretch from the check point to 40 units after it. With a
        // check point at 500, a body from 530 to 560 is in the way, while one that ends at 500 or
        // begins at 540 is not. Layer 0 does not count.
        const bool isInTheWay = other->object().layer != 0 && std::abs(body.center.x) < lane &&
                                body.high().z > checkPoint->Z && body.low().z < checkPoint->Z + room;
        EXPECT_FALSE(isInTheWay) << other->Path();
      }
    }
  }
}

/// When the runner changes to the lane behind such a thing, the camera goes through it.
TEST(Kinds, ThingsAsHighAsTheCameraDissolveInFrontOfIt) {
  // A part must dissolve if its top is more than 36 - 4 = 32 units above the position of its
  // thing: a top at 33 needs the shader, one at 32 does not.
  constexpr float camera = 36, margin = 4;
  CityStage stage;
  for (const FlagObject* thing : FindAll<FlagObject>(true))
    for (const MeshRenderer* part : thing->GetAllBelow<MeshRenderer>(true))
      if (part->Bounds().high().y > thing->object().position().y + camera - margin)
        EXPECT_EQ(part->material()->shaderName(), "Overhead") << part->object().Path();
}

}  // namespace
}  // namespace play
