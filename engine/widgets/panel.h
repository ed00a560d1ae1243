#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "engine/widgets/rectangle.h"

namespace play {

/// A part of the screen that is in front of or behind others as a whole, fades as a whole, and can cut off what lies
/// outside a rectangle. It holds for all widgets, areas and models on and below its object, down to the next panel.
class Panel : public Component {
 public:
  COMPONENT(Panel, depth, alpha, clip, clipOffset, softness)
  int depth = 0;  // higher ones cover lower ones
  float alpha = 1;
  glm::vec4 clip{0};        // centre x and y, width, height; without a size nothing is cut
  glm::vec2 clipOffset{0};  // added to its centre: what scrolls moves the one against the other
  glm::vec2 softness{0};    // width of the faded edges at the sides, and at top and bottom

  bool clips() const { return clip.z > 0 && clip.w > 0; }
  glm::vec4 finalClip() const;  // with its offset; of one that doesn't clip the whole screen
  glm::vec2 viewSize() const { return {finalClip().z, finalClip().w}; }
  std::array<glm::vec3, 4> Corners()
      const;               // of the final clip in the world: bottom left, top left, top right, bottom right
  Rectangle View() const;  // the final clip in its own space

  static Panel* Of(const Object& object);  // the nearest that is on, on the object or above it; else null
  Panel* above() const;                    // that cuts and fades this one, too

  float SoundAlpha() const;  // its last one that was a number

 private:
  mutable float soundAlpha_ = 1;
};

}  // namespace play
