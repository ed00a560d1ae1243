#pragma once

#include <string>

#include "engine/core/bounds.h"
#include "engine/physics/box_collider.h"
#include "game/run/swipe_dir.h"
#include "game/track/laying/track_object.h"

namespace play {

/// A wall beside the track along which the runner can run. At first it tells how.
class Wall : public BaseO {
 public:
  COMPONENT(Wall, trackIndex, displayText, text, displayMesh, meshDir, time, maxDistance, swipeDir, bCollider, height)
  int trackIndex = 0;  // the lane beside it
  bool displayText = false;
  std::string text;                    // key of the hint
  bool displayMesh = false;            // an arrow, too
  float meshDir = 0;                   // its direction, degrees
  float time = 1;                      // seconds that it takes
  float maxDistance = 100;             // past its beginning it says nothing any more
  SwipeDir swipeDir = SwipeDir::Left;  // the side on which it stands
  Ref<BoxCollider> bCollider;
  float height = 0;

  const play::Bounds& Bounds() const { return bounds_; }
  void OnTrigger();  // the runner touches it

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
  Ref<Object> arrow_;  // while this wall shows it
  bool willShow_ = false, hasShown_ = false;
};

}  // namespace play
