/*
 * Builds the street from a limited stock of pieces: each is chosen, placed at the end of the
 * track, brought to life over the next frames, and freed for use again once it is far behind the
 * runner. Normal track, flights and transitions share one loop, which asks ChoosePiece for pieces
 * until the street is long enough. The end of the street, trackPieceZ_, moves on with each piece,
 * and chests, portals and new parts come due by comparing it with fixed places or with marks left
 * by earlier pieces. Restart resets these marks, so it comes before the laying of a run.
 */
#include "game/track/laying/track_controller.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/core/fields.h"
#include "engine/core/frame_rate_independence.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/core/the_one.h"
#include "engine/draw/light.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/run/states/flypack.h"
#include "game/run/states/mine_car.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/track/coins/coin_pool.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track.h"
#include "game/track/obstacles/flag_object.h"
#include "game/track/pickups/i_pickup.h"
#include "game/track/pickups/pickup_rotate.h"

namespace play {

DEFINE(TrackController)

TrackController* TrackController::Instance() { return TheOne<TrackController>(); }

/// Also adds the cities that were loaded earlier, because they couldn't add themselves.
void TrackController::Created() {
  activeTrackPieces.reserve(64);
  forDeactivation_.reserve(64);
  blendedLight_ = object().Add<Light>([](Light& light) { light.SetEnabled(false); });
  for (Track* track : FindAll<Track>())
    if (track->City()) AddTrack(track->cityName, *track);
}

void TrackController::Step() { BlendSky(); }

// ---- a run

void TrackController::Restart() {
  RandomizerHold::Initialize();
  if (currentTrack_) currentTrack_->Restart(false);
  nextChestIndex = 0;
  // These go back to 0 together, because the rules for what is due compare them with each other.
  lastCityZ_ = lastSubsceneZ_ = lastPortalZ_ = trackPieceZ_ = lastFlypackSpawnZ = characterZ_ = 0;
  willChangeMainMusic_ = isSkyBrightening_ = false;
  SetStartCity();
  const PlayerInfo& player = PlayerInfo::Instance();
  forceNextCityOrder = std::abs(player.forceNextCityOrder());
  taskSet = player.amountOfLevel();
  pieceController_.Initialize(0);
  DeactivateTrackPieces();
  hasLaidTutorial_ = false;
}

void TrackController::ResetALLtrack() {
  for (const auto& [city, track] : trackDict_)
    if (track) track->Restart(false);
}

// The routines stop first. A piece that is still being laid would otherwise go on activating
// things after its Deactivate.
void TrackController::DeactivateTrackPieces() {
  StopRoutines();
  isTrackHidden = false;
  for (const Ref<TrackPiece>& piece : activeTrackPieces)
    if (piece) piece->Deactivate();
  activeTrackPieces.clear();
}

// With a cleanUpDistance of 2000 and the runner at 5000, a piece that ends at 2999 goes, and one
// that ends at 3000 stays.
void TrackController::CleanupTrackPieces(float characterZ) {
  if (!currentTrack_) return;
  for (const Ref<TrackPiece>& piece : activeTrackPieces) {
    if (characterZ - currentTrack_->cleanUpDistance <= piece->End()) continue;
    const bool isNeeded =
        piece->trackPieceType == TrackPieceType::Tutorial && IsRunningOnTutorialTrack;  // its checkpoints are needed
    // Only noted here, because RemovePiece erases from the list that this loop is walking through.
    if (!isNeeded) forDeactivation_.push_back(piece);
  }
  for (const Ref<TrackPiece>& piece : forDeactivation_) RemovePiece(*piece);
  forDeactivation_.clear();
}

bool TrackController::IsLaid(const TrackPiece& piece) const {
  return std::ranges::find(activeTrackPieces, &piece, &Ref<TrackPiece>::get) != activeTrackPieces.end();
}

// Doesn't move the piece, and leaves its hidden obstacles where they are; both are put right when
// the piece is laid again.
void TrackController::RemovePiece(TrackPiece& piece) {
  Stop(piece.laying);
  piece.Deactivate();
  std::erase(activeTrackPieces, &piece);
}

// With the runner at 1000 and a distance of 200, obstacles go if their near end is before 1200,
// including those behind the runner.
void TrackController::LayEmptyPieces(float characterZ, float removeDistance) {
  for (const Ref<TrackPiece>& piece : activeTrackPieces) piece->DeactivateObstacles(characterZ + removeDistance);
}

void TrackController::ClearView(const glm::vec3& camera, const glm::vec3& runner) {
  for (const RayHit& hit : Physics::RaycastAll(camera, runner - camera, glm::distance(camera, runner))) {
    const FlagObject* obstacle = hit.collider->GetAbove<FlagObject>();
    const bool isBehindRunner = hit.collider->Bounds().high().z < runner.z;  // a train that has hit the runner stays
    // Triggers are skipped because they are not solid. The piece hides the obstacle, so that it
    // can put it back when it is laid again.
    if (obstacle && isBehindRunner && !hit.collider->trigger)
      obstacle->GetAbove<TrackPiece>()->HideObstacle(obstacle->object());
  }

  // The camera stands still, so pickups that are dissolving in front of it would stay half dissolved.
  constexpr float dissolvesFrom = 50;  // as in content/materials/pickup.json
  if (const CoinPool* pool = CoinPool::Instance())
    for (const Ref<PickupRotate>& pickup : pool->activeRotatePickups())
      if (pickup && glm::distance(pickup->object().position(), camera) < dissolvesFrom)
        pickup->Get<IPickup>()->SetVisible(false);
}

void TrackController::ChangeBackgroundMusic(float characterZ) {
  constexpr float ahead = 360;
  // The new music starts a little early: if the new part begins at 9000, it starts when the runner
  // reaches 8640. The flag makes this happen once for each change.
  if (!willChangeMainMusic_ || characterZ < lastSubsceneZ_ - ahead) return;
  willChangeMainMusic_ = false;
  currentTrack_->ChangeBackgroundMusic();
}

// ---- laying

void TrackController::LayTrackPieces(float characterZ) {
  if (currentTrack_) LayTracksUpTo(characterZ, currentTrack_->aheadDistance, Laying::Normal);
}
void TrackController::LayTransitionPieces(float characterZ) {
  if (currentTrack_) LayTracksUpTo(characterZ, currentTrack_->aheadDistance, Laying::Transition);
}

float TrackController::LayJetpackPieces(float characterZ, float flyLength) {
  RescheduleChests();
  LayTracksUpTo(characterZ, flyLength, Laying::Jetpack);
  // Read before the landing piece is laid, because that moves the end of the track. Pieces aren't
  // cut, so the flight may be longer than asked: from 1000 with a length of 2000, a track that
  // ends at 2900 gets another piece of 300, and the result is 2200 instead of 2000.
  const float landing = trackPieceZ_;
  LayOneOf(TrackPieceType::Jetpacklanding);
  return landing - characterZ;
}
void TrackController::LayTransitionEndPeice() { LayOneOf(TrackPieceType::TransitionEnd); }

/// Picks a piece that isn't in use, since the landing of the last flight may still be on the track ahead.
void TrackController::LayOneOf(TrackPieceType type) {
  if (!Has(type)) return;  // with nothing to pick from, no more track would be laid
  pieceController_.RestrictTo(type);
  if (TrackPiece* piece = PickUnusedPiece()) LayTrackPiece(*piece);
}

void TrackController::LayTracksUpTo(float characterZ, float trackAheadDistance, Laying laying) {
  characterZ_ = characterZ;
  if (!pieceController_.CanDeliver()) return;
  const float end = characterZ + trackAheadDistance;
  // Cleans up just before laying, so that the pieces freed here can be chosen again at once.
  if (trackPieceZ_ < end) CleanupTrackPieces(characterZ);
  // The loop ends because each piece moves trackPieceZ_ on by its zSize, so pieces need a length
  // above 0. `index` counts the flight or transition pieces of this call and starts again at 0 in
  // the next one.
  for (int index = 0; trackPieceZ_ < end;) {
    TrackPiece* piece = ChoosePiece(laying, index);
    if (!piece) return;  // all are in use, until the runner has passed one
    LayTrackPiece(*piece);
  }
}

TrackPiece* TrackController::ChoosePiece(Laying laying, int& index) {
  if (!hasLaidTutorial_ && PlayerInfo::Instance().tutorialStep() == TutorialStep::Begin) {
    // Set even if there is no tutorial piece, so that it is looked for just once in a run.
    hasLaidTutorial_ = true;
    if (TrackPiece* piece = pieceController_.GetPieceBySpecialTrackPieceType(TrackPieceType::Tutorial)) {
      // A tutorial without checkpoints is still laid, but doesn't count as one to which the runner
      // can be sent back.
      IsRunningOnTutorialTrack = !piece->CheckPoints.empty();
      return piece;
    }
  }
  switch (laying) {
    case Laying::Jetpack: return NextOf(TrackPieceType::Jetpack, index++, "jetpack");
    case Laying::Transition: return NextOf(TrackPieceType::Transition, index++, "Transition");
    case Laying::Normal: break;
  }
  // While the first wanted piece is still on the track, normal pieces fill the gap and the others
  // wait behind it, which keeps their order. With A, A, B, the second A waits until the first has
  // been removed, and B comes after it.
  if (wantedPieces.empty() || IsLaid(*wantedPieces.front())) return PickNormalPiece();
  TrackPiece* wanted = wantedPieces.front().get();
  wantedPieces.erase(wantedPieces.begin());
  return wanted;
}

/// If something is due, such as a chest, but this part of the city has no piece for it, picks any other piece.
TrackPiece* TrackController::PickNormalPiece() {
  const PieceConstraints constraints = NextPieceConstraints();
  pieceController_.MoveForward(trackPieceZ_, constraints);
  // Null without a forced constraint means that all suitable pieces are in use; the caller then
  // tries again later.
  if (TrackPiece* piece = PickUnusedPiece(); piece || !constraints.IsForced()) return piece;
  if (!pieceController_.CanDeliver()) {
    const char* missing = constraints.forcePutChest     ? "chest"
                          : constraints.forceChangeCity ? "portal"
                                                        : "way to the next part";
    LogError(Format("{0} has no piece with a {1} in part {2}.",
                    {currentTrack_->cityName, missing, currentTrack_->CurrentSubScene().order}),
             this);
  }
  // Whatever was due stays due, because its mark changes only when its piece is placed. It is
  // asked for again with the next piece.
  pieceController_.MoveForward(trackPieceZ_, {});
  return PickUnusedPiece();
}

PieceConstraints TrackController::NextPieceConstraints() const {
  PieceConstraints constraints;
  // A chest goes before all else: no way to another part or city is considered until it has been
  // laid.
  if (IsChestDue()) {
    constraints.forcePutChest = true;
    return constraints;
  }
  const SubScene& sub = currentTrack_->CurrentSubScene();
  const City& city = *currentTrack_->City();
  const auto isBeyond = [&](float from, int length) { return trackPieceZ_ - from > static_cast<float>(length); };

  // A flight that begins at a jetpack on the track could lead into the next part, which may not allow flights.
  const bool isClearOfFlights = trackPieceZ_ - lastFlypackSpawnZ >= currentTrack_->aheadDistance * 1.1f;
  // With 700 of track ahead and a jetpack placed at 9000, a new part has to wait until the track
  // ends at about 9770. If the current part began at 10000 and has lengths of 3000 to 5000, it may
  // end beyond 13000 and must end beyond 15000.
  constraints.forceChangeEnv = isClearOfFlights && isBeyond(lastSubsceneZ_, sub.maxLength);
  constraints.changeEnvEnable =
      constraints.forceChangeEnv || (isClearOfFlights && isBeyond(lastSubsceneZ_, sub.minLength));

  if (!sub.allowCityEnd || !isBeyond(lastCityZ_, city.minLength) || !pieceController_.HasOpenPortal())
    return constraints;
  // Starts from fresh constraints, without the flags set above for the next part, so an overdue
  // portal isn't held up by an overdue change of part.
  if (isBeyond(lastPortalZ_, city.maxIntervalLength)) return {.changeCityEnable = true, .forceChangeCity = true};
  constraints.changeCityEnable = isBeyond(lastPortalZ_, city.minIntervalLength);
  return constraints;
}

bool TrackController::IsChestDue() const {
  // A chest that comes due in the mine isn't laid there, and nextChestIndex doesn't move on, so it
  // isn't skipped.
  return IsChestWithin(0) && currentTrack_->City()->order != MineCar::MineCityOrder;
}

// ---- which piece is free

TrackPiece* TrackController::PickUnusedPiece() {
  // Random picks may keep hitting pieces in use, or all may be in use, so the number of tries is
  // limited. After that, a piece that is out of view may be taken from the track behind the
  // runner.
  constexpr int attempts = 500;
  for (int i = 0; i < attempts; ++i) {
    TrackPiece* piece = pieceController_.GetRandomActive();
    if (!piece || !IsLaid(*piece)) return piece;
  }
  return FarthestBehind(pieceController_.randomSpace());
}

/// The piece farthest behind the runner; null if the camera may still see all of them.
TrackPiece* TrackController::FarthestBehind(const std::vector<Ref<TrackPiece>>& among) const {
  // With the runner at 5000, only pieces that end before 4900 qualify, and of these the one that
  // ends first is taken.
  constexpr float visibleBehind = 100;
  TrackPiece* farthest = nullptr;
  for (const Ref<TrackPiece>& piece : among)
    if (piece->End() < characterZ_ - visibleBehind && (!farthest || piece->End() < farthest->End()))
      farthest = piece.get();
  return farthest;
}

/// Takes the pieces in the order of their list, again and again, and skips those in use.
TrackPiece* TrackController::NextOf(TrackPieceType type, int index, std::string_view mode) {
  const std::vector<Ref<TrackPiece>>& pieces = pieceController_.PiecesOf(type);
  const auto first = static_cast<std::size_t>(index);
  // Logged once per call of LayTracksUpTo, when the list has been used up; laying then goes on
  // from the start of the list. With three pieces, index 4 begins at the second. An empty list
  // logs at index 0 and gives null.
  if (first == pieces.size()) LogError(Format("Illegal TrackChunk used in {0} mode. Index={1}", {mode, index}), this);
  for (std::size_t i = 0; i < pieces.size(); ++i)
    if (TrackPiece& piece = *pieces[(first + i) % pieces.size()]; !IsLaid(piece)) return &piece;
  return FarthestBehind(pieces);
}

// ---- one piece

void TrackController::LayTrackPiece(TrackPiece& piece) {
  // A piece taken from behind the runner may still be on the track. Removing it first stops its
  // old routine and keeps it from being listed twice.
  if (IsLaid(piece)) RemovePiece(piece);
  // The routine has to place the piece before its first wait, since the loop in LayTracksUpTo
  // relies on the new trackPieceZ_ right after this call.
  piece.laying = Start(LayTrackPieceAsync(&piece));
}

/// Puts the piece on the track at once. The things on it are activated over the next frames, the nearest first.
Routine TrackController::LayTrackPieceAsync(Ref<TrackPiece> laid) {
  PlacePiece(*laid);
  // The content is chosen first, because the loop below skips things that are inactive.
  co_await PerformRecursiveRandomizer(laid);
  SpreadWork work(1);
  // The piece may be destroyed during a wait, so it is checked again in each round. Its objects
  // were sorted by Prepare, so they come in the order of the track.
  for (std::size_t i = 0; laid && i < laid->objects.size(); ++i) {
    const Ref<TrackObject>& object = laid->objects[i];
    if (!object || !object->object().ActiveInScene()) continue;
    object->Activate();
    if (!isTrackHidden && work.FillsFrame()) co_await NextFrame();
  }
}

void TrackController::PlacePiece(TrackPiece& piece) {
  piece.Prepare();
  if (piece.changeCityOnce) ++Game::Instance()->cityOnceShowCount;
  piece.object().SetPosition({0, 0, trackPieceZ_});
  // From here on, trackPieceZ_ is the end of this piece. If the track ended at 1200 and the piece
  // is 300 long, it stands at 1200, and a portal on it counts from 1500.
  trackPieceZ_ += piece.zSize;
  // Has to come before the switch: ChangeSubscene lays another piece from within it, and the list
  // must stay in the order of the track.
  activeTrackPieces.emplace_back(piece);
  switch (piece.trackPieceType) {
    case TrackPieceType::SubsceneTransition: ChangeSubscene(piece.subscene); break;
    case TrackPieceType::CityTransition:
      lastPortalZ_ = trackPieceZ_;
      ++GameStats::Instance().sceneryViewInGame;
      LogInfo("传送门1出现");
      currentTrack_->PlaceExit(trackPieceZ_);
      break;
    case TrackPieceType::Chest: piece.chestIndex = nextChestIndex++; break;
    // The pickups go by the start of the landing piece, not by trackPieceZ_, which is already its
    // end.
    case TrackPieceType::Jetpacklanding: Flypack::Instance()->PlacePickups(piece.object().position().z); break;
    default: break;
  }
  // Obstacles and pickups that were moved when the piece was last on the track go back to their
  // places, and any that are still sinking stop.
  piece.RestoreHiddenObstacles();
}

// `previous` is the number of the part to which the transition piece belongs. The first piece of
// the new part is laid at once, even if the track is already long enough. A change of music that
// is still pending is kept.
void TrackController::ChangeSubscene(int previous) {
  SubScene& next = currentTrack_->GetSubSceneByName(currentTrack_->ChangeToNextSubScene(previous));
  // Taken before the next piece is laid, so that it marks where the transition ends and the new
  // part begins.
  lastSubsceneZ_ = trackPieceZ_;
  pieceController_.SetTrackPieces(next);
  pieceController_.Initialize(0);
  if (TrackPiece* piece = PickUnusedPiece()) LayTrackPiece(*piece);
  // If both parts have the same music, it just continues.
  willChangeMainMusic_ = willChangeMainMusic_ || next.mainMusic != currentTrack_->GetSubSceneByName(previous).mainMusic;
}

// ---- checkpoints

float TrackController::GetLastCheckPoint(float characterZ) const {
  // A piece without checkpoints must not be asked, because its search starts from the last one.
  if (IsRunningOnTutorialTrack)
    for (const Ref<TrackPiece>& piece : activeTrackPieces)
      if (piece->trackPieceType == TrackPieceType::Tutorial && !piece->CheckPoints.empty())
        return piece->GetLastCheckPoint(characterZ);
  LogError("No checkpoints in track", this);
  return 0;
}

// The pieces are in track order and their checkpoints are sorted, so the first match is the
// nearest one ahead.
std::optional<TrackCheckPoint> TrackController::GetNextCheckPoint(float characterZ) const {
  for (const Ref<TrackPiece>& piece : activeTrackPieces)
    if (const std::optional<TrackCheckPoint> next = piece->GetNextCheckPoint(characterZ)) return next;
  return {};
}

// ---- positions

float TrackController::GetTrackX(int lane) const {
  // Without a city, there are three lanes, 20 apart, with the middle one at 0 in the world: lane 2
  // gives 40 here, which GetPosition turns into 20.
  return currentTrack_ ? currentTrack_->GetTrackX(lane) : 20 * static_cast<float>(lane);
}
glm::vec3 TrackController::GetPosition(float x, float z) const {
  return currentTrack_ ? currentTrack_->GetPosition(x, z) : glm::vec3(x - 20, 0, z);
}
int TrackController::NumberOfTracks() const { return currentTrack_ ? currentTrack_->numberOfTracks : 3; }

void TrackController::SetCharacterPosition(float trackPieceZ) {
  const bool fromMine = static_cast<int>(Game::Instance()->preCityType) == MineCar::MineCityOrder;
  Character& runner = *Character::Instance();
  // For a portal at 8000, the runner starts at 8250, or right at 8000 when coming from the mine.
  runner.z = trackPieceZ + (fromMine ? 0 : 250);
  runner.object().SetPosition(GetPosition(runner.x, runner.z));
  GameStats::Instance().SkipScore(runner.z);
}

// ---- what may be picked up

bool TrackController::IsChestWithin(float distance) const {
  // False once all chests have been laid. For the second chest, at 11000, a distance of 300 makes
  // this true as soon as the track ends at 10700.
  const auto next = static_cast<std::size_t>(nextChestIndex);
  return next < chestZ.size() && trackPieceZ_ >= chestZ[next] - distance;
}
bool TrackController::IsChestNear() const { return IsChestWithin(300); }

bool TrackController::AllowFlypack() const { return !IsChestNear() && currentTrack_ && currentTrack_->AllowFlypack(); }

bool TrackController::AllowFlypack1() const {
  // Asks the part of each piece on the track, not the current part, which changes as soon as a
  // transition is laid and so may still lie ahead of the runner.
  return !IsChestNear() && std::ranges::all_of(activeTrackPieces, [](const Ref<TrackPiece>& piece) {
    return piece->GetAbove<Track>(true)->GetSubSceneByName(piece->subscene).allowFlypack;
  });
}

bool TrackController::AllowFlypack2() const {
  return std::ranges::none_of(activeTrackPieces, [](const Ref<TrackPiece>& piece) {
    return piece->GetAbove<Track>(true)->City()->order == MineCar::MineCityOrder;
  });
}

bool TrackController::AllowHeadStart() const {
  // A flight is laid from jetpack pieces, so a part without any can't offer a head start.
  return Has(TrackPieceType::Jetpack) && std::ranges::none_of(activeTrackPieces, [](const Ref<TrackPiece>& piece) {
           return piece->trackPieceType == TrackPieceType::CityTransition ||
                  piece->trackPieceType == TrackPieceType::SubsceneTransition;
         });
}

bool TrackController::Has(TrackPieceType type) const { return !pieceController_.PiecesOf(type).empty(); }

}  // namespace play
