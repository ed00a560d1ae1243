#pragma once

#include <string_view>

namespace play {

/// The origin of all requests while the settings name no server. The stand-in's real port changes with each start, so
/// it is kept out of the URLs, which end up in caches and logs.
constexpr std::string_view localServerOrigin = "http://server.invalid";

/// Starts the server's stand-in inside the program, with its data in the player's folder, and redirects requests from
/// `localServerOrigin` to it. From then on, the device counts as connected, and stories can use `server`.
void StartLocalServer();
bool LocalServerRuns();

}  // namespace play
