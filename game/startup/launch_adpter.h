#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

namespace play {

class Picture;

/// Lets the launch picture cover the screen, whatever its shape, without stretching it.
class LaunchAdpter : public Component {
 public:
  COMPONENT(LaunchAdpter, texture)
  Ref<Picture> texture;

  void Adpter();

  void Started() override;

 private:
  glm::ivec2 authored_{0};  // the picture's size as the layout has it
};

}  // namespace play
