/*
 * Converts doubles and 64-bit integers to int, with a defined result for input that doesn't fit.
 */
#include "engine/core/numbers.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace play {

namespace {
constexpr int smallest = std::numeric_limits<int>::min();
constexpr int largest = std::numeric_limits<int>::max();

int NearestInt(double integer) {
  // Clamping would let NaN through, and casting that to int is undefined.
  if (std::isnan(integer)) return 0;
  return static_cast<int>(std::clamp<double>(integer, smallest, largest));
}
}  // namespace

int Truncate(double number) { return NearestInt(std::trunc(number)); }
// Relies on the default rounding mode: 2.5 gives 2, and 3.5 gives 4.
int RoundHalfEven(double number) { return NearestInt(std::nearbyint(number)); }
int Floor(double number) { return NearestInt(std::floor(number)); }
int Ceiling(double number) { return NearestInt(std::ceil(number)); }

int ClampToInt(std::int64_t number) { return static_cast<int>(std::clamp<std::int64_t>(number, smallest, largest)); }
// 2147483648 becomes -2147483648.
int WrapToInt(std::int64_t number) { return static_cast<int>(static_cast<std::uint32_t>(number)); }

}  // namespace play
