#pragma once

#include <memory>

#include "engine/device/sdk.h"

namespace play {

/// Stands in for the maker's SDK on the desktop and knows all its methods. Its pages cover the screen and pause the
/// game as on a phone; a person at their buttons, or a story, says how they end. Purchases that the game has not
/// finished stay in the player's folder.
std::unique_ptr<Sdk> MakeDesktopSdk();

}  // namespace play
