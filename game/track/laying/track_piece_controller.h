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

/// Chooses the pieces of one part of a city. Normal ones join and leave the draw as the track reaches their distances,
/// the others take part in single draws.
class TrackPieceController {
 public:
  explicit TrackPieceController(const TrackController& track);

  void SetTrackPieces(SubScene& sub) { trackPieces_ = &sub.trackPieces; }  // `Initialize` has to follow
  void Initialize(float z);
  void MoveForward(float z, const PieceWishes& wishes);
  void OfferOnly(TrackPieceType type);  // for the next draws
  bool CanDeliver() const { return !randomSpace_.empty(); }

  TrackPiece* GetRandomActive() const;  // by weight; null when there is nothing to draw from
  TrackPiece* GetPieceBySpecialTrackPieceType(TrackPieceType type);  // the same among all of one kind
  const std::vector<Ref<TrackPiece>>& PiecesOf(TrackPieceType type) const;
  const std::vector<Ref<TrackPiece>>& randomSpace() const { return randomSpace_; }
  bool HasOpenPortal() const;  // for this player, in the present part

 private:
  void RemoveSpecial();
  void Recalculate(bool onlySpecial);
  bool LeadsToOpenCity(const TrackPiece& portal) const;

  const TrackController& track_;
  std::map<TrackPieceType, std::vector<Ref<TrackPiece>>>* trackPieces_ = nullptr;  // of the present part
  std::vector<Ref<TrackPiece>> activeTrackPieces_;
  int lastAddedIndex_ = -1;                   // of the last normal piece that has joined
  std::vector<Ref<TrackPiece>> randomSpace_;  // what can be drawn, each as often as its probability
};

}  // namespace play
