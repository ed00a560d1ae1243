#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <string>

#include "engine/core/component.h"
#include "game/track/laying/city.h"

namespace play {

class Renderer;
class TrackController;

/// The root of a city's scene, with all of the city's pieces of track below it. A Light on this object is on while this
/// is the current city.
class Track : public Component {
 public:
  COMPONENT(Track, cityName, trackLeft, trackRight, numberOfTracks, cleanUpDistance, aheadDistance, changeCity)
  std::string cityName;               // the name of the city's file in content/City/
  Ref<Object> trackLeft, trackRight;  // mark the middle of the outer lanes
  int numberOfTracks = 3;
  float cleanUpDistance = 2000;      // pieces are removed when they are this far behind the runner
  float aheadDistance = 700;         // the track is laid this far ahead of the runner
  OptionalRef<Renderer> changeCity;  // the light at the way out of the city, which fades as the runner comes near

  const Asset<play::City>& City() const { return city_; }
  void Restart(bool isChangeCity);  // back to the first part; `isChangeCity`: the pieces stay where they are
  void SetLight(bool on);
  void PlaceExit(float z);  // moves `changeCity` there; all portals of the city share it
  void SetTrackPosition();  // never called: all cities are in the same place, not side by side

  // ---- the parts of the city
  void AddToChunks(TrackPiece& piece);  // to the part of the city to which the piece belongs
  /// By the part's number. If there is no such part, logs an error and returns the current part.
  SubScene& GetSubSceneByName(int subscene);
  SubScene& CurrentSubScene() { return *subScenes_.at(currentSubSceneId_); }
  SubScene& DefaultSubscene() { return *subScenes_.at(0); }
  int ChangeToNextSubScene(int subOrder);  // to the part after `subOrder`; returns the number of the new part
  int GetSubsceneId(bool force) const;     // of the current part; `force`: of the next part
  bool AllowFlypack() { return CurrentSubScene().allowFlypack; }
  void ChangeBackgroundMusic();

  // ---- positions
  glm::vec3 GetPosition(float x, float z) const;  // `x`: distance from the left lane
  float GetTrackX(int lane) const;

  void Created() override;
  void Destroyed() override;

 private:
  Ref<TrackController> controller_;  // null if it was destroyed first, as the program ends
  Asset<play::City> city_;
  std::map<int, SubScene*> subScenes_;  // the parts of the city, by number
  int currentSubSceneId_ = 0;
  float trackSpacing_ = 0;
};

}  // namespace play
