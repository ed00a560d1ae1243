/*
 * Shows text that is set directly or found by a translation key, and answers where its letters,
 * links and carets are. Measuring, hit tests and drawing all go through Layout(), which first
 * hands the current fields to the TextLayout, so they agree even just after a field has been
 * changed. Top() and Left() then place the lines in the widget's rectangle, where y points up.
 * Three kinds of index occur: visual places from left to right, letters in reading order, and
 * positions in the text, to which the markup's `positions` maps letters.
 */
#include "engine/widgets/text/label.h"

#include <cmath>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/widgets/text/font_family.h"
#include "engine/widgets/text/letter_painter.h"
#include "engine/widgets/text/text_layout.h"

namespace play {

Label::Label() : layout_(std::make_unique<TextLayout>()) {}
Label::~Label() = default;

// ---- the text

void Label::SetText(std::string_view value) {
  // With a key left, the next translation could replace the new text.
  key.clear();
  text = value;
}

void Label::SetKey(std::string_view value) {
  key = value;
  TranslateKey();
}

// Remembers the key and the text that it gave, to notice when either is changed from outside. A
// new key is looked up, and so is an old one whose text is untouched, which follows a change of
// language. If the text differs under the same key, the text wins and the key is dropped. Without
// a translation, the key itself is shown.
void Label::TranslateKey() {
  if (key.empty()) return;
  if (key == lastKey_ && text != lastText_) {  // code has set another text since then
    key.clear();
    return;
  }
  const std::optional<std::string> found = *translate ? (*translate)(key) : std::nullopt;
  text = found.value_or(key);
  lastKey_ = key;
  lastText_ = text;
}

void Label::TranslateAll() {
  for (Label* label : FindAll<Label>()) label->TranslateKey();
}

std::string Label::EscapeMarkup(std::string_view text) { return Markup::Escape(text); }

void Label::Enabled() {
  TranslateKey();
  Widget::Enabled();
}

// ---- size and position

const TextLayout& Label::Layout() const {
  // Measuring may come before CheckForChanges, and would otherwise use the text of the previous
  // key.
  if (key != lastKey_ && !key.empty()) const_cast<Label*>(this)->TranslateKey();  // code has just set the key
  layout_->Update({text, font, fontSize, glm::max(size, glm::ivec2(0)), lines, spacing, tabularDigits, markup});
  return *layout_;
}

glm::ivec2 Label::SizeOrNatural(glm::ivec2 requested) const {
  // Rounded up to whole pixels, but the small deduction keeps rounding errors from adding one:
  // 120.004 becomes 120, and 120.3 becomes 121. Each axis is replaced only if its request isn't
  // positive.
  const glm::ivec2 needed(glm::ceil(Layout().extent() - 0.01f));
  return {requested.x > 0 ? requested.x : needed.x, requested.y > 0 ? requested.y : needed.y};
}

float Label::Top() const {
  const Rectangle box = rectangle();
  // The pivot's height shares out the spare space. A text of 40 in a box of 100 with a pivot of
  // 0.5 begins 30 below the box's top. If the text is higher than the box, the difference is
  // negative and it sticks out by the same shares.
  return box.high.y - (box.size().y - Layout().extent().y) * (1 - NormalizedPosition(pivot).y);
}

float Label::Left(int line) const {
  const Rectangle box = rectangle();
  const float fraction = align == Align::AsPivot  ? NormalizedPosition(pivot).x
                         : align == Align::Left   ? 0.0f
                         : align == Align::Middle ? 0.5f
                                                  : 1.0f;
  // A line of 150 in a box of 200 begins 25 from the left if it is in the middle. A line that is
  // too wide begins left of the box, unless the fraction is 0.
  return box.low.x + (box.size().x - Layout().lines()[static_cast<std::size_t>(line)].width) * fraction;
}

Rectangle Label::contentRectangle() const {
  const TextLayout& layout = Layout();
  Rectangle bounds{{0, Top() - layout.extent().y}, {0, Top()}};
  for (int line = 0; line < lineCount(); ++line) {
    const float left = Left(line), right = left + layout.lines()[static_cast<std::size_t>(line)].width;
    // The first line replaces the zeros instead of being merged with them, or else x = 0 would
    // always be inside.
    bounds.low.x = line == 0 ? left : std::min(bounds.low.x, left);
    bounds.high.x = line == 0 ? right : std::max(bounds.high.x, right);
  }
  return bounds;
}

std::string Label::shownText() const { return EncodeUtf8(Layout().markup().characters); }
// 0.75 if a font size of 40 had to shrink to 30. The maximum avoids a division by zero.
float Label::shrunkTo() const { return Layout().size() / static_cast<float>(std::max(fontSize, 1)); }
bool Label::truncated() const { return Layout().truncated(); }
int Label::lineCount() const { return static_cast<int>(Layout().lines().size()); }

// ---- links and selections

int Label::LineAt(const glm::vec2& point) const {
  const TextLayout& layout = Layout();
  const float below = (Top() - point.y) / layout.lineHeight();
  return glm::clamp(static_cast<int>(std::floor(below)), 0, lineCount() - 1);
}

std::string Label::LinkAt(const glm::vec2& point) const {
  const TextLayout& layout = Layout();
  const Markup& textMarkup = layout.markup();
  const int lineIndex = LineAt(point);
  const TextLayout::Line& line = layout.lines()[static_cast<std::size_t>(lineIndex)];
  float x = Left(lineIndex);
  // LineAt accepts points at any height, so those outside the line are rejected here. Middle()
  // counts from the text's top, and is negative further down.
  if (std::abs(point.y - Top() - layout.Middle(lineIndex)) > layout.lineHeight() / 2) return {};
  for (int visualIndex = line.begin; visualIndex < line.end; ++visualIndex) {
    const int letter = layout.LetterAt(visualIndex);
    const float next = x + layout.AdvanceWidth(letter);
    const int link = textMarkup.allLooks[textMarkup.lookIndices[static_cast<std::size_t>(letter)]].link;
    // The right edge belongs to the next letter, so a point between two letters hits just one.
    if (point.x >= x && point.x < next)
      return link >= 0 ? textMarkup.links[static_cast<std::size_t>(link)] : std::string();
    x = next;
  }
  return {};
}

int Label::CaretPositionAt(const glm::vec2& point) const {
  const TextLayout& layout = Layout();
  const int lineIndex = LineAt(point);
  const TextLayout::Line& line = layout.lines()[static_cast<std::size_t>(lineIndex)];
  int nearest = line.begin;
  float distance = std::abs(LetterX(lineIndex, nearest) - point.x);
  // Includes the line's end, where a caret can also stand. The search can't stop early, because in
  // text of mixed direction x doesn't grow steadily from letter to letter. If two are equally
  // near, the later one wins.
  for (int letter = line.begin + 1; letter <= line.end; ++letter)
    if (const float other = std::abs(LetterX(lineIndex, letter) - point.x); other <= distance) {
      nearest = letter;
      distance = other;
    }
  return layout.markup().positions[static_cast<std::size_t>(nearest)];
}

namespace {

/// The distance from the left end of the line to the letter's left edge.
float OffsetTo(int letter, const TextLayout::Line& line, const TextLayout& layout) {
  float offset = 0;
  // The letter must be on this line, because nothing else ends the loop.
  for (int visualIndex = line.begin; layout.LetterAt(visualIndex) != letter; ++visualIndex)
    offset += layout.AdvanceWidth(layout.LetterAt(visualIndex));
  return offset;
}

}  // namespace

/// In Arabic and Hebrew, a letter begins at its right edge. The end of a line is where its last letter ends.
float Label::LetterX(int lineIndex, int letter) const {
  const TextLayout& layout = Layout();
  const TextLayout::Line& line = layout.lines()[static_cast<std::size_t>(lineIndex)];
  if (line.begin == line.end) return Left(lineIndex);
  const bool isEnd = letter == line.end;
  const int neighbour = isEnd ? letter - 1 : letter;
  // The right edge is needed for the start of a right-to-left letter and for the end of a
  // left-to-right one, and the left edge otherwise. After two left-to-right letters of widths 10
  // and 8, the end is at 10 + 8 = 18.
  const float edge = layout.IsRightToLeft(neighbour) != isEnd ? layout.AdvanceWidth(neighbour) : 0;
  return Left(lineIndex) + OffsetTo(neighbour, line, layout) + edge;
}

Rectangle Label::CaretRectangle(int position) const {
  const TextLayout& layout = Layout();
  const std::vector<int>& positions = layout.markup().positions;
  // The first letter at or after the position, so a position inside markup leads to the letter
  // that follows. With positions 0, 4, 5 and 10, position 2 gives letter 1. The last entry is left
  // out of the search and so becomes the result for anything beyond the others.
  const auto letter =
      static_cast<int>(std::lower_bound(positions.begin(), positions.end() - 1, position) - positions.begin());
  const int line = layout.LineOf(letter);
  // LetterX accepts nothing beyond the line's end.
  const float x = LetterX(line, std::min(letter, layout.lines()[static_cast<std::size_t>(line)].end));
  return Rectangle::Around({x, Top() + layout.Middle(line)}, {0, layout.size()});
}

// Gives one rectangle for each line that has selected letters, and none if both positions lead to
// the same letter. The two may come in either order.
std::vector<Rectangle> Label::SelectionRectangles(int from, int to) const {
  std::vector<Rectangle> rectangles;
  if (from > to) std::swap(from, to);
  const TextLayout& layout = Layout();
  const std::vector<int>& positions = layout.markup().positions;
  const auto letterAt = [&](int position) {
    return static_cast<int>(std::lower_bound(positions.begin(), positions.end() - 1, position) - positions.begin());
  };
  const int first = letterAt(from), end = letterAt(to);
  for (int lineIndex = 0; lineIndex < lineCount(); ++lineIndex) {
    const TextLayout::Line& line = layout.lines()[static_cast<std::size_t>(lineIndex)];
    const int begin = std::max(first, line.begin), stop = std::min(end, line.end);
    if (begin >= stop) continue;
    const float middle = Top() + layout.Middle(lineIndex), half = layout.lineHeight() / 2;
    Rectangle rectangle;
    for (int letter = begin; letter < stop; ++letter) {
      const float left = Left(lineIndex) + OffsetTo(letter, line, layout);
      // Selected letters needn't be side by side in text of mixed direction. The rectangle spans
      // them all, including what lies between.
      rectangle.Grow({{left, middle - half}, {left + layout.AdvanceWidth(letter), middle + half}});
    }
    rectangles.push_back(rectangle);
  }
  return rectangles;
}

// ---- drawing

bool Label::CheckForChanges() {
  if (!key.empty() && (key != lastKey_ || text != lastText_)) TranslateKey();
  const int languageVersion = fonts->languageVersion();
  // Stored in a variable first, because `||` would skip the comparison if the widget has changed,
  // and the old fields would remain. The language version is included because it decides which
  // faces the letters come from.
  const bool changed = StoreIfChanged(lastFields_, std::tie(text, font, fontSize, gradient, outline, shadow, align,
                                                            lines, spacing, tabularDigits, markup, languageVersion));
  return Widget::CheckForChanges() || changed;
}

void Label::Build(WidgetShape& shape) {
  const TextLayout& layout = Layout();
  if (!layout.family() || layout.markup().characters.empty()) return;
  LetterPainter painter(shape, layout);
  const FontFamily::Description& family = layout.family()->description();
  const float scale = shrunkTo();
  LetterPainter::Ink ink{glm::vec4(glm::vec3(color), 1), gradient, outline.color, 0, shadow.color, {0, 0}};
  if (outline.color.a > 0)
    ink.outlineWidth =
        outline.width >= 0 ? outline.width * scale : std::max(family.outline * layout.size(), family.minOutline);
  ink.shadowOffset = shadow.offset ? *shadow.offset * scale : glm::vec2(0, -family.shadowOffset * layout.size());
  for (int line = 0; line < lineCount(); ++line) painter.AddLine(line, {Left(line), Top()});
  painter.Paint(ink);
}

// ---- fields

namespace {

/// Reads a colour, or a list with a colour and numbers. Returns the numbers.
std::vector<float> ReadColorAndNumbers(FieldReader& reader, glm::vec4& color) {
  std::vector<float> numbers;
  if (reader.valueType() != FieldReader::ValueType::List) {
    color = reader.Color();
    return numbers;
  }
  bool first = true;
  reader.ForEach([&](std::string_view, FieldReader& element) {
    if (std::exchange(first, false)) color = element.Color();
    else numbers.push_back(static_cast<float>(element.Number()));
  });
  return numbers;
}

}  // namespace

// Reads into a new object, so a missing width gets its default and an error leaves `outline` as it
// was.
void ReadField(FieldReader& reader, Outline& outline) {
  Outline result;
  const std::vector<float> numbers = ReadColorAndNumbers(reader, result.color);
  if (numbers.size() > 1) throw FieldError("a colour and a width are needed");
  if (!numbers.empty()) result.width = numbers[0];
  outline = result;
}
void WriteField(FieldWriter& writer, const Outline& outline) {
  writer.BeginList();
  WriteField(writer, outline.color);
  // A negative width isn't written, so reading the list gives the default again.
  if (outline.width >= 0) writer.Number(outline.width);
  writer.EndList();
}

void ReadField(FieldReader& reader, Shadow& shadow) {
  Shadow result;
  const std::vector<float> numbers = ReadColorAndNumbers(reader, result.color);
  // One number alone would leave the direction open, so it is an error. Without numbers the offset
  // isn't set, and Build uses the family's.
  if (numbers.size() != 0 && numbers.size() != 2)
    throw FieldError("a colour and an offset are needed: to the right and up");
  if (!numbers.empty()) result.offset = glm::vec2(numbers[0], numbers[1]);
  shadow = result;
}
void WriteField(FieldWriter& writer, const Shadow& shadow) {
  writer.BeginList();
  WriteField(writer, shadow.color);
  if (shadow.offset) {
    writer.Number(shadow.offset->x);
    writer.Number(shadow.offset->y);
  }
  writer.EndList();
}

DEFINE(Label)

}  // namespace play
