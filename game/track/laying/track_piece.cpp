#include "game/track/laying/track_piece.h"

#include <algorithm>
#include <cmath>
#include <glm/vector_relational.hpp>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/my_tween.h"
#include "engine/draw/texture.h"
#include "engine/motion/clip.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/run/layers.h"
#include "game/run/runner/character.h"
#include "game/track/coins/coin.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track.h"
#include "game/track/obstacles/flag_object.h"
#include "game/track/pickups/pickup_rotate.h"
#include "game/track/pickups/spawn_upgrade.h"

namespace play {

DEFINE(TrackPiece)
DEFINE(FadeShowFadeHide)

namespace {

constexpr float outOfSight = -1000;

std::size_t CountBelow(const Object& object) {
  std::size_t count = 1;
  for (const Object* child : object.children()) count += CountBelow(*child);
  return count;
}

/// The bounds of all solid colliders on this object and below it. Empty if the object is inactive.
Bounds SolidBounds(const Object& thing) {
  Bounds body;
  if (!thing.ActiveInScene()) return body;
  if (const Collider* own = thing.Get<Collider>(); own && !own->trigger) body = own->Bounds();
  for (const Object* child : thing.children()) body.Grow(SolidBounds(*child));
  return body;
}

/// Whether the runner would run through the obstacle before it has sunk.
bool IsAtRunner(const Bounds& body) {
  constexpr float ahead = 20, halfLane = 10;
  const Character* runner = Character::Instance();
  if (!runner || body.empty()) return false;
  const glm::vec3 position = runner->object().position();
  return body.low().z < position.z + ahead && body.center.z > position.z &&
         std::abs(body.center.x - position.x) < halfLane;
}

/// As long as this exists, nothing can touch the obstacle.
class DisabledColliders {
 public:
  explicit DisabledColliders(const Object& obstacle) {
    for (Collider* collider : obstacle.GetAllBelow<Collider>(true))
      if (collider->enabled()) colliders_.emplace_back(collider)->SetEnabled(false);
  }
  ~DisabledColliders() {
    for (const Ref<Collider>& collider : colliders_)
      if (collider) collider->SetEnabled(true);
  }
  DisabledColliders(const DisabledColliders&) = delete;
  DisabledColliders& operator=(const DisabledColliders&) = delete;

 private:
  std::vector<Ref<Collider>> colliders_;
};

}  // namespace

/// The runner can stand on the rafts at once, so their collider keeps its size.
void FadeShowFadeHide::Show() {
  if (object().active()) return;
  object().SetActive(true);
  Start(myTween::RealtimeTo(0.15f, 0.2f, 1, [this](float size) {
    for (Object* part : object().children())
      if (!part->Get<Collider>()) part->SetLocalScale(size);
  }));
}

void TrackPiece::Created() {
  if (!zMaximumActive) zMaximum = std::numeric_limits<float>::max();
  std::ranges::sort(CheckPoints, {}, &TrackCheckPoint::Z);
  for (TrackObject* each : GetAllBelow<TrackObject>(true)) objects.emplace_back(each);
  for (FadeShowFadeHide* each : GetAllBelow<FadeShowFadeHide>(true)) fadeShowFadeHides.emplace_back(each);
  if (Track* track = GetAbove<Track>(true)) track->AddToChunks(*this);
  else LogError("a piece of track needs a Track above it", this);
}

/// Waits a frame first: everything on the piece has to be active once, or it would be set up in the middle of a run.
Routine TrackPiece::PrepareLater() {
  co_await NextFrame();
  Prepare();
}

void TrackPiece::Prepare() {
  if (std::exchange(isPrepared_, true)) return;
  std::ranges::stable_sort(objects, {}, [](const Ref<TrackObject>& each) { return each->object().position().z; });
  // Reserve memory for everything that can be on the piece, and sample each clip once, so that laying the piece in a
  // run allocates nothing.
  const std::size_t count = CountBelow(object());
  toVisit.reserve(count);
  toActivate.reserve(count);
  spawnPoints.reserve(GetAllBelow<SpawnUpgrade>(true).size());
  for (ClipPlayer* player : GetAllBelow<ClipPlayer>(true)) {
    if (player->autoPlay) continue;  // it is already playing, and has to continue
    player->Play();
    player->Sample();
    for (const Asset<Clip>& clip : player->clips) {
      player->Play(clip->name);
      player->Sample();
    }
    player->Stop();
  }
  for (Randomizer* randomizer : GetAllBelow<Randomizer>(true)) randomizer->InitializeRandomizer();
  hideFade();
}

/// A moved piece has all its colliders placed again, so this doesn't move a piece that is already out of sight.
void TrackPiece::Park() {
  const glm::vec3 position = object().position();
  if (position.y != outOfSight) object().SetPosition({position.x, outOfSight, position.z});
}

void TrackPiece::Deactivate() {
  for (const Ref<TrackObject>& each : objects)
    if (each) each->Deactivate();
  hideFade();
}

void TrackPiece::hideFade() {
  for (const Ref<FadeShowFadeHide>& each : fadeShowFadeHides) each->Hide();
}

float TrackPiece::End() const { return object().position().z + zSize; }

// ---- obstacles

void TrackPiece::DeactivateObstacles(float maxZ) { DeactivateObstaclesBelow(object(), maxZ); }

void TrackPiece::DeactivateObstaclesBelow(const Object& object, float maxZ) {
  const auto nearEnd = [](const Object& obstacle) {
    const Collider* collider = obstacle.Get<Collider>();
    return collider ? collider->Bounds().low().z : obstacle.position().z;
  };
  for (Object* child : object.children())
    if (!child->Get<FlagObject>()) DeactivateObstaclesBelow(*child, maxZ);
    else if (nearEnd(*child) < maxZ) HideObstacle(*child);
}

/// Also brings down whatever is on the obstacle. If this is a ramp or roof that leads to another roof, that roof goes,
/// too, because on its own it would be a wall.
void TrackPiece::HideObstacle(Object& obstacle) {
  constexpr float gap = 7, above = 4.5f;  // the largest gap between two vehicles; how high coins are above a roof
  const glm::vec3 position = obstacle.localPosition();
  if (IsMoved(obstacle) || obstacle.layer == Layers::Instance().KeptOnTrack) return;
  const float street = obstacle.position().y;
  const Bounds body = SolidBounds(obstacle);
  if (IsAtRunner(body)) Move(obstacle, {position.x, outOfSight, position.z});  // splinters or sparks cover it
  else sinking_.push_back(Start(Sink(&obstacle)));
  if (body.empty()) return;

  const glm::vec3 low = body.low(), high = body.high();
  LowerPickups(Bounds::Between({low.x, low.y, low.z - gap}, {high.x, high.y + above, high.z + gap}), street);
  const RayHit next = Physics::Raycast({body.center.x, high.y + above, high.z + gap}, {0, -1, 0}, 2 * above);
  if (const FlagObject* roof = next ? next.collider->GetAbove<FlagObject>() : nullptr)
    roof->GetAbove<TrackPiece>()->HideObstacle(roof->object());
}

/// Goes by real time, because the game's time stands still during the countdown after a revive.
Routine TrackPiece::Sink(Ref<Object> obstacle) {
  constexpr float seconds = 0.3f, depth = 60;
  const DisabledColliders disabled(*obstacle);
  const double start = clock.realTime;
  const float height = obstacle->localPosition().y;
  const auto moveTo = [&](float y) {  // obstacles may move along the street meanwhile
    const glm::vec3 position = obstacle->localPosition();
    Move(*obstacle, {position.x, y, position.z});
  };
  for (float progress = 0; progress < 1; progress = static_cast<float>(clock.realTime - start) / seconds) {
    moveTo(height - depth * progress * progress);
    co_await NextFrame();
    if (!obstacle) co_return;
  }
  moveTo(outOfSight);
}

/// Puts the coins and pickups of this space down on the street. Left in the air, they would block the view.
void TrackPiece::LowerPickups(const Bounds& space, float street) {
  const CoinPool* pool = CoinPool::Instance();
  if (!pool) return;
  for (const Ref<PickupRotate>& pickup : pool->activeRotatePickups()) {
    if (!pickup) continue;
    Object& thing = pickup->object();
    const glm::vec3 position = thing.position();
    if (glm::any(glm::greaterThan(glm::abs(position - space.center), space.extent))) continue;
    // A coin needn't be put back later: coins are placed again each time that the piece is laid.
    if (thing.Get<Coin>()) thing.SetPosition({position.x, street, position.z});
    else Move(thing, thing.localPosition() + glm::vec3(0, street - position.y, 0));
  }
}

void TrackPiece::Move(Object& thing, const glm::vec3& localPosition) {
  if (!IsMoved(thing)) movedObjects_.push_back({&thing, thing.localPosition()});
  thing.SetLocalPosition(localPosition);
}

bool TrackPiece::IsMoved(const Object& thing) const {
  return std::ranges::any_of(movedObjects_, [&](const MovedObject& moved) { return moved.object == &thing; });
}

void TrackPiece::RestoreHiddenObstacles() {
  for (const RoutineHandle& sinking : sinking_) Stop(sinking);
  sinking_.clear();
  for (const MovedObject& moved : movedObjects_)
    if (moved.object) moved.object->SetLocalPosition(moved.initialPosition);
  movedObjects_.clear();
}

// ---- checkpoints

float TrackPiece::GetLastCheckPoint(float characterZ) const {
  std::size_t i = CheckPoints.size() - 1;
  while (i > 0 && CheckPoints[i].Z > characterZ) --i;
  return CheckPoints[i].Z;
}

std::optional<TrackCheckPoint> TrackPiece::GetNextCheckPoint(float characterZ) const {
  const float start = object().position().z;
  for (const TrackCheckPoint& each : CheckPoints)
    if (each.Z + start >= characterZ) return TrackCheckPoint{each.y, each.Z + start};
  return {};
}

}  // namespace play
