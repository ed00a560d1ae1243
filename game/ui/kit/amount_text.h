#pragma once

#include <cstdint>
#include <string>

namespace play {

// How the game shows numbers to the player. For the time left, use TimeText in game/data/time_text.h. For text that a
// program reads, such as saved or sent data, use ToString or Format.

/// An amount, with its thousands separated as in the player's language: 12,500 or 12.500 or 12 500.
std::string AmountText(std::int64_t amount);
/// A number with a fraction: 12.5 or 12,5. It has up to four decimals, and its thousands aren't separated.
std::string DecimalText(double amount);

/// A multiplier: x2
std::string FactorText(int factor);

}  // namespace play
