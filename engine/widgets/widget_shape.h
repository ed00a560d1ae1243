#pragma once

#include <cmath>
#include <vector>

#include "engine/draw/material.h"
#include "engine/draw/quads.h"
#include "engine/widgets/rectangle.h"

namespace play {

class Texture;

/// What a widget draws: a list of quads in the object's local space.
struct WidgetShape {
  /// Consecutive quads with the same material.
  struct Run {
    Asset<Material> material;
    int end = 0;  // the index after its last vertex
  };
  std::vector<QuadVertex> vertices;  // positions in units
  std::vector<Run> runs;
  Rectangle bounds;  // of all vertices

  // Set before Widget::Build, because the images of letters depend on them
  float scale = 0;  // pixels per unit
  bool translucent = false;

  // The letters in it
  std::vector<int> shelves;  // the shelves of `glyphCache` that they are on
  std::uint32_t epoch = 0;   // glyphCache->epoch() when they were rendered; 0: there are no letters

  // When it was last drawn
  bool stale = true;  // the widget has changed since then
  float lastScale = 0;
  glm::vec2 lastPosition{NAN};  // in its panel, in pixels

  void Clear();
  /// Adds a quad. Pass its corners in order around the edge.
  void Add(const Asset<Material>& material, const QuadVertex& one, const QuadVertex& two, const QuadVertex& three,
           const QuadVertex& four);
  /// Adds an axis-aligned quad. `uv`: the part of the texture that it shows: left, top, right and bottom edge in 0..1.
  void Add(const Asset<Material>& material, const Rectangle& rectangle, const glm::vec4& uv, const glm::vec4& color);
};

glm::u8vec4 PackColor(const glm::vec4& color);

/// Makes a material that shows a texture. `premultiplied`: the texture's colours are already multiplied by its alpha.
Asset<Material> MakeMaterial(const Asset<Texture>& texture, bool premultiplied);

}  // namespace play
