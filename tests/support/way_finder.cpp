#include "tests/support/way_finder.h"

#include <algorithm>
#include <cmath>

#include "engine/core/object.h"
#include "engine/physics/box_collider.h"
#include "game/run/runner/character.h"
#include "game/track/coins/coin_jump_curve.h"
#include "game/track/coins/coin_line.h"

namespace play {

namespace {

// Of the runner, with a little room to spare.
constexpr float gravity = 200, jump = 89.4f;  // units per second
constexpr float wide = 3.8f, deep = 4;        // half his body
constexpr float tall = 14.2f, small = 9.8f;
constexpr float climb = 1;      // a step that he takes without noticing
constexpr float foothold = 10;  // what is shorter trips him
constexpr float deepest = -60;
constexpr float cell = 20;

}  // namespace

// ---- what lies there

void WayFinder::Add(const Collider& collider) {
  const auto* box = dynamic_cast<const BoxCollider*>(&collider);
  if (!box) return;
  const Object& thing = box->object();
  Box added;
  if (collider.trigger) {
    if (thing.tag == "Underpass") added.kind = Box::NoJumps;
    else if (thing.layer != 0) added.kind = Box::Trips;
    else return;
    if (thing.GetBelow<TrackObject>()) return;  // pickups
  }
  const Bounds bounds = box->Bounds();
  added.low = bounds.low();
  added.high = bounds.high();
  const glm::vec3 up = thing.up();
  if (std::abs(up.z) > 0.01f) added.slope = -up.z / up.y;
  added.ground = added.slope != 0 || thing.tag == "Ground";
  const int number = static_cast<int>(boxes_.size());
  boxes_.push_back(added);
  for (int i = static_cast<int>(std::floor((added.low.z - deep - step - room_) / cell));
       i <= static_cast<int>(std::floor((added.high.z + deep + step + room_) / cell)); ++i)
    cells_[i].push_back(number);
}

void WayFinder::AddCoin(const glm::vec3& coin) {
  coinCells_[static_cast<int>(std::floor(coin.z / step))].push_back(static_cast<int>(coins_.size()));
  coins_.push_back({coin});
}

void WayFinder::AddAllBelow(const Object& object) {
  for (const Collider* collider : object.GetAllBelow<Collider>()) Add(*collider);
  for (const CoinLine* line : object.GetAllBelow<CoinLine>())
    for (float way = 0; way < line->length; way += line->coinSpacing)
      AddCoin(line->object().position() + line->object().forward() * way);
  for (const CoinJumpCurve* arc : object.GetAllBelow<CoinJumpCurve>()) {
    const float length = Character::Instance()->JumpLength(speed_, arc->JumpHeight());
    for (float way = length * arc->beginRatio; way < length * arc->endRatio; way += arc->coinSpacing)
      AddCoin(arc->CalcJumpCurve(way / length, speed_));
  }
}

void WayFinder::LookAt(float z) const {
  here_.clear();
  if (const auto found = cells_.find(static_cast<int>(std::floor(z / cell))); found != cells_.end())
    for (const int number : found->second) here_.push_back(boxes_[static_cast<std::size_t>(number)]);
}

/// The highest thing to stand on that isn't higher than this.
std::optional<WayFinder::Ground> WayFinder::GroundAt(float x, float z, float below) const {
  std::optional<Ground> ground;
  for (const Box& box : here_) {
    if (box.kind != Box::Solid || box.high.z - box.low.z < foothold || x < box.low.x - 1 || x > box.high.x + 1 ||
        z < box.low.z - 1 || z > box.high.z + 1)
      continue;
    const float top = box.TopAt(z);
    if (top <= below && (!ground || top > ground->y)) ground = {top, box.slope};
  }
  return ground;
}

/// `slope` is that of the ground on which he runs: it may lead on to what lies ahead.
bool WayFinder::Hits(float x, float z, float y, float height, float slope) const {
  return std::ranges::any_of(here_, [&](const Box& box) {
    const float away = deep + (box.ground ? 0 : room_);
    if (box.kind == Box::NoJumps || x + wide < box.low.x || x - wide > box.high.x || z + away < box.low.z ||
        z - away - step > box.high.z)
      return false;
    const float top =
        box.slope == 0 ? box.high.y : box.TopAt(std::clamp(z, box.low.z, box.high.z)) - deep * std::abs(box.slope);
    const float bottom = box.slope == 0 ? box.low.y : top - 1;
    return y + climb + std::max(slope, 0.0f) * (away + step) < top && y + height > bottom;
  });
}

bool WayFinder::IsIn(Box::Kind kind, float x, float z, float y) const {
  return std::ranges::any_of(here_, [&](const Box& box) {
    return box.kind == kind && x > box.low.x - wide && x < box.high.x + wide && z > box.low.z - deep &&
           z < box.high.z + deep && y < box.high.y;
  });
}

// ---- one step

float WayFinder::X(const Place& place) const {
  return 20 * (static_cast<float>(place.lane) - 1 +
               static_cast<float>(place.target - place.lane) * static_cast<float>(place.change) / changeSteps);
}

/// From z - step to z; none when he runs into something.
std::optional<WayFinder::Place> WayFinder::Advance(Place place, SwipeDir move, float z) const {
  const float seconds = step / speed_;
  const auto steps = [&](float time) { return static_cast<std::int8_t>(std::min(std::ceil(time / seconds), 100.0f)); };
  const auto endRoll = [&](float time) {
    place.roll = place.roll == 0 ? std::int8_t{0} : static_cast<std::int8_t>(-steps(time));
  };
  if (move != SwipeDir::None) {
    if (place.rest > 0) return {};
    place.rest = steps(pause_);
  }
  if (place.rest > 0) --place.rest;
  if (move == SwipeDir::Left || move == SwipeDir::Right) {
    const int target = place.lane + (move == SwipeDir::Left ? -1 : 1);
    if (place.target != place.lane || target < 0 || target > 2) return {};
    place.target = static_cast<std::int8_t>(target);
    if (place.grounded) endRoll(Rolls::afterChange);
  } else if (move == SwipeDir::Up) {
    if (!place.grounded || IsIn(Box::NoJumps, X(place), z, place.y)) return {};
    place.grounded = false;
    endRoll(Rolls::afterJump);
    place.rise = jump;
  } else if (move == SwipeDir::Down) {
    if (place.roll != 0) return {};
    place.roll = static_cast<std::int8_t>(steps(Rolls::shortest) - 1);
    if (!place.grounded) place.rise = -jump;
  }
  if (place.target != place.lane && ++place.change == changeSteps) {
    place.lane = place.target;
    place.change = 0;
  }
  const float x = X(place);
  float slope = 0;
  if (place.grounded) {
    constexpr float steepest = 0.7f;
    const std::optional<Ground> ground = GroundAt(x, z, place.y + step * steepest);
    if (ground && ground->y > place.y - step * steepest) place.y = ground->y, slope = ground->slope;
    else place.grounded = false, place.rise = 0;
  }
  if (!place.grounded) {
    const float before = place.y;
    place.y += (place.rise - gravity * seconds / 2) * seconds;
    place.rise -= gravity * seconds;
    if (const std::optional<Ground> ground = GroundAt(x, z, before + climb);
        ground && place.rise <= 0 && place.y <= ground->y) {
      place.y = ground->y;
      place.rise = 0;
      place.grounded = true;
    }
    if (place.y < deepest) return {};
  }
  if (Hits(x, z, place.y, place.roll > 0 ? small : tall, slope)) return {};
  if (place.roll < 0) ++place.roll;
  else if (place.roll > 0 && --place.roll == 0)
    place.roll = static_cast<std::int8_t>(-steps(Rolls::longest - Rolls::shortest));
  return place;
}

float WayFinder::CoinsAt(const Place& place, float z) const {
  const auto found = coinCells_.find(static_cast<int>(std::floor(z / step)));
  if (found == coinCells_.end()) return 0;
  return static_cast<float>(std::ranges::count_if(
      found->second, [&](int coin) { return Takes(place, coins_[static_cast<std::size_t>(coin)].place); }));
}

// ---- all ways

WayFinder::Place WayFinder::StandIn(int lane, float z) const {
  constexpr float low = 5;  // above the ground, and below what stands on it
  LookAt(z);
  Place place;
  place.lane = place.target = static_cast<std::int8_t>(lane);
  for (const float ground : {0.0f, -40.0f})
    if (const std::optional<Ground> found = GroundAt(X(place), z, ground + low); found && found->y >= ground)
      return place.y = found->y, place;
  return place;
}

bool WayFinder::Find(float from, float to, const std::vector<Place>& starts) {
  layers_.assign(1, {});
  for (const Place& start : starts) layers_[0].nodes.push_back({start, 0, -1, SwipeDir::None, false});
  from_ = reached_ = from;
  moves_.clear();
  std::unordered_map<std::uint64_t, int> known;
  for (float z = from + step; z <= to; z += step) {
    Layer next;
    known.clear();
    LookAt(z);
    const std::vector<Node>& now = layers_.back().nodes;
    for (std::size_t i = 0; i < now.size(); ++i)
      for (const SwipeDir move : {SwipeDir::None, SwipeDir::Left, SwipeDir::Right, SwipeDir::Up, SwipeDir::Down}) {
        const std::optional<Place> place = Advance(now[i].place, move, z);
        if (!place) continue;
        const float late = 0.01f * (z - from) / step;  // who waits for the last moment misses it
        const float cost =
            now[i].cost + (move == SwipeDir::None ? 0 : 1 + late) - (room_ > 0 ? CoinsAt(*place, z) * 0.3f : 0);
        const auto [found, isNew] = known.try_emplace(KeyOf(*place), static_cast<int>(next.nodes.size()));
        const Node node{*place, cost, static_cast<int>(i), move, false};
        if (isNew) next.nodes.push_back(node);
        else if (Node& other = next.nodes[static_cast<std::size_t>(found->second)]; cost < other.cost) other = node;
        if (room_ == 0) next.steps.emplace_back(i, found->second);
      }
    if (next.nodes.empty()) return false;
    layers_.push_back(std::move(next));
    reached_ = z;
  }
  TakeMoves();
  return true;
}

/// Those that are as good as the same share a key.
std::uint64_t WayFinder::KeyOf(const Place& place) {
  std::uint64_t key = place.grounded;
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
    if (node.move != SwipeDir::None) moves_.push_back({from_ + static_cast<float>(i - 1) * step, node.move});
    at = node.before;
  }
}

/// All that lie on a way which leads to the end.
void WayFinder::MarkCoins() {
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
