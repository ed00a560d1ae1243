#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/widgets/text/glyphs.h"
#include "engine/widgets/text/text_layout.h"
#include "engine/widgets/widget_shape.h"

namespace play {

/// Turns a laid out text into quads. All shadows lie under all outlines, and these under all letters. A label that one
/// can see through gets outlines that leave the letters out, so that they don't shine through them.
class LetterPainter {
 public:
  struct Ink {
    glm::vec4 color{1};
    std::span<const glm::vec4> gradient;  // from the top of each line to its foot
    glm::vec4 outline{0};
    float outlineWidth = 0;  // units
    glm::vec4 shadow{0};
    glm::vec2 shadowOffset{0};
  };

  LetterPainter(WidgetShape& shape, const TextLayout& layout);
  /// Puts a line's letters where they stand; the corner is the top left one of the text.
  void Place(int line, const glm::vec2& corner);
  void Paint(const Ink& ink);

 private:
  struct Letter {
    const FontFace* face;
    std::uint32_t glyph;
    const Markup::Look* look;
    glm::vec2 pixel;  // where it stands on its foot line, on pixels of the screen
    float middle;     // of its line, in units
  };
  struct Stroke {  // under or through a stretch of letters
    const Markup::Look* look;
    Rectangle place;  // units
    float middle;
  };

  void PaintAll(float grown, const glm::vec4* color, const Ink& ink, const glm::vec2& offset);
  void PaintRims(const Ink& ink, float grown);
  void AddMask(std::span<const std::uint8_t> mask, glm::ivec2 low, glm::ivec2 size, const glm::vec4& color);
  void AddPicture(const Glyphs::Picture& picture, const Rectangle& place, float slant, float foot, float middle,
                  const glm::vec4* color, const Ink& ink);
  glm::vec4 ColorAt(float share, const Ink& ink) const;
  void Use(int shelf);

  WidgetShape& shape_;
  const TextLayout& layout_;
  const float size_;  // of the letters, in pixels
  const int fineness_;
  std::vector<Letter>* letters_;
  std::vector<Stroke>* strokes_;
};

}  // namespace play
