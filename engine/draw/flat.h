#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>

#include "engine/content/assets.h"

namespace play {

class Camera;
class Material;
class Renderer;

/// A corner of what lies flat on the screen.
struct FlatVertex {
  glm::vec2 place{0};  // pixels from the bottom left of the screen
  glm::vec2 paint{0};  // in the texture, (0, 0) at its top left
  glm::u8vec4 color{255};
};

/// What lies outside this rectangle of the screen isn't drawn. Inside it fades in over the width of its soft edges.
struct Cut {
  glm::vec2 low{-1e6f}, high{1e6f};  // pixels
  glm::vec2 soft{0};                 // pixels at the left and right, at the bottom and top
  float alpha = 1;                   // of all that is drawn

  bool fades() const { return soft != glm::vec2(0) || alpha < 1; }
};

// Both draw at once, and nothing while the frame isn't drawn. They are called from a camera's `instead`, in its turn.

/// Draws quads now, over everything drawn so far in this frame: four vertices for each, around its edge.
/// The texture is the material's _MainTex; Plain shows texture × vertex colour × _MainColor.
void DrawFlat(std::span<const FlatVertex> quads, const Material& material, const Cut& cut = {});

/// Draws those of the renderers that are on now, as the camera sees them: without bend, fog and flattened shadows, and
/// in front of everything drawn so far. A Light on the camera's object lights them.
void DrawModels(const Camera& camera, std::span<Renderer* const> renderers, const Cut& cut = {});

}  // namespace play
