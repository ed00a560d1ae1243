#pragma once

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "engine/widgets/rectangle.h"

namespace play {

/// Groups the widgets, touch areas and models on its object and below it in the tree. The whole group is in front of
/// other groups or behind them, fades together, and can be clipped to a rectangle. A panel inside another one has its
/// own depth, but fades with the outer panel and is clipped by it, too.
class Panel : public Component {
 public:
  COMPONENT(Panel, depth, alpha, clip, clipOffset, softness)
  int depth = 0;  // a panel covers panels with a lower depth
  float alpha = 1;
  glm::vec4 clip{0};        // centre x and y, width, height; without a size, nothing is clipped
  glm::vec2 clipOffset{0};  // added to the centre; a ScrollView moves it against the object
  glm::vec2 softness{0};    // width of the faded edges at the sides, and at top and bottom

  bool clips() const { return clip.z > 0 && clip.w > 0; }
  glm::vec4 finalClip() const;  // `clip` moved by `clipOffset`; the whole screen if the panel doesn't clip
  glm::vec2 viewSize() const { return {finalClip().z, finalClip().w}; }
  /// The corners of the final clip in the world: bottom left, top left, top right, bottom right.
  std::array<glm::vec3, 4> Corners() const;
  Rectangle View() const;  // the final clip as a rectangle, in the object's local space

  static Panel* Of(const Object& object);  // the nearest enabled panel, on the object or above it; or null
  Panel* parentPanel() const;              // the next panel up the tree, which clips and fades this one, too

  float FiniteAlpha() const;  // the last finite alpha, limited to 0..1

 private:
  mutable float finiteAlpha_ = 1;
};

}  // namespace play
