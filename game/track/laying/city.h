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
  Normal = 0,                          // drawn by weight
  Tutorial,                            // comes first as long as the player hasn't finished the introduction
  Jetpack,                             // one after the other below a flight …
  Jetpacklanding,                      // … and where it ends
  SubsceneTransition,                  // leads to the next part of the city
  CityTransition,                      // has a portal to another city
  Transition, TransitionEnd,           // one after the other in a transition, and where that ends
  Chest)  // comes at certain distances

/// A part of a city, with its own music and its own pieces of track. Lengths are units of the track; -1: no limit.
struct SubScene {
  RECORD(SubScene, mainMusic, minLength, maxLength, allowCityEnd, allowFlypack, order)
  std::string mainMusic;
  int minLength = 0, maxLength = 0;  // from here on the next part may follow, and has to
  bool allowCityEnd = false;         // portals may come
  bool allowFlypack = false;         // jetpacks may
  int order = 0;                     // its number; a city begins with 0

  /// Those of the loaded scene, each list by `zMinimum`.
  std::map<TrackPieceType, std::vector<Ref<TrackPiece>>> trackPieces;
  void AddToDict(TrackPiece& piece);
  void Restart(bool isChangeCity);  // parks them out of sight, unless the runner still sees them
};

/// A city as content/City/ describes it.
struct City {
  RECORD(City, cityName, keepsakes, sceneName, distort, subScenes, minLength, minIntervalLength, maxIntervalLength,
         allowSnow, allowWaterPs, order, lockedTaskSet, levelCityIcon, cityImage, fogGradientTop, fogGradientBottom,
         fogSilhouetteColor, fogGradientOffset)
  std::string cityName;  // also the key of the name that players read
  std::vector<Keepsake> keepsakes;
  std::string sceneName;  // also that of its silhouettes
  glm::vec4 distort{0};   // how the world bends: right and up after a hundred units, and where that begins
  std::vector<SubScene> subScenes;
  int minLength = 0;  // of track before the first portal
  int minIntervalLength = 0,
      maxIntervalLength = 0;  // from a portal to the next one: from here on it may come, and has to
  bool allowSnow = false;     // falls on the runner
  bool allowWaterPs = false;  // he may fall into water
  int order = 0;              // its number; runs begin in 0
  int lockedTaskSet = 0;      // the player's level from which portals lead here
  std::string levelCityIcon;
  Asset<Texture> cityImage;
  glm::vec4 fogGradientTop{1}, fogGradientBottom{1};  // of the sky
  glm::vec4 fogSilhouetteColor{1};
  float fogGradientOffset = 0;

  LanguageKey CityName() const;  // throws when there is no such text

  static std::shared_ptr<City> Read(const AssetSource& source);
};

}  // namespace play
