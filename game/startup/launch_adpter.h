#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

namespace play {

class Picture;

/// Lets a loading picture cover the screen up to its real edges, whatever its shape, without stretching it.
class LaunchAdpter : public Component {
 public:
  COMPONENT(LaunchAdpter, texture)
  Ref<Picture> texture;

  void Adpter();

  void Started() override;
  void LateStep() override;

 private:
  glm::ivec2 authored_{0};  // the picture's size as the layout has it
};

}  // namespace play
