#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

namespace play {

/// The index at which each letter begins. An accented letter or a flag counts as one letter, as it does for a reader,
/// even if it consists of several characters.
std::vector<std::size_t> GraphemeStarts(std::u32string_view characters);

bool IsControl(char32_t character);  // true for tabs and line feeds, too

}  // namespace play
