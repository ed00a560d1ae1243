#pragma once

#include <array>

#include "game/profile/preference.h"

namespace play {

/// The shop's three special offers. The shop shows one at a time, for three days or until the offer is bought.
struct SpecialOffers {
  static constexpr std::array billIds{38, 39, 40};
  static constexpr Preference OneCheckPayIndex{"OneCheckPayIndex"};  // an index in billIds; -1: none is left

  static bool IsAvailable(int billId);  // not bought, and the player has neither its character nor its board
  static void SelectNext();             // the shop shows the next offer for three days
  static void Select(int billId);       // the shop shows this offer, if it is one of the three
  static int Current();                 // OneCheckPayIndex, after skipping offers that are no longer available
};

}  // namespace play
