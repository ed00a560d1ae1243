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

/// A line around the letters. If it has no width of its own, the font family decides how wide it is.
struct Outline {
  glm::vec4 color{0};
  float width = -1;
  bool operator==(const Outline&) const = default;
};
/// The shadow of the letters, moved by `offset`. If it has no offset, the font family decides how far down it is.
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

/// Shows a text. Without a `size`, the label is as large as its text. With a width alone, the text is broken into lines
/// and the label grows in height. If a word is too long for the width, or the whole text for the height or for `lines`,
/// the letters shrink to as little as half their size, and after that the end is cut off. A number shrinks as far as
/// necessary instead.
class Label : public Widget {
 public:
  COMPONENT(Label, key, text, font, fontSize, gradient, outline, shadow, align, lines, spacing, tabularDigits, markup)
  std::string key;   // the key of a text in the player's language
  std::string text;  // the text itself, with its markup
  FontName font;     // a font family; empty: the first one in content/kit/fonts.json
  int fontSize = 30;
  std::vector<glm::vec4> gradient;  // replaces `color`: the colours of each line, from top to bottom
  Outline outline;
  Shadow shadow;  // drawn behind the outline
  Align align = Align::AsPivot;
  int lines = 0;               // the largest number of lines; 0: no limit; 1: the text is never broken
  glm::vec2 spacing{0};        // extra space between letters and between lines
  bool tabularDigits = false;  // all digits are equally wide, so that a running number doesn't jitter
  /// The tags are [RRGGBB]…[-], [b]…[/b], [i], [u], [s] and [url=…]…[/url]. Other text in brackets is shown as it is.
  bool markup = true;

  void SetText(std::string_view text);  // clears the key, too
  void SetKey(std::string_view key);

  /// Returns the text of a key in the player's language, or nullopt if there is no such key. The game sets this.
  static inline Global<std::function<std::optional<std::string>(const std::string& key)>> translate;
  static void TranslateAll();  // updates labels with a key; inactive ones follow when they are enabled

  /// Makes a text that somebody else has written safe for a label with markup: nothing in it counts as a tag.
  static std::string EscapeMarkup(std::string_view text);

  // Positions are indices of characters in `text`, including its tags. Points are in the object's local space.
  std::string LinkAt(const glm::vec2& point) const;   // the URL of the [url=…] at this point, or ""
  int CaretPositionAt(const glm::vec2& point) const;  // the caret's position that is nearest to the point
  Rectangle CaretRectangle(int position) const;       // as high as the letters, but without a width
  std::vector<Rectangle> SelectionRectangles(int from, int to) const;  // one rectangle for each line

  // The result of the layout
  Rectangle contentRectangle() const override;  // the rectangle of the text itself, so that an icon can be next to it
  std::string shownText() const;                // what a player reads, without tags
  float shrunkTo() const;                       // the letters' size, as a fraction of `fontSize`
  bool truncated() const;                       // the end of the text was cut off
  int lineCount() const;

  Label();
  ~Label() override;
  bool CheckForChanges() override;
  void Build(WidgetShape& shape) override;
  glm::ivec2 SizeOrNatural(glm::ivec2 requested) const override;

  void Enabled() override;

 private:
  void TranslateKey();
  const TextLayout& Layout() const;  // updated from the fields
  float Top() const;                 // the upper edge of the first line
  float Left(int line) const;
  int LineAt(const glm::vec2& point) const;
  float LetterX(int line, int letter) const;

  std::unique_ptr<TextLayout> layout_;
  std::string lastKey_, lastText_;  // the last key, and its text
  std::tuple<std::string, std::string, int, std::vector<glm::vec4>, Outline, Shadow, Align, int, glm::vec2, bool, bool,
             int>
      lastFields_;
};

}  // namespace play
