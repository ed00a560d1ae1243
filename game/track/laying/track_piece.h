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

/// Where the runner is put after a crash: in the tutorial at the last checkpoint, after a dead end at the next one.
struct TrackCheckPoint {
  RECORD(TrackCheckPoint, y, Z)
  float y = 0, Z = 0;  // height, and distance from the start of the piece
};

/// A stretch of the street with everything on it. There is only one copy of each piece. To lay it, TrackController
/// moves it to the end of the track, and chooses which of the things on it are active.
class TrackPiece : public Component {
 public:
  COMPONENT(TrackPiece, subscene, trackPieceType, zSize, probability, zMinimum, zMaximumActive, zMaximum, CheckPoints,
            nextCityOrder, changeCityOnce)
  int subscene = 0;  // the part of the city to which it belongs
  TrackPieceType trackPieceType = TrackPieceType::Normal;
  float zSize = 40;     // length
  int probability = 1;  // its weight when a piece is picked at random
  float zMinimum = 0;   // the position along the track from which it may be laid …
  bool zMaximumActive = false;
  float zMaximum = std::numeric_limits<float>::max();  // … and up to which, if `zMaximumActive`
  std::vector<TrackCheckPoint> CheckPoints;
  int nextCityOrder = -1;       // the number of the city to which its portal leads
  bool changeCityOnce = false;  // laid only once between two portals

  std::vector<Ref<TrackObject>> objects;  // everything on the piece, in order along the track
  std::vector<Ref<FadeShowFadeHide>> fadeShowFadeHides;

  void Prepare();     // has to be called before the piece is laid for the first time
  void Park();        // moves the piece out of sight
  void Deactivate();  // called when the piece is removed from the track; it stays where it is
  void hideFade();    // hides the rafts in `fadeShowFadeHides`
  float End() const;  // where the next piece begins

  /// Removes obstacles with a FlagObject from the street if they begin before `maxZ`, until the piece is laid again. An
  /// obstacle begins at the near end of its collider, or at its own position if the collider is on a child.
  void DeactivateObstacles(float maxZ);
  /// The obstacle sinks into the street, or vanishes at once if it is too close to the runner.
  void HideObstacle(Object& obstacle);
  void RestoreHiddenObstacles();

  float GetLastCheckPoint(float characterZ) const;                           // counted from the start of the piece
  std::optional<TrackCheckPoint> GetNextCheckPoint(float characterZ) const;  // counted from the start of the track

  int chestIndex = 0;            // on a chest piece: the number of its chest in this run, from 0
  Ref<Object> chest;             // on a chest piece; null until the chest has been active once
  RoutineHandle laying;          // runs until everything on the piece is active
  std::vector<Object*> toVisit;  // scratch lists of piece_content.cpp, kept so that laying allocates nothing
  struct ObjectAtZ {
    Ref<Object> object;
    float z;
  };
  std::vector<ObjectAtZ> toActivate, spawnPoints;

  void Created() override;
  void Started() override { Start(PrepareLater()); }

 private:
  Routine PrepareLater();
  void DeactivateObstaclesBelow(const Object& object, float maxZ);
  void LowerPickups(const Bounds& space, float street);
  Routine Sink(Ref<Object> obstacle);
  void Move(Object& thing, const glm::vec3& localPosition);
  bool IsMoved(const Object& thing) const;
  struct MovedObject {
    Ref<Object> object;
    glm::vec3 initialPosition;
  };
  std::vector<MovedObject> movedObjects_;  // hidden obstacles, and the pickups that were on them
  std::vector<RoutineHandle> sinking_;     // the routines that lower obstacles into the street
  bool isPrepared_ = false;
};

}  // namespace play
