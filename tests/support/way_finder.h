#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <optional>
#include <unordered_map>
#include <vector>

#include "game/run/swipe_dir.h"

namespace play {

class Collider;
class Object;

/// Sees a stretch of track as a player does: from the boxes on it it works out where the runner can get through, step
/// by step along the track, with his own jumps, rolls and changes of lane.
class WayFinder {
 public:
  static constexpr float step = 5;       // along the track
  static constexpr int changeSteps = 6;  // that a change of lane takes
  /// Seconds that he rolls, and how long that may go on after another move.
  struct Rolls {
    static constexpr float shortest = 0.57f, longest = 0.74f, afterChange = 0.06f, afterJump = 0.18f;
  };
  static constexpr float pause = 0.25f;  // seconds from one swipe to the next, for which a thumb has time
  /// `room` is how far he stays away from what is before and behind him. Without it he has no eye for coins.
  explicit WayFinder(float speed, float room = 0, float pause = 0) : speed_(speed), room_(room), pause_(pause) {}

  void Add(const Collider& collider);
  void AddAllBelow(const Object& object);  // what is active, and its coins
  void AddCoin(const glm::vec3& coin);

  /// Where the runner is in one step. Change of lane: `change` of the steps that it takes are done.
  struct Place {
    std::int8_t lane = 1, target = 1, change = 0;
    std::int8_t roll = 0;   // steps that he still rolls; below 0: that he may still roll
    std::int8_t rest = 0;   // steps until the next swipe
    float y = 0, rise = 0;  // height and vertical speed
    bool grounded = true;
  };
  Place StandIn(int lane, float z) const;  // on the ground there
  /// Looks at all ways from `from` to `to`. False when there is none.
  bool Find(float from, float to, const std::vector<Place>& starts);

  struct Move {
    float z;
    SwipeDir swipe;
  };
  const std::vector<Move>& moves() const { return moves_; }  // of the best way, the last one first
  float reached() const { return reached_; }                 // how far the longest way leads
  std::vector<glm::vec3> LostCoins();                        // that lie on no way to the end; without `room`

 private:
  struct Box {
    glm::vec3 low{0}, high{0};
    float slope = 0;  // of its top, along the track
    enum Kind { Solid, Trips, NoJumps } kind = Solid;
    bool ground = false;  // what leads on to it may come close
    float TopAt(float z) const {
      return slope == 0 ? high.y : slope > 0 ? high.y - (high.z - z) * slope : high.y + (z - low.z) * slope;
    }
  };
  struct Coin {
    glm::vec3 place;
    bool onAWay = false;
  };
  struct Node {
    Place place;
    float cost = 0;
    int before = -1;  // of the layer before
    SwipeDir move = SwipeDir::None;
    bool leadsOn = false;
  };
  struct Layer {
    std::vector<Node> nodes;                 // each place once, with the best way to it
    std::vector<std::pair<int, int>> steps;  // all from the layer before; without `room`
  };
  void LookAt(float z) const;  // what the next questions are about
  std::optional<Place> Advance(Place place, SwipeDir move, float z) const;
  float X(const Place& place) const;
  struct Ground {
    float y, slope;
  };
  std::optional<Ground> GroundAt(float x, float z, float below) const;
  bool Hits(float x, float z, float y, float height, float slope) const;
  bool IsIn(Box::Kind kind, float x, float z, float y) const;
  float CoinsAt(const Place& place, float z) const;
  bool Takes(const Place& place, const glm::vec3& coin) const;
  static std::uint64_t KeyOf(const Place& place);
  void TakeMoves();
  void MarkCoins();

  float speed_, room_, pause_;
  std::vector<Box> boxes_;
  std::unordered_map<int, std::vector<int>> cells_;  // of 20 along the track: the boxes in it
  std::vector<Coin> coins_;
  std::unordered_map<int, std::vector<int>> coinCells_;  // the same for coins
  mutable std::vector<Box> here_;
  std::vector<Layer> layers_;
  std::vector<Move> moves_;
  float from_ = 0, reached_ = 0;
};

}  // namespace play
