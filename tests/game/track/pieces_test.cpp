#include <gtest/gtest.h>

#include <map>
#include <set>

#include "engine/content/assets.h"
#include "engine/content/scenes.h"
#include "engine/core/text.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/physics/box_collider.h"
#include "engine/physics/physics.h"
#include "game/data/upgrades.h"
#include "game/run/game.h"
#include "game/run/states/flypack.h"
#include "game/run/states/mine_car.h"
#include "game/season/campaigns/collect_upgrade.h"
#include "game/season/pass/battle_pass_pool.h"
#include "game/track/coins/coin_bag.h"
#include "game/track/coins/coin_jump_curve.h"
#include "game/track/coins/coin_line.h"
#include "game/track/laying/fade_show_fade_hide.h"
#include "game/track/laying/track.h"
#include "game/track/laying/track_piece.h"
#include "game/track/obstacles/flag_object.h"
#include "game/track/pickups/spawn_upgrade.h"
#include "tests/game/track/city_stage.h"
#include "tests/game/track/layouts.h"
#include "tests/support/path_finder.h"

namespace play {
namespace {

constexpr float spare = 0.1f;  // seconds of room that a path has to leave before and after each thing

/// A city whose pieces can be examined one by one.
class Pieces : public testing::TestWithParam<std::string> {
 protected:
  /// All speeds and jumps with which a runner may come. Nobody can avoid shoes or a board that lies in the way, but
  /// neither works in the mine.
  std::vector<PathFinder::Runner> Runners() const {
    if (IsMine()) return {{slowest, false, true}, {fastest, false, true}};
    return {{slowest}, {fastest}, {onFastBoard}, {slowest, true}, {fastest, true}, {onFastBoard, true}};
  }
  static std::string Named(const PathFinder::Runner& runner) {
    return Format("at speed {0}{1}", {runner.speed, runner.jumpsHigh ? " with high jumps" : ""});
  }
  /// Finds the paths of a person, who needs time to react, and touches nothing.
  static PathFinder FinderFor(const PathFinder::Runner& runner, const TrackPiece& piece) {
    PathFinder finder(runner, runner.speed * spare, PathFinder::pause);
    finder.AddAllBelow(piece.object());
    return finder;
  }
  /// Whether the runner gets from `from` to `to` in every lane without a swipe.
  bool IsFree(const TrackPiece& piece, float from, float to) const {
    PathFinder finder = FinderFor({slowest, false, IsMine()}, piece);
    return std::ranges::all_of(std::array{0, 1, 2}, [&](int lane) {
      PathFinder::State state = finder.StateOnGround(lane, from);
      state.swipeCooldown = 127;
      return to <= piece.zSize && finder.HasPath(from, to, state);
    });
  }
  bool IsMine() const { return track.City()->order == MineCar::MineCityOrder; }

  CityStage stage{{GetParam()}};
  Track& track = *FindOne<Track>();
  const Game& game = *Game::Instance();
  const float slowest = game.speed.min, fastest = game.speed.max, onFastBoard = game.superSpeed;
};

// ---- what is seen

constexpr float bottomless = -90;

/// Whether this is a part of the street itself. Things that stand on it aren't, nor is anything that only comes up for
/// a runner who has fallen into the water.
bool IsStreet(const TrackPiece& piece, const Component& part) {
  const Object& object = part.object();
  return object.IsBelow(piece.object()) && !object.IsBelow(*piece.object().Child("things")) &&
         !part.GetAbove<FadeShowFadeHide>();
}

/// The height of the floor or water that the runner would meet at this position.
float FloorAt(const TrackPiece& piece, const glm::vec3& position) {
  for (const RayHit& hit : Physics::RaycastAll(position, {0, -1, 0})) {
    const std::string& tag = hit.collider->object().tag;
    if ((tag == "Ground" || tag == "FallIntoWater") && IsStreet(piece, *hit.collider)) return hit.point.y;
  }
  return bottomless;
}

/// The height at which a player sees the street here: that of the highest face below this position.
float FaceAt(const TrackPiece& piece, const glm::vec3& position) {
  const glm::vec2 at(position.x, position.z);
  const auto cross = [](const glm::vec2& a, const glm::vec2& b) { return a.x * b.y - a.y * b.x; };
  float highest = bottomless;
  for (const MeshRenderer* part : piece.GetAllBelow<MeshRenderer>()) {
    const glm::vec3 distance = glm::abs(part->Bounds().center - position), extent = part->Bounds().extent;
    if (distance.x > extent.x || distance.z > extent.z || !IsStreet(piece, *part)) continue;
    const Mesh& mesh = *part->mesh();
    for (std::size_t i = 0; i < mesh.indices.size(); i += 3) {
      std::array<glm::vec3, 3> corner;
      for (std::size_t k = 0; k < 3; ++k)
        corner[k] = part->object().ToWorld(mesh.vertices[mesh.indices[i + k]].position);
      const auto flat = [&](std::size_t k) { return glm::vec2(corner[k].x, corner[k].z) - at; };
      const glm::vec3 weights(cross(flat(1), flat(2)), cross(flat(2), flat(0)), cross(flat(0), flat(1)));
      const float sum = weights.x + weights.y + weights.z;
      if (sum == 0 || weights.x / sum < 0 || weights.y / sum < 0 || weights.z / sum < 0) continue;
      const float height = (weights.x * corner[0].y + weights.y * corner[1].y + weights.z * corner[2].y) / sum;
      if (height <= position.y) highest = std::max(highest, height);
    }
  }
  return highest;
}

/// The tolerance is a little less than 1.2, because planks are this high above the water.
TEST_P(Pieces, ShowWaterWhereNobodyIsCarried) {
  constexpr float tile = 40, onABoard = 17.5f, above = 2, tolerance = 1.1f;
  for (TrackPiece* piece : FindAll<TrackPiece>(true)) {
    if (piece->trackPieceType == TrackPieceType::Jetpack) continue;  // nobody runs there, and vehicles are parked on it
    piece->object().SetPosition(glm::vec3(0));
    for (float z = onABoard; z < piece->zSize; z += tile)
      for (const float x : {-20.0f, 0.0f, 20.0f}) {
        const float floor = FloorAt(*piece, {x, above, z});
        const float seen = FaceAt(*piece, {x, floor + above, z});
        if (std::abs(seen - floor) > tolerance)
          ADD_FAILURE() << piece->object().name << " at " << z << ", x " << x << ": the floor is at " << floor
                        << ", but a player sees it at " << seen;
      }
  }
}

/// If boats or houses reached into an outer lane, the runner would seem to run into them.
TEST_P(Pieces, HaveNothingInTheOuterLanesThatOnlyStandsBesideThem) {
  constexpr float step = 14, edge = 26, above = 2, hips = 9, jumping = 35, tolerance = 4;
  for (TrackPiece* piece : FindAll<TrackPiece>(true)) {
    if (piece->trackPieceType == TrackPieceType::Jetpack) continue;
    piece->object().SetPosition(glm::vec3(0));
    for (float z = step / 2; z < piece->zSize; z += step)
      for (const float x : {-edge, edge}) {
        const float floor = FloorAt(*piece, {x, above, z}), seen = FaceAt(*piece, {x, floor + hips, z});
        if (seen - floor > tolerance)
          ADD_FAILURE() << piece->object().name << " at " << z << ", x " << x << ": something is " << seen - floor
                        << " above the floor";
      }
    for (const MeshRenderer* part : piece->object().Child("street")->GetAllBelow<MeshRenderer>()) {
      const auto isInTheWay = [&](const Vertex& corner) {
        const glm::vec3 position = part->object().ToWorld(corner.position);
        if (std::abs(position.x) > edge || position.y < -above) return false;
        const float height = position.y - FloorAt(*piece, position);
        return height > tolerance && height < jumping;
      };
      if (std::ranges::any_of(part->mesh()->vertices, isInTheWay))
        ADD_FAILURE() << piece->object().name << ": " << part->object().name << " reaches into an outer lane";
    }
  }
}

/// A board saves the runner at a dead end. In the middle lane, the camera would follow right through the wall.
TEST_P(Pieces, HaveDeadEndsOnlyInTheOuterLanes) {
  ForEachLayout([](const TrackPiece& piece, const std::string& name) {
    for (const BoxCollider* box : piece.GetAllBelow<BoxCollider>())
      if (box->object().tag == "HitB1Wall") EXPECT_NE(box->Bounds().center.x, 0) << name;
  });
}

/// In the open lagoon the houses are far away, and a footbridge would begin and end in the water.
TEST_P(Pieces, AreSpannedOnlyByWhatReachesTheHouses) {
  for (const TrackPiece* piece : FindAll<TrackPiece>(true)) {
    const Object& street = *piece->object().Child("street");
    const Object* across = street.Child("across");
    if (!across) continue;
    piece->object().SetPosition(glm::vec3(0));
    float end = 0, house = 1000;  // on the right-hand side
    for (const MeshRenderer* part : across->GetAllBelow<MeshRenderer>(true))
      end = std::max(end, part->Bounds().high().x);
    for (const MeshRenderer* part : street.GetAllBelow<MeshRenderer>())
      if (const float front = part->Bounds().low().x; part->object().name.starts_with("house") && front > 0)
        house = std::min(house, front);
    EXPECT_GT(end, house) << piece->object().name;
  }
}

// ---- paths

/// The runner avoids portals wherever that is possible.
TEST_P(Pieces, HaveAPathThroughFromEachLane) {
  constexpr float runUp = 60;
  Object& street = MakeObject("run-up");
  street.tag = "Ground";
  street.Add<BoxCollider>([](BoxCollider& box) { box.SetSize({60, 1, runUp}); });
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    for (const PathFinder::Runner& runner : Runners()) {
      if (piece.trackPieceType == TrackPieceType::Tutorial && runner.speed > fastest) continue;
      PathFinder finder = FinderFor(runner, piece);
      street.SetPosition({0, finder.StateOnGround(1, 5).y - 0.5f, -runUp / 2});
      finder.AddAllBelow(street);
      for (int lane = 0; lane < 3; ++lane)
        if (!finder.HasPath(5 - runUp, piece.zSize, finder.StateOnGround(lane, 5 - runUp)))
          ADD_FAILURE() << name << " from lane " << lane << " " << Named(runner) << ": nobody gets farther than "
                        << finder.reached();
    }
  });
}

TEST_P(Pieces, SetTheRunnerDownWhereThePathGoesOn) {
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    for (const PathFinder::Runner& runner : Runners()) {
      PathFinder finder = FinderFor(runner, piece);
      for (const auto& [after, z, state] : finder.Landings()) {
        const bool isReadyInTime = z + static_cast<float>(state.swipeCooldown) * PathFinder::step <= piece.zSize;
        if (!isReadyInTime || !finder.HasPath(z, piece.zSize, state))
          ADD_FAILURE() << name << " " << Named(runner) << ": no way in lane " << int{state.lane} << " after " << after
                        << ", which ends at " << z;
      }
    }
  });
}

TEST_P(Pieces, AreFreeWhereAPortalOrAFlightEnds) {
  constexpr float comesOut = 250;
  const float seconds = IsMine() ? 2 : 1.2f;  // in the mine, the runner has to get into the car first
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    using enum TrackPieceType;
    if (piece.trackPieceType == Normal && piece.subscene == 0 && piece.zMinimum <= 0) {
      EXPECT_TRUE(IsFree(piece, comesOut, comesOut + seconds * onFastBoard)) << name;
    } else if (piece.trackPieceType == Jetpack) {
      EXPECT_TRUE(IsFree(piece, 5, piece.zSize)) << name;
    } else if (piece.trackPieceType == Jetpacklanding) {
      EXPECT_TRUE(IsFree(piece, 5, (seconds + 0.3f) * onFastBoard)) << name;  // the fall may begin later
    }
  });
}

/// A revive clears the street up to a line, which may lie between a ramp and the wagons after it. Then the wagons have
/// to go, too.
TEST_P(Pieces, LoseARoofWithTheWayUpToIt) {
  const auto leadsOn = [](const glm::vec3& position) { return bool(Physics::Raycast(position, {0, -1, 0}, 4)); };
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    // Each roof is stored with the position just in front of it, at the roof's height.
    std::vector<std::pair<const BoxCollider*, glm::vec3>> roofs;
    for (const BoxCollider* box : piece.GetAllBelow<BoxCollider>()) {
      const Bounds bounds = box->Bounds();
      const glm::vec3 before(bounds.center.x, bounds.high().y + 1, bounds.low().z - 3);
      if (!box->trigger && box->GetAbove<FlagObject>() && leadsOn(before)) roofs.emplace_back(box, before);
    }
    for (float end = 10; end < piece.zSize && !roofs.empty(); end += 20) {
      piece.DeactivateObstacles(end);
      for (const auto& [roof, before] : roofs)
        if (roof->enabled() && !leadsOn(before))
          ADD_FAILURE() << name << ", cleared up to " << end << ": a wall stands at " << before.z;
      piece.RestoreHiddenObstacles();
    }
  });
}

TEST_P(Pieces, MarkPathsWithTheirCoinsAndPickups) {
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    // Mirrored layouts have the same paths, coins and pickups.
    if (!piece.GetBelow<TrackObject>() || name.find("mirrored") != std::string::npos) return;
    for (const CoinBag* bag : piece.GetAllBelow<CoinBag>())
      for (const SpawnUpgrade* spot : piece.GetAllBelow<SpawnUpgrade>())
        EXPECT_GT(glm::distance(bag->object().position(), spot->object().position()), 15)
            << name << ": the pickup would stick in the coin bag";
    const bool isForShoes = std::ranges::any_of(piece.GetAllBelow<CoinJumpCurve>(), &CoinJumpCurve::superSneakers);
    for (const float speed : {slowest, fastest}) {
      PathFinder finder({speed, isForShoes, IsMine(), [](int) { return true; }});
      finder.AddAllBelow(piece.object());
      for (const BattlePassTrackObj* spot : piece.GetAllBelow<BattlePassTrackObj>())
        finder.AddCoin(spot->object().position());
      for (const CollectUpgrade* spot : piece.GetAllBelow<CollectUpgrade>()) finder.AddCoin(spot->object().position());
      if (!finder.Find(0, piece.zSize,
                       {finder.StateOnGround(0, 5), finder.StateOnGround(1, 5), finder.StateOnGround(2, 5)}))
        continue;
      std::string lost;
      for (const glm::vec3& coin : finder.UnreachableCoins())
        if (const glm::ivec3 at(coin); at.z > 60 && coin.z < piece.zSize)
          lost += Format(" [x {0}, {1} high, at {2}]", {at.x, at.y, at.z});
      if (!lost.empty()) ADD_FAILURE() << name << " at speed " << speed << ": nobody can get" << lost;
    }
  });
}

/// Whether long things on both sides keep the runner from going round this thing. They may end shortly before it.
bool IsBetweenLongThings(const TrackPiece& piece, const Bounds& thing) {
  constexpr float lane = 20, change = 30, minLength = 40;
  const std::vector<BoxCollider*> boxes = piece.GetAllBelow<BoxCollider>();
  return std::ranges::all_of(std::array{-lane, lane}, [&](float side) {
    return std::ranges::any_of(boxes, [&](const BoxCollider* box) {
      const Bounds beside = box->Bounds();
      const float behind = thing.low().z - beside.high().z;
      return box->object().layer != 0 && 2 * beside.extent.z >= minLength && beside.low().z < thing.low().z &&
             behind < change && std::abs(beside.center.x - thing.center.x - side) < lane / 2;
    });
  });
}

/// A swipe during a roll doesn't start another one. So under two things close together, the runner would stand up into
/// the second one, which may be on the next piece.
TEST_P(Pieces, LeadUnderTwoThingsOnlyWithTimeForTwoRolls) {
  constexpr float apart = 160, fromPieceToPiece = 150, body = 15, low = 5;
  constexpr float late = 25000;  // along the run; earlier pieces are laid while the runner is slower
  struct End {
    const TrackPiece& piece;
    float lane, free;  // the distance from this end to the nearest such thing
  };
  std::vector<End> begins, ends;
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    if (piece.trackPieceType == TrackPieceType::Tutorial) return;  // the runner is still slow there
    PathFinder finder({fastest});
    finder.AddAllBelow(piece.object());
    const std::vector<glm::vec3> coins = finder.Coins();
    std::map<float, std::set<float>> lanes;  // by the lane's x: where the runner has to roll, or is led by coins
    for (const BoxCollider* box : piece.GetAllBelow<BoxCollider>()) {
      const Bounds bounds = box->Bounds();
      const auto hangsOver = [&](const glm::vec3& coin) {
        const glm::vec3 distance = glm::abs(coin - bounds.center);
        const float above = bounds.low().y - coin.y;
        return distance.x < bounds.extent.x && distance.z < body && above > 0 && above < body;
      };
      const float room = bounds.low().y - box->object().parent()->position().y;  // below the thing; a hurdle has none
      if (box->object().tag == "HitBarrier" && room > low &&
          (std::ranges::any_of(coins, hangsOver) || IsBetweenLongThings(piece, bounds)))
        lanes[bounds.center.x].insert(std::round(bounds.center.z));
    }
    for (const auto& [x, places] : lanes) {
      float before = -apart;
      for (const float z : places) {
        EXPECT_GE(z - before, apart) << name << ": in the lane at " << x << " the next one stands at " << z;
        before = z;
      }
      if (piece.zMaximum <= late) continue;
      begins.push_back({piece, x, *places.begin()});
      ends.push_back({piece, x, piece.zSize - *places.rbegin()});
    }
  });
  for (const End& end : ends)
    for (const End& begin : begins)
      if (&end.piece != &begin.piece && end.piece.subscene == begin.piece.subscene && end.lane == begin.lane)
        EXPECT_GE(end.free + begin.free, fromPieceToPiece)
            << "from " << end.piece.object().name << " to " << begin.piece.object().name << " in the lane at "
            << end.lane;
}

/// Coins that lie flat all play the same note. At most six of them may follow each other, as where an arc ends.
TEST_P(Pieces, HaveNoRowOfCoinsOnOneNote) {
  ForEachLayout([](TrackPiece& piece, const std::string& name) {
    for (const CoinLine* line : piece.GetAllBelow<CoinLine>()) {
      const glm::vec3 start = line->object().position();
      const bool isAtRest = start.y == 0 || start.y == -40 || start.y == 29;
      if (isAtRest && line->length > 6 * line->coinSpacing)
        ADD_FAILURE() << name << " at " << start.z << ": " << line->length / line->coinSpacing << " coins";
    }
  });
}

TEST_P(Pieces, ExistForAllThatCanBeDue) {
  const auto seconds = [](PropType type) { return std::ranges::max(Upgrades::upgrades().at(type).durations); };
  const Flypack& flight = *Flypack::Instance();
  const float longestFlight =
      std::max((seconds(PropType::flypack) + flight.flyAheadDuration) * flight.speedup * Game::Instance()->speed.max,
               seconds(PropType::headstart2000) * stage.player().GetPowerupSpeed(PropType::headstart2000));
  std::set<int> portals;
  for (SubScene& sub : track.City()->subScenes) {
    using enum TrackPieceType;
    float flown = 0;
    for (const Ref<TrackPiece>& piece : sub.trackPieces[Jetpack]) flown += piece->zSize;
    EXPECT_GE(flown, sub.allowFlypack ? longestFlight : 0) << "part " << sub.order;
    EXPECT_GE(sub.trackPieces[Jetpacklanding].size(), sub.allowFlypack ? 2 : 0) << "part " << sub.order;
    EXPECT_EQ(sub.trackPieces[Chest].empty(), IsMine()) << "part " << sub.order;
    if (!sub.allowCityEnd) continue;
    for (const Ref<TrackPiece>& piece : sub.trackPieces[CityTransition]) {
      portals.insert(piece->nextCityOrder);
      if (IsMine()) {
        EXPECT_GT(piece->zSize, track.aheadDistance + 60) << "The next city would begin too late.";
      }
    }
  }
  const bool isCity = std::ranges::count(CityStage::All(), GetParam()) > 0;
  std::set<int> others;
  for (const std::string& other : CityStage::All())
    if (isCity && other != GetParam()) others.insert(Load<City>("City/" + other)->order);
  EXPECT_EQ(portals, others);
}

INSTANTIATE_TEST_SUITE_P(Cities, Pieces, testing::ValuesIn(CityStage::All()),
                         [](const auto& info) { return info.param; });
INSTANTIATE_TEST_SUITE_P(Worlds, Pieces, testing::ValuesIn(CityStage::Worlds()),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace play
