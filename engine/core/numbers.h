#pragma once

#include <cstdint>

namespace play {

// These turn a double into an int, and are named after what happens to the fraction. NaN gives 0. A number that doesn't
// fit into an int gives the nearest int.
int Truncate(double number);       // toward zero
int RoundHalfEven(double number);  // to the nearest, halves to the even neighbour
int Floor(double number);
int Ceiling(double number);

/// The nearest int.
int ClampToInt(std::int64_t number);
/// The low 32 bits, for counters and stored numbers that wrap around.
int WrapToInt(std::int64_t number);

}  // namespace play
