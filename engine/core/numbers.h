#pragma once

#include <cstdint>

namespace play {

// Fractions to whole numbers, named after what happens to the fraction.
// What is not a number gives 0; what is too large for an int gives the nearest one.
int Truncate(double number);       // toward zero
int RoundHalfEven(double number);  // to the nearest, halves to the even neighbour
int Floor(double number);
int Ceiling(double number);

/// The nearest int.
int Saturated(std::int64_t number);
/// The low 32 bits, as counters and stored numbers wrap around.
int LowWord(std::int64_t number);

}  // namespace play
