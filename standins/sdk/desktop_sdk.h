#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/device/sdk.h"

namespace play {

/// Stands in for the phone's SDK on a desktop, and has all its methods. Its pages cover the screen and pause the game,
/// as on a phone. How a page ends is decided by its buttons, or by a story. Purchases that the game hasn't finished are
/// stored in the player's folder. The remote settings come from content/remote_settings.json. `profileId` is the
/// player's id in the social network.
std::unique_ptr<Sdk> MakeDesktopSdk(std::string profileId = "100");

/// What the method "encodeParams" returns for a text: Base64.
std::string EncodeAsDesktopSdk(std::string_view text);

}  // namespace play
