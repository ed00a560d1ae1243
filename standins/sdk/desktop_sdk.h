#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/device/sdk.h"

namespace play {

/// Stands in for the maker's SDK on the desktop and knows all its methods. Its pages cover the screen and pause the
/// game as on a phone; a person at their buttons, or a story, says how they end. Purchases that the game has not
/// finished stay in the player's folder. `profileId` is the player's at the social network. Its remote settings are
/// content/remote_settings.json.
std::unique_ptr<Sdk> MakeDesktopSdk(std::string profileId = "100");

/// What its "encodeParams" makes of a text: Base64.
std::string EncodeAsDesktopSdk(std::string_view text);

}  // namespace play
