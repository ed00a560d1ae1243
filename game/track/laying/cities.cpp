#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/draw/light.h"
#include "engine/draw/particles.h"
#include "engine/draw/texture.h"
#include "game/profile/player_info.h"
#include "game/run/runner/character.h"
#include "game/run/world.h"
#include "game/startup/global_init.h"
#include "game/startup/init_assets.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track.h"
#include "game/track/laying/track_controller.h"

// The cities that are loaded, and how the runner gets from one to the next.

namespace play {

namespace {

void SetBend(const Track& track) { globalShaderValues->SetVector(ShaderValueId("_Distort"), track.City()->distort); }

}  // namespace

void TrackController::AddTrack(const std::string& city, Track& track) {
  trackDict_.insert_or_assign(city, &track);
  cache_cityDict_.insert_or_assign(city, track.City());
  if (!currentTrack_ && &track == StartTrack()) SetBend(track);  // the menu's street already looks as in the first run
}

void TrackController::RemoveTrack(const std::string& city, const Track& track) {
  const auto found = trackDict_.find(city);
  if (found != trackDict_.end() && (!found->second || found->second == &track)) trackDict_.erase(found);
}

City* TrackController::GetCurrentCity() const { return currentTrack_ ? currentTrack_->City().get() : nullptr; }
const Light* TrackController::GetCurrentLight() const { return currentTrack_ ? currentTrack_->Get<Light>() : nullptr; }
SubScene* TrackController::GetCurrentSubScene() const {
  return currentTrack_ ? &currentTrack_->CurrentSubScene() : nullptr;
}

Track* TrackController::TrackOf(int order) const {
  for (const auto& [name, track] : trackDict_)
    if (track && track->City()->order == order) return track.get();
  return nullptr;
}
City* TrackController::GetCity(int order) const {
  const Track* track = TrackOf(order);
  return track ? track->City().get() : nullptr;
}
City* TrackController::GetCacheCity(int order) const {
  for (const auto& [name, city] : cache_cityDict_)
    if (city->order == order) return city.get();
  return nullptr;
}

// ---- cities by the player's level

/// Searches all cities that have ever been loaded, because the player can also reach a level in a special mode, where
/// no city is loaded.
City* TrackController::GetCityWithLockedTaskSet(int level) const {
  for (const auto& [name, city] : cache_cityDict_)
    if (city->lockedTaskSet == level) return city.get();
  return nullptr;
}
int TrackController::CurrentTaskSetChange(int level) const {
  const City* city = GetCityWithLockedTaskSet(level);
  return city ? city->order : -1;
}

City* TrackController::NextTaskSetWithUnlockCity(int level) const {
  City *next = nullptr, *last = nullptr;
  for (const auto& [name, city] : cache_cityDict_) {
    const int unlockLevel = city->lockedTaskSet;
    if (unlockLevel != -1 && unlockLevel >= level && (!next || unlockLevel < next->lockedTaskSet)) next = city.get();
    if (!last || unlockLevel > last->lockedTaskSet) last = city.get();
  }
  return next ? next : last;
}

City* TrackController::LastTaskSetWithUnlockCity(int level) const {
  City* last = nullptr;
  for (const auto& [name, city] : cache_cityDict_) {
    if (city->lockedTaskSet == -1 || city->lockedTaskSet > level) continue;
    if (!last || city->lockedTaskSet > last->lockedTaskSet) last = city.get();
  }
  return last;
}

// ---- entering a city

Track* TrackController::TrackNamed(const std::string& city) const {
  const auto found = trackDict_.find(city);
  return found == trackDict_.end() ? nullptr : found->second.get();
}

Track* TrackController::StartTrack() const {
  if (InSpecialMode()) return TrackNamed(ToString(CurrentWorld()));
  const GlobalInit* settings = GlobalInit::Instance();
  return settings && settings->debug ? TrackNamed(settings->cityScenename) : TrackOf(0);
}

void TrackController::SetStartCity() {
  Track* track = StartTrack();
  if (!track) {
    if (!trackDict_.empty()) LogError("The Cities's orders do not have 0!!!", this);
    return;
  }
  Enter(*track);
  SetSkyBg(1);
  pieceController_.SetTrackPieces(track->DefaultSubscene());
  willChangeMainMusic_ = false;
  track->ChangeBackgroundMusic();
}

void TrackController::ReturnToStartCity() {
  if (currentTrack_) EnterStartCity();  // before the first run, the menu keeps the sky of its own scene
}

void TrackController::EnterStartCity() {
  Track* start = InSpecialMode() ? StartTrack() : TrackOf(0);
  if (!start) return;
  isSkyBrightening_ = false;
  Enter(*start);
  SetSkyBg(1);
}

void TrackController::Enter(Track& track) {
  if (currentTrack_) currentTrack_->SetLight(false);
  currentTrack_ = track;
  track.SetLight(true);
  blendedLight_->SetEnabled(false);
  SetBend(track);
}

float TrackController::ChangeToNextCity() {
  if (Track* track = TrackOf(nextTrackOrder)) return ChangeCity(*track);
  LogError(Format("{0} has not exit!!!", {nextTrackOrder}), this);
  return trackPieceZ_;
}

/// Called when a portal or a flight begins. The runner won't reach the chests that are already laid ahead, so they are
/// due again.
void TrackController::RescheduleChests() {
  const float z = Character::Instance()->z;
  for (const Ref<TrackPiece>& piece : activeTrackPieces) {
    if (piece->trackPieceType != TrackPieceType::Chest) continue;
    const Object& chest = piece->chest ? *piece->chest : piece->object();
    if (chest.position().z > z) nextChestIndex = std::min(nextChestIndex, piece->chestIndex);
  }
}

float TrackController::ChangeCity(Track& track) {
  RandomizerHold::Initialize();
  Track* old = currentTrack_.get();
  if (old) old->Restart(true);
  exitLight_ = old ? old->changeCity.get() : nullptr;
  if (exitLight_) {
    isSkyBrightening_ = true;
    brighteningStartZ_ = exitLight_->object().position().z - 360;
    if (Particles* particles = exitLight_->Get<Particles>()) particles->Play();
    exitLight_->OwnMaterials().front()->SetColor(ShaderValueId("_BlendColor"), glm::vec4(1));
  }
  const bool comesFromDark = old && old->cityName == "Mine" && isSkyBrightening_;  // BlendSky will brighten it
  Enter(track);
  SetSkyBg(comesFromDark ? 0 : 1);
  mineLight_ = comesFromDark ? old->Get<Light>() : nullptr;
  BlendLight(0);
  if (nextTrackOrder == forceNextCityOrder) {
    PlayerInfo::Instance().forceNextCityOrder.Set(0);
    forceNextCityOrder = 0;
  }
  RescheduleChests();
  willChangeMainMusic_ = false;  // the runner won't reach the part whose music was due
  const float start = lastCityZ_ = lastSubsceneZ_ = lastPortalZ_ = trackPieceZ_;
  StopRoutines();
  pieceController_.SetTrackPieces(track.DefaultSubscene());
  pieceController_.Initialize(0);
  if (TrackPiece* piece = PickUnusedPiece()) LayTrackPiece(*piece);
  track.ChangeBackgroundMusic();
  return start;
}

void TrackController::SetSkyBg(float rate) {
  if (InitAssets* atmosphere = InitAssets::Instance(); atmosphere && GetCurrentCity())
    atmosphere->SetDifferentSky(*GetCurrentCity(), rate);
}

/// As the runner comes to the light at the way out of the old city, fades out that light and brightens the sky. On the
/// way out of the mine, the sunlight changes with the sky.
void TrackController::BlendSky() {
  if (!isSkyBrightening_) return;
  constexpr float length = 360;
  const float rate = std::min((Character::Instance()->z - brighteningStartZ_) / length, 1.0f);
  if (rate < 0) return;
  isSkyBrightening_ = rate < 1;
  if (exitLight_) exitLight_->OwnMaterials().front()->SetColor(ShaderValueId("_BlendColor"), {1, 1, 1, 1 - rate});
  InitAssets::Instance()->SetSkyFogRate(rate);
  BlendLight(rate);
}

void TrackController::BlendLight(float progress) {
  const Light* next = GetCurrentLight();
  const bool isBetween = mineLight_ && next && progress < 1;
  if (isBetween) blendedLight_->SetToMix(*mineLight_, *next, progress);
  blendedLight_->SetEnabled(isBetween);
}

}  // namespace play
