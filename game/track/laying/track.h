#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <string>

#include "engine/core/component.h"
#include "game/track/laying/city.h"

namespace play {

class Renderer;
class TrackController;

/// The root of a city's scene; all its pieces of track lie below. A Light beside it is on while the runner is in the
/// city.
class Track : public Component {
 public:
  COMPONENT(Track, cityName, trackLeft, trackRight, numberOfTracks, cleanUpDistance, aheadDistance, changeCity)
  std::string cityName;               // that of its description in content/City/
  Ref<Object> trackLeft, trackRight;  // in the middle of the outer lanes
  int numberOfTracks = 3;
  float cleanUpDistance = 2000;      // behind the runner, where pieces are taken up
  float aheadDistance = 700;         // as far ahead of him they lie
  OptionalRef<Renderer> changeCity;  // the light at the end of a way out, which fades as the runner comes near

  const Asset<play::City>& City() const { return city_; }
  void Restart(bool isChangeCity);  // all parts begin anew; the pieces stay while the runner leaves the city
  void SetLight(bool on);
  void PlaceExit(float z);  // puts `changeCity` there: it serves all portal pieces of the city
  void SetTrackPosition();  // each city beside the others

  // ---- its parts
  void AddToChunks(TrackPiece& piece);
  SubScene& GetSubSceneByName(int subscene);  // the current one, and an error line, when there is none of that number
  SubScene& CurrentSubScene() { return *subScenes_.at(currentSubSceneId_); }
  SubScene& DefaultSubscene() { return *subScenes_.at(0); }
  int ChangeToNextSubScene(int subOrder);  // the one after that; returns the new one's number
  int GetSubsceneId(bool force) const;     // the current one's, or the next one's
  bool AllowFlypack() { return CurrentSubScene().allowFlypack; }
  void ChangeBackgroundMusic();

  // ---- places
  glm::vec3 GetPosition(float x, float z) const;  // x counts from the left lane
  float GetTrackX(int lane) const;

  void Created() override;
  void Destroyed() override;

 private:
  Ref<TrackController> controller_;  // that lays it; gone before it when the program ends
  Asset<play::City> city_;
  std::map<int, SubScene*> subScenes_;  // of the description, by number
  int currentSubSceneId_ = 0;
  float trackSpacing_ = 0;
};

}  // namespace play
