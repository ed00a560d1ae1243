/*
 * Turns boxes and text into one growing list of coloured triangles, which stays until Clear()
 * empties it. Text is made of boxes too: DrawText asks the font for its pixels and passes runs of
 * them to DrawBox. DrawText and TextSize share PixelSize, so a measured text matches the drawn
 * one.
 */
#include "engine/device/overlay.h"

#include <algorithm>
#include <cmath>

#include "engine/device/overlay_font.h"

namespace play {

namespace {

/// How large a pixel of the font is on the screen. Whole numbers keep the letters sharp.
float PixelSize(float height) { return std::max(1.0f, std::round(height / fontLineHeight)); }

}  // namespace

void Overlay::DrawBox(glm::vec2 corner, glm::vec2 size, glm::vec4 color) {
  const glm::vec2 end = corner + size, right{end.x, corner.y}, below{corner.x, end.y};
  // Two triangles that share the diagonal from `right` to `below`.
  for (const glm::vec2& position : {corner, right, below, below, right, end}) triangles_.push_back({position, color});
}

void Overlay::DrawText(glm::vec2 corner, std::string_view text, glm::vec4 color, float height) {
  const float pixel = PixelSize(height);
  glm::vec2 position = glm::round(corner);
  for (const char character : text) {
    if (character == '\n') {
      position = {std::round(corner.x), position.y + pixel * fontLineHeight};
      continue;
    }
    for (int y = 0; y < fontRows; ++y)
      for (int x = 0, end = 0; x < fontColumns; x = end + 1) {  // each run of pixels is one box
        // Stops at the first unset pixel, which the outer loop then skips. With columns 0, 1, 3
        // and 4 set, this gives two boxes, each 2 wide.
        for (end = x; end < fontColumns && FontPixel(character, end, y);) ++end;
        if (end > x) DrawBox(position + pixel * glm::vec2(x, y), pixel * glm::vec2(end - x, 1), color);
      }
    position.x += pixel * fontAdvance;
  }
}

glm::vec2 Overlay::TextSize(std::string_view text, float height) {
  std::size_t longest = 0, lines = 1, line = 0;
  for (const char character : text) {
    if (character == '\n') {
      ++lines;
      line = 0;
    } else {
      longest = std::max(longest, ++line);
    }
  }
  // "ab\nc" at height 20 has a scale of 2, so it measures 2 * 6 * 2 = 24 by 2 * 10 * 2 = 40.
  return PixelSize(height) *
         glm::vec2(static_cast<float>(longest * fontAdvance), static_cast<float>(lines * fontLineHeight));
}

}  // namespace play
