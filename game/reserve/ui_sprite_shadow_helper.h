#pragma once

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"

namespace play {

class Sprite;

/// Makes a sibling of its object the shadow of the sprite on its object. Labels don't need this: they have
/// `Label::shadow`.
class UISpriteShadowHelper : public Component {
 public:
  COMPONENT(UISpriteShadowHelper, shadow, updateDynamically, shadowOffset, frontColor, shadowColor)
  OptionalRef<Sprite> shadow;
  bool updateDynamically = false;  // updates the shadow in each frame
  glm::vec3 shadowOffset{0};
  glm::vec4 frontColor{1}, shadowColor{1, 0, 1, 1};

  void UpdateNow();

  void Created() override;
  void Enabled() override;
  void Started() override { UpdateNow(); }
  void LateStep() override;
  void Disabled() override;
};

}  // namespace play
