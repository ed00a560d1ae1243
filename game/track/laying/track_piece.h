#pragma once

#include <glm/vec3.hpp>
#include <limits>
#include <optional>
#include <vector>

#include "engine/core/bounds.h"
#include "engine/core/component.h"
#include "game/track/laying/city.h"
#include "game/track/laying/fade_show_fade_hide.h"
#include "game/track/laying/track_object.h"

namespace play {

/// Where a runner who crashed is put back.
struct TrackCheckPoint {
  RECORD(TrackCheckPoint, y, Z)
  float y = 0, Z = 0;  // height, and how far along its piece
};

/// A stretch of the street with all that is on it. There is one of each: it is moved to where it is needed, and what is
/// on it is switched.
class TrackPiece : public Component {
 public:
  COMPONENT(TrackPiece, subscene, trackPieceType, zSize, probability, zMinimum, zMaximumActive, zMaximum, CheckPoints,
            nextCityOrder, changeCityOnce)
  int subscene = 0;  // the part of the city to which it belongs
  TrackPieceType trackPieceType = TrackPieceType::Normal;
  float zSize = 40;     // length
  int probability = 1;  // against the others
  float zMinimum = 0;   // of the run's distance from which it may come …
  bool zMaximumActive = false;
  float zMaximum = std::numeric_limits<float>::max();  // … and up to which, if that is active
  std::vector<TrackCheckPoint> CheckPoints;
  int nextCityOrder = -1;       // where its portal leads
  bool changeCityOnce = false;  // comes only once between two portals

  std::vector<Ref<TrackObject>> objects;  // all on it, by their place along the track
  std::vector<Ref<FadeShowFadeHide>> fadeShowFadeHides;

  void Prepare();     // before it is laid for the first time
  void Park();        // out of sight
  void Deactivate();  // it is taken up; it stays where it is
  void hideFade();
  float End() const;  // where the next one begins

  /// Moves marked obstacles out of the way whose near end lies before this place, until the piece is laid again.
  void DeactivateObstacles(float maxZ);
  void RestoreHiddenObstacles();

  float GetLastCheckPoint(float characterZ) const;                           // on the piece
  std::optional<TrackCheckPoint> GetNextCheckPoint(float characterZ) const;  // on the track

  int chestIndex = 0;            // of a chest piece: how many were laid before it in this run
  Ref<Object> chest;             // of a chest piece; none until its content has come once
  RoutineHandle laying;          // as long as its content comes
  std::vector<Object*> toVisit;  // scratch lists of the content pass, kept so that laying allocates nothing
  struct Placed {
    Ref<Object> object;
    float z;
  };
  std::vector<Placed> toActivate, spawnPoints;

  void Created() override;
  void Started() override { Start(PrepareLater()); }

 private:
  Routine PrepareLater();
  void DeactivateObstaclesBelow(const Object& object, float maxZ);
  void TakeAway(Object& obstacle);
  void BringDown(const Bounds& from, float street);
  void Move(Object& thing, const glm::vec3& localPosition);
  struct Moved {
    Ref<Object> object;
    glm::vec3 from;
  };
  std::vector<Moved> hiddenObstacles_;
  bool isPrepared_ = false;
};

}  // namespace play
