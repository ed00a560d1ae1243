#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace play {

// Texts are UTF-8. Nothing here depends on the language of the device.

// Values as text: 42, True. A fraction gets the fewest digits that read back as the same number, and never an exponent.
template <class T>
concept PlainInteger = std::integral<T> && !std::same_as<T, bool> && !std::same_as<T, char> &&
                       !std::same_as<T, char8_t> && !std::same_as<T, char16_t> && !std::same_as<T, char32_t>;
std::string ToString(PlainInteger auto number) { return std::to_string(number); }
std::string ToString(std::same_as<bool> auto truth) { return truth ? "True" : "False"; }
std::string ToString(float number);
std::string ToString(double number);

// Text as values. Blanks around the value and one sign are allowed. Any other text gives nullopt, and so does a number
// that doesn't fit the type.
std::optional<int> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseLong(std::string_view text);
std::optional<bool> ParseBool(std::string_view text);  // in upper or lower case
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);

/// What `Format` puts into a slot: a number, a bool or a text.
class FormatArgument {
 public:
  FormatArgument(PlainInteger auto number) : text_(ToString(number)), kind_(Kind::Integer) {}
  FormatArgument(std::same_as<bool> auto truth) : text_(ToString(truth)) {}
  FormatArgument(float number) : text_(ToString(number)), kind_(Kind::Fraction) {}
  FormatArgument(double number) : text_(ToString(number)), kind_(Kind::Fraction) {}
  FormatArgument(std::string_view text) : text_(text) {}
  FormatArgument(const std::string& text) : text_(text) {}
  FormatArgument(const char* text) : text_(text) {}

  /// The value in the format that follows the slot's colon, such as "D2". Nullopt if that doesn't suit the value.
  std::optional<std::string> Formatted(std::string_view format) const;

 private:
  enum class Kind { Text, Integer, Fraction };
  std::string text_;
  Kind kind_ = Kind::Text;
};

/// Fills the slots of a text: {0}, {0:D3} or {0:000} (at least three digits), {0:F2} (two decimals), {0:N} (1,234.50),
/// {0:0.####} (up to four decimals), {0:#,###0} (1,234). Halves are rounded away from zero, as people do. A slot that
/// can't be filled stays as written, and is logged once.
std::string Format(std::string_view text, std::initializer_list<FormatArgument> arguments);
template <class... Arguments> std::string Format(std::string_view text, const Arguments&... arguments) {
  return Format(text, std::initializer_list<FormatArgument>{FormatArgument(arguments)...});
}

// Upper and lower case, by Unicode's mapping from one character to one character.
std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
std::string ToTitleCase(std::string_view text);  // Each Word Begins With A Capital
bool EqualIgnoringCase(std::string_view a, std::string_view b);

// A character is a Unicode code point, not a byte. Anything that isn't UTF-8 counts as U+FFFD.
std::u32string DecodeUtf8(std::string_view text);
void DecodeUtf8(std::string_view text, std::u32string& characters);  // the same, but reuses memory
std::string EncodeUtf8(char32_t character);
std::string EncodeUtf8(std::u32string_view characters);
std::size_t CharacterCount(std::string_view text);
char32_t CharacterAt(std::string_view text, std::size_t index);  // throws std::out_of_range
/// The part that begins at the character `start` and has at most `count` characters. Throws std::out_of_range if
/// `start` is beyond the end.
std::string Substring(std::string_view text, std::size_t start, std::size_t count = std::string::npos);
/// The text, with everything that isn't UTF-8 replaced by U+FFFD.
std::string ToValidUtf8(std::string_view text);

// Splitting and joining.
std::vector<std::string> Split(std::string_view text, char separator);  // keeps empty pieces
std::vector<std::string> Split(std::string_view text, std::string_view separator);
std::string Trim(std::string_view text);  // removes the blanks at both ends
/// The texts of all values with the separator between them.
template <class Range> std::string Join(const Range& values, std::string_view separator) {
  std::string joined;
  bool first = true;
  for (const auto& value : values) {
    if (!first) joined += separator;
    first = false;
    if constexpr (std::convertible_to<decltype(value), std::string_view>) joined += value;
    else joined += ToString(value);
  }
  return joined;
}

}  // namespace play
