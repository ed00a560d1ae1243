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

/// Sees a stretch of track as a player does: from the boxes on it it works out where the runner can get through, step
/// by step along the track, with his own jumps, rolls and changes of lane, and with all that carries him.
class WayFinder {
 public:
  static constexpr float step = 5;  // along the track
  static int ChangeSteps();         // that a change of lane takes
  /// Seconds that he rolls, and how long that may go on after another move.
  struct Rolls {
    static constexpr float shortest = 0.57f, longest = 0.62f, afterChange = 0.06f, afterJump = 0.18f;
  };
  static constexpr float pause = 0.25f;  // seconds from one swipe to the next, for which a thumb has time
  struct Place;
  /// What one step is worth to a player with a goal of his own, in coins; below 0 for what spoils that goal.
  using Fancy = std::function<float(const Place& from, SwipeDir move, const Place& to)>;
  struct Runner {
    float speed;
    bool jumpsHigh = false;
    bool inCar = false;                             // he can't steer on a descent, and no portal lets him pass
    std::function<bool(int city)> takesPortalTo{};  // he goes round the others
    Fancy fancy{};
    bool goesRound = false;  // what looks too high for a jump, though a perfect one gets over
  };
  /// `room` is how far he stays away from what is before and behind him. Without it he has no eye for coins.
  explicit WayFinder(Runner runner, float room = 0, float pause = 0);

  void AddAllBelow(const Object& object);  // what is active, with its coins and pickups
  void AddCoin(const glm::vec3& coin, float worth = 1);
  std::vector<glm::vec3> Coins() const;  // where they lie

  /// Where the runner is in one step. Change of lane: `change` of the steps that it takes are done.
  struct Place {
    std::int8_t lane = 1, target = 1, change = 0;
    std::int8_t roll = 0;   // steps that he still rolls; below 0: that he may still roll
    std::int8_t rest = 0;   // steps until the next swipe
    float y = 0, rise = 0;  // height and vertical speed
    bool grounded = true;
    bool afloat = false;    // a water board goes along with him
    std::int8_t ride = -1;  // what carries him, by its number
  };
  Place StandIn(int lane, float z) const;  // on the ground there
  /// Looks at all ways from `from` to `to`. False when there is none.
  bool Find(float from, float to, const std::vector<Place>& starts);
  bool HasWay(float from, float to, const Place& start);  // the same for any way, which is found much sooner

  /// Where a wall, a launch pad, a rail jump, a pogo stick or a dash sets him down. He rests until he has seen that.
  struct Landing {
    const char* after;
    float z;
    Place place;
  };
  std::vector<Landing> Landings() const;

  struct Move {
    float z;
    SwipeDir swipe;
  };
  const std::vector<Move>& moves() const { return moves_; }  // of the best way, the last one first
  float reached() const { return reached_; }                 // how far the longest way leads
  std::vector<glm::vec3> LostCoins();                        // that lie on no way to the end; without `room`

  /// Where he runs in a lane without doing anything, however he has got there.
  struct Spot {
    float z;
    Place place;
  };
  std::vector<Spot> Spots(float from, float to) const;  // from the ground of each lane
  float Farthest(const Spot& spot, float to);           // how far he gets from there, up to `to`

 private:
  struct Box {
    glm::vec3 low{0}, high{0};
    float slope = 0;  // of its top, along the track
    enum Kind { Solid, Trips, Funnel, Float, NoJumps, NoChanges, NoMoves, Start } kind = Solid;
    std::int8_t ride = -1;  // that begins in a box of the kind `Start`
    bool ground = false;    // what leads on to it may come close
    float TopAt(float z) const {
      return slope == 0 ? high.y : slope > 0 ? high.y - (high.z - z) * slope : high.y + (z - low.z) * slope;
    }
  };
  /// What takes the runner out of the player's hands up to a place on the track.
  struct Ride {
    const char* name;
    float to;
    std::function<float(float z)> heightAt;
    float fall = 0;                   // his speed downwards at its end
    bool steers = false;              // he can change lanes meanwhile
    bool meets = false;               // he can run into things
    SwipeDir swipe = SwipeDir::None;  // that begins it; else a touch does
  };
  struct Coin {
    glm::vec3 place;
    float worth = 1;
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
  void Add(const Collider& collider);
  void AddTrigger(const Object& thing, Box box);
  std::optional<Ride> RideOf(const Object& thing, const Box& box) const;
  void AddBox(const Box& box);

  const std::vector<Box>& BoxesAt(float z) const;
  std::int8_t Steps(float seconds) const;
  std::optional<Place> Advance(Place place, SwipeDir move, float z) const;
  bool Swipe(Place& place, SwipeDir move, float z) const;  // false when he can't
  bool Fall(Place& place, float z, float& slope) const;    // false when there is no ground
  bool Carry(Place& place, float z) const;
  void Touch(Place& place, float z) const;
  bool LeadsOn(const Place& place, float z, float to, std::vector<std::unordered_set<std::uint64_t>>& tried);
  std::optional<Spot> Settle(Place place, SwipeDir first, SwipeDir inTheAir, float z, float to) const;
  float X(const Place& place) const;
  struct Ground {
    float y, slope;
  };
  std::optional<Ground> GroundAt(const Place& place, float z, float below) const;
  bool Hits(float x, float z, float y, float height, float slope) const;
  const Box* In(Box::Kind kind, const Place& place, float z) const;
  float CoinsAt(const Place& place, float z) const;
  bool Takes(const Place& place, const glm::vec3& coin) const;
  static std::uint64_t KeyOf(const Place& place);
  void TakeMoves();
  void MarkCoins();

  Runner runner_;
  float room_, pause_;
  float gravity_, jump_, highJump_;  // of the game's runner, the jumps as speeds upwards
  int changeSteps_;
  std::vector<Ride> rides_;
  std::unordered_map<int, std::vector<Box>> cells_;  // of 20 along the track: the boxes in it
  std::vector<Coin> coins_;
  std::unordered_map<int, std::vector<int>> coinCells_;  // the same for coins
  std::vector<Layer> layers_;
  std::vector<Move> moves_;
  float from_ = 0, reached_ = 0;
  std::unordered_map<int, std::unordered_map<std::uint64_t, float>> farthest_;  // by the step, then the place …
  float farthestTo_ = 0;                                                        // … up to there
};

}  // namespace play
