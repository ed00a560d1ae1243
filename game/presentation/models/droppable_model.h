#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

/// The model of something that the runner carries or rides. When the runner is done with it, it falls behind, and if
/// the runner needs it again, it catches up. Within one frame, both would look like a mistake.
class DroppableModel : public Component {
 public:
  COMPONENT(DroppableModel)
  void Show();     // at once
  void Hide();     // at once
  void Drop();     // it is hidden as soon as it is out of the picture
  void CatchUp();  // does nothing if the runner still has it
  bool IsCarried() const { return motion_ != Motion::Falls && IsVisible(); }

  void Created() override { SetEnabled(false); }
  void LateStep() override;

 private:
  bool IsVisible() const;
  void SetVisible(bool visible);
  void Fall();
  void ComeBack();

  enum class Motion { None, Falls, ComesBack };
  Motion motion_ = Motion::None;
  glm::vec3 homePosition_{0};  // in local space: where the runner carries it
  glm::quat homeRotation_{1, 0, 0, 0};
  float elapsed_ = 0;  // seconds since it began to come back

  // While it falls
  glm::vec3 position_{0}, speed_{0};
  glm::quat rotation_{1, 0, 0, 0};
  float groundY_ = 0, heightAtRunner_ = 0;  // the height of the ground, and how high above the feet it was carried
  float angle_ = 0;                         // how far it has tipped over
};

}  // namespace play
