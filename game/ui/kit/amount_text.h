#pragma once

#include <cstdint>
#include <string>

namespace play {

// How the game writes numbers for the player. A time left is TimeText in game/data/time_text.h. What is saved, sent or
// read is Text or Format.

/// An amount of anything, with its thousands apart as the player's language sets them: 12,500 or 12.500 or 12 500.
std::string AmountText(std::int64_t amount);
/// One with a fraction: 12.5 or 12,5. It keeps four decimals and isn't grouped.
std::string DecimalText(double amount);

/// What multiplies something: x2
std::string FactorText(int factor);

}  // namespace play
