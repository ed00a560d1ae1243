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

/// A corner of a quad on the screen.
struct FlatVertex {
  glm::vec2 place{0};  // pixels from the bottom left of the screen
  glm::vec2 paint{0};  // in the texture; (0, 0) is its top left
  glm::u8vec4 color{255};
};

/// Nothing is drawn outside this rectangle of the screen. Inside, the picture fades in across the soft edges.
struct Cut {
  glm::vec2 low{-1e6f}, high{1e6f};  // pixels
  glm::vec2 soft{0};                 // width of the soft edges in pixels: left and right, bottom and top
  float alpha = 1;                   // of everything that is drawn

  bool fades() const { return soft != glm::vec2(0) || alpha < 1; }
};

// Call these two from a camera's `instead`. They draw at once, and do nothing in a frame that isn't drawn.

/// Draws quads over everything drawn so far in this frame. A quad has four vertices, in order around its edge. The
/// texture is the material's _MainTex; the shader Plain shows texture × vertex colour × _MainColor.
void DrawFlat(std::span<const FlatVertex> quads, const Material& material, const Cut& cut = {});

/// Draws these renderers, except disabled ones, as the camera sees them: without bend, fog and flattened shadows, and
/// in front of everything drawn so far. If the camera's object has a Light, that Light is used.
void DrawModels(const Camera& camera, std::span<Renderer* const> renderers, const Cut& cut = {});

}  // namespace play
