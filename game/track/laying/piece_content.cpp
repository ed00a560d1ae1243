#include <algorithm>

#include "engine/core/frame_rate_independence.h"
#include "engine/core/object.h"
#include "game/run/layers.h"
#include "game/track/laying/track_controller.h"
#include "game/track/pickups/spawn_upgrade.h"

// Each time a piece of track is laid, this chooses what is on it.

namespace play {

/// Makes all choices at once, then activates the chosen objects over the next frames.
Routine TrackController::PerformRecursiveRandomizer(Ref<TrackPiece> piece) {
  ChooseContent(*piece);
  SpreadWork work(IsRunningOnTutorialTrack ? 8 : 4);  // the tutorial is one long piece
  for (std::size_t i = 0; piece && i < piece->toActivate.size(); ++i) {
    if (const Ref<Object>& object = piece->toActivate[i].object) object->SetActive(true);
    if (!isTrackHidden && work.FillsFrame()) co_await NextFrame();
  }
  if (!piece) co_return;
  piece->hideFade();

  // The pickups come last, and in order along the track, since each pickup decides how far away the next one has to be.
  std::vector<Object*>& chosen = piece->toVisit;
  chosen.clear();
  for (const TrackPiece::ObjectAtZ& point : piece->spawnPoints)
    if (point.object) point.object->Get<SpawnUpgrade>()->PerformRandomizer(chosen);
  for (Object* object : chosen) object->SetActive(true);
}

void TrackController::ChooseContent(TrackPiece& piece) {
  std::vector<Object*>& toVisit = piece.toVisit;
  toVisit.assign({&piece.object()});
  piece.toActivate.clear();
  piece.spawnPoints.clear();
  for (std::size_t next = 0; next < toVisit.size(); ++next) {
    Object& object = *toVisit[next];
    if (object.Get<SpawnUpgrade>()) {
      piece.spawnPoints.push_back({&object, object.position().z});
      continue;
    }
    if (SelectorOffset* offset = object.Get<SelectorOffset>()) offset->ChooseRandomOffset();
    piece.toActivate.push_back({&object, object.position().z});
    if (Randomizer* randomizer = object.Get<Randomizer>()) randomizer->PerformRandomizer(toVisit);
    else toVisit.insert(toVisit.end(), object.children().begin(), object.children().end());
  }
  // In order along the track. Objects that stay when a crash clears the street come last.
  const auto isEarlier = [keptOnTrack = Layers::Instance().KeptOnTrack](const TrackPiece::ObjectAtZ& one,
                                                                        const TrackPiece::ObjectAtZ& other) {
    const bool isLast = one.object->layer == keptOnTrack, isOtherLast = other.object->layer == keptOnTrack;
    return isLast != isOtherLast ? isOtherLast : one.z < other.z;
  };
  std::ranges::sort(piece.toActivate, isEarlier);
  std::ranges::sort(piece.spawnPoints, {}, &TrackPiece::ObjectAtZ::z);
}

}  // namespace play
