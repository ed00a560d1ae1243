#pragma once

#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"

namespace play {

class Sprite;

/// Keeps a second sprite, a sibling, behind the one on its object as its shadow. Labels have `Label::shadow` for this.
class UISpriteShadowHelper : public Component {
 public:
  COMPONENT(UISpriteShadowHelper, shadow, updateDynamically, shadowOffset, frontColor, shadowColor)
  OptionalRef<Sprite> shadow;
  bool updateDynamically = false;  // in each frame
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
