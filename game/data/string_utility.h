#pragma once

#include <cstddef>
#include <string_view>

namespace play {

/// Reads texts that stand behind their keys:  [TAP_TO_PLAY] Tap to run
/// A text goes on until the next opening bracket; one after a backslash belongs to the text.
struct StringUtility {
  /// Finds the first entry at or after `start`. Gives where it ends, or -1 when there is none.
  static std::ptrdiff_t GetNextKeyValuePair(std::string_view text, std::size_t start, std::string_view& key,
                                            std::string_view& value);
};

}  // namespace play
