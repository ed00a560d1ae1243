#pragma once

#include <glm/vec3.hpp>

#include "game/track/laying/track_object.h"
#include "game/track/obstacles/i_touch_by_character.h"

namespace play {

/// A float that moves along with the runner from his first touch on, and so carries him over a gap. The BoxCollider
/// beside it is as long as the gap, and its parent stands in the gap's middle.
class WaterBoard : public BaseO, public ITouchByCharacter {
 public:
  COMPONENT(WaterBoard, distance, target, MoveZ, end)
  float distance = 0;       // from the near end of the collider to where the touch counts
  Ref<Object> target;       // the float
  float MoveZ = 0;          // how far it goes …
  OptionalRef<Object> end;  // … unless this marks the place

  // Of all water boards, with the lane
  static Event<int>& GetOnWaterBoard();
  static Event<int>& GetOffWaterBoard();

  bool BeTouched() override;
  bool Leave() override;

  void Created() override;
  void OnActivate() override;
  void OnDeactivate() override { SetEnabled(false); }
  void LateStep() override;  // enabled while it moves

 private:
  int Lane() const;
  glm::vec3 originLPos_{0};
  float endZ_ = 0;
  float offset_ = 0;  // from the runner to the float
  bool touched_ = false;
};

}  // namespace play
