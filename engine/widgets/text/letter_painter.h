#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/widgets/text/glyph_cache.h"
#include "engine/widgets/text/text_layout.h"
#include "engine/widgets/widget_shape.h"

namespace play {

/// Turns a text layout into quads. All shadows are behind all outlines, and all outlines are behind all letters. In a
/// translucent label, the letters are cut out of the outlines and shadows, so that these don't show through them.
class LetterPainter {
 public:
  struct Ink {
    glm::vec4 color{1};
    std::span<const glm::vec4> gradient;  // the colours of each line, from top to bottom
    glm::vec4 outline{0};
    float outlineWidth = 0;  // units
    glm::vec4 shadow{0};
    glm::vec2 shadowOffset{0};
  };

  LetterPainter(WidgetShape& shape, const TextLayout& layout);
  /// Adds the letters of a line. `corner`: the line's left end and the top of the whole text.
  void AddLine(int line, const glm::vec2& corner);
  void Paint(const Ink& ink);

 private:
  struct Letter {
    const FontFace* face;
    std::uint32_t glyph;
    const Markup::Look* look;
    glm::vec2 pixel;  // where it begins on the baseline, in pixels
    float middle;     // the y of its line's middle, in units
  };
  struct Stroke {  // a line under or through a letter
    const Markup::Look* look;
    Rectangle rectangle;  // units
    float middle;
  };

  /// `color`: for everything; null: each letter has its own colour.
  void PaintAll(float outset, const glm::vec4* color, const Ink& ink, const glm::vec2& offset);
  void PaintOutlines(const Ink& ink, float outset);
  void AddMask(std::span<const std::uint8_t> mask, glm::ivec2 low, glm::ivec2 size, const glm::vec4& color);
  void AddImage(const GlyphCache::Image& image, const Rectangle& rectangle, float slant, float baseline, float middle,
                const glm::vec4* color, const Ink& ink);
  glm::vec4 ColorAt(float fraction, const Ink& ink) const;
  void RecordShelf(int shelf);  // in the shape, because its letters are on this shelf

  WidgetShape& shape_;
  const TextLayout& layout_;
  const float size_;  // of the letters, in pixels
  const int oversampling_;
  std::vector<Letter>* letters_;
  std::vector<Stroke>* strokes_;
};

}  // namespace play
