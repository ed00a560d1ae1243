#pragma once

#include <cstddef>
#include <string_view>

namespace play {

/// Reads texts that follow their keys:  [TAP_TO_PLAY] Tap to run
/// A text ends at the next opening bracket. A bracket after a backslash is part of the text.
struct StringUtility {
  /// Finds the first entry at or after `start`. Returns where the entry ends, or -1 if there is none.
  static std::ptrdiff_t GetNextKeyValuePair(std::string_view text, std::size_t start, std::string_view& key,
                                            std::string_view& value);
};

}  // namespace play
