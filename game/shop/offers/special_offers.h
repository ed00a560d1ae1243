#pragma once

#include <array>

#include "game/profile/remembered.h"

namespace play {

/// The three special offers of the shop, of which one is on show: for three days, or until it is bought.
struct SpecialOffers {
  static constexpr std::array billIds{38, 39, 40};
  static constexpr Remembered OneCheckPayIndex{"OneCheckPayIndex"};  // the offer on show; -1: none is left

  static bool IsOffered(int billId);  // not bought, and the player has neither its character nor its board
  static void MoveOn();               // to the next one, with three new days
  static void TurnTo(int billId);     // if it is one of them
  static int Current();               // skips those that are no longer offered, and returns OneCheckPayIndex
};

}  // namespace play
