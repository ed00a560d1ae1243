/*
 * Represents a city's scene: it measures the lanes, loads the city's record, and registers with
 * TrackController, which then switches its light and restarts it. Created has to run before pieces
 * arrive through AddToChunks, because it empties the lists of pieces and fills `subScenes_`, where
 * their parts are looked up. `currentSubSceneId_` tells which part the runner is in.
 */
#include "game/track/laying/track.h"

#include <glm/geometric.hpp>
#include <limits>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/draw/light.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "game/presentation/audio/audio_player.h"
#include "game/track/laying/track_controller.h"
#include "game/track/laying/track_piece.h"

namespace play {

DEFINE(Track)

void Track::Created() {
  SetLight(false);
  // Ends that are 40 apart with three lanes give 20. There have to be at least two lanes, or this
  // divides by zero.
  trackSpacing_ = glm::distance(trackLeft->position(), trackRight->position()) / static_cast<float>(numberOfTracks - 1);
  city_ = Load<play::City>("City/" + cityName);
  if (!city_) return LogError(cityName + " is missing in content/City.", this);
  for (SubScene& sub : city_->subScenes) {
    // -1 stands for never, so it becomes a length that no track reaches.
    for (int* length : {&sub.minLength, &sub.maxLength})
      if (*length == -1) *length = std::numeric_limits<int>::max();
    sub.trackPieces.clear();
    // Points into the vector of `city_`, which therefore mustn't grow or shrink from here on.
    subScenes_[sub.order] = &sub;
  }
  if (!subScenes_.contains(0))
    return LogError(cityName + " has no part of number 0, where the runner could begin.", this);
  controller_ = TrackController::Instance();
  if (controller_) controller_->AddTrack(cityName, *this);
  Restart(false);
}

void Track::Destroyed() {
  if (controller_) controller_->RemoveTrack(cityName, *this);
}

void Track::Restart(bool isChangeCity) {
  for (auto& [order, sub] : subScenes_) sub->Restart(isChangeCity);
  currentSubSceneId_ = 0;
  // When the runner is just leaving the city, the exit stays, since TrackController still fades
  // out its light.
  if (changeCity && !isChangeCity) changeCity->object().SetPosition({0, -1000, 0});
}

void Track::PlaceExit(float z) {
  if (!changeCity) return;
  changeCity->object().SetPosition({0, 0, z});
  // An earlier BlendSky may have faded the exit's alpha to 0, so it starts opaque again.
  changeCity->OwnMaterials().front()->SetColor(ShaderValueId("_BlendColor"), glm::vec4(1));
}

void Track::SetLight(bool on) {
  if (Light* light = Get<Light>()) light->SetEnabled(on);
}

void Track::SetTrackPosition() { object().SetPosition({static_cast<float>(city_->order) * 500, 0, 0}); }

// ---- the parts of the city

void Track::AddToChunks(TrackPiece& piece) {
  const auto found = subScenes_.find(piece.subscene);
  if (found == subScenes_.end())
    return LogError(Format("{0} is not exit in {1}'s subScenes.", {piece.subscene, cityName}), &piece);
  found->second->AddToDict(piece);
}

SubScene& Track::GetSubSceneByName(int subscene) {
  const auto found = subScenes_.find(subscene);
  if (found != subScenes_.end()) return *found->second;
  LogError(Format("{0} does not contain {1}", {cityName, subscene}), this);
  return CurrentSubScene();
}

// Moves on to the part after `subOrder`, and from the last back to 0: with three parts, 2 leads to
// 0. This relies on part numbers without gaps. An unknown `subOrder` changes nothing.
int Track::ChangeToNextSubScene(int subOrder) {
  if (subScenes_.contains(subOrder)) currentSubSceneId_ = (subOrder + 1) % static_cast<int>(subScenes_.size());
  return currentSubSceneId_;
}

// With `force`, gives the number of the next part without switching to it.
int Track::GetSubsceneId(bool force) const {
  const int next = (currentSubSceneId_ + 1) % static_cast<int>(subScenes_.size());
  return force && subScenes_.contains(next) ? next : currentSubSceneId_;
}

void Track::ChangeBackgroundMusic() {
  AudioPlayer::Instance().PlayMusic(CurrentSubScene().mainMusic, 0.5f, 0.5f, 0.5f);
}

// ---- positions

glm::vec3 Track::GetPosition(float x, float z) const { return trackLeft->position() + glm::vec3(x, 0, z); }

float Track::GetTrackX(int lane) const {
  return trackSpacing_ * static_cast<float>(lane) + (trackLeft->position().x + trackRight->position().x) / 2;
}

}  // namespace play
