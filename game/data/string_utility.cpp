/*
 * Finds one entry after another in a text of bracketed keys. The caller passes the returned
 * position as the next `start`, until it gets -1. The key and the value are views into the given
 * text, so they live no longer than it does, and backslashes before brackets stay in them.
 */
#include "game/data/string_utility.h"

namespace play {

namespace {

std::size_t NonEscapedIndexOf(std::string_view text, char bracket, std::size_t start) {
  std::size_t found = text.find(bracket, start);
  while (found != std::string_view::npos && found > 0 && text[found - 1] == '\\') found = text.find(bracket, found + 1);
  return found;
}

/// Keeps non-breaking spaces, even at the ends: they are there on purpose.
std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n";
  const std::size_t begin = text.find_first_not_of(blanks);
  return begin == std::string_view::npos ? std::string_view()
                                         : text.substr(begin, text.find_last_not_of(blanks) + 1 - begin);
}

}  // namespace

std::ptrdiff_t StringUtility::GetNextKeyValuePair(std::string_view text, std::size_t start, std::string_view& key,
                                                  std::string_view& value) {
  key = value = {};
  const std::size_t open = NonEscapedIndexOf(text, '[', start);
  if (open == std::string_view::npos) return -1;
  const std::size_t close = NonEscapedIndexOf(text, ']', open + 1);
  if (close == std::string_view::npos) return -1;
  // The last entry has no bracket after it and ends with the text. In `[A] x [B] y`, the calls
  // return 6, then 11, then -1.
  const std::size_t end = std::min(NonEscapedIndexOf(text, '[', close + 1), text.size());
  key = Trimmed(text.substr(open + 1, close - open - 1));
  value = Trimmed(text.substr(close + 1, end - close - 1));
  return static_cast<std::ptrdiff_t>(end);
}

}  // namespace play
