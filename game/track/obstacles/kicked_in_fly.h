#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <string>

#include "game/track/laying/track_object.h"
#include "game/track/obstacles/i_touch_by_character.h"

namespace play {

class Collider;

/// Flies away when the runner touches it.
class KickedInFly : public BaseO, public ITouchByCharacter {
 public:
  COMPONENT(KickedInFly, kickedClip)
  std::string kickedClip;  // the name of the sound

  void Created() override;
  void OnActivate() override;
  bool BeTouched() override;
  bool Leave() override { return true; }

 private:
  Routine Fly();
  glm::vec3 initialPosition_{0};
  glm::quat initialRotation_{1, 0, 0, 0};
  Ref<Collider> collider_;
};

}  // namespace play
