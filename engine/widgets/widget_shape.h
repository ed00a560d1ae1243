#pragma once

#include <cmath>
#include <vector>

#include "engine/draw/flat.h"
#include "engine/draw/material.h"
#include "engine/widgets/rectangle.h"

namespace play {

class Texture;

/// What a widget shows: quads in the space of its object, one after the other.
struct WidgetShape {
  /// A stretch of quads with one texture.
  struct Run {
    Asset<Material> material;  // that shows the texture
    int end = 0;               // behind its last corner
  };
  std::vector<FlatVertex> corners;  // places in units
  std::vector<Run> runs;
  Rectangle bounds;  // of all corners

  // How it will be seen, which decides over letters
  float scale = 0;  // pixels for each unit
  bool translucent = false;

  // What it shows of letters
  std::vector<int> shelves;  // of Glyphs
  std::uint32_t epoch = 0;   // of Glyphs; 0: no letters

  // As it was seen last
  bool stale = true;  // it shows something else now
  float seenScale = 0;
  glm::vec2 seenPlace{NAN};  // in its panel, in pixels

  void Clear();
  /// Four corners, around the edge.
  void Add(const Asset<Material>& material, const FlatVertex& one, const FlatVertex& two, const FlatVertex& three,
           const FlatVertex& four);
  /// An upright one; `paint` is left, top, right, bottom in the texture.
  void Add(const Asset<Material>& material, const Rectangle& place, const glm::vec4& paint, const glm::vec4& color);
};

glm::u8vec4 Tone(const glm::vec4& color);

/// The material that shows a texture as it is; pages of sprites have their colour multiplied with their alpha already.
Asset<Material> MaterialOf(const Asset<Texture>& texture, bool premultiplied);

}  // namespace play
