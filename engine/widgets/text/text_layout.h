#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/widgets/rectangle.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/markup.h"

namespace play {

/// The position of each letter of a text. Everything is in layout units, so it doesn't depend on the screen. The top
/// left corner is (0, 0), and y points up.
class TextLayout {
 public:
  /// Everything that the layout depends on.
  struct Input {
    std::string_view text, font;
    int fontSize = 30;
    glm::ivec2 box{0};  // the text has to fit in here; 0: no limit
    int maxLines = 0;   // 0: no limit; 1: line feeds become spaces
    glm::vec2 spacing{0};
    bool tabularDigits = false;
    bool markup = true;
  };

  /// Lays out the text, unless the input is the same as the last one.
  void Update(const Input& input);

  /// A glyph; some letters have several. `x` and `y` are fractions of the letters' size.
  struct Glyph {
    const FontFace* face = nullptr;
    std::uint32_t index = 0;
    int letter = 0;  // the letter that it belongs to: an index in markup().characters
    float x = 0;     // from the beginning of its letter
    float y = 0;     // above the baseline
  };
  struct Line {
    int begin = 0, end = 0;  // the first letter, and the one after the last
    float width = 0;         // not counting the spaces at its end
    bool truncated = false;  // ends with "…"
  };

  const Markup& markup() const { return markup_; }
  const std::vector<Line>& lines() const { return lines_; }
  const FontFamily* family() const { return family_; }
  float size() const { return size_; }  // of the letters, after they have shrunk
  float lineHeight() const;             // from line to line
  glm::vec2 extent() const;             // of all lines together
  bool truncated() const { return truncated_; }

  float AdvanceWidth(int letter) const { return advances_[static_cast<std::size_t>(letter)] * size_ + spacing_.x; }
  float Middle(int line) const { return -(static_cast<float>(line) * lineHeight() + size_ / 2); }  // its y
  float Baseline(int line) const;  // the y of the baseline
  /// The glyphs of a letter: the index of the first one, and of the one after the last.
  std::pair<int, int> GlyphsOf(int letter) const;
  const Glyph& glyph(int index) const { return glyphs_[static_cast<std::size_t>(index)]; }
  Glyph ellipsis() const { return ellipsis_; }
  float ellipsisWidth() const { return ellipsisWidth_; }

  int LineOf(int letter) const;
  /// The letter at a visual index. These go from left to right, from Line::begin to Line::end. They differ from the
  /// letters' own indices only where Arabic or Hebrew runs to the left.
  int LetterAt(int visualIndex) const {
    return visualOrder_.empty() ? visualIndex : visualOrder_[static_cast<std::size_t>(visualIndex)];
  }
  bool IsRightToLeft(int letter) const {
    return !levels_.empty() && levels_[static_cast<std::size_t>(letter)] % 2 != 0;
  }

 private:
  void Shape();
  void FindBidiLevels();
  const FontFace* FaceOf(char32_t letter, const FontFace* before, bool japanese) const;
  void ShapeRun(const FontFace& face, std::size_t begin, std::size_t end);
  void FindBreaks();
  void Fit();
  bool BreakLines(float size, float width);  // returns false if a word is too long for its line
  bool FitsAt(float size);
  void BalanceLines();
  void TruncateWithSize(float size);  // cuts the text to the box, with letters of this size
  void FindVisualOrder();

  std::string text_, font_;  // of the last Input
  Input input_;
  int languageVersion_ = -1;

  Markup markup_;
  const FontFamily* family_ = nullptr;
  std::vector<Glyph> glyphs_;
  std::vector<int> firstGlyphs_;          // for each letter, an index in `glyphs_`
  std::vector<float> advances_;           // for each letter
  std::vector<std::uint8_t> breakCosts_;  // for each letter: how bad a line break before it is; 0: not allowed
  std::uint8_t maxBreakCost_ = 1;         // lines are broken only where the cost is 1 to this number
  std::vector<signed char> levels_;  // the embedding level of each letter; odd ones run to the left. Empty: all are 0
  std::vector<int> visualOrder_;     // the letter at each visual index; empty if all letters run to the right
  std::vector<Line> lines_;
  Glyph ellipsis_;
  float ellipsisWidth_ = 0;
  glm::vec2 spacing_{0};
  float size_ = 30;
  bool truncated_ = false;
};

}  // namespace play
