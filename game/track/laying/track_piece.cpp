#include "game/track/laying/track_piece.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/draw/texture.h"
#include "engine/motion/clip.h"
#include "engine/motion/clip_player.h"
#include "engine/physics/collider.h"
#include "game/run/layers.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track.h"
#include "game/track/obstacles/flag_object.h"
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

}  // namespace

void TrackPiece::Created() {
  if (!zMaximumActive) zMaximum = std::numeric_limits<float>::max();
  std::ranges::sort(CheckPoints, {}, &TrackCheckPoint::Z);
  for (TrackObject* each : GetAllBelow<TrackObject>(true)) objects.emplace_back(each);
  for (FadeShowFadeHide* each : GetAllBelow<FadeShowFadeHide>(true)) fadeShowFadeHides.emplace_back(each);
  if (Track* track = GetAbove<Track>(true)) track->AddToChunks(*this);
  else LogError("a piece of track needs a Track above it", this);
}

/// In the frame after its start: everything on it has to be on for once, or it would be set up in the middle of a run.
Routine TrackPiece::PrepareLater() {
  co_await NextFrame();
  Prepare();
}

void TrackPiece::Prepare() {
  if (std::exchange(isPrepared_, true)) return;
  std::ranges::stable_sort(objects, {}, [](const Ref<TrackObject>& each) { return each->object().position().z; });
  // Room for all that can be on it, and a first look at each of its clips: a run that goes on asks for no memory.
  const std::size_t count = CountBelow(object());
  toVisit.reserve(count);
  toActivate.reserve(count);
  spawnPoints.reserve(GetAllBelow<SpawnUpgrade>(true).size());
  for (ClipPlayer* player : GetAllBelow<ClipPlayer>(true)) {
    if (player->autoPlay) continue;  // it plays already, and has to go on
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

void TrackPiece::Park() {
  const glm::vec3 place = object().position();
  object().SetPosition({place.x, outOfSight, place.z});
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
  for (Object* child : object.children()) {
    const glm::vec3 place = child->localPosition();
    if (!child->Get<FlagObject>()) DeactivateObstaclesBelow(*child, maxZ);
    else if (GoesAway(*child, maxZ)) Move(*child, {place.x, outOfSight, place.z});
  }
}

bool TrackPiece::GoesAway(const Object& obstacle, float maxZ) {
  const Collider* collider = obstacle.Get<Collider>();
  const float z = collider ? collider->Bounds().low().z : obstacle.position().z;
  return z < maxZ && obstacle.layer != Layers::Instance().KeptOnTrack;
}

void TrackPiece::Move(Object& thing, const glm::vec3& localPosition) {
  if (std::ranges::none_of(hiddenObstacles_, [&](const Moved& moved) { return moved.object == &thing; }))
    hiddenObstacles_.push_back({&thing, thing.localPosition()});
  thing.SetLocalPosition(localPosition);
}

void TrackPiece::RestoreHiddenObstacles() {
  for (const Moved& moved : hiddenObstacles_)
    if (moved.object) moved.object->SetLocalPosition(moved.from);
  hiddenObstacles_.clear();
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
