#pragma once

#include <glm/vec2.hpp>

#include "engine/core/component.h"

namespace play {

class Picture;

/// Makes a loading picture cover the whole screen, whatever the screen's shape, without distorting the picture.
class LaunchAdpter : public Component {
 public:
  COMPONENT(LaunchAdpter, texture)
  Ref<Picture> texture;

  void Adpter();  // fits the picture to the screen

  void Started() override;
  void LateStep() override;

 private:
  glm::ivec2 originalSize_{0};  // the picture's size in the layout
};

}  // namespace play
