#pragma once

#include <cstddef>

namespace play {

/// How many times the program has allocated memory since it began. Always 0 with the address sanitizer.
std::size_t Allocations();

}  // namespace play
