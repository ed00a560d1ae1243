/*
 * Searches for swipes that bring the runner along a track without a hit, in a simplified model of
 * the game that moves in fixed steps along z. Colliders and coins are first sorted into cells by
 * z. Advance then makes one step from a state and a swipe, and the searches build on it: HasPath
 * goes depth first, Find goes layer by layer and keeps the cheapest way to each state, and Spots
 * and Farthest explore where the runner can be and how far it gets. States with the same KeyOf
 * count as one, which keeps the searches small. Everything on the track has to be added before a
 * search.
 */
#include "tests/support/path_finder.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <map>
#include <span>
#include <utility>

#include "engine/core/object.h"
#include "engine/physics/box_collider.h"
#include "game/run/runner/character.h"
#include "game/run/runner/oblique_motion.h"
#include "game/run/states/running.h"
#include "game/run/states/speed_up.h"
#include "game/run/states/spring_jump.h"
#include "game/track/coins/bound_jump_coins.h"
#include "game/track/coins/coin.h"
#include "game/track/coins/coin_jump_curve.h"
#include "game/track/coins/coin_line.h"
#include "game/track/coins/coin_placeholder.h"
#include "game/track/laying/track_piece.h"
#include "game/track/obstacles/tunnel.h"
#include "game/track/obstacles/wall.h"
#include "game/track/pickups/pickups.h"
#include "game/track/pickups/spawn_upgrade.h"
#include "game/track/powerups/water_board.h"

namespace play {

namespace {

// The runner's body, with a little room to spare.
constexpr float halfWidth = 3.8f, halfDepth = 4;
constexpr float standingHeight = 14.2f, rollingHeight = 9.8f;
constexpr float climb = 1;      // a rise that doesn't stop the runner
constexpr float foothold = 15;  // the runner can't stand on shorter things
constexpr float deepest = -100;
constexpr float cell = 20;
constexpr float floatLength = 22;  // of a water board
constexpr float prize = 15;        // what a pickup or a ride is worth, in coins
// None comes first on purpose: HasPath tries to run straight on before it swipes, and Find keeps
// the earlier of two moves that cost the same.
constexpr SwipeDir allMoves[] = {SwipeDir::None, SwipeDir::Left, SwipeDir::Right, SwipeDir::Up, SwipeDir::Down};

// Rounds down rather than toward zero, so that places before the origin get cells of their own:
// with a length of 20, z = -5 is in cell -1 and z = 5 in cell 0.
int CellOf(float z, float length) { return static_cast<int>(std::floor(z / length)); }

// Adds up the way in slices of 0.01 seconds. The extra speed is full during the first phase and
// then follows the curve, which is read at the share of the whole duration that has passed.
float DashLength(float speed) {
  const SpeedUp& dash = *SpeedUp::Instance();
  constexpr float timeStep = 0.01f;
  float length = 0;
  for (float time = 0; time < dash.totalDuration; time += timeStep) {
    const float factor = time < dash.speedupAheadDuration ? 1 : dash.speedCurve(time / dash.totalDuration);
    length += (speed + factor * dash.maxSpeed) * timeStep;
  }
  return length;
}

}  // namespace

PathFinder::PathFinder(Runner runner, float clearance, float pause)
    : runner_(std::move(runner)), clearance_(clearance), pause_(pause) {
  const Character& real = *Character::Instance();
  gravity_ = real.gravity;
  jump_ = real.CalculateJumpVerticalSpeed();
  highJump_ = real.CalculateJumpVerticalSpeed(real.jumpHeightSuperShoes);
  changeSteps_ = ChangeSteps();
}

// ---- the things on the track

void PathFinder::AddAllBelow(const Object& object) {
  for (const Collider* collider : object.GetAllBelow<Collider>()) Add(*collider);
  for (const SpawnUpgrade* spot : object.GetAllBelow<SpawnUpgrade>()) AddCoin(spot->object().position());
  for (const CoinPlaceholder* coin : object.GetAllBelow<CoinPlaceholder>()) AddCoin(coin->object().position());
  for (const CoinLine* line : object.GetAllBelow<CoinLine>())
    for (float distance = 0; distance < line->length; distance += line->coinSpacing)
      AddCoin(line->object().position() + line->object().forward() * distance);
  for (const CoinJumpCurve* arc : object.GetAllBelow<CoinJumpCurve>()) {
    // The length of a jump depends on the speed, so these coins are placed for `runner_.speed` and
    // a finder serves one speed only.
    const float length = Character::Instance()->JumpLength(runner_.speed, arc->JumpHeight());
    for (float distance = length * arc->beginRatio; distance < length * arc->endRatio; distance += arc->coinSpacing)
      AddCoin(arc->CalcJumpCurve(distance / length, runner_.speed));
  }
  for (const BoundJumpCoins* arc : object.GetAllBelow<BoundJumpCoins>())
    for (int row = arc->startRowPosition; row <= arc->endRowPosition; ++row) {
      const float progress = static_cast<float>(row) / static_cast<float>(arc->rows);
      AddCoin(arc->object().position() +
              glm::vec3(0, ObliqueMotion::CalcHeight(progress) * arc->jumpHeight, progress * arc->jumpDistance));
    }
}

void PathFinder::Add(const Collider& collider) {
  if (!dynamic_cast<const BoxCollider*>(&collider)) return;
  const Object& thing = collider.object();
  const Bounds bounds = collider.Bounds();
  Box box{bounds.low(), bounds.high()};
  if (collider.trigger) return AddTrigger(thing, box);
  if (thing.tag.ends_with("BoundSide")) box.kind = Box::Funnel;
  const glm::vec3 up = thing.up();
  // The slope is the rise per unit of z, taken from the direction that is up for the thing: up =
  // (0, 0.8, -0.6) gives 0.6 / 0.8 = 0.75, a ramp that rises ahead. Tiny tilts count as flat.
  if (std::abs(up.z) > 0.01f) box.slope = -up.z / up.y;
  box.ground = box.slope != 0 || thing.tag == "Ground";
  // Such a thing stands near the ground, is taller than the runner and is too short to stand on.
  // With `goesRound` it becomes 1000 high, so that no jump leads over it.
  const bool isHigh = box.low.y < climb && box.high.y - box.low.y > standingHeight && box.high.z - box.low.z < foothold;
  if (runner_.goesRound && isHigh) box.high.y = 1000;
  AddBox(box);
}

// Turns a trigger into a box whose kind says what it does to the runner. The order of the cases
// matters: a portal that the runner may take is already a ride in the first case, and one that it
// may not take comes to the second and trips the runner.
void PathFinder::AddTrigger(const Object& thing, Box box) {
  const Tunnel* tunnel = thing.Get<Tunnel>();
  if (std::optional<Ride> ride = RideOf(thing, box)) {
    box.kind = Box::Start;
    box.ride = static_cast<std::int8_t>(rides_.size());
    if (ride->swipe != SwipeDir::None) box.high.z = box.low.z + 60;  // a later swipe might come too late
    rides_.push_back(std::move(*ride));
  } else if (thing.Get<TransltionPickup>()) {
    box.kind = Box::Trips;
  } else if (const WaterBoard* board = thing.Get<WaterBoard>()) {
    const Bounds deck = board->target->Get<Collider>()->Bounds();
    box = {deck.low(), {deck.high().x, deck.high().y, box.high.z}, 0, Box::Float};
  } else if (thing.tag == "OneWay") {
    box.kind = Box::NoChanges;
  } else if (thing.tag == "Underpass" || (tunnel && tunnel->start)) {
    box.kind = tunnel && runner_.inCar ? Box::NoMoves : Box::NoJumps;
  } else if (thing.Get<TrackObject>()) {  // a pickup, or something to kick
    // Coins are left out here because AddAllBelow adds them from their placeholders, lines and
    // arcs. Other low things on layer 0 count as one coin that is worth `prize`.
    if (thing.layer == 0 && !thing.Get<play::Coin>() && box.high.y - box.low.y < 20) AddCoin(thing.position(), prize);
    return;
  } else if (thing.layer != 0) {
    box.kind = Box::Trips;
  } else {
    return;
  }
  AddBox(box);
}

// Describes how a trigger carries the runner: where the ride ends, the height at each z, the speed
// of the fall after it, and whether the runner may change lanes on it. Returns nothing if the
// trigger starts no ride.
std::optional<PathFinder::Ride> PathFinder::RideOf(const Object& thing, const Box& box) const {
  const float from = box.low.z - halfDepth, ground = thing.position().y;
  const auto level = [](float height) { return [height](float) { return height; }; };
  const auto arc = [&](const char* name, const auto& pad, float to, bool steers) {
    const auto heightAt = [=, high = pad.jumpHeight, far = pad.jumpDistance](float z) {
      return ground + 1 + ObliqueMotion::CalcHeight((z - from) / far) * high;
    };
    // The speed after a free fall from the height of the end to the ground: with gravity 200 and a
    // height of 16, it is the root of 2 * 200 * 16 = 6400, which is 80.
    return Ride{name, to, heightAt, std::sqrt(2 * gravity_ * (heightAt(to) - ground)), steers};
  };
  if (const Wall* wall = thing.Get<Wall>())
    return Ride{"a wall", box.high.z, level(ground + wall->height), 0, false, true, wall->swipeDir};
  if (const auto* pad = thing.Get<BoundJumpPickup>()) return arc("a launch pad", *pad, from + pad->totalDistance, true);
  if (const auto* pad = thing.Get<MineBoundJumpPickUp>())
    return arc("a rail jump", *pad, pad->EndTrans->position().z, false);
  if (thing.tag == "Speedup") return Ride{"a dash", from + DashLength(runner_.speed), level(0), 0, true, true};
  if (thing.Get<SpringJumpPickup>()) {
    const SpringJump* pogo = SpringJump::Instance();
    const auto heightAt = [=](float z) { return pogo->jumpCurve((z - from) / pogo->jumpDistance) * pogo->jumpHeight; };
    return Ride{"a pogo stick", from + pogo->jumpDistance, heightAt, 0, true};
  }
  if (thing.Get<TransltionPickup>()) {
    const int city = thing.GetAbove<TrackPiece>(true)->nextCityOrder;
    // The ride has no end, so a path that enters the portal counts as leading on however far the
    // search goes.
    if (runner_.inCar || (runner_.takesPortalTo && runner_.takesPortalTo(city)))
      return Ride{"a portal", std::numeric_limits<float>::infinity(), level(ground), 0, runner_.inCar};
  }
  return {};
}

void PathFinder::AddBox(const Box& box) {
  // The box is copied into each cell from which it can matter, so that a look at one cell is
  // enough. With a reach of 10, a box from z = 30 to 50 goes into the cells 1 to 3.
  const float reach = halfDepth + step + clearance_;
  for (int i = CellOf(box.low.z - reach, cell); i <= CellOf(box.high.z + reach, cell); ++i) cells_[i].push_back(box);
}

void PathFinder::AddCoin(const glm::vec3& coin, float worth) {
  coinCells_[CellOf(coin.z, step)].push_back(static_cast<int>(coins_.size()));
  coins_.push_back({coin, worth});
}

std::vector<glm::vec3> PathFinder::Coins() const {
  std::vector<glm::vec3> positions;
  for (const Coin& coin : coins_) positions.push_back(coin.position);
  return positions;
}

const std::vector<PathFinder::Box>& PathFinder::BoxesAt(float z) const {
  static const std::vector<Box> none;
  const auto found = cells_.find(CellOf(z, cell));
  return found == cells_.end() ? none : found->second;
}

/// The highest ground that isn't higher than `below`.
std::optional<PathFinder::Ground> PathFinder::GroundAt(const State& state, float z, float below) const {
  const float x = X(state);
  std::optional<Ground> ground;
  for (const Box& box : BoxesAt(z)) {
    // Water boards carry the runner only while it is afloat. The tolerance of one unit at the
    // edges keeps the runner from falling between boxes that just meet.
    const bool carries = box.kind == Box::Solid || (box.kind == Box::Float && state.afloat);
    if (!carries || box.high.z - box.low.z < foothold || x < box.low.x - 1 || x > box.high.x + 1 || z < box.low.z - 1 ||
        z > box.high.z + 1)
      continue;
    const float top = box.TopAt(z);
    if (top <= below && (!ground || top > ground->y)) ground = {top, box.slope};
  }
  return ground;
}

/// `slope` is the slope of the ground below the runner. It matters because a ramp may lead onto the thing ahead.
bool PathFinder::Hits(float x, float z, float y, float height, float slope) const {
  return std::ranges::any_of(BoxesAt(z), [&](const Box& box) {
    // `z` is the end of a step, so the test below also reaches back over the step itself.
    // Otherwise a thin obstacle could slip through between two steps. Ground and funnels get no
    // clearance, since the runner has to be able to touch them.
    const float margin = halfDepth + (box.ground || box.kind == Box::Funnel ? 0 : clearance_);
    // The order of the kinds matters: those declared after Funnel never stop the runner.
    if (box.kind > Box::Funnel || x + halfWidth < box.low.x || x - halfWidth > box.high.x || z + margin < box.low.z ||
        z - margin - step > box.high.z)
      return false;
    const float top =
        box.slope == 0 ? box.high.y : box.TopAt(std::clamp(z, box.low.z, box.high.z)) - halfDepth * std::abs(box.slope);
    const float bottom = box.slope == 0 ? box.low.y : top - 1;
    // For a runner at height 0 on flat ground, a gate whose lower edge is at 12 is hit standing,
    // since 14.2 > 12, but not rolling, since 9.8 < 12. A thing up to 1 high is stepped over, and
    // more than that on a rising slope.
    return y + climb + std::max(slope, 0.0f) * (margin + step) < top && y + height > bottom;
  });
}

const PathFinder::Box* PathFinder::In(Box::Kind kind, const State& state, float z) const {
  const float x = X(state);
  // A runner near or above the top of a trigger has passed over it. Water boards skip this test,
  // because the runner stands on top of them.
  for (const Box& box : BoxesAt(z))
    if (box.kind == kind && x > box.low.x - halfWidth && x < box.high.x + halfWidth && z >= box.low.z - halfDepth &&
        z < box.high.z + halfDepth + step && (kind == Box::Float || state.y + 2 < box.high.y))
      return &box;
  return nullptr;
}

// ---- one step

int PathFinder::ChangeSteps() {
  return static_cast<int>(std::ceil(Running::Instance()->characterChangeTrackLength / step));
}

// Lanes lie 20 apart with lane 1 in the middle. Halfway through a change from lane 1 to lane 2, x
// is 20 * (1 - 1 + 0.5) = 10.
float PathFinder::X(const State& state) const {
  return 20 * (static_cast<float>(state.lane) - 1 +
               static_cast<float>(state.target - state.lane) * static_cast<float>(state.change) /
                   static_cast<float>(changeSteps_));
}

// The cap at 100 lets both the result and its negative fit into eight bits, and into the byte that
// KeyOf gives to each number.
std::int8_t PathFinder::Steps(float seconds) const {
  return static_cast<std::int8_t>(std::min(std::ceil(seconds * runner_.speed / step), 100.0f));
}

/// Moves from z - step to z. Returns nothing if that isn't possible, or if the runner hits something.
std::optional<PathFinder::State> PathFinder::Advance(State state, SwipeDir move, float z) const {
  // `state` is a copy, so a swipe that fails halfway leaves the caller's state alone.
  if (move != SwipeDir::None && !Swipe(state, move, z)) return {};
  if (state.swipeCooldown > 0) --state.swipeCooldown;
  if (state.target != state.lane && ++state.change == changeSteps_) {
    state.lane = state.target;
    state.change = 0;
  }
  // A ride replaces falling and the usual check for hits. A wall ride begins in Swipe and so
  // carries the runner in this very step, while a ride that Touch starts below carries it from the
  // next step on.
  if (state.ride >= 0) return Carry(state, z) ? std::optional(state) : std::nullopt;
  Touch(state, z);
  float slope = 0;
  if (!Fall(state, z, slope) || Hits(X(state), z, state.y, state.roll > 0 ? rollingHeight : standingHeight, slope))
    return {};
  // While `roll` is positive, the runner is surely low. After that it turns negative for the time
  // in which the roll may or may not be over: the runner then counts as standing, but can't begin
  // another roll until 0 is reached.
  if (state.roll < 0) ++state.roll;
  else if (state.roll > 0 && --state.roll == 0)
    state.roll = static_cast<std::int8_t>(-Steps(Rolls::longest - Rolls::shortest));
  return state;
}

// Returns false if the game wouldn't carry out the swipe here, which ends this path. On a ride,
// only changes of lane are possible, and only if the ride steers.
bool PathFinder::Swipe(State& state, SwipeDir move, float z) const {
  const auto endRoll = [&](float time) {
    state.roll = state.roll == 0 ? std::int8_t{0} : static_cast<std::int8_t>(-Steps(time));
  };
  const bool aside = move == SwipeDir::Left || move == SwipeDir::Right;
  if (state.swipeCooldown > 0 || In(Box::NoMoves, state, z)) return false;
  if (state.ride >= 0 && !(aside && rides_[static_cast<std::size_t>(state.ride)].steers)) return false;
  state.swipeCooldown = Steps(pause_);
  if (aside) {
    if (state.target != state.lane || In(Box::NoChanges, state, z)) return false;
    const int target = state.lane + (move == SwipeDir::Left ? -1 : 1);
    // A swipe beyond the outer lanes makes sense only as the start of a wall ride, from the ground
    // and toward the side of the wall.
    if (target < 0 || target > 2) {
      // A few steps back, so that the runner is surely next to the wall
      const Box* wall = state.grounded ? In(Box::Start, state, z - 4 * step) : nullptr;
      if (!wall || rides_[static_cast<std::size_t>(wall->ride)].swipe != move) return false;
      state.ride = wall->ride;
      return true;
    }
    state.target = static_cast<std::int8_t>(target);
    if (state.grounded) endRoll(Rolls::afterChange);
  } else if (move == SwipeDir::Up) {
    if (!state.grounded || In(Box::NoJumps, state, z)) return false;
    state.grounded = false;
    endRoll(Rolls::afterJump);
    state.verticalSpeed = runner_.jumpsHigh ? highJump_ : jump_;
  } else {
    if (state.roll != 0) return false;
    // A roll in the air also throws the runner down, with the speed of a normal jump.
    state.roll = static_cast<std::int8_t>(Steps(Rolls::shortest) - 1);
    if (!state.grounded) state.verticalSpeed = -jump_;
  }
  return true;
}

/// Applies the things that act without a swipe: funnels, water boards, and the starts of most rides.
void PathFinder::Touch(State& state, float z) const {
  if (state.lane == state.target && In(Box::Funnel, state, z)) {
    state.lane = state.target = 1;  // no swipe is possible in the funnel
    state.swipeCooldown = Steps(pause_);
  }
  const Box* board = In(Box::Float, state, z);
  // The runner can board only within the first 20 units and when it isn't between lanes. Once
  // afloat, it stays so until it leaves the board.
  state.afloat = board && (state.afloat || (state.lane == state.target && z < board->low.z + floatLength - 2));
  const Box* start = In(Box::Start, state, z);
  if (start && rides_[static_cast<std::size_t>(start->ride)].swipe == SwipeDir::None) state.ride = start->ride;
}

bool PathFinder::Fall(State& state, float z, float& slope) const {
  if (state.grounded) {
    constexpr float steepest = 0.7f;
    // On the ground, the runner follows rises and drops up to this steepness. A deeper drop is an
    // edge, from which it falls with a vertical speed of 0.
    const std::optional<Ground> ground = GroundAt(state, z, state.y + step * steepest);
    if (ground && ground->y > state.y - step * steepest) state.y = ground->y, slope = ground->slope;
    else state.grounded = false, state.verticalSpeed = 0;
  }
  if (state.grounded) return true;
  const float before = state.y, seconds = step / runner_.speed;
  // Exact for constant gravity: with a speed of 100, gravity 200 and 0.1 seconds, the runner rises
  // (100 - 10) * 0.1 = 9, and its speed becomes 80.
  state.y += (state.verticalSpeed - gravity_ * seconds / 2) * seconds;
  state.verticalSpeed -= gravity_ * seconds;
  // The search for ground starts from the height before the step, because a fast fall may end
  // below the surface. Landing needs a downward speed, or a jump would end as it begins.
  if (const std::optional<Ground> ground = GroundAt(state, z, before + climb);
      ground && state.verticalSpeed <= 0 && state.y <= ground->y) {
    state.y = ground->y;
    state.verticalSpeed = 0;
    state.grounded = true;
  }
  return state.y >= deepest;
}

bool PathFinder::Carry(State& state, float z) const {
  const Ride& ride = rides_[static_cast<std::size_t>(state.ride)];
  // The curve isn't read beyond its end. At the end the runner is in the air with the ride's
  // falling speed, and from the next step on Fall takes over.
  state.y = ride.heightAt(std::min(z, ride.to));
  state.grounded = false;
  state.roll = 0;
  state.verticalSpeed = -ride.fall;
  if (z >= ride.to) state.ride = -1;
  return !ride.collides || !Hits(X(state), z, state.y, standingHeight, 0);
}

float PathFinder::CoinsAt(const State& state, float z) const {
  float worth = 0;
  if (const auto found = coinCells_.find(CellOf(z, step)); found != coinCells_.end())
    for (const int index : found->second)
      if (const Coin& coin = coins_[static_cast<std::size_t>(index)]; Collects(state, coin.position))
        worth += coin.worth;
  return worth;
}

// ---- all paths

PathFinder::State PathFinder::StateOnGround(int lane, float z) const {
  constexpr float low = 5;  // above the ground, and below what stands on it
  State state;
  state.lane = state.target = static_cast<std::int8_t>(lane);
  // Tries the street level first and then the one 40 below. Ground counts if it is at most 5 above
  // the level, so that the tops of obstacles aren't taken for it. If there is none, the state
  // keeps its default height.
  for (const float ground : {0.0f, -40.0f})
    if (const std::optional<Ground> found = GroundAt(state, z, ground + low); found && found->y >= ground)
      return state.y = found->y, state;
  return state;
}

std::vector<PathFinder::Landing> PathFinder::Landings() const {
  std::vector<Landing> landings;
  for (const Ride& ride : rides_) {
    if (std::isinf(ride.to)) continue;
    const float height = ride.heightAt(ride.to);
    // Solves height = fall * t + gravity * t² / 2 for t. With a fall of 80, gravity 200 and a
    // height of 20, it is (120 - 80) / 200 = 0.2 seconds. No swipe is possible until then and for
    // a pause after it.
    const float falls = (std::sqrt(ride.fall * ride.fall + 2 * gravity_ * height) - ride.fall) / gravity_;
    // A wall ride ends in the outer lane beside its wall, other rides in any lane.
    for (std::int8_t lane = 0; lane < 3; ++lane)
      if (ride.swipe == SwipeDir::None || lane == (ride.swipe == SwipeDir::Left ? 0 : 2))
        landings.push_back({ride.name, ride.to, {lane, lane, 0, 0, Steps(falls + pause), height, -ride.fall, false}});
  }
  return landings;
}

bool PathFinder::HasPath(float from, float to, const State& start) {
  from_ = reached_ = from;
  std::vector<std::unordered_set<std::uint64_t>> tried(static_cast<std::size_t>(std::max(to - from, 0.0f) / step) + 2);
  return LeadsOn(start, from, to, tried);
}

bool PathFinder::LeadsOn(const State& state, float z, float to, std::vector<std::unordered_set<std::uint64_t>>& tried) {
  reached_ = std::max(reached_, z);
  if (z + step > to) return true;
  // If a state was seen before at this place, it has already failed, since a success would have
  // ended the search. The place is rounded because adding up steps leaves small errors.
  if (!tried[static_cast<std::size_t>(std::lround((z - from_) / step))].insert(KeyOf(state)).second) return false;
  return std::ranges::any_of(allMoves, [&](SwipeDir move) {
    const std::optional<State> next = Advance(state, move, z + step);
    return next && LeadsOn(*next, z + step, to, tried);
  });
}

// ---- where the runner can be, and how far it gets from there

/// Swipes, perhaps once more in the air, and then waits until the runner runs straight on.
std::optional<PathFinder::Spot> PathFinder::Settle(State state, SwipeDir first, SwipeDir inTheAir, float z,
                                                   float to) const {
  SwipeDir move = first;
  // At least one step is made, so the result lies ahead of the start. Near `to` it may still be in
  // the air or between lanes.
  do {
    const std::optional<State> next = Advance(state, move, z + step);
    if (!next) return {};
    state = *next;
    z += step;
    move = SwipeDir::None;
    const bool isAtTheTop = !state.grounded && state.verticalSpeed <= 0;
    // The second swipe is used up here, in the first step in which the runner no longer rises.
    if (isAtTheTop) move = std::exchange(inTheAir, SwipeDir::None);
  } while (z + step <= to && (!state.grounded || state.ride >= 0 || state.lane != state.target || state.roll != 0));
  return Spot{z, state};
}

std::vector<PathFinder::Spot> PathFinder::Spots(float from, float to) const {
  using enum SwipeDir;
  constexpr std::pair<SwipeDir, SwipeDir> swipes[] = {{None, None}, {Left, None}, {Right, None}, {Up, None},
                                                      {Down, None}, {Up, Left},   {Up, Right}};
  std::vector<Spot> spots;
  std::unordered_map<int, std::unordered_set<std::uint64_t>> known;
  // The map is ordered, so the spots are handled from the nearest step to the farthest while new
  // ones are added ahead.
  std::map<int, std::vector<Spot>> open;  // spots to go on from, by step
  const auto add = [&](const Spot& spot) {
    const int number = CellOf(spot.z, step);
    if (known[number].insert(KeyOf(spot.state)).second) open[number].push_back(spot);
  };
  for (int lane = 0; lane < 3; ++lane) add({from, StateOnGround(lane, from)});
  for (; !open.empty(); open.erase(open.begin()))
    for (const Spot& spot : std::vector(open.begin()->second)) {
      spots.push_back(spot);
      const bool tries = open.begin()->first % 2 == 0;  // swiping at every other step is enough
      // Other steps try just the first pair, so {None, None} has to stay at the front of `swipes`.
      for (const auto& [first, inTheAir] : std::span(swipes).first(tries ? std::size(swipes) : 1))
        if (spot.z + step <= to)
          if (const std::optional<Spot> next = Settle(spot.state, first, inTheAir, spot.z, to)) add(*next);
    }
  return spots;
}

float PathFinder::Farthest(const Spot& spot, float to) {
  // The stored results hold for one `to`, and for the things that were on the track when they were
  // found.
  if (std::exchange(farthestTo_, to) != to) farthest_.clear();
  if (spot.z + step > to) return to;
  const auto [known, isNew] = farthest_[CellOf(spot.z, step)].try_emplace(KeyOf(spot.state), spot.z);
  if (!isNew) return known->second;
  float farthest = spot.z;
  for (const SwipeDir move : allMoves)
    if (const std::optional<State> next = Advance(spot.state, move, spot.z + step); next && farthest < to)
      farthest = std::max(farthest, Farthest({spot.z + step, *next}, to));
  return farthest_[CellOf(spot.z, step)][KeyOf(spot.state)] = farthest;
}

// ---- the best path

bool PathFinder::Find(float from, float to, const std::vector<State>& starts) {
  // Layer i holds the states that are possible after i steps. Each node remembers its parent in
  // the layer before, from which TakeMoves reads the path. If a layer stays empty, there is no
  // path, `moves_` stays empty and `reached_` tells how far the runner got.
  layers_.assign(1, {});
  for (const State& start : starts) layers_[0].nodes.push_back({start, 0, -1, SwipeDir::None, false});
  from_ = reached_ = from;
  moves_.clear();
  std::unordered_map<std::uint64_t, int> known;
  for (float z = from + step; z <= to; z += step) {
    Layer next;
    known.clear();
    const std::vector<Node>& now = layers_.back().nodes;
    for (std::size_t i = 0; i < now.size(); ++i)
      for (const SwipeDir move : allMoves) {
        const std::optional<State> state = Advance(now[i].state, move, z);
        if (!state) continue;
        const float late = 0.01f * (z - from) / step;  // early moves are better, since a late one may miss its moment
        const float gain = CoinsAt(*state, z) + (state->ride > now[i].state.ride ? 2 * prize : 0) +
                           (runner_.stepValue ? runner_.stepValue(now[i].state, move, *state) : 0);
        // A swipe costs 1 and a little more the later it is: 0.1 more in the tenth step. A pickup
        // worth 15 saves 4.5, so it is worth a detour of four swipes. With a clearance of 0, coins
        // don't count.
        const float cost = now[i].cost + (move == SwipeDir::None ? 0 : 1 + late) - (clearance_ > 0 ? gain * 0.3f : 0);
        const auto [found, isNew] = known.try_emplace(KeyOf(*state), static_cast<int>(next.nodes.size()));
        const Node node{*state, cost, static_cast<int>(i), move, false};
        if (isNew) next.nodes.push_back(node);
        else if (Node& other = next.nodes[static_cast<std::size_t>(found->second)]; cost < other.cost) other = node;
        // MarkCoins needs all links between the layers, including those to a state that was
        // reached more cheaply, because coins on costlier paths count too.
        if (clearance_ == 0) next.steps.emplace_back(i, found->second);
      }
    if (next.nodes.empty()) return false;
    layers_.push_back(std::move(next));
    reached_ = z;
  }
  TakeMoves();
  return true;
}

/// States that are practically the same share a key.
std::uint64_t PathFinder::KeyOf(const State& state) {
  // The seven numbers below take a byte each, so each has to lie between -100 and 155. Eight bits
  // remain for the flags and the ride, whose index may be 62 at most. Heights are rounded to 1 and
  // speeds to 8.
  std::uint64_t key = static_cast<std::uint64_t>(state.ride + 1) << 2 | (state.afloat ? 2 : 0) | state.grounded;
  for (const long part : {long{state.lane}, long{state.target}, long{state.change}, long{state.roll},
                          long{state.swipeCooldown}, std::lround(state.y), std::lround(state.verticalSpeed / 8)})
    key = key << 8 | static_cast<std::uint64_t>(part + 100);
  return key;
}

// Follows the parents back from the cheapest end, so the last move comes first in `moves_`. A move
// that leads to layer 3 is made where layer 2 is, two steps after the start.
void PathFinder::TakeMoves() {
  const std::vector<Node>& ends = layers_.back().nodes;
  auto at = static_cast<int>(std::ranges::min_element(ends, {}, &Node::cost) - ends.begin());
  for (std::size_t i = layers_.size() - 1; i > 0; --i) {
    const Node& node = layers_[i].nodes[static_cast<std::size_t>(at)];
    if (node.move != SwipeDir::None) moves_.push_back({from_ + static_cast<float>(i - 1) * step, node.move});
    at = node.parent;
  }
}

/// Marks all coins on the paths that lead to the end.
void PathFinder::MarkCoins() {
  // Goes backward over the links that Find records with a clearance of 0. After a failed search,
  // the last layer that was filled counts as the end.
  for (Node& node : layers_.back().nodes) node.leadsToEnd = true;
  for (std::size_t i = layers_.size() - 1; i > 0; --i) {
    for (const auto& [before, after] : layers_[i].steps)
      if (layers_[i].nodes[static_cast<std::size_t>(after)].leadsToEnd)
        layers_[i - 1].nodes[static_cast<std::size_t>(before)].leadsToEnd = true;
    const float z = from_ + static_cast<float>(i) * step;
    for (Coin& coin : coins_)
      if (!coin.reachable && std::abs(coin.position.z - z) <= step)
        coin.reachable = std::ranges::any_of(
            layers_[i].nodes, [&](const Node& node) { return node.leadsToEnd && Collects(node.state, coin.position); });
  }
}

bool PathFinder::Collects(const State& state, const glm::vec3& coin) const {
  // For a runner at height 0, coins between -5 and 12 are in reach, or between -5 and 6 in a roll.
  return std::abs(coin.x - X(state)) < 7 && coin.y + 7 > state.y + 2 && coin.y < state.y + (state.roll > 0 ? 6 : 12);
}

// Needs a Find with a clearance of 0 before it. Coins that were marked after an earlier search
// stay marked, so the result covers several searches if this is called after each.
std::vector<glm::vec3> PathFinder::UnreachableCoins() {
  MarkCoins();
  std::vector<glm::vec3> unreachable;
  for (const Coin& coin : coins_)
    if (!coin.reachable) unreachable.push_back(coin.position);
  return unreachable;
}

}  // namespace play
