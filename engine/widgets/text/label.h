#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/global.h"
#include "engine/widgets/content_name.h"
#include "engine/widgets/widget.h"

namespace play {

class TextLayout;

/// A line around the letters: a colour and its width, or the colour alone for the width that the font asks for.
struct Outline {
  glm::vec4 color{0};
  float width = -1;
  bool operator==(const Outline&) const = default;
};
/// The same letters in one colour below them, moved by so much; the colour alone: as far down as the font asks for.
struct Shadow {
  glm::vec4 color{0};
  std::optional<glm::vec2> offset;
  bool operator==(const Shadow&) const = default;
};
void ReadField(FieldReader& reader, Outline& outline);  // "ink" or ["ink", 4]
void WriteField(FieldWriter& writer, const Outline& outline);
void ReadField(FieldReader& reader, Shadow& shadow);  // "ink" or ["ink", 0, -4]
void WriteField(FieldWriter& writer, const Shadow& shadow);

ENUMERATION(Align, AsPivot, Left, Middle, Right)

/// Shows a text. The size written decides how it fits: without one the label is as large as its text; with a width it
/// breaks there and grows in height; with both, its letters shrink down to half, and then the end is cut; a number
/// shrinks as far as it must.
class Label : public Widget {
 public:
  COMPONENT(Label, key, text, font, fontSize, gradient, outline, shadow, align, lines, spacing, evenDigits, markup)
  std::string key;   // of a text in the player's language
  std::string text;  // as it is shown, with its markup
  FontName font;     // a family; empty: the first
  int fontSize = 30;
  std::vector<glm::vec4> gradient;  // of each line, from its top to its foot, instead of `color`
  Outline outline;
  Shadow shadow;  // lies under the outline
  Align align = Align::AsPivot;
  int lines = 0;            // the most that it may have; 0: as many as it needs, 1: nothing breaks
  glm::vec2 spacing{0};     // more room between letters and between lines
  bool evenDigits = false;  // all of one width, so that a running number stands still
  /// [RRGGBB]…[-], [b] [i] [u] [s] and [url=…] with their ends. Anything else in brackets is shown as written.
  bool markup = true;

  void SetText(std::string_view text);  // and drops the key
  void SetKey(std::string_view key);

  /// What a key is in the player's language; none when there is no such key. The game supplies it.
  static inline Global<std::function<std::optional<std::string>(const std::string& key)>> translate;
  static void LanguageChanged();  // each label with a key reads it again, once it can be seen

  /// Makes a foreign text safe to stand between tags.
  static std::string Plain(std::string_view text);

  // Positions count the characters of `text`, tags included. Points lie in the space of the object.
  std::string LinkAt(const glm::vec2& point) const;      // of its [url=…]; empty without one
  int CharacterAt(const glm::vec2& point) const;         // the nearest gap between two characters
  Rectangle Caret(int position) const;                   // without a width
  std::vector<Rectangle> Range(int from, int to) const;  // one for each line

  // How it has turned out
  Rectangle content() const override;  // that the text takes: an icon can stand beside it
  std::string shownText() const;       // what a player reads, without tags
  float shrunkTo() const;              // the letters' size, as a part of the one asked for
  bool cut() const;                    // its end is missing
  int lineCount() const;

  Label();
  ~Label() override;
  bool Notice() override;
  void Build(WidgetShape& shape) override;
  glm::ivec2 NaturalSize(glm::ivec2 written) const override;

  void Enabled() override;

 private:
  void ReadKey();
  const TextLayout& Layout() const;  // as the fields are now
  float Top() const;                 // of its first line
  float Left(int line) const;
  int LineAt(const glm::vec2& point) const;
  float Reached(int line, int letter) const;  // where the letter begins

  std::unique_ptr<TextLayout> layout_;
  std::string readKey_, readText_;  // what the key said
  std::tuple<std::string, std::string, int, std::vector<glm::vec4>, Outline, Shadow, Align, int, glm::vec2, bool, bool,
             int>
      seen_;
};

}  // namespace play
