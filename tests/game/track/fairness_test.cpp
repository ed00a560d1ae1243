// These tests check that whoever crashes has seen it coming, and could have avoided it.
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <iostream>
#include <map>
#include <set>

#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/physics/box_collider.h"
#include "game/run/game.h"
#include "game/run/states/mine_car.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track.h"
#include "game/track/laying/track_piece.h"
#include "game/track/obstacles/moving_o.h"
#include "tests/game/track/city_stage.h"
#include "tests/game/track/layouts.h"
#include "tests/support/environment.h"
#include "tests/support/path_finder.h"
#include "tests/support/visibility_checker.h"

namespace play {
namespace {

constexpr float step = PathFinder::step;

/// Whether to print the figures of all layouts and things: TABLE=1 build/play/tests --gtest_filter='*Fairness*'
bool WantsTable() { return EnvironmentNumber("TABLE", 0) != 0; }

class Fairness : public testing::TestWithParam<std::string> {
 protected:
  /// Finds the paths of a player who trusts the shapes and colours of things. `spare` is the time that the player
  /// leaves before and after a thing, in seconds.
  PathFinder FinderFor(float speed, const TrackPiece& piece, float spare) const {
    const bool inCar = track.City()->order == MineCar::MineCityOrder;
    PathFinder finder({.speed = speed, .inCar = inCar, .takesPortalTo = [](int) { return true; }, .goesRound = true},
                      speed * spare);
    finder.AddAllBelow(piece.object());
    return finder;
  }
  CityStage stage{{GetParam()}};
  Track& track = *FindOne<Track>();
  const SpeedInfo& run = Game::Instance()->speed;
  const std::array<float, 3> speeds{run.min, (run.min + run.max) / 2, run.max};
};

// ---- ways out

/// A lane without a way out: the runner gets from `from` to `to`, but not past `to`.
struct DeadEnd {
  int lane = 0;
  float from = 0, to = 0;
};

DeadEnd LongestDeadEnd(PathFinder& finder, float length) {
  DeadEnd longest;
  for (const PathFinder::Spot& spot : finder.Spots(5, length))
    if (const float end = finder.Farthest(spot, length); end < length && end - spot.z > longest.to - longest.from)
      longest = {spot.state.lane, spot.z, end};
  return longest;
}

TEST_P(Fairness, NobodyIsLostLongBeforeTheCrash) {
  constexpr float maxSeconds = 0.8f;
  std::multimap<float, std::string, std::greater<>> table;
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    for (const float speed : speeds)
      for (const float spare : {0.0f, 0.1f}) {
        PathFinder finder = FinderFor(speed, piece, spare);
        const auto [lane, from, to] = LongestDeadEnd(finder, piece.zSize);
        const float lost = (to - from) / speed;
        const std::string where =
            Format("{0} at speed {1}: in lane {2} from {3} to {4}", {name, speed, lane, from, to});
        if (lost > maxSeconds) ADD_FAILURE() << where << " the runner is lost for " << lost << " s";
        table.emplace(lost, where);
      }
  });
  if (WantsTable())
    for (const auto& [lost, where] : table) std::cout << Format("{0:0.00} s ", {lost}) << where << "\n";
}

// ---- sight

/// What stands on a piece, each thing once.
std::vector<Object*> ThingsOn(const TrackPiece& piece) {
  std::vector<Object*> things;
  const Object* all = piece.object().Child("things");
  if (all && all->Get<RandomizerOne>())
    for (Object* layout : all->children())
      if (layout->active()) all = layout;
  if (all)
    for (Object* thing : all->children())
      if (thing->active()) things.push_back(thing);
  return things;
}

/// The bounds of all boxes that the runner can run into.
Bounds SolidBounds(const Object& thing) {
  Bounds body;
  for (const BoxCollider* box : thing.GetAllBelow<BoxCollider>())
    if (box->object().layer != 0) body.Grow(box->Bounds());
  return body;
}

/// A thing that the runner hits by simply running on in this lane.
class Danger {
 public:
  Danger(const Object& thing, int lane, PathFinder& finder, const std::vector<PathFinder::Spot>& spots)
      : lane(lane), thing_(thing), finder_(finder), spots_(spots), front_(SolidBounds(thing).low().z) {
    for (const PathFinder::Spot& spot : spots)
      if (spot.state.lane == lane && std::abs(spot.z - (front_ - 15)) <= step / 2 && Crashes(spot)) first_ = spot;
  }
  explicit operator bool() const { return first_.z > 0; }

  /// Where the last swipe that avoids the crash has to come, or where the runner gets into this lane.
  float TooLate() const {
    PathFinder::Spot now = first_;
    for (;;) {
      const PathFinder::Spot* before = Before(now);
      if (!before || finder_.Farthest(now, front_ + 10) >= front_ + 10) return now.z;
      now = *before;
    }
  }

  /// How long the thing is in sight before the runner reaches `until` in this lane. Where nobody can run in this lane,
  /// the runner may come from another one, even in a jump.
  float SecondsInSight(float until, float speed, const VisibilityChecker& lookout) const {
    constexpr float enough = 1.5f, fraction = 0.25f, jump = 50;
    const float x = 20 * static_cast<float>(lane - 1);
    MovingO* moving = thing_.GetBelow<MovingO>();
    if (moving) moving->OnActivate();
    int steps = 0;
    for (float z = until;
         z > front_ - VisibilityChecker::maxDistance && static_cast<float>(steps) * step < enough * speed; z -= step) {
      const auto isSeenFrom = [&](const glm::vec3& runner) {
        Character::Instance()->object().SetPosition(runner);
        if (moving) moving->Step();
        return lookout.VisibleShare(thing_, runner) >= fraction;
      };
      bool isSeen = z < 5 && isSeenFrom({x, 0, z}), runsHere = false;
      for (const PathFinder::Spot& spot : spots_)
        if (spot.state.lane == lane && std::abs(spot.z - z) <= step / 2)
          runsHere = true, isSeen = isSeen || isSeenFrom({x, spot.state.y, z});
      for (const PathFinder::Spot& spot : spots_)
        if (!runsHere && !isSeen && std::abs(spot.z - z) <= jump)
          isSeen = isSeenFrom({20 * (spot.state.lane - 1), spot.state.y, z});
      steps += isSeen;
    }
    if (moving) moving->OnDeactivate();
    return static_cast<float>(steps) * step / speed;
  }

  const int lane;

 private:
  bool Crashes(PathFinder::Spot spot) const {
    spot.state.swipeCooldown = 127;
    return !finder_.HasPath(spot.z, front_ + 10, spot.state);
  }
  const PathFinder::Spot* Before(const PathFinder::Spot& now) const {
    constexpr float steepest = 5;
    for (const PathFinder::Spot& spot : spots_)
      if (spot.state.lane == lane && std::abs(spot.z - (now.z - step)) <= step / 2 &&
          std::abs(spot.state.y - now.state.y) <= steepest)
        return &spot;
    return nullptr;
  }
  const Object& thing_;
  PathFinder& finder_;
  const std::vector<PathFinder::Spot>& spots_;
  float front_;
  PathFinder::Spot first_{};
};

TEST_P(Fairness, EachDangerIsSeenInTime) {
  constexpr float minSeconds = 0.5f, minSecondsIfItMoves = 0.75f;  // seconds
  struct Shortest {
    float seconds = 9;
    std::string where;
  };
  std::map<std::string, std::map<float, Shortest>> table;  // by kind and speed
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    for (const float speed : speeds) {
      PathFinder finder = FinderFor(speed, piece, 0);
      const std::vector<PathFinder::Spot> spots = finder.Spots(5, piece.zSize);
      const VisibilityChecker lookout(piece.object(), finder.Coins(), -track.City()->distort.y);
      for (const Object* thing : ThingsOn(piece)) {
        const Bounds body = SolidBounds(*thing);
        for (int lane = 0; lane < 3 && !body.empty(); ++lane) {
          if (std::abs(body.center.x - 20 * static_cast<float>(lane - 1)) > body.extent.x) continue;
          const Danger danger(*thing, lane, finder, spots);
          if (!danger) continue;
          const float late = danger.TooLate(), seconds = danger.SecondsInSight(late, speed, lookout);
          const std::string where = Format("{0}, lane {1}, at {2}, too late at {3}", {name, lane, body.low().z, late});
          Shortest& shortest = table[thing->name.substr(0, thing->name.find_first_of("0123456789"))][speed];
          if (seconds < shortest.seconds) shortest = {seconds, where};
          if (seconds < (thing->GetBelow<MovingO>() ? minSecondsIfItMoves : minSeconds))
            ADD_FAILURE() << thing->name << " of " << where << ": seen for " << seconds << " s at speed " << speed;
        }
      }
    }
  });
  if (WantsTable())
    for (const auto& [kind, times] : table)
      for (const auto& [speed, shortest] : times)
        std::cout << Format("{0} at {1}: {2:0.00} s {3}\n", {kind, speed, shortest.seconds, shortest.where});
}

// ---- late in a run

/// Even a player who swipes as little as possible has to swipe this often.
TEST_P(Fairness, LateInARunNobodyCanRest) {
  constexpr float spare = 0.1f, late = 25000, maxPause = 0.65f;  // seconds between two moves
  const float speed = run.max;
  ForEachLayout([&](TrackPiece& piece, const std::string& name) {
    if (piece.zMinimum < late) return;
    PathFinder finder({.speed = speed, .inCar = track.City()->order == MineCar::MineCityOrder}, speed * spare,
                      PathFinder::pause);
    finder.AddAllBelow(piece.object());
    ASSERT_TRUE(finder.Find(5, piece.zSize,
                            {finder.StateOnGround(0, 5), finder.StateOnGround(1, 5), finder.StateOnGround(2, 5)}))
        << name;
    std::set<SwipeDir> kinds;
    for (const auto& [z, swipe] : finder.moves()) kinds.insert(swipe == SwipeDir::Left ? SwipeDir::Right : swipe);
    const float pause = piece.zSize / speed / static_cast<float>(finder.moves().size());
    EXPECT_GE(kinds.size(), 2) << name;
    EXPECT_LE(pause, maxPause) << name;
    if (WantsTable()) std::cout << Format("a move in {0:0.00} s: {1}\n", {pause, name});
  });
}

INSTANTIATE_TEST_SUITE_P(Cities, Fairness, testing::ValuesIn(CityStage::All()),
                         [](const auto& info) { return info.param; });
INSTANTIATE_TEST_SUITE_P(Worlds, Fairness, testing::ValuesIn(CityStage::Worlds()),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace play
