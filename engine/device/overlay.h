#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string_view>
#include <vector>

#include "engine/core/global.h"

namespace play {

/// Draws boxes and plain text over everything else, for developers and for pages that don't belong to the game.
/// Positions are in pixels from the top left. Whatever is drawn during a frame shows only in that frame.
class Overlay {
 public:
  static constexpr glm::vec4 white{1, 1, 1, 1};

  void DrawBox(glm::vec2 corner, glm::vec2 size, glm::vec4 color);
  /// Draws printable ASCII in a monospaced font. "\n" begins a new line, and any other byte shows as a box. `height` is
  /// the height of a line, rounded to a multiple of 10.
  void DrawText(glm::vec2 corner, std::string_view text, glm::vec4 color = white, float height = 20);
  static glm::vec2 TextSize(std::string_view text, float height = 20);

  // For Window and Application
  struct ColorVertex {
    glm::vec2 position;
    glm::vec4 color;
  };
  const std::vector<ColorVertex>& triangles() const { return triangles_; }
  void Clear() { triangles_.clear(); }

 private:
  std::vector<ColorVertex> triangles_;
};

inline Global<Overlay> overlay;

}  // namespace play
