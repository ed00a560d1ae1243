#pragma once

#include <vector>

#include "engine/core/ref_target.h"
#include "game/track/laying/city.h"

namespace play {

class TrackController;

/// What may or must come next on the track.
struct PieceConstraints {
  bool forcePutChest = false;
  bool changeEnvEnable = false, forceChangeEnv = false;    // the next part of the city
  bool changeCityEnable = false, forceChangeCity = false;  // a portal
  bool IsForced() const { return forcePutChest || forceChangeEnv || forceChangeCity; }
};

/// Picks the next piece of track from one part of a city. A normal piece takes part while the end of the track is
/// between the piece's `zMinimum` and `zMaximum`. Pieces of other types are added for single picks.
class TrackPieceController {
 public:
  explicit TrackPieceController(const TrackController& track);

  void SetTrackPieces(SubScene& sub) { trackPieces_ = &sub.trackPieces; }  // call Initialize next
  // Both update the pieces to pick from, for a piece that begins at `z`.
  void Initialize(float z);
  void MoveForward(float z, const PieceConstraints& constraints);
  void RestrictTo(TrackPieceType type);                      // nothing else is picked until the next MoveForward
  bool CanDeliver() const { return !randomSpace_.empty(); }  // whether there is a piece to pick

  TrackPiece* GetRandomActive() const;                               // picks by weight; null if no piece can be picked
  TrackPiece* GetPieceBySpecialTrackPieceType(TrackPieceType type);  // RestrictTo, then a pick
  const std::vector<Ref<TrackPiece>>& PiecesOf(TrackPieceType type) const;
  const std::vector<Ref<TrackPiece>>& randomSpace() const { return randomSpace_; }
  bool HasOpenPortal() const;  // whether this part has a portal to a city that is open to the player

 private:
  void RemoveSpecial();
  void Recalculate(bool onlySpecial);
  bool LeadsToOpenCity(const TrackPiece& portal) const;

  const TrackController& track_;
  std::map<TrackPieceType, std::vector<Ref<TrackPiece>>>* trackPieces_ = nullptr;  // of this part of the city
  std::vector<Ref<TrackPiece>> candidates_;   // the pieces that may come next, each once
  int lastAddedIndex_ = -1;                   // the last normal piece that was added
  std::vector<Ref<TrackPiece>> randomSpace_;  // the candidates that can be picked now, each `probability` times
};

}  // namespace play
