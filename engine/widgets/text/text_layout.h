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

/// Where each letter of a text stands. All of it is in units, whatever screen shows it: lines run down from 0, x from
/// 0.
class TextLayout {
 public:
  /// What decides over it. A side of 0 is free.
  struct Wish {
    std::string_view text, font;
    int fontSize = 30;
    glm::ivec2 box{0};
    int lines = 0;
    glm::vec2 spacing{0};
    bool evenDigits = false;
    bool markup = true;
  };

  /// Does nothing when the wish is the one that it has followed last.
  void Follow(const Wish& wish);

  /// A drawn letter. Places are parts of the letters' size.
  struct Piece {
    const FontFace* face = nullptr;
    std::uint32_t glyph = 0;
    int letter = 0;  // that it belongs to, in markup().characters
    float x = 0;     // from where its letter begins
    float y = 0;
  };
  struct Line {
    int begin = 0, end = 0;  // letters
    float width = 0;         // without blanks at its end
    bool cut = false;        // ends with "…"
  };

  const Markup& markup() const { return markup_; }
  const std::vector<Line>& lines() const { return lines_; }
  const FontFamily* family() const { return family_; }
  float size() const { return size_; }  // of the letters, as it has turned out
  float lineHeight() const;             // from line to line
  glm::vec2 extent() const;             // of all lines
  bool cut() const { return cut_; }

  float Advance(int letter) const { return advances_[static_cast<std::size_t>(letter)] * size_ + spacing_.x; }
  float Middle(int line) const { return -(static_cast<float>(line) * lineHeight() + size_ / 2); }  // its height
  float FootLine(int line) const;  // on which the letters stand
  /// The pieces of a letter.
  std::pair<int, int> PiecesOf(int letter) const;
  const Piece& piece(int number) const { return pieces_[static_cast<std::size_t>(number)]; }
  Piece ellipsis() const { return ellipsis_; }
  float ellipsisWidth() const { return ellipsisWidth_; }

  int LineOf(int letter) const;
  /// A line's letters from left to right: the places count as its letters do. Arabic and Hebrew run to the left.
  int LetterAt(int place) const { return order_.empty() ? place : order_[static_cast<std::size_t>(place)]; }
  bool RunsLeft(int letter) const { return !levels_.empty() && levels_[static_cast<std::size_t>(letter)] % 2 != 0; }

 private:
  void Shape();
  void FindDirections();
  const FontFace* FaceOf(char32_t letter, const FontFace* before, bool japanese) const;
  void ShapeRun(const FontFace& face, std::size_t begin, std::size_t end);
  void FindBreaks();
  void Fit();
  bool Break(float size, float width);  // false: a word is too long for its line
  bool FitsAt(float size);
  void Even();
  void CutAt(float size);
  void Order();

  std::string text_, font_;  // of the last wish
  Wish wish_;
  int languageNumber_ = -1;

  Markup markup_;
  const FontFamily* family_ = nullptr;
  std::vector<Piece> pieces_;
  std::vector<int> firstPieces_;      // by letter
  std::vector<float> advances_;       // by letter
  std::vector<std::uint8_t> breaks_;  // whether a line may begin with the letter, and how unwillingly
  std::uint8_t splits_ = 1;           // the most unwilling break that is taken
  std::vector<signed char> levels_;   // by letter, how deeply directions are nested, odd ones to the left; or empty
  std::vector<int> order_;            // by place, the letter; empty: all run to the right
  std::vector<Line> lines_;
  Piece ellipsis_;
  float ellipsisWidth_ = 0;
  glm::vec2 spacing_{0};
  float size_ = 30;
  bool cut_ = false;
};

}  // namespace play
