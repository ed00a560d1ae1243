#pragma once

namespace play {

/// Plugs in what plays the world outside on a desktop: the SDK, and the server unless the settings name one. The
/// player's folder must be open. A story's device and social profile have fixed ids; otherwise each folder has its own.
void ConnectStandIns(bool inStory);

}  // namespace play
