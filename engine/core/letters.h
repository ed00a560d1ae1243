#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

namespace play {

/// Where each letter begins, as a reader counts them: an accented one or a flag is one, whatever it is made of.
std::vector<std::size_t> Letters(std::u32string_view characters);

bool IsControl(char32_t character);  // also a tab or a line feed

}  // namespace play
