#pragma once

#include <glm/vec3.hpp>

#include "game/track/laying/track_object.h"
#include "game/track/obstacles/i_touch_by_character.h"

namespace play {

/// A float that carries the runner across a gap. The float moves along as soon as the runner touches it. The
/// BoxCollider on this object is as long as the gap, and the object's parent is in the middle of the gap.
class WaterBoard : public BaseO, public ITouchByCharacter {
 public:
  COMPONENT(WaterBoard, distance, target, MoveZ, end)
  float distance = 0;       // from the near end of the collider to where the touch counts
  Ref<Object> target;       // the float
  float MoveZ = 0;          // how far the float goes …
  OptionalRef<Object> end;  // … unless this object marks where it stops

  // Events of all water boards: the runner gets on or off, in this lane
  static Event<int>& GetOnWaterBoard();
  static Event<int>& GetOffWaterBoard();

  bool BeTouched() override;
  bool Leave() override;

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override { SetEnabled(false); }
  void LateStep() override;  // only runs while the float moves

 private:
  int Lane() const;
  glm::vec3 initialPosition_{0};
  float endZ_ = 0;
  float offset_ = 0;  // from the runner to the float
  bool touched_ = false;
};

}  // namespace play
