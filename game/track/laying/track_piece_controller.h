#pragma once

#include <vector>

#include "engine/core/listener.h"
#include "game/track/laying/city.h"

namespace play {

class TrackController;

/// What may or must come next on the track.
struct PieceWishes {
  bool forcePutChest = false;
  bool changeEnvEnable = false, forceChangeEnv = false;    // the next part of the city
  bool changeCityEnable = false, forceChangeCity = false;  // a portal
  bool Forced() const { return forcePutChest || forceChangeEnv || forceChangeCity; }
};

/// Draws the next piece of track from one part of a city. A normal piece takes part while the end of the track is
/// between the piece's `zMinimum` and `zMaximum`. Pieces of other types are added for single draws.
class TrackPieceController {
 public:
  explicit TrackPieceController(const TrackController& track);

  void SetTrackPieces(SubScene& sub) { trackPieces_ = &sub.trackPieces; }  // call Initialize next
  void Initialize(float z);
  void MoveForward(float z, const PieceWishes& wishes);
  void OfferOnly(TrackPieceType type);  // nothing else is drawn until the next MoveForward
  bool CanDeliver() const { return !randomSpace_.empty(); }

  TrackPiece* GetRandomActive() const;                               // draws by weight; null if no piece can be drawn
  TrackPiece* GetPieceBySpecialTrackPieceType(TrackPieceType type);  // OfferOnly, then a draw
  const std::vector<Ref<TrackPiece>>& PiecesOf(TrackPieceType type) const;
  const std::vector<Ref<TrackPiece>>& randomSpace() const { return randomSpace_; }
  bool HasOpenPortal() const;  // whether this part has a portal to a city that is open to the player

 private:
  void RemoveSpecial();
  void Recalculate(bool onlySpecial);
  bool LeadsToOpenCity(const TrackPiece& portal) const;

  const TrackController& track_;
  std::map<TrackPieceType, std::vector<Ref<TrackPiece>>>* trackPieces_ = nullptr;  // of this part of the city
  std::vector<Ref<TrackPiece>> activeTrackPieces_;
  int lastAddedIndex_ = -1;                   // the last normal piece that was added
  std::vector<Ref<TrackPiece>> randomSpace_;  // the pieces to draw from, each `probability` times
};

}  // namespace play
