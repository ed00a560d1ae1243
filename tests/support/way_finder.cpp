/*
 * Simulates a runner on a stretch of track in small steps along z, and searches the swipes that
 * bring it through. `AddAllBelow` first sorts boxes, rides and coins into cells by z, so that a
 * step looks only at what is near. `Advance` then moves a `Place` by one step, and `HasWay`,
 * `Spots`, `Farthest` and `Find` are different searches built on it, which treat places with the
 * same `KeyOf` as one. `LostCoins` reads the layers that the last `Find` left behind, so it has to
 * come after one that reached the end.
 */
#include "tests/support/way_finder.h"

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
constexpr float wide = 3.8f, deep = 4;  // half the width and half the depth
// The height of the body when upright and when rolling.
constexpr float tall = 14.2f, small = 9.8f;
constexpr float climb = 1;      // a rise that doesn't stop the runner
constexpr float foothold = 15;  // the runner can't stand on shorter things
// A runner that falls below this is lost. `KeyOf` also relies on it, since it stores heights from
// -100 up.
constexpr float deepest = -100;
constexpr float cell = 20;
constexpr float floatLength = 22;  // of a water board
constexpr float prize = 15;        // what a pickup or a ride is worth, in coins
constexpr SwipeDir allMoves[] = {SwipeDir::None, SwipeDir::Left, SwipeDir::Right, SwipeDir::Up, SwipeDir::Down};

// Rounds down rather than towards zero, so that cells before the origin are as long as the others:
// -5 is in cell -1 for a length of 20.
int CellOf(float z, float length) { return static_cast<int>(std::floor(z / length)); }

// Adds up the way of a dash in slices of a hundredth of a second, because its extra speed follows
// a curve after the first, full part.
float DashLength(float speed) {
  const SpeedUp& dash = *SpeedUp::Instance();
  constexpr float moment = 0.01f;
  float length = 0;
  for (float time = 0; time < dash.totalDuration; time += moment) {
    const float share = time < dash.speedupAheadDuration ? 1 : dash.speedCurve(time / dash.totalDuration);
    length += (speed + share * dash.maxSpeed) * moment;
  }
  return length;
}

}  // namespace

// Reads the jump and the length of a lane change from the game's own objects, so these have to
// exist before a WayFinder is made.
WayFinder::WayFinder(Runner runner, float room, float pause) : runner_(std::move(runner)), room_(room), pause_(pause) {
  const Character& real = *Character::Instance();
  gravity_ = real.gravity;
  jump_ = real.CalculateJumpVerticalSpeed();
  highJump_ = real.CalculateJumpVerticalSpeed(real.jumpHeightSuperShoes);
  changeSteps_ = ChangeSteps();
}

// ---- the things on the track

void WayFinder::AddAllBelow(const Object& object) {
  for (const Collider* collider : object.GetAllBelow<Collider>()) Add(*collider);
  for (const SpawnUpgrade* spot : object.GetAllBelow<SpawnUpgrade>()) AddCoin(spot->object().position());
  for (const CoinPlaceholder* coin : object.GetAllBelow<CoinPlaceholder>()) AddCoin(coin->object().position());
  // The end of the line gets no coin: a length of 60 with a spacing of 15 gives coins at 0, 15, 30
  // and 45.
  for (const CoinLine* line : object.GetAllBelow<CoinLine>())
    for (float way = 0; way < line->length; way += line->coinSpacing)
      AddCoin(line->object().position() + line->object().forward() * way);
  for (const CoinJumpCurve* arc : object.GetAllBelow<CoinJumpCurve>()) {
    // The arc is as long as a jump at the runner's speed, so the same curve puts its coins
    // elsewhere for a faster runner.
    const float length = Character::Instance()->JumpLength(runner_.speed, arc->JumpHeight());
    for (float way = length * arc->beginRatio; way < length * arc->endRatio; way += arc->coinSpacing)
      AddCoin(arc->CalcJumpCurve(way / length, runner_.speed));
  }
  for (const BoundJumpCoins* arc : object.GetAllBelow<BoundJumpCoins>())
    for (int row = arc->startRowPosition; row <= arc->endRowPosition; ++row) {
      const float share = static_cast<float>(row) / static_cast<float>(arc->rows);
      AddCoin(arc->object().position() +
              glm::vec3(0, ObliqueMotion::CalcHeight(share) * arc->jumpHeight, share * arc->jumpDistance));
    }
}

void WayFinder::Add(const Collider& collider) {
  if (!dynamic_cast<const BoxCollider*>(&collider)) return;
  const Object& thing = collider.object();
  const Bounds bounds = collider.Bounds();
  Box box{bounds.low(), bounds.high()};
  if (collider.trigger) return AddTrigger(thing, box);
  if (thing.tag.ends_with("BoundSide")) box.kind = Box::Funnel;
  const glm::vec3 up = thing.up();
  // The rise per unit of z. An `up` of (0, 0.8, -0.6) belongs to a ramp that climbs 0.75 per unit
  // along the track.
  if (std::abs(up.z) > 0.01f) box.slope = -up.z / up.y;
  box.ground = box.slope != 0 || thing.tag == "Ground";
  const bool isHigh = box.low.y < climb && box.high.y - box.low.y > tall && box.high.z - box.low.z < foothold;
  // A runner that goes round things must not jump over tall, short obstacles that stand on the
  // ground, so these become too high for any jump.
  if (runner_.goesRound && isHigh) box.high.y = 1000;
  AddBox(box);
}

void WayFinder::AddTrigger(const Object& thing, Box box) {
  const Tunnel* tunnel = thing.Get<Tunnel>();
  // Rides are checked first. A portal that the runner doesn't take is no ride, and falls through
  // to the next case, where it trips the runner.
  if (std::optional<Ride> ride = RideOf(thing, box)) {
    box.kind = Box::Start;
    // The number that the ride gets when it is added below. Boxes and places refer to rides by
    // this number.
    box.ride = static_cast<std::int8_t>(rides_.size());
    if (ride->swipe != SwipeDir::None) box.high.z = box.low.z + 60;  // a later swipe might come too late
    rides_.push_back(std::move(*ride));
  } else if (thing.Get<TransltionPickup>()) {
    box.kind = Box::Trips;
  } else if (const WaterBoard* board = thing.Get<WaterBoard>()) {
    const Bounds deck = board->target->Get<Collider>()->Bounds();
    // The deck comes from the board's target, but it reaches as far along the track as the trigger
    // does.
    box = {deck.low(), {deck.high().x, deck.high().y, box.high.z}, 0, Box::Float};
  } else if (thing.tag == "OneWay") {
    box.kind = Box::NoChanges;
  } else if (thing.tag == "Underpass" || (tunnel && tunnel->start)) {
    box.kind = tunnel && runner_.inCar ? Box::NoMoves : Box::NoJumps;
  } else if (thing.Get<TrackObject>()) {  // a pickup, or something to kick
    // Low things on layer 0 are worth collecting, and count as one coin of a higher worth. They
    // never become boxes, so they can't stop the runner.
    if (thing.layer == 0 && !thing.Get<play::Coin>() && box.high.y - box.low.y < 20) AddCoin(thing.position(), prize);
    return;
  } else if (thing.layer != 0) {
    box.kind = Box::Trips;
  } else {
    return;
  }
  AddBox(box);
}

// Describes the ride that a trigger starts, or returns nothing if it starts none. `heightAt` gives
// the runner's height for each z until `to`, and `fall` is the speed downwards with which the ride
// lets go.
std::optional<WayFinder::Ride> WayFinder::RideOf(const Object& thing, const Box& box) const {
  // The runner's middle is still `deep` before the box when its front touches it.
  const float from = box.low.z - deep, ground = thing.position().y;
  const auto level = [](float height) { return [height](float) { return height; }; };
  const auto arc = [&](const char* name, const auto& pad, float to, bool steers) {
    // Copies the pad's numbers, because the function is kept in `rides_` and outlives this call.
    const auto heightAt = [=, high = pad.jumpHeight, far = pad.jumpDistance](float z) {
      return ground + 1 + ObliqueMotion::CalcHeight((z - from) / far) * high;
    };
    // The speed that a free fall from the ride's last height to the pad's ground would gain. With
    // a gravity of 200 and a height of 1, that is 20.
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
    // This ride has no end: `Carry` never lets go of the runner, and `Landings` leaves it out.
    if (runner_.inCar || (runner_.takesPortalTo && runner_.takesPortalTo(city)))
      return Ride{"a portal", std::numeric_limits<float>::infinity(), level(ground), 0, runner_.inCar};
  }
  return {};
}

void WayFinder::AddBox(const Box& box) {
  // Lookups read a single cell, so a box is copied into every cell from which `Hits` or `In` could
  // touch it. With a reach of 10, a box from 30 to 50 goes into cells 1 to 3.
  const float reach = deep + step + room_;
  for (int i = CellOf(box.low.z - reach, cell); i <= CellOf(box.high.z + reach, cell); ++i) cells_[i].push_back(box);
}

void WayFinder::AddCoin(const glm::vec3& coin, float worth) {
  // These cells are one step long, so that `CoinsAt` meets a coin in one step only and doesn't
  // count it twice.
  coinCells_[CellOf(coin.z, step)].push_back(static_cast<int>(coins_.size()));
  coins_.push_back({coin, worth});
}

std::vector<glm::vec3> WayFinder::Coins() const {
  std::vector<glm::vec3> places;
  for (const Coin& coin : coins_) places.push_back(coin.place);
  return places;
}

const std::vector<WayFinder::Box>& WayFinder::BoxesAt(float z) const {
  // Lets the function return a reference even where there are no boxes.
  static const std::vector<Box> none;
  const auto found = cells_.find(CellOf(z, cell));
  return found == cells_.end() ? none : found->second;
}

/// The highest ground that isn't higher than `below`.
std::optional<WayFinder::Ground> WayFinder::GroundAt(const Place& place, float z, float below) const {
  const float x = X(place);
  std::optional<Ground> ground;
  for (const Box& box : BoxesAt(z)) {
    // A water board carries only a runner that got onto it properly, which `Touch` decides.
    const bool carries = box.kind == Box::Solid || (box.kind == Box::Float && place.afloat);
    if (!carries || box.high.z - box.low.z < foothold || x < box.low.x - 1 || x > box.high.x + 1 || z < box.low.z - 1 ||
        z > box.high.z + 1)
      continue;
    // `below` keeps the runner from being lifted onto a roof above its head; among the rest, the
    // highest top wins.
    const float top = box.TopAt(z);
    if (top <= below && (!ground || top > ground->y)) ground = {top, box.slope};
  }
  return ground;
}

/// `slope` is the slope of the ground below the runner. It matters because a ramp may lead onto the thing ahead.
bool WayFinder::Hits(float x, float z, float y, float height, float slope) const {
  return std::ranges::any_of(BoxesAt(z), [&](const Box& box) {
    // The spare room applies to obstacles only. With it, the runner could stumble over the ground
    // it runs on or get stuck in a funnel.
    const float away = deep + (box.ground || box.kind == Box::Funnel ? 0 : room_);
    // Relies on the order of the kinds: those after `Funnel` don't block. The check also covers
    // the step just made, so that a thin box can't slip through between two steps.
    if (box.kind > Box::Funnel || x + wide < box.low.x || x - wide > box.high.x || z + away < box.low.z ||
        z - away - step > box.high.z)
      return false;
    const float top =
        box.slope == 0 ? box.high.y : box.TopAt(std::clamp(z, box.low.z, box.high.z)) - deep * std::abs(box.slope);
    // A sloping box counts as a plate one unit thick, so the runner may pass below a ramp.
    const float bottom = box.slope == 0 ? box.low.y : top - 1;
    // Things up to `climb` above the feet don't stop the runner, and a rising slope adds what it
    // climbs on the way. At height 0, a bar with its underside at 10 hits an upright runner
    // (14.2), but not a rolling one (9.8).
    return y + climb + std::max(slope, 0.0f) * (away + step) < top && y + height > bottom;
  });
}

const WayFinder::Box* WayFinder::In(Box::Kind kind, const Place& place, float z) const {
  const float x = X(place);
  // The feet have to be at least 2 below the top, so a runner well above a box isn't in it. Water
  // boards are exempt, since the runner stands on top of them.
  for (const Box& box : BoxesAt(z))
    if (box.kind == kind && x > box.low.x - wide && x < box.high.x + wide && z >= box.low.z - deep &&
        z < box.high.z + deep + step && (kind == Box::Float || place.y + 2 < box.high.y))
      return &box;
  return nullptr;
}

// ---- one step

int WayFinder::ChangeSteps() {
  // Rounded up, so a change is never quicker here than in the game: 30 units take 8 steps of 4.
  return static_cast<int>(std::ceil(Running::Instance()->characterChangeTrackLength / step));
}

float WayFinder::X(const Place& place) const {
  // The lanes 0, 1 and 2 are at -20, 0 and 20. Halfway from lane 1 to lane 2, x is 10.
  return 20 * (static_cast<float>(place.lane) - 1 +
               static_cast<float>(place.target - place.lane) * static_cast<float>(place.change) /
                   static_cast<float>(changeSteps_));
}

std::int8_t WayFinder::Steps(float seconds) const {
  // The limit of 100 keeps the number, also when negated, within the range that `KeyOf` can store.
  return static_cast<std::int8_t>(std::min(std::ceil(seconds * runner_.speed / step), 100.0f));
}

/// Moves from z - step to z. Returns nothing if that isn't possible, or if the runner hits something.
std::optional<WayFinder::Place> WayFinder::Advance(Place place, SwipeDir move, float z) const {
  // A swipe that can't be made rules out the whole step, instead of being ignored. `Swipe` may
  // therefore leave a half-changed place behind when it fails.
  if (move != SwipeDir::None && !Swipe(place, move, z)) return {};
  if (place.rest > 0) --place.rest;
  // `lane` stays the old one until the change is complete; then it takes over the target, and x
  // goes on without a jump.
  if (place.target != place.lane && ++place.change == changeSteps_) {
    place.lane = place.target;
    place.change = 0;
  }
  if (place.ride >= 0) return Carry(place, z) ? std::optional(place) : std::nullopt;
  // Has to come before `Fall`, which finds the deck of a water board only if the runner is already
  // afloat. A ride that starts here takes over in the next step.
  Touch(place, z);
  float slope = 0;
  if (!Fall(place, z, slope) || Hits(X(place), z, place.y, place.roll > 0 ? small : tall, slope)) return {};
  // A positive `roll` counts the steps left in a roll, a negative one the steps until the next
  // roll is possible. Since a roll may last between the shortest and the longest time, the runner
  // counts as upright after the shortest, but can't roll again until the longest is over.
  if (place.roll < 0) ++place.roll;
  else if (place.roll > 0 && --place.roll == 0)
    place.roll = static_cast<std::int8_t>(-Steps(Rolls::longest - Rolls::shortest));
  return place;
}

bool WayFinder::Swipe(Place& place, SwipeDir move, float z) const {
  // Breaks off a roll and sets the wait until the next one. Without a roll or a wait, there is
  // nothing to end.
  const auto endRoll = [&](float time) {
    place.roll = place.roll == 0 ? std::int8_t{0} : static_cast<std::int8_t>(-Steps(time));
  };
  const bool aside = move == SwipeDir::Left || move == SwipeDir::Right;
  if (place.rest > 0 || In(Box::NoMoves, place, z)) return false;
  // On a ride, only swipes to the side are possible, and only if the ride can be steered.
  if (place.ride >= 0 && !(aside && rides_[static_cast<std::size_t>(place.ride)].steers)) return false;
  place.rest = Steps(pause_);
  if (aside) {
    if (place.target != place.lane || In(Box::NoChanges, place, z)) return false;
    const int target = place.lane + (move == SwipeDir::Left ? -1 : 1);
    // Beyond the outer lanes there is only a wall to run on, and it has to ask for this very
    // swipe.
    if (target < 0 || target > 2) {
      // A few steps back, so that the runner is surely next to the wall
      const Box* wall = place.grounded ? In(Box::Start, place, z - 4 * step) : nullptr;
      if (!wall || rides_[static_cast<std::size_t>(wall->ride)].swipe != move) return false;
      place.ride = wall->ride;
      return true;
    }
    place.target = static_cast<std::int8_t>(target);
    if (place.grounded) endRoll(Rolls::afterChange);
  } else if (move == SwipeDir::Up) {
    if (!place.grounded || In(Box::NoJumps, place, z)) return false;
    place.grounded = false;
    endRoll(Rolls::afterJump);
    place.rise = runner_.jumpsHigh ? highJump_ : jump_;
  } else {
    if (place.roll != 0) return false;
    // `Steps` rounds up, so one less is never longer than the shortest roll.
    place.roll = static_cast<std::int8_t>(Steps(Rolls::shortest) - 1);
    // Swiping down in the air throws the runner down as fast as a jump starts.
    if (!place.grounded) place.rise = -jump_;
  }
  return true;
}

/// Applies the things that act without a swipe: funnels, water boards, and the starts of most rides.
void WayFinder::Touch(Place& place, float z) const {
  if (place.lane == place.target && In(Box::Funnel, place, z)) {
    place.lane = place.target = 1;  // no swipe is possible in the funnel
    place.rest = Steps(pause_);
  }
  const Box* board = In(Box::Float, place, z);
  // Getting on is possible only near the front of the board and not during a lane change: with a
  // deck from z 100, before z 120. After that, the runner stays afloat as long as it is over the
  // deck.
  place.afloat = board && (place.afloat || (place.lane == place.target && z < board->low.z + floatLength - 2));
  const Box* start = In(Box::Start, place, z);
  // Walls wait for their swipe, which `Swipe` handles.
  if (start && rides_[static_cast<std::size_t>(start->ride)].swipe == SwipeDir::None) place.ride = start->ride;
}

bool WayFinder::Fall(Place& place, float z, float& slope) const {
  if (place.grounded) {
    constexpr float steepest = 0.7f;
    // On the ground, the runner follows slopes up and down to this steepness. A deeper drop makes
    // it fall, already within this step.
    const std::optional<Ground> ground = GroundAt(place, z, place.y + step * steepest);
    if (ground && ground->y > place.y - step * steepest) place.y = ground->y, slope = ground->slope;
    else place.grounded = false, place.rise = 0;
  }
  if (place.grounded) return true;
  const float before = place.y, seconds = step / runner_.speed;
  // Uses the mean speed of the step, which is exact under constant gravity. A rise of 60 with a
  // gravity of 200 lifts the runner by 5 in 0.1 seconds and leaves a rise of 40.
  place.y += (place.rise - gravity_ * seconds / 2) * seconds;
  place.rise -= gravity_ * seconds;
  // Searches from the height before the step, since a fast fall may already have passed the
  // ground. While the runner still rises, it doesn't land.
  if (const std::optional<Ground> ground = GroundAt(place, z, before + climb);
      ground && place.rise <= 0 && place.y <= ground->y) {
    place.y = ground->y;
    place.rise = 0;
    place.grounded = true;
  }
  return place.y >= deepest;
}

bool WayFinder::Carry(Place& place, float z) const {
  const Ride& ride = rides_[static_cast<std::size_t>(place.ride)];
  // The last step may go past the end of the ride, where its curve no longer applies.
  place.y = ride.heightAt(std::min(z, ride.to));
  place.grounded = false;
  place.roll = 0;
  // Takes effect when the ride is over: `Fall` goes on from this speed.
  place.rise = -ride.fall;
  if (z >= ride.to) place.ride = -1;
  // Only some rides, such as a dash or a wall, can run into things; the others pass over
  // everything.
  return !ride.meets || !Hits(X(place), z, place.y, tall, 0);
}

float WayFinder::CoinsAt(const Place& place, float z) const {
  float worth = 0;
  if (const auto found = coinCells_.find(CellOf(z, step)); found != coinCells_.end())
    for (const int number : found->second)
      if (const Coin& coin = coins_[static_cast<std::size_t>(number)]; Takes(place, coin.place)) worth += coin.worth;
  return worth;
}

// ---- all ways

WayFinder::Place WayFinder::StandIn(int lane, float z) const {
  constexpr float low = 5;  // above the ground, and below what stands on it
  Place place;
  place.lane = place.target = static_cast<std::int8_t>(lane);
  // Tries the ground near 0 first, and then a lower level near -40. If neither is there, the place
  // keeps its default height.
  for (const float ground : {0.0f, -40.0f})
    if (const std::optional<Ground> found = GroundAt(place, z, ground + low); found && found->y >= ground)
      return place.y = found->y, place;
  return place;
}

std::vector<WayFinder::Landing> WayFinder::Landings() const {
  std::vector<Landing> landings;
  for (const Ride& ride : rides_) {
    if (std::isinf(ride.to)) continue;
    const float height = ride.heightAt(ride.to);
    // Solves height = fall * t + gravity * t² / 2 for the time until the runner is down at 0. From
    // a height of 100 with a gravity of 200 and no speed, that is 1 second. No swipe is possible
    // until then.
    const float falls = (std::sqrt(ride.fall * ride.fall + 2 * gravity_ * height) - ride.fall) / gravity_;
    // A wall on the left can be left only in lane 0, one on the right only in lane 2.
    for (std::int8_t lane = 0; lane < 3; ++lane)
      if (ride.swipe == SwipeDir::None || lane == (ride.swipe == SwipeDir::Left ? 0 : 2))
        landings.push_back({ride.name, ride.to, {lane, lane, 0, 0, Steps(falls + pause), height, -ride.fall, false}});
  }
  return landings;
}

bool WayFinder::HasWay(float from, float to, const Place& start) {
  from_ = reached_ = from;
  // One set of places for each step. The two extra ones leave room for the start and for rounding.
  std::vector<std::unordered_set<std::uint64_t>> tried(static_cast<std::size_t>(std::max(to - from, 0.0f) / step) + 2);
  return LeadsOn(start, from, to, tried);
}

bool WayFinder::LeadsOn(const Place& place, float z, float to, std::vector<std::unordered_set<std::uint64_t>>& tried) {
  reached_ = std::max(reached_, z);
  if (z + step > to) return true;
  // A place that was tried before has failed, since a success ends the search at once. Without
  // this check, the number of ways would grow fivefold with each step.
  if (!tried[static_cast<std::size_t>(std::lround((z - from_) / step))].insert(KeyOf(place)).second) return false;
  return std::ranges::any_of(allMoves, [&](SwipeDir move) {
    const std::optional<Place> next = Advance(place, move, z + step);
    return next && LeadsOn(*next, z + step, to, tried);
  });
}

// ---- where the runner can be, and how far it gets from there

/// Swipes, perhaps once more in the air, and then waits until the runner runs straight on.
std::optional<WayFinder::Spot> WayFinder::Settle(Place place, SwipeDir first, SwipeDir inTheAir, float z,
                                                 float to) const {
  SwipeDir move = first;
  do {
    const std::optional<Place> next = Advance(place, move, z + step);
    if (!next) return {};
    place = *next;
    z += step;
    move = SwipeDir::None;
    const bool isAtTheTop = !place.grounded && place.rise <= 0;
    // The second swipe comes in the first step in which the jump no longer rises; the exchange
    // makes sure that it comes only once.
    if (isAtTheTop) move = std::exchange(inTheAir, SwipeDir::None);
  } while (z + step <= to && (!place.grounded || place.ride >= 0 || place.lane != place.target || place.roll != 0));
  return Spot{z, place};
}

std::vector<WayFinder::Spot> WayFinder::Spots(float from, float to) const {
  using enum SwipeDir;
  // Running straight on has to be first, because `Spots` takes only that entry at odd steps.
  constexpr std::pair<SwipeDir, SwipeDir> ways[] = {{None, None}, {Left, None}, {Right, None}, {Up, None},
                                                    {Down, None}, {Up, Left},   {Up, Right}};
  std::vector<Spot> spots;
  std::unordered_map<int, std::unordered_set<std::uint64_t>> known;
  // Sorted, so the earliest spots are handled first. `Settle` goes at least one step ahead, so new
  // spots belong to later entries.
  std::map<int, std::vector<Spot>> open;  // spots to go on from, by step
  const auto add = [&](const Spot& spot) {
    const int number = CellOf(spot.z, step);
    if (known[number].insert(KeyOf(spot.place)).second) open[number].push_back(spot);
  };
  for (int lane = 0; lane < 3; ++lane) add({from, StandIn(lane, from)});
  for (; !open.empty(); open.erase(open.begin()))
    for (const Spot& spot : std::vector(open.begin()->second)) {
      spots.push_back(spot);
      const bool tries = open.begin()->first % 2 == 0;  // swiping at every other step is enough
      for (const auto& [first, inTheAir] : std::span(ways).first(tries ? std::size(ways) : 1))
        if (spot.z + step <= to)
          if (const std::optional<Spot> next = Settle(spot.place, first, inTheAir, spot.z, to)) add(*next);
    }
  return spots;
}

float WayFinder::Farthest(const Spot& spot, float to) {
  // The known results hold for one end only, so another `to` discards them.
  if (std::exchange(farthestTo_, to) != to) farthest_.clear();
  if (spot.z + step > to) return to;
  const auto [known, isNew] = farthest_[CellOf(spot.z, step)].try_emplace(KeyOf(spot.place), spot.z);
  if (!isNew) return known->second;
  float farthest = spot.z;
  // Stops trying moves once one of them gets to the end, since nothing can be farther.
  for (const SwipeDir move : allMoves)
    if (const std::optional<Place> next = Advance(spot.place, move, spot.z + step); next && farthest < to)
      farthest = std::max(farthest, Farthest({spot.z + step, *next}, to));
  return farthest_[CellOf(spot.z, step)][KeyOf(spot.place)] = farthest;
}

// ---- the best way

bool WayFinder::Find(float from, float to, const std::vector<Place>& starts) {
  // There is one layer per step, and each node knows the number of the node before it, from which
  // `TakeMoves` later reads the way.
  layers_.assign(1, {});
  for (const Place& start : starts) layers_[0].nodes.push_back({start, 0, -1, SwipeDir::None, false});
  from_ = reached_ = from;
  moves_.clear();
  std::unordered_map<std::uint64_t, int> known;
  for (float z = from + step; z <= to; z += step) {
    Layer next;
    known.clear();
    const std::vector<Node>& now = layers_.back().nodes;
    for (std::size_t i = 0; i < now.size(); ++i)
      for (const SwipeDir move : allMoves) {
        const std::optional<Place> place = Advance(now[i].place, move, z);
        if (!place) continue;
        // The 50th step adds 0.5, so a swipe there costs 1.5, against 1.01 in the first.
        const float late = 0.01f * (z - from) / step;  // early moves are better, since a late one may miss its moment
        const float gain = CoinsAt(*place, z) + (place->ride > now[i].place.ride ? 2 * prize : 0) +
                           (runner_.fancy ? runner_.fancy(now[i].place, move, *place) : 0);
        // Gains count only if there is spare room; otherwise the way with the fewest and earliest
        // swipes wins. Each coin is worth 0.3, so four of them (1.2) make up for an early swipe.
        const float cost = now[i].cost + (move == SwipeDir::None ? 0 : 1 + late) - (room_ > 0 ? gain * 0.3f : 0);
        const auto [found, isNew] = known.try_emplace(KeyOf(*place), static_cast<int>(next.nodes.size()));
        const Node node{*place, cost, static_cast<int>(i), move, false};
        // A cheaper way to the same place overwrites the node where it is, so the numbers kept in
        // `known` and `steps` stay right.
        if (isNew) next.nodes.push_back(node);
        else if (Node& other = next.nodes[static_cast<std::size_t>(found->second)]; cost < other.cost) other = node;
        // Keeps every connection, also those that lose on cost, because `MarkCoins` has to know
        // all ways and not just the best one.
        if (room_ == 0) next.steps.emplace_back(i, found->second);
      }
    // `reached_` then still tells how far the runner got, and `moves_` stays empty.
    if (next.nodes.empty()) return false;
    layers_.push_back(std::move(next));
    reached_ = z;
  }
  TakeMoves();
  return true;
}

/// Places that are practically the same share a key.
std::uint64_t WayFinder::KeyOf(const Place& place) {
  // Seven parts of eight bits follow, which leaves the top eight for the ride and the two flags.
  // Adding 100 makes parts from -100 to 155 fit into their bits without a sign.
  std::uint64_t key = static_cast<std::uint64_t>(place.ride + 1) << 2 | (place.afloat ? 2 : 0) | place.grounded;
  for (const long part : {long{place.lane}, long{place.target}, long{place.change}, long{place.roll}, long{place.rest},
                          std::lround(place.y), std::lround(place.rise / 8)})
    key = key << 8 | static_cast<std::uint64_t>(part + 100);
  return key;
}

void WayFinder::TakeMoves() {
  const std::vector<Node>& ends = layers_.back().nodes;
  auto at = static_cast<int>(std::ranges::min_element(ends, {}, &Node::cost) - ends.begin());
  for (std::size_t i = layers_.size() - 1; i > 0; --i) {
    const Node& node = layers_[i].nodes[static_cast<std::size_t>(at)];
    // The move was made at the start of its step, hence i - 1. As the walk goes backwards,
    // `moves_` holds the last swipe first.
    if (node.move != SwipeDir::None) moves_.push_back({from_ + static_cast<float>(i - 1) * step, node.move});
    at = node.before;
  }
}

/// Marks all coins on the ways that lead to the end.
void WayFinder::MarkCoins() {
  // Goes from the end to the start, so that a layer knows which of its nodes lead on before it
  // passes this to the layer before. The connections it follows are recorded only by a `Find`
  // without spare room.
  for (Node& node : layers_.back().nodes) node.leadsOn = true;
  for (std::size_t i = layers_.size() - 1; i > 0; --i) {
    for (const auto& [before, after] : layers_[i].steps)
      if (layers_[i].nodes[static_cast<std::size_t>(after)].leadsOn)
        layers_[i - 1].nodes[static_cast<std::size_t>(before)].leadsOn = true;
    const float z = from_ + static_cast<float>(i) * step;
    for (Coin& coin : coins_)
      if (!coin.onAWay && std::abs(coin.place.z - z) <= step)
        coin.onAWay = std::ranges::any_of(
            layers_[i].nodes, [&](const Node& node) { return node.leadsOn && Takes(node.place, coin.place); });
  }
}

bool WayFinder::Takes(const Place& place, const glm::vec3& coin) const {
  // At height 0, an upright runner takes coins between -5 and 12, a rolling one only those below
  // 6. The 7 units to the side don't reach the next lane, 20 away.
  return std::abs(coin.x - X(place)) < 7 && coin.y + 7 > place.y + 2 && coin.y < place.y + (place.roll > 0 ? 6 : 12);
}

std::vector<glm::vec3> WayFinder::LostCoins() {
  MarkCoins();
  std::vector<glm::vec3> lost;
  for (const Coin& coin : coins_)
    if (!coin.onAWay) lost.push_back(coin.place);
  return lost;
}

}  // namespace play
