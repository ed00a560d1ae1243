#pragma once

#include <cstdint>
#include <functional>
#include <glm/vec3.hpp>
#include <optional>
#include <unordered_map>
#include <unordered_set>
#include <vector>

#include "game/run/swipe_dir.h"

namespace play {

class Collider;
class Object;

/// Finds the runner's path along a stretch of track, as a player would. From the boxes on the track it works out, step
/// by step, where the runner can get through with jumps, rolls and changes of lane, and with everything that carries
/// the runner.
class PathFinder {
 public:
  static constexpr float step = 5;  // the length of a step along the track
  static int ChangeSteps();         // how many steps a change of lane takes
  /// How many seconds a roll lasts, and how long it may go on after another move.
  struct Rolls {
    static constexpr float shortest = 0.57f, longest = 0.62f, afterChange = 0.06f, afterJump = 0.18f;
  };
  static constexpr float pause = 0.25f;  // the seconds that a thumb needs between two swipes
  struct State;
  /// The value of a step, in coins, for a player with a special goal. Negative if the step spoils that goal.
  using StepValue = std::function<float(const State& from, SwipeDir move, const State& to)>;
  struct Runner {
    float speed;
    bool jumpsHigh = false;
    bool inCar = false;                             // can't steer on a descent, and can't avoid a portal
    std::function<bool(int city)> takesPortalTo{};  // the runner goes around other portals
    StepValue stepValue{};
    bool goesRound = false;  // goes around things that only a perfect jump would clear
  };
  /// `clearance` is the distance that the runner keeps from obstacles ahead and behind. If it is 0, the runner ignores
  /// coins. `pause` is the minimum time between two swipes, in seconds.
  explicit PathFinder(Runner runner, float clearance = 0, float pause = 0);

  void AddAllBelow(const Object& object);  // all active things there, with coins and pickups
  void AddCoin(const glm::vec3& coin, float worth = 1);
  std::vector<glm::vec3> Coins() const;  // the positions of all coins

  /// The runner's state at one step. `change`: how many steps of a change of lane are done.
  struct State {
    std::int8_t lane = 1, target = 1, change = 0;
    std::int8_t roll = 0;  // steps for which the runner surely still rolls; below 0: the roll may be over, or not
    std::int8_t swipeCooldown = 0;  // steps until the next swipe is possible
    float y = 0, verticalSpeed = 0;
    bool grounded = true;
    bool afloat = false;    // the runner is on a moving water board
    std::int8_t ride = -1;  // the index of the ride that carries the runner; -1: none
  };
  State StateOnGround(int lane, float z) const;
  /// Finds the best of all paths from `from` to `to`. Returns false if there is none.
  bool Find(float from, float to, const std::vector<State>& starts);
  bool HasPath(float from, float to, const State& start);  // only whether there is a path; much faster

  /// Where a wall, a launch pad, a rail jump, a pogo stick or a dash sets the runner down. `state` includes the time
  /// that a player needs to notice that, before the next swipe.
  struct Landing {
    const char* after;
    float z;
    State state;
  };
  std::vector<Landing> Landings() const;

  struct Move {
    float z;
    SwipeDir swipe;
  };
  const std::vector<Move>& moves() const { return moves_; }  // the moves of the best path, the last one first
  float reached() const { return reached_; }                 // how far the longest path leads
  std::vector<glm::vec3> UnreachableCoins();  // coins that are on no path to the end; needs a `clearance` of 0

  /// A point at which the runner runs straight on in a lane, however the runner has got there.
  struct Spot {
    float z;
    State state;
  };
  std::vector<Spot> Spots(float from, float to) const;  // all that can be reached from the ground of each lane
  float Farthest(const Spot& spot, float to);           // how far the runner can get from there, up to `to`

 private:
  struct Box {
    glm::vec3 low{0}, high{0};
    float slope = 0;  // of its top, along the track
    enum Kind { Solid, Trips, Funnel, Float, NoJumps, NoChanges, NoMoves, Start } kind = Solid;
    std::int8_t ride = -1;  // for the kind `Start`: the index of the ride that begins in this box
    bool ground = false;    // the runner can run onto it, so it needs no `clearance` around it
    float TopAt(float z) const {
      return slope == 0 ? high.y : slope > 0 ? high.y - (high.z - z) * slope : high.y + (z - low.z) * slope;
    }
  };
  /// Something that carries the runner along the track, up to `to`.
  struct Ride {
    const char* name;
    float to;
    std::function<float(float z)> heightAt;
    float fall = 0;                   // the runner's downward speed at the end
    bool steers = false;              // the runner can change lanes meanwhile
    bool collides = false;            // the runner can run into things meanwhile
    SwipeDir swipe = SwipeDir::None;  // begins the ride; None: touching the start is enough
  };
  struct Coin {
    glm::vec3 position;
    float worth = 1;
    bool reachable = false;
  };
  struct Node {
    State state;
    float cost = 0;
    int parent = -1;  // the node before, as an index into the layer before
    SwipeDir move = SwipeDir::None;
    bool leadsToEnd = false;
  };
  struct Layer {
    std::vector<Node> nodes;                 // each state once, with the best path to it
    std::vector<std::pair<int, int>> steps;  // all steps from the layer before; only noted if `clearance` is 0
  };
  void Add(const Collider& collider);
  void AddTrigger(const Object& thing, Box box);
  std::optional<Ride> RideOf(const Object& thing, const Box& box) const;
  void AddBox(const Box& box);

  const std::vector<Box>& BoxesAt(float z) const;
  std::int8_t Steps(float seconds) const;
  std::optional<State> Advance(State state, SwipeDir move, float z) const;
  bool Swipe(State& state, SwipeDir move, float z) const;  // false if the swipe isn't possible
  bool Fall(State& state, float z, float& slope) const;    // false if the runner has fallen into a gap
  bool Carry(State& state, float z) const;
  void Touch(State& state, float z) const;
  bool LeadsOn(const State& state, float z, float to, std::vector<std::unordered_set<std::uint64_t>>& tried);
  std::optional<Spot> Settle(State state, SwipeDir first, SwipeDir inTheAir, float z, float to) const;
  float X(const State& state) const;
  struct Ground {
    float y, slope;
  };
  std::optional<Ground> GroundAt(const State& state, float z, float below) const;
  bool Hits(float x, float z, float y, float height, float slope) const;
  const Box* In(Box::Kind kind, const State& state, float z) const;
  float CoinsAt(const State& state, float z) const;
  bool Collects(const State& state, const glm::vec3& coin) const;
  static std::uint64_t KeyOf(const State& state);
  void TakeMoves();
  void MarkCoins();

  Runner runner_;
  float clearance_, pause_;
  float gravity_, jump_, highJump_;  // of the game's runner; the jumps are upward speeds
  int changeSteps_;
  std::vector<Ride> rides_;
  std::unordered_map<int, std::vector<Box>> cells_;  // the boxes in each 20 units of the track
  std::vector<Coin> coins_;
  std::unordered_map<int, std::vector<int>> coinCells_;  // the coins in each step of the track
  std::vector<Layer> layers_;
  std::vector<Move> moves_;
  float from_ = 0, reached_ = 0;
  std::unordered_map<int, std::unordered_map<std::uint64_t, float>> farthest_;  // known results of Farthest …
  float farthestTo_ = 0;                                                        // … for this `to`
};

}  // namespace play
