#pragma once

#include <cstddef>

namespace play {

/// How often memory has been asked for since the program began; 0 where a sanitizer keeps the books itself.
std::size_t Allocations();

}  // namespace play
