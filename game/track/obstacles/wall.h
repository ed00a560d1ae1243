#pragma once

#include <string>

#include "engine/core/bounds.h"
#include "engine/physics/box_collider.h"
#include "game/run/swipe_dir.h"
#include "game/track/laying/track_object.h"

namespace play {

/// A wall next to the track. The runner can run along it. The first walls in each city show the player how.
class Wall : public BaseO {
 public:
  COMPONENT(Wall, trackIndex, displayText, text, displayMesh, meshDir, time, maxDistance, swipeDir, bCollider, height)
  int trackIndex = 0;  // the lane next to the wall
  bool displayText = false;
  std::string text;                    // the key of the hint's text
  bool displayMesh = false;            // whether the hint has an arrow
  float meshDir = 0;                   // the arrow's direction in degrees
  float time = 1;                      // seconds that the arrow is shown; less if the run is faster
  float maxDistance = 100;             // no hint once the runner is this far past the start of the wall
  SwipeDir swipeDir = SwipeDir::Left;  // the side of the track on which the wall is
  Ref<BoxCollider> bCollider;
  float height = 0;

  const play::Bounds& Bounds() const { return bounds_; }
  void OnTrigger();  // called when the runner touches the wall

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void Step() override;

 private:
  bool CanSwipe() const;
  void ShowHint();
  Routine ShowArrow();
  void HideArrow();
  play::Bounds bounds_;
  std::string cityName_;
  Ref<Object> arrow_;  // null unless this wall is showing it
  bool willShowHint_ = false, hasShownHint_ = false;
};

}  // namespace play
