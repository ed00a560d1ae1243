#pragma once

namespace play {

/// Counts the decimal digits of a number, without its sign.
constexpr int NumberOfDigits(int number) {
  int digits = 1;
  while (number /= 10) ++digits;
  return digits;
}

}  // namespace play
