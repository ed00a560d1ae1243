#pragma once

#include <glm/vec4.hpp>
#include <map>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/enumeration.h"
#include "game/run/keepsake.h"

namespace play {

enum class LanguageKey : int;
class Texture;
class TrackPiece;

ENUMERATION(TrackPieceType,
  Normal = 0,                          // picked at random, by weight
  Tutorial,                            // comes first until the player has finished the tutorial
  Jetpack,                             // below a flight, one after the other …
  Jetpacklanding,                      // … and where the flight ends
  SubsceneTransition,                  // leads to the next part of the city
  CityTransition,                      // has a portal to another city
  Transition, TransitionEnd,           // no piece has these types
  Chest)  // has a chest; comes at TrackController::chestZ

/// A part of a city, with its own music and its own pieces of track.
struct SubScene {
  RECORD(SubScene, mainMusic, minLength, maxLength, allowCityEnd, allowFlypack, order)
  std::string mainMusic;
  int minLength = 0, maxLength = 0;  // lengths after which the next part may follow, and has to; -1: never
  bool allowCityEnd = false;         // it may have portals
  bool allowFlypack = false;         // it may have jetpacks
  int order = 0;                     // the part's number; a city begins with part 0

  /// The pieces of the loaded scene. Each list is sorted by `zMinimum`.
  std::map<TrackPieceType, std::vector<Ref<TrackPiece>>> trackPieces;
  void AddToDict(TrackPiece& piece);
  void Restart(bool isChangeCity);  // moves the pieces out of sight, unless the runner is just leaving the city
};

/// A city as content/City/ describes it.
struct City {
  RECORD(City, cityName, keepsakes, sceneName, distort, subScenes, minLength, minIntervalLength, maxIntervalLength,
         allowSnow, allowWaterPs, order, lockedTaskSet, levelCityIcon, cityImage, fogGradientTop, fogGradientBottom,
         fogSilhouetteColor, fogGradientOffset)
  std::string cityName;  // also gives the key of the name that players see
  std::vector<Keepsake> keepsakes;
  std::string sceneName;  // also the name of the city's silhouettes
  glm::vec4 distort{0};   // the bend of the world: `shiftRight`, `shiftUp` and `start` of Bend (engine/draw/bend.h)
  std::vector<SubScene> subScenes;
  int minLength = 0;                                 // how much track comes before the first portal
  int minIntervalLength = 0, maxIntervalLength = 0;  // distances after which the next portal may follow, and has to
  bool allowSnow = false;                            // it snows
  bool allowWaterPs = false;                         // the runner can fall into water
  int order = 0;                                     // the city's number; runs begin in city 0
  int lockedTaskSet = 0;                             // the player's level from which portals lead here
  std::string levelCityIcon;
  Asset<Texture> cityImage;
  glm::vec4 fogGradientTop{1}, fogGradientBottom{1};  // the colours of the sky
  glm::vec4 fogSilhouetteColor{1};
  float fogGradientOffset = 0;

  LanguageKey CityName() const;  // the name that players see; throws if there is no such text

  static std::shared_ptr<City> Read(const AssetSource& source);
};

}  // namespace play
