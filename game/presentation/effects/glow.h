#pragma once

#include <glm/vec3.hpp>

#include "engine/core/component.h"

namespace play {

class ClipPlayer;
class Renderer;

/// The glow around a pickup, or a column of light above it. It is visible while the pickup is.
class Glow : public Component {
 public:
  COMPONENT(Glow, meshRenderer, anim)
  OptionalRef<Renderer> meshRenderer;  // null: both are found below this object
  OptionalRef<ClipPlayer> anim;
  void SetVisible(bool visible);  // the light appears at once, but becomes narrower before it disappears

  void Created() override;

 private:
  void SetWidth(float width);  // 0 to 1
  glm::vec3 initialScale_{1};
  RoutineHandle narrowing_;
};

}  // namespace play
