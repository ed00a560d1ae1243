#pragma once

#include <string_view>

namespace play {

/// The one origin of every host while the settings name no server. The port changes from start to start, but addresses
/// end up in caches and logs.
constexpr std::string_view localServerOrigin = "http://server.invalid";

/// Starts the server's stand-in inside the program, with its state in the player's folder, and leads
/// `localServerOrigin` to it. From then on the device counts as connected, and stories have their `server` lines.
void StartLocalServer();
bool LocalServerRuns();

}  // namespace play
