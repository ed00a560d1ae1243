#include <algorithm>

#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/draw/particles.h"
#include "engine/draw/texture.h"
#include "game/profile/player_info.h"
#include "game/run/game_stats.h"
#include "game/run/runner/character.h"
#include "game/startup/global_init.h"
#include "game/startup/init_assets.h"
#include "game/track/laying/randomizer.h"
#include "game/track/laying/track.h"
#include "game/track/laying/track_controller.h"

// Which cities there are, and the way from one to the next.

namespace play {

void TrackController::AddTrack(const std::string& city, Track& track) {
  trackDict_.insert_or_assign(city, &track);
  cache_cityDict_.insert_or_assign(city, track.City());
}

void TrackController::RemoveTrack(const std::string& city, const Track& track) {
  const auto found = trackDict_.find(city);
  if (found != trackDict_.end() && (!found->second || found->second == &track)) trackDict_.erase(found);
}

City* TrackController::GetCurrentCity() const { return currentTrack_ ? currentTrack_->City().get() : nullptr; }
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

// ---- by the player's level

City* TrackController::GetCityWithLockedTaskSet(int level) const {
  for (const auto& [name, track] : trackDict_)
    if (track && track->City()->lockedTaskSet == level) return track->City().get();
  return nullptr;
}
int TrackController::CurrentTaskSetChange(int level) const {
  const City* city = GetCityWithLockedTaskSet(level);
  return city ? city->order : -1;
}

City* TrackController::NextTaskSetWithUnlockCity(int level) const {
  City *next = nullptr, *last = nullptr;
  for (const auto& [name, city] : cache_cityDict_) {
    const int opens = city->lockedTaskSet;
    if (opens != -1 && opens >= level && (!next || opens < next->lockedTaskSet)) next = city.get();
    if (!last || opens > last->lockedTaskSet) last = city.get();
  }
  return next ? next : last;
}

City* TrackController::LastTaskSetWithUnlockCity(int level) const {
  City* last = nullptr;
  for (const auto& [name, track] : trackDict_) {
    if (!track || track->City()->lockedTaskSet > level) continue;
    if (!last || track->City()->lockedTaskSet > last->lockedTaskSet) last = track->City().get();
  }
  return last;
}

// ---- into a city

Track* TrackController::StartTrack() const {
  if (const GlobalInit* settings = GlobalInit::Instance(); settings && settings->debug) {
    const auto found = trackDict_.find(settings->cityScenename);
    return found == trackDict_.end() ? nullptr : found->second.get();
  }
  return TrackOf(0);
}

void TrackController::SetStartCity() {
  Track* track = StartTrack();
  if (!track) {
    if (!trackDict_.empty()) LogError("The Cities's orders do not have 0!!!", this);
    return;
  }
  Enter(*track);
  SetSkyBg(1);
  trackPieces_.SetTrackPieces(track->DefaultSubscene());
  willChangeMainMusic_ = false;
  track->ChangeBackgroundMusic();
}

void TrackController::ReturnToStartCity() {
  Track* start = TrackOf(0);
  if (!currentTrack_ || !start) return;  // before the first run the menu has the air of its scene
  isLerpDistort_ = false;
  Enter(*start);
  SetSkyBg(1);
}

void TrackController::Enter(Track& track) {
  if (currentTrack_) currentTrack_->SetLight(false);
  currentTrack_ = track;
  track.SetLight(true);
  commonValues->SetVector(ShaderValue("_Distort"), track.City()->distort);
}

float TrackController::ChangeToNextCity() {
  if (Track* track = TrackOf(nextTrackOrder)) return ChangeCity(*track);
  LogError(Format("{0} has not exit!!!", {nextTrackOrder}), this);
  return trackPieceZ_;
}

float TrackController::ChangeCity(Track& track) {
  RandomizerHold::Initialize();
  Track* old = currentTrack_.get();
  if (old) old->Restart(true);
  curChangeCityRender_ = old ? old->changeCity.get() : nullptr;
  if (curChangeCityRender_) {
    isLerpDistort_ = true;
    startLerpDistance_ = curChangeCityRender_->object().position().z - 360;
    if (Particles* particles = curChangeCityRender_->Get<Particles>()) particles->Play();
    curChangeCityRender_->OwnMaterials().front()->SetColor(ShaderValue("_BlendColor"), glm::vec4(1));
  }
  const bool comesFromDark = old && old->cityName == "Mine";
  Enter(track);
  SetSkyBg(comesFromDark && isLerpDistort_ ? 0 : 1);  // dark only if it is going to come up
  if (nextTrackOrder == forceNextCityOrder) {
    PlayerInfo::Instance().forceNextCityOrder.Set(0);
    forceNextCityOrder = 0;
  }
  const float start = lastCityZ_ = lastSubsceneZ_ = lastPortalZ_ = trackPieceZ_;
  GameStats::Instance().SkipScore(start);
  StopRoutines();
  trackPieces_.SetTrackPieces(track.DefaultSubscene());
  trackPieces_.Initialize(0);
  if (TrackPiece* piece = DrawFree()) LayTrackPiece(*piece);
  track.ChangeBackgroundMusic();
  return start;
}

void TrackController::SetSkyBg(float rate) {
  if (InitAssets* air = InitAssets::Instance(); air && GetCurrentCity()) air->SetDifferentSky(*GetCurrentCity(), rate);
}

/// Behind the portal the runner comes from the old city's air into the new one's.
void TrackController::BlendSky() {
  if (!isLerpDistort_) return;
  constexpr float length = 360;
  const float rate = std::min((Character::Instance()->z - startLerpDistance_) / length, 1.0f);
  if (rate < 0) return;
  isLerpDistort_ = rate < 1;
  if (curChangeCityRender_)
    curChangeCityRender_->OwnMaterials().front()->SetColor(ShaderValue("_BlendColor"), {1, 1, 1, 1 - rate});
  InitAssets::Instance()->SetSkyFogRate(rate);
}

}  // namespace play
