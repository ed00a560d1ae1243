/*
 * Turns numbers into text and back, fills format slots, and handles UTF-8 by code point. Format
 * finds a slot, Fill picks the argument, and Formatted has ParseFormat read the pattern and
 * FormatNumber apply it to digits that are already text. The character functions build on
 * TakeCharacter, which decodes one code point, and Append, which encodes one; MapCharacters joins
 * the two for the case functions. Functions that decode turn bytes that aren't UTF-8 into U+FFFD,
 * so even Trim can change the middle of a damaged text. The only state kept between calls is
 * `reportedSlots`.
 */
#include "engine/core/text.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <set>
#include <stdexcept>

#include "engine/core/global.h"
#include "engine/core/letter_case.h"
#include "engine/core/log.h"

namespace play {

// Values as text and back

namespace {
template <class T> std::string ShortestDigits(T number) {
  std::array<char, 512> digits;  // no double has more than 330 characters
  const auto end = std::to_chars(digits.data(), digits.data() + digits.size(), number, std::chars_format::fixed).ptr;
  return {digits.data(), end};
}

std::string_view WithoutBlanks(std::string_view text) {
  constexpr std::string_view blanks = " \t\n\v\f\r";
  // In a text of nothing but blanks both searches give npos: the first is capped at the size, and
  // the second wraps to 0 when 1 is added, so the result is empty.
  text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
  return text.substr(0, text.find_last_not_of(blanks) + 1);
}

template <class T> std::optional<T> Parse(std::string_view text) {
  text = WithoutBlanks(text);
  const bool plus = text.starts_with('+');
  // std::from_chars takes a minus but no plus, so the plus is removed here.
  if (plus) text.remove_prefix(1);
  // Any other beginning is a second sign, or a text such as "nan" or "inf".
  const std::size_t begin = !plus && text.starts_with('-') ? 1 : 0;
  if (begin >= text.size() || std::string_view("0123456789.").find(text[begin]) == std::string_view::npos) return {};

  T number{};
  const char* end = text.data() + text.size();
  const std::from_chars_result result = std::from_chars(text.data(), end, number);
  if (result.ec != std::errc() || result.ptr != end) return {};
  return number;
}
}  // namespace

std::string ToString(float number) { return ShortestDigits(number); }
std::string ToString(double number) { return ShortestDigits(number); }

std::optional<int> ParseInt(std::string_view text) { return Parse<int>(text); }
std::optional<std::int64_t> ParseLong(std::string_view text) { return Parse<std::int64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return Parse<float>(text); }
std::optional<double> ParseDouble(std::string_view text) { return Parse<double>(text); }
std::optional<bool> ParseBool(std::string_view text) {
  text = WithoutBlanks(text);
  if (EqualIgnoringCase(text, "True")) return true;
  if (EqualIgnoringCase(text, "False")) return false;
  return {};
}

// Format

namespace {
/// How many digits a number gets.
struct NumberFormat {
  std::size_t minIntegerDigits = 0;
  std::size_t minDecimals = 0, maxDecimals = 0;
  bool thousands = false;  // with separators, as in 1,234
};

/// Parses the format of a slot: D2, F2, N, or a pattern such as #,##0.0#.
std::optional<NumberFormat> ParseFormat(std::string_view format) {
  const char letter = format.front();
  if (letter == 'D' || letter == 'F' || letter == 'N') {
    const std::optional<int> count =
        format.size() == 1 ? std::optional(letter == 'D' ? 1 : 2) : ParseInt(format.substr(1));
    if (!count || *count < 0 || *count > 99) return {};
    const auto digits = static_cast<std::size_t>(*count);
    if (letter == 'D') return NumberFormat{std::max<std::size_t>(digits, 1), 0, 0, false};
    return NumberFormat{1, digits, digits, letter == 'N'};
  }

  NumberFormat result;
  const std::size_t point = std::min(format.find('.'), format.size());
  // A # after a 0 counts as a required digit, so 0# asks for two digits, while #,##0 asks for one.
  for (const char character : format.substr(0, point)) {
    if (character == ',') result.thousands = true;
    else if (character == '0' || (character == '#' && result.minIntegerDigits > 0)) ++result.minIntegerDigits;
    else if (character != '#') return {};
  }
  // The last 0 sets the minimum: 0.0# gives at least one decimal and at most two.
  for (const char character : format.substr(std::min(point + 1, format.size()))) {
    ++result.maxDecimals;
    if (character == '0') result.minDecimals = result.maxDecimals;
    else if (character != '#') return {};
  }
  return result;
}

/// Writes a plain decimal number in this format. It rounds the decimal digits, not the binary value, as people do.
std::string FormatNumber(std::string_view number, const NumberFormat& format) {
  const bool negative = number.starts_with('-');
  if (negative) number.remove_prefix(1);
  const std::size_t point = std::min(number.find('.'), number.size());
  std::string integer(number.substr(0, point));
  std::string decimals(number.substr(std::min(point + 1, number.size())));

  if (decimals.size() > format.maxDecimals) {
    // The carry runs from the last decimal that is kept to the first integer digit. 9.995 with two
    // decimals turns 99 into 00, then 9 into 0, and a 1 is put in front: 10.00.
    bool carry = decimals[format.maxDecimals] >= '5';
    decimals.resize(format.maxDecimals);
    for (std::string* part : {&decimals, &integer})
      for (auto digit = part->rbegin(); carry && digit != part->rend(); ++digit) {
        carry = *digit == '9';
        *digit = carry ? '0' : static_cast<char>(*digit + 1);
      }
    if (carry) integer.insert(0, "1");
  }
  while (decimals.size() > format.minDecimals && decimals.back() == '0') decimals.pop_back();
  decimals.resize(std::max(decimals.size(), format.minDecimals), '0');
  // Lets a pattern without a 0 before the point write 0.5 as .5; the next line puts back the
  // digits that are required.
  if (integer == "0") integer.clear();
  if (integer.size() < format.minIntegerDigits) integer.insert(0, format.minIntegerDigits - integer.size(), '0');
  // Decided before the separators go in, since a comma would count as a nonzero digit. It drops
  // the minus of -0.001 at two decimals, which gives 0.00.
  const bool zero = (integer + decimals).find_first_not_of('0') == std::string::npos;
  // Goes from the right, so the positions still to come don't shift: 1234567 gets a comma at 4,
  // then at 1.
  if (format.thousands)
    for (std::size_t position = integer.size(); position > 3;) integer.insert(position -= 3, ",");

  return (negative && !zero ? "-" : "") + integer + (decimals.empty() ? "" : ".") + decimals;
}
}  // namespace

std::optional<std::string> FormatArgument::Formatted(std::string_view format) const {
  // Bools are of kind Text too, so any format after their colon is ignored.
  if (format.empty() || kind_ == Kind::Text) return text_;
  if (format.front() == 'D' && kind_ != Kind::Integer) return {};
  const std::optional<NumberFormat> numberFormat = ParseFormat(format);
  if (!numberFormat) return {};
  const bool finite = text_.find_first_not_of("-.0123456789") == std::string::npos;
  return finite ? FormatNumber(text_, *numberFormat) : text_;
}

namespace {
Global<std::set<std::string>> reportedSlots;

/// The text for a slot such as {0} or {1:D2}. Nullopt if there is no such argument, or the format doesn't suit it.
std::optional<std::string> Fill(std::string_view slot, std::initializer_list<FormatArgument> arguments) {
  // {1:D2} splits into index 1 and format D2; without a colon the format is empty and the value
  // stays plain.
  const std::string_view inside = slot.substr(1, slot.size() - 2);
  const std::size_t colon = std::min(inside.find(':'), inside.size());
  const std::optional<int> index = ParseInt(inside.substr(0, colon));
  if (!index || *index < 0 || static_cast<std::size_t>(*index) >= arguments.size()) return {};
  return arguments.begin()[*index].Formatted(inside.substr(std::min(colon + 1, inside.size())));
}
}  // namespace

std::string Format(std::string_view text, std::initializer_list<FormatArgument> arguments) {
  std::string filled;
  std::size_t position = 0;
  while (position < text.size()) {
    const std::size_t open = text.find('{', position);
    // If no brace opens, `open` is npos and so is `close`; the loop ends and the rest is copied as
    // it is. Once a closing brace is found, it lies after `open`, so text[position] below is in
    // range.
    const std::size_t close = text.find('}', open);
    if (close == std::string_view::npos) break;
    filled += text.substr(position, open - position);
    position = open + 1;
    if (text[position] < '0' || text[position] > '9') {  // no slot begins here: the brace is ordinary text
      filled += '{';
      continue;
    }
    const std::string_view slot = text.substr(open, close + 1 - open);
    const std::optional<std::string> value = Fill(slot, arguments);
    // A slot is remembered together with its text, so the same slot in another text is logged as
    // well.
    if (!value && reportedSlots->insert(std::string(slot) + std::string(text)).second)
      LogWarning("There is nothing to write for " + std::string(slot) + " in the text \"" + std::string(text) + "\".");
    filled += value ? *value : slot;
    // Values that were filled in aren't searched for slots, as `position` moves on in `text`.
    position = close + 1;
  }
  return filled += text.substr(position);
}

// Characters

namespace {
constexpr char32_t replacement = 0xFFFD;

/// How many bytes follow the first byte of a character. 0 if this byte can't begin a character of several bytes.
int FollowingBytes(unsigned first) {
  // Below 0xC2, apart from ASCII, are the bytes that only continue a character and two that could
  // only begin a needlessly long form; beyond 0xF4 the numbers exceed Unicode.
  if (first < 0xC2 || first > 0xF4) return 0;
  return first < 0xE0 ? 1 : first < 0xF0 ? 2 : 3;
}

/// Removes the first character from a text that isn't empty, and returns it.
char32_t TakeCharacter(std::string_view& text) {
  const unsigned first = static_cast<unsigned char>(text.front());
  text.remove_prefix(1);
  if (first < 0x80) return first;
  const int following = FollowingBytes(first);
  if (following == 0) return replacement;

  // The limits for the second byte exclude characters that have a shorter form, surrogates, and numbers beyond Unicode.
  unsigned lowest = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
  unsigned highest = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
  // Keeps 5, 4 or 3 bits of the first byte if 1, 2 or 3 bytes follow. E2 82 AC gives 0x2, 0x82,
  // then 0x20AC.
  char32_t character = first & (0x3Fu >> following);
  for (int i = 0; i < following; ++i) {
    const unsigned next = text.empty() ? 0 : static_cast<unsigned char>(text.front());
    // The byte that doesn't fit stays in the text and begins the next character: E2 41 gives
    // U+FFFD, then A. The end of the text is treated the same way, as its 0 is below the limit.
    if (next < lowest || next > highest) return replacement;
    character = character << 6 | (next & 0x3F);
    text.remove_prefix(1);
    lowest = 0x80;
    highest = 0xBF;
  }
  return character;
}

void Append(std::string& text, char32_t character) {
  // Surrogates and numbers beyond Unicode have no UTF-8 form; replacing them keeps what is
  // appended valid.
  if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = replacement;
  const auto add = [&](char32_t byte) { text += static_cast<char>(byte); };
  if (character < 0x80) return add(character);
  if (character < 0x800) {
    add(0xC0 | character >> 6);
  } else {
    if (character < 0x10000) {
      add(0xE0 | character >> 12);
    } else {
      add(0xF0 | character >> 18);
      add(0x80 | (character >> 12 & 0x3F));
    }
    add(0x80 | (character >> 6 & 0x3F));
  }
  add(0x80 | (character & 0x3F));
}

template <class Change> std::string MapCharacters(std::string_view text, Change change) {
  std::string changed;
  changed.reserve(text.size());
  while (!text.empty()) Append(changed, change(TakeCharacter(text)));
  return changed;
}

bool IsBlank(char32_t character) {
  constexpr std::u32string_view blanks = U" \t\n\v\f\r\u0085\u00A0\u1680\u2028\u2029\u202F\u205F\u3000";
  return blanks.find(character) != std::u32string_view::npos || (character >= 0x2000 && character <= 0x200A);
}

/// Blanks and punctuation end a word, but the apostrophe in "don't" doesn't.
bool EndsWord(char32_t character) {
  if (character == '\'' || character == 0x2019) return false;
  // An ASCII character whose upper and lower case are the same isn't a letter.
  if (character < 0x80) return (character < '0' || character > '9') && UpperCase(character) == LowerCase(character);
  return IsBlank(character) || (character < 0xC0) || (character >= 0x2010 && character < 0x2070);
}
}  // namespace

std::string ToUpper(std::string_view text) { return MapCharacters(text, UpperCase); }
std::string ToLower(std::string_view text) { return MapCharacters(text, LowerCase); }
std::string ToTitleCase(std::string_view text) {
  bool begins = true;
  return MapCharacters(text, [&](char32_t character) {
    // `begins` carries over from the character before, so this depends on MapCharacters going from
    // front to back.
    const char32_t changed = begins ? TitleCase(character) : LowerCase(character);
    begins = EndsWord(character);
    return changed;
  });
}

bool EqualIgnoringCase(std::string_view a, std::string_view b) {
  while (!a.empty() && !b.empty())
    if (UpperCase(TakeCharacter(a)) != UpperCase(TakeCharacter(b))) return false;
  return a.empty() && b.empty();
}

std::u32string DecodeUtf8(std::string_view text) {
  std::u32string characters;
  DecodeUtf8(text, characters);
  return characters;
}
void DecodeUtf8(std::string_view text, std::u32string& characters) {
  characters.clear();
  while (!text.empty()) characters += TakeCharacter(text);
}
std::string EncodeUtf8(char32_t character) {
  std::string text;
  Append(text, character);
  return text;
}
std::string EncodeUtf8(std::u32string_view characters) {
  std::string text;
  for (const char32_t character : characters) Append(text, character);
  return text;
}

std::size_t CharacterCount(std::string_view text) {
  std::size_t count = 0;
  for (; !text.empty(); ++count) TakeCharacter(text);
  return count;
}
// Decodes the whole text on each call; a loop over many indexes is cheaper if it decodes once.
char32_t CharacterAt(std::string_view text, std::size_t index) { return DecodeUtf8(text).at(index); }
std::string Substring(std::string_view text, std::size_t start, std::size_t count) {
  return EncodeUtf8(DecodeUtf8(text).substr(start, count));
}
std::string ToValidUtf8(std::string_view text) {
  return MapCharacters(text, [](char32_t character) { return character; });
}

// Splitting and joining

std::vector<std::string> Split(std::string_view text, char separator) {
  return Split(text, std::string_view(&separator, 1));
}
std::vector<std::string> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string> pieces;
  for (;;) {
    // An empty separator would be found at 0 forever, so the text stays in one piece.
    const std::size_t end = separator.empty() ? std::string_view::npos : text.find(separator);
    pieces.emplace_back(text.substr(0, end));
    if (end == std::string_view::npos) return pieces;
    text.remove_prefix(end + separator.size());
  }
}

std::string Trim(std::string_view text) {
  const std::u32string characters = DecodeUtf8(text);
  const auto begin = std::ranges::find_if_not(characters, IsBlank);
  // Moves back no further than `begin`, which is already the end if all characters are blank.
  auto end = characters.end();
  while (end != begin && IsBlank(end[-1])) --end;
  return EncodeUtf8(std::u32string(begin, end));
}

}  // namespace play
