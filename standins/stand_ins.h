#pragma once

namespace play {

/// Connects the stand-ins for the SDK and, unless the settings name a real server, for the server. The player's folder
/// has to be open. In a story, the device and the social profile have fixed ids; otherwise each folder has ids of its
/// own.
void ConnectStandIns(bool inStory);

}  // namespace play
