#include "engine/widgets/text/text_layout.h"

#include <fribidi/fribidi.h>
#include <hb.h>
#include <utf8proc.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/core/text.h"

namespace play {

namespace {

// The costs of a line break. The last two are accepted only if necessary.
constexpr std::uint8_t betweenWords = 1, insideWord = 2, worstBreak = 3;
constexpr float slack = 0.01f;  // units by which rounding may make a text too wide

bool IsBlank(char32_t letter) { return letter == ' ' || letter == 0x3000 || letter == 0x200b; }
bool IsDigit(char32_t letter) { return letter >= '0' && letter <= '9'; }

/// Chinese characters, kana, and the punctuation that is used with them.
bool IsCjk(char32_t letter) {
  return (letter >= 0x2e80 && letter <= 0xa4cf) || (letter >= 0xf900 && letter <= 0xfaff) ||
         (letter >= 0xfe30 && letter <= 0xfe4f) || (letter >= 0xff00 && letter <= 0xff9f) ||
         (letter >= 0x20000 && letter <= 0x3ffff);
}

bool IsHiragana(char32_t letter) { return letter >= 0x3041 && letter <= 0x309f; }
bool IsKatakana(char32_t letter) { return letter >= 0x30a1 && letter <= 0x30ff; }
bool IsJapanese(const std::u32string& letters) {
  return std::any_of(letters.begin(), letters.end(),
                     [](char32_t letter) { return letter >= 0x3041 && letter <= 0x30ff; });
}

/// The cost of a line break between these two characters. Chinese and Japanese have no spaces, so the best place is
/// after a comma or full stop. Japanese words usually end in hiragana, and the next word begins in another script: that
/// is a good place, too. The worst places are inside a foreign word, and between a number and what it counts.
std::uint8_t CjkBreakCost(char32_t before, char32_t after, bool japanese) {
  static constexpr std::u32string_view stops = U"、。，．！？：；";
  if (stops.find(before) != stops.npos) return betweenWords;
  if (IsDigit(before)) return worstBreak;
  if (!japanese) return insideWord;
  if (IsHiragana(before) && !IsHiragana(after)) return betweenWords;
  return IsKatakana(before) && IsKatakana(after) ? worstBreak : insideWord;
}

/// Characters that mustn't begin a line: closing brackets and quotes, punctuation, small kana, and the marks for a long
/// vowel or a repeated character.
bool MustNotBeginLine(char32_t letter) {
  static constexpr std::u32string_view letters =
      U")]}!?,.:;%…‥’”»›、。，．・：；？！％‰゛゜ヽヾゝゞ々ー〜～」』）］｝〉》】〕〗〙〟｠｡､｣･"
      U"ぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶㇰㇱㇲㇳㇴㇵㇶㇷㇸㇹㇺㇻㇼㇽㇾㇿｧｨｩｪｫｬｭｮｯｰ";
  return letters.find(letter) != std::u32string_view::npos;
}
/// Characters that mustn't end a line, such as opening brackets and quotes.
bool MustNotEndLine(char32_t letter) {
  static constexpr std::u32string_view letters = U"([{‘“«‹¿¡「『（［｛〈《【〔〖〘〝｟｢＃＄￥";
  return letters.find(letter) != std::u32string_view::npos;
}
/// Letters of scripts that are written from right to left.
bool IsRightToLeftLetter(char32_t letter) {
  return (letter >= 0x590 && letter <= 0x8ff) || (letter >= 0xfb1d && letter <= 0xfdff) ||
         (letter >= 0xfe70 && letter <= 0xfefe) || (letter >= 0x10800 && letter <= 0x10fff) ||
         (letter >= 0x1e800 && letter <= 0x1efff);
}
/// A number such as 12,500, +3 or 4/10. It mustn't be cut, because it would then say something else.
bool IsNumber(const std::u32string& letters) {
  static constexpr std::u32string_view signs = U"+-–.,/:%x \u2009";
  return std::any_of(letters.begin(), letters.end(), IsDigit) &&
         std::all_of(letters.begin(), letters.end(),
                     [](char32_t letter) { return IsDigit(letter) || signs.find(letter) != signs.npos; });
}
/// A dash between two words. It stays on the line of the first one.
bool IsDash(const std::u32string& letters, std::size_t index) {
  return (letters[index] == 0x2013 || letters[index] == 0x2014) && index + 1 < letters.size() &&
         IsBlank(letters[index + 1]);
}
bool IsHyphen(char32_t letter) { return letter == '-' || letter == 0x2010 || letter == 0x2013 || letter == 0x2014; }

hb_language_t ShapedLanguage() {
  static int version = -1;
  static hb_language_t language = HB_LANGUAGE_INVALID;
  if (version != fonts->languageVersion()) language = hb_language_from_string(fonts->language().c_str(), -1);
  version = fonts->languageVersion();
  return language;
}

}  // namespace

void TextLayout::Update(const Input& input) {
  const bool sameText = input.text == text_ && input.font == font_ && input.markup == input_.markup &&
                        input.tabularDigits == input_.tabularDigits && fonts->languageVersion() == languageVersion_ &&
                        (input.maxLines == 1) == (input_.maxLines == 1);
  if (sameText && input.fontSize == input_.fontSize && input.box == input_.box && input.maxLines == input_.maxLines &&
      input.spacing == input_.spacing)
    return;
  text_ = input.text;
  font_ = input.font;
  input_ = input;
  input_.text = input_.font = {};
  spacing_ = input.spacing;
  if (!sameText || markup_.truncated) Shape();
  Fit();
  FindVisualOrder();
}

// ---- letters

void TextLayout::Shape() {
  family_ = fonts->Find(font_);
  if (!family_) family_ = fonts->Find({});
  languageVersion_ = fonts->languageVersion();

  std::size_t maxLetters = 100000;
  const glm::vec2 box(input_.box);
  const float minSize = static_cast<float>(std::max(input_.fontSize, 1)) / 2;
  if (box.x > 0 && (box.y > 0 || input_.maxLines > 0)) {  // shapes no more than can be visible
    const float lines = input_.maxLines > 0 ? static_cast<float>(input_.maxLines) : box.y / minSize + 1;
    maxLetters = static_cast<std::size_t>((box.x / minSize * 8 + 8) * lines);
  }
  markup_.Read(text_, input_.markup, maxLetters);

  const std::u32string& letters = markup_.characters;
  glyphs_.clear();
  firstGlyphs_.assign(letters.size() + 1, -1);
  advances_.assign(letters.size(), 0);
  ellipsis_ = {};
  FindBidiLevels();
  if (!family_) return FindBreaks();
  const bool japanese = IsJapanese(letters);
  const FontFace* face = nullptr;  // the face of the current run
  std::size_t begin = 0;
  for (std::size_t i = 0; i <= letters.size(); ++i) {
    const FontFace* nextFace = i < letters.size() ? FaceOf(letters[i], face, japanese) : nullptr;
    const bool changesDirection = i > 0 && i < letters.size() && !levels_.empty() && levels_[i] != levels_[i - 1];
    if (nextFace == face && !changesDirection) continue;
    if (face) ShapeRun(*face, begin, i);
    face = nextFace;
    begin = i;
  }
  for (std::size_t i = glyphs_.size(); i-- > 0;)
    firstGlyphs_[static_cast<std::size_t>(glyphs_[i].letter)] = static_cast<int>(i);
  firstGlyphs_.back() = static_cast<int>(glyphs_.size());
  for (std::size_t i = letters.size(); i-- > 0;)
    if (firstGlyphs_[i] < 0) firstGlyphs_[i] = firstGlyphs_[i + 1];

  if (input_.maxLines == 1)  // here a line feed is shown as a space
    for (std::size_t i = 0; i < letters.size(); ++i)
      if (letters[i] == '\n') advances_[i] = 0.25f;
  FindBreaks();
}

void TextLayout::FindBidiLevels() {
  const std::u32string& letters = markup_.characters;
  levels_.clear();
  if (std::none_of(letters.begin(), letters.end(), IsRightToLeftLetter)) return;
  const std::vector<FriBidiChar> text(letters.begin(), letters.end());
  const auto length = static_cast<FriBidiStrIndex>(text.size());
  std::vector<FriBidiCharType> types(text.size());
  std::vector<FriBidiBracketType> brackets(text.size());
  fribidi_get_bidi_types(text.data(), length, types.data());
  fribidi_get_bracket_types(text.data(), length, types.data(), brackets.data());
  levels_.resize(text.size());
  FriBidiParType direction = FRIBIDI_PAR_ON;  // taken from the first letter that has one
  if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction, levels_.data()))
    levels_.clear();
}

/// Returns null for characters that no font has, which leaves them out. Letters are an exception: they are shown as
/// empty boxes, so that a player's name doesn't disappear.
const FontFace* TextLayout::FaceOf(char32_t letter, const FontFace* before, bool japanese) const {
  constexpr char32_t firstMark = 0x300, lightSkin = 0x1f3fb, darkSkin = 0x1f3ff;
  if (letter == '\n' || (letter >= lightSkin && letter <= darkSkin)) return nullptr;
  if (letter < firstMark) return &family_->FaceFor(letter, japanese);
  const utf8proc_property_t& properties = *utf8proc_get_property(static_cast<utf8proc_int32_t>(letter));
  const bool isMark = properties.category >= UTF8PROC_CATEGORY_MN && properties.category <= UTF8PROC_CATEGORY_ME;
  if (before && (properties.ignorable || (isMark && before->GlyphOf(letter) != 0))) return before;
  const FontFace& face = family_->FaceFor(letter, japanese);
  const bool isLetter = properties.category >= UTF8PROC_CATEGORY_LU && properties.category <= UTF8PROC_CATEGORY_LO;
  return isLetter || face.GlyphOf(letter) != 0 ? &face : nullptr;
}

void TextLayout::ShapeRun(const FontFace& face, std::size_t begin, std::size_t end) {
  static hb_buffer_t* const buffer = hb_buffer_create();
  // No ligatures: Turkish has both "fi" and "fı", and each letter can be coloured and selected on its own.
  static const hb_feature_t features[] = {
      {HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END},
      {HB_TAG('c', 'l', 'i', 'g'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END}};
  const std::u32string& letters = markup_.characters;
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_utf32(buffer, reinterpret_cast<const std::uint32_t*>(letters.data()), static_cast<int>(letters.size()),
                      static_cast<unsigned>(begin), static_cast<int>(end - begin));
  hb_buffer_set_language(buffer, ShapedLanguage());
  hb_buffer_guess_segment_properties(buffer);
  const bool rightToLeft = IsRightToLeft(static_cast<int>(begin));
  hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_shape(face.harfbuzzFont, buffer, features, std::size(features));

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
  const float scaleY = 1 / face.unitsPerEm, scaleX = scaleY * face.width;
  const auto firstGlyph = static_cast<std::ptrdiff_t>(glyphs_.size());
  for (unsigned i = 0; i < count; ++i) {
    float& advance = advances_[infos[i].cluster];
    glyphs_.push_back({&face, infos[i].codepoint, static_cast<int>(infos[i].cluster),
                       advance + static_cast<float>(positions[i].x_offset) * scaleX,
                       static_cast<float>(positions[i].y_offset) * scaleY});
    advance += static_cast<float>(positions[i].x_advance) * scaleX;
  }
  if (rightToLeft)  // the glyphs have come from left to right
    std::stable_sort(glyphs_.begin() + firstGlyph, glyphs_.end(),
                     [](const Glyph& one, const Glyph& other) { return one.letter < other.letter; });
  if (!input_.tabularDigits) return;
  float widest = 0;
  for (char32_t digit = '0'; digit <= '9'; ++digit)
    widest = std::max(widest,
                      static_cast<float>(hb_font_get_glyph_h_advance(face.harfbuzzFont, face.GlyphOf(digit))) * scaleX);
  for (Glyph& glyph : glyphs_) {
    const auto letter = static_cast<std::size_t>(glyph.letter);
    if (letter >= begin && letter < end && IsDigit(letters[letter])) glyph.x += (widest - advances_[letter]) / 2;
  }
  for (std::size_t i = begin; i < end; ++i)
    if (IsDigit(letters[i])) advances_[i] = widest;
}

std::pair<int, int> TextLayout::GlyphsOf(int letter) const {
  return {firstGlyphs_[static_cast<std::size_t>(letter)], firstGlyphs_[static_cast<std::size_t>(letter) + 1]};
}

// ---- lines

void TextLayout::FindBreaks() {
  const std::u32string& letters = markup_.characters;
  breakCosts_.assign(letters.size(), 0);
  if (input_.maxLines == 1) return;
  const bool japanese = IsJapanese(letters);
  for (std::size_t i = 1; i < letters.size(); ++i) {
    const char32_t before = letters[i - 1], after = letters[i];
    if (IsBlank(after)) continue;  // spaces stay at the end of the previous line
    if (IsBlank(before)) breakCosts_[i] = IsDash(letters, i) ? 0 : betweenWords;
    else if (MustNotBeginLine(after) || MustNotEndLine(before)) continue;
    else if (IsCjk(before) || IsCjk(after)) breakCosts_[i] = CjkBreakCost(before, after, japanese);
    else if (IsHyphen(before)) breakCosts_[i] = i > 1 && !IsBlank(letters[i - 2]) && !IsDigit(after) ? betweenWords : 0;
  }
}

bool TextLayout::BreakLines(float size, float width) {
  size_ = size;
  lines_.clear();
  const std::u32string& letters = markup_.characters;
  const int count = static_cast<int>(letters.size());
  bool fits = true;
  Line line;
  float advanced = 0;  // the width so far, including spaces at the end
  int breakAt = -1;    // the last letter with which a new line could begin
  float widthThere = 0, advancedThere = 0;
  for (int i = 0; i < count; ++i) {
    if (letters[static_cast<std::size_t>(i)] == '\n' && input_.maxLines != 1) {
      line.end = i;
      lines_.push_back(line);
      line = {i + 1, i + 1, 0, false};
      advanced = 0;
      breakAt = -1;
      continue;
    }
    const float advance = AdvanceWidth(i);
    const std::uint8_t breakCost = breakCosts_[static_cast<std::size_t>(i)];
    if (breakCost && breakCost <= maxBreakCost_ && i > line.begin) {
      breakAt = i;
      widthThere = line.width;
      advancedThere = advanced;
    }
    if (!IsBlank(letters[static_cast<std::size_t>(i)])) {
      const auto tooWide = [&] { return width > 0 && advanced + advance > width + slack; };
      if (tooWide() && breakAt > line.begin) {
        lines_.push_back({line.begin, breakAt, widthThere, false});
        line = {breakAt, breakAt, 0, false};
        advanced -= advancedThere;
        breakAt = -1;
      }
      if (tooWide()) fits = false;
      line.width = advanced + advance;
    }
    advanced += advance;
  }
  line.end = count;
  lines_.push_back(line);
  return fits;
}

bool TextLayout::FitsAt(float size) {
  const bool wordsFit = BreakLines(size, static_cast<float>(input_.box.x));
  const bool linesFit = input_.maxLines <= 0 || static_cast<int>(lines_.size()) <= input_.maxLines;
  return wordsFit && linesFit && (input_.box.y <= 0 || extent().y <= static_cast<float>(input_.box.y) + slack);
}

/// Finds the largest whole size of letters that fits, from the wanted size down to half of it. A number may become even
/// smaller. Chinese and Japanese words are broken only if the text would shrink otherwise.
void TextLayout::Fit() {
  truncated_ = markup_.truncated;
  const int wanted = std::max(input_.fontSize, 1);
  const auto fitsAtFullSize = [&] { return !markup_.truncated && FitsAt(static_cast<float>(wanted)); };
  const std::uint8_t maxCost =
      breakCosts_.empty() ? betweenWords : std::max(*std::ranges::max_element(breakCosts_), betweenWords);
  for (maxBreakCost_ = betweenWords; maxBreakCost_ <= maxCost; ++maxBreakCost_)
    if (fitsAtFullSize()) return BalanceLines();
  maxBreakCost_ = maxCost;
  if (!family_) return void(BreakLines(static_cast<float>(wanted), 0));
  int fitting = IsNumber(markup_.characters) ? 1 : (wanted + 1) / 2, tooLarge = wanted;
  if (markup_.truncated || !FitsAt(static_cast<float>(fitting))) return TruncateWithSize(static_cast<float>(fitting));
  while (tooLarge - fitting > 1) {
    const int middle = (fitting + tooLarge) / 2;
    (FitsAt(static_cast<float>(middle)) ? fitting : tooLarge) = middle;
  }
  maxBreakCost_ = betweenWords;  // at this size, the text may fit even without broken words
  while (!FitsAt(static_cast<float>(fitting)) && maxBreakCost_ < maxCost) ++maxBreakCost_;
  BalanceLines();
}

/// Makes two or three lines about equally long, so that the last one isn't just a single word.
void TextLayout::BalanceLines() {
  constexpr std::size_t maxLines = 3;
  const std::size_t count = lines_.size();
  if (input_.box.x <= 0 || count < 2 || count > maxLines) return;
  int tooNarrow = 0, enough = input_.box.x;
  while (enough - tooNarrow > 1) {
    const int middle = (tooNarrow + enough) / 2;
    (BreakLines(size_, static_cast<float>(middle)) && lines_.size() == count ? enough : tooNarrow) = middle;
  }
  BreakLines(size_, static_cast<float>(enough));
}

void TextLayout::TruncateWithSize(float size) {
  BreakLines(size, static_cast<float>(input_.box.x));
  std::size_t maxLines = input_.maxLines > 0 ? static_cast<std::size_t>(input_.maxLines) : lines_.size();
  if (input_.box.y > 0)
    maxLines = std::min(
        maxLines,
        static_cast<std::size_t>(std::max((static_cast<float>(input_.box.y) - size) / lineHeight(), 0.0f)) + 1);
  const bool hasMore = lines_.size() > maxLines || markup_.truncated;
  if (lines_.size() > maxLines) lines_.resize(maxLines);

  const FontFace& face = family_->FaceFor(U'…');
  ellipsis_ = {&face, face.GlyphOf(U'…'), -1, 0, 0};
  const float dots = ellipsisWidth_ =
      static_cast<float>(hb_font_get_glyph_h_advance(face.harfbuzzFont, ellipsis_.index)) / face.unitsPerEm *
      face.width * size;
  const auto width = static_cast<float>(input_.box.x);
  for (Line& line : lines_) {
    const bool last = &line == &lines_.back() && hasMore;
    if (!last && (width <= 0 || line.width <= width + slack)) continue;
    float reached = 0;
    int end = line.begin;
    while (end < line.end && (width <= 0 || reached + AdvanceWidth(end) + dots <= width))
      reached += AdvanceWidth(end++);
    while (end > line.begin && IsBlank(markup_.characters[static_cast<std::size_t>(end) - 1]))
      reached -= AdvanceWidth(--end);
    line = {line.begin, end, reached + dots, true};
    truncated_ = true;
  }
}

/// Finds the order of the letters from left to right. It reverses the parts that run to the left, the innermost first.
void TextLayout::FindVisualOrder() {
  visualOrder_.clear();
  if (levels_.empty()) return;
  visualOrder_.resize(levels_.size());
  std::iota(visualOrder_.begin(), visualOrder_.end(), 0);
  const int maxLevel = *std::max_element(levels_.begin(), levels_.end());
  for (const Line& line : lines_) {
    int end = line.end;
    while (end > line.begin && IsBlank(markup_.characters[static_cast<std::size_t>(end) - 1])) --end;
    for (int level = maxLevel; level > 0; --level)
      for (int from = line.begin, to = from; from < end; from = to + 1) {
        for (to = from; to < end && levels_[static_cast<std::size_t>(to)] >= level; ++to) continue;
        std::reverse(visualOrder_.begin() + from, visualOrder_.begin() + to);
      }
  }
}

float TextLayout::lineHeight() const { return size_ * (family_ ? family_->description().lineHeight : 1) + spacing_.y; }

float TextLayout::Baseline(int line) const { return Middle(line) - (family_ ? family_->baselineOffset() * size_ : 0); }

glm::vec2 TextLayout::extent() const {
  float width = 0;
  for (const Line& line : lines_) width = std::max(width, line.width);
  return {width, lines_.empty() ? 0 : static_cast<float>(lines_.size() - 1) * lineHeight() + size_};
}

int TextLayout::LineOf(int letter) const {
  int line = 0;
  while (line + 1 < static_cast<int>(lines_.size()) && lines_[static_cast<std::size_t>(line) + 1].begin <= letter)
    ++line;
  return line;
}

}  // namespace play
