#pragma once

namespace play {

/// Of a number as people write it; the sign isn't one.
constexpr int NumberOfDigits(int number) {
  int digits = 1;
  while (number /= 10) ++digits;
  return digits;
}

}  // namespace play
