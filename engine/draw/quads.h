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
struct QuadVertex {
  glm::vec2 position{0};  // pixels from the bottom left of the screen
  glm::vec2 uv{0};        // in the texture; (0, 0) is its top left
  glm::u8vec4 color{255};
};

/// Nothing is drawn outside this rectangle of the screen. Inside, the picture fades in across the soft edges.
struct ClipRectangle {
  glm::vec2 low{-1e6f}, high{1e6f};  // pixels
  glm::vec2 softness{0};             // width of the soft edges in pixels: left and right, bottom and top
  float alpha = 1;                   // of everything that is drawn

  bool fades() const { return softness != glm::vec2(0) || alpha < 1; }
};

// Call these two from a camera's `drawOverride`. They draw at once, and do nothing in a frame that isn't drawn.

/// Draws quads over everything drawn so far in this frame. A quad has four vertices, in order around its edge. The
/// texture is the material's _MainTex; the shader Plain shows texture × vertex colour × _MainColor.
void DrawQuads(std::span<const QuadVertex> vertices, const Material& material, const ClipRectangle& clip = {});

/// Draws these renderers, except disabled ones, as the camera sees them: without bend, fog and flattened shadows, and
/// in front of everything drawn so far. If the camera's object has a Light, that Light is used.
void DrawModels(const Camera& camera, std::span<Renderer* const> renderers, const ClipRectangle& clip = {});

}  // namespace play
