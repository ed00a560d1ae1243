/*
 * Keeps a list of the pieces that may come next and draws from it by weight. Initialize fills the
 * list with the normal pieces that fit the starting position. MoveForward then updates it as the
 * track grows, and Recalculate turns it into `randomSpace_`, from which GetRandomActive draws.
 * Pieces of other types last for one pick, since MoveForward and RestrictTo both begin by removing
 * them. SetTrackPieces has to come before MoveForward, which uses `trackPieces_` without a null
 * check.
 */
#include "game/track/laying/track_piece_controller.h"

#include <algorithm>

#include "engine/core/random.h"
#include "game/run/game.h"
#include "game/run/states/mine_car.h"
#include "game/track/laying/track_controller.h"

namespace play {

/// Reserves memory for the largest city, so that entering a city allocates nothing.
TrackPieceController::TrackPieceController(const TrackController& track) : track_(track) {
  candidates_.reserve(128);
  randomSpace_.reserve(256);
}

const std::vector<Ref<TrackPiece>>& TrackPieceController::PiecesOf(TrackPieceType type) const {
  // Static, because the reference that is returned has to outlive the call.
  static const std::vector<Ref<TrackPiece>> none;
  if (!trackPieces_) return none;
  const auto found = trackPieces_->find(type);
  return found == trackPieces_->end() ? none : found->second;
}

void TrackPieceController::Initialize(float z) {
  candidates_.clear();
  lastAddedIndex_ = -1;
  const std::vector<Ref<TrackPiece>>& normal = PiecesOf(TrackPieceType::Normal);
  for (std::size_t i = 0; i < normal.size(); ++i) {
    if (normal[i]->zMinimum > z || normal[i]->zMaximum <= z) continue;
    candidates_.push_back(normal[i]);
    // MoveForward goes on after this index, so no normal piece enters the list twice.
    lastAddedIndex_ = static_cast<int>(i);
  }
  Recalculate(false);
}

void TrackPieceController::MoveForward(float z, const PieceConstraints& constraints) {
  RemoveSpecial();
  for (const auto& [type, pieces] : *trackPieces_) {
    using enum TrackPieceType;
    if (type == Tutorial || type == Jetpack || type == Jetpacklanding) continue;
    // A chest piece passes only if a chest is forced, and then nothing else passes.
    if (constraints.forcePutChest != (type == Chest)) continue;
    if (constraints.forceChangeEnv && type != SubsceneTransition) continue;
    if (type == CityTransition ? !constraints.changeCityEnable : constraints.forceChangeCity) continue;
    if (type == SubsceneTransition && !constraints.changeEnvEnable) continue;
    if (type != Normal) {
      for (const Ref<TrackPiece>& piece : pieces)
        if (type != CityTransition || LeadsToOpenCity(*piece)) candidates_.push_back(piece);
      continue;
    }
    // Relies on the normal pieces being sorted by `zMinimum`: with 0, 100 and 300 at z = 150, it
    // adds two and stops at the third. If a forced type skips this loop, the next unforced call
    // catches up.
    for (auto next = static_cast<std::size_t>(lastAddedIndex_ + 1); next < pieces.size() && pieces[next]->zMinimum <= z;
         ++next) {
      candidates_.push_back(pieces[next]);
      lastAddedIndex_ = static_cast<int>(next);
    }
  }
  // Comes after the adding, so that a piece whose whole range was passed in one step is dropped
  // again at once.
  std::erase_if(candidates_, [&](const Ref<TrackPiece>& piece) {
    return piece->trackPieceType == TrackPieceType::Normal && piece->zMaximum < z;
  });
  // A forced pick leaves the normal pieces in the list but out of the draw. If no special piece
  // fits, CanDeliver returns false.
  Recalculate(constraints.IsForced());
}

bool TrackPieceController::HasOpenPortal() const {
  return std::ranges::any_of(PiecesOf(TrackPieceType::CityTransition),
                             [this](const Ref<TrackPiece>& portal) { return LeadsToOpenCity(*portal); });
}

/// Whether this player may enter the portal's city in this run.
bool TrackPieceController::LeadsToOpenCity(const TrackPiece& portal) const {
  // A forced city skips the checks of the task set and of the mine below.
  if (track_.forceNextCityOrder >= 1) return portal.nextCityOrder == track_.forceNextCityOrder;
  const City* city = track_.GetCity(portal.nextCityOrder);
  if (!city || city->lockedTaskSet > track_.taskSet) return false;
  constexpr int runsBeforeTheMine = 3;
  return city->order != MineCar::MineCityOrder || MineCar::NewPlayCanEnterMineAmount() > runsBeforeTheMine;
}

void TrackPieceController::RemoveSpecial() {
  std::erase_if(candidates_,
                [](const Ref<TrackPiece>& piece) { return piece->trackPieceType != TrackPieceType::Normal; });
}

void TrackPieceController::Recalculate(bool onlySpecial) {
  randomSpace_.clear();
  const bool hadOnce = Game::Instance() && Game::Instance()->cityOnceShowCount != 0;
  for (const Ref<TrackPiece>& piece : candidates_) {
    if ((onlySpecial && piece->trackPieceType == TrackPieceType::Normal) || (piece->changeCityOnce && hadOnce))
      continue;
    // Weights 3 and 1 give four entries, so the first piece is drawn three times out of four. A
    // weight of 0 or less gives none; without the max, a negative one would become a huge count.
    randomSpace_.insert(randomSpace_.end(), static_cast<std::size_t>(std::max(piece->probability, 0)), piece);
  }
}

TrackPiece* TrackPieceController::GetRandomActive() const {
  return randomSpace_.empty() ? nullptr : random.OneOf(randomSpace_).get();
}

void TrackPieceController::RestrictTo(TrackPieceType type) {
  RemoveSpecial();
  const std::vector<Ref<TrackPiece>>& pieces = PiecesOf(type);
  candidates_.insert(candidates_.end(), pieces.begin(), pieces.end());
  Recalculate(true);
}

TrackPiece* TrackPieceController::GetPieceBySpecialTrackPieceType(TrackPieceType type) {
  RestrictTo(type);
  return GetRandomActive();
}

}  // namespace play
