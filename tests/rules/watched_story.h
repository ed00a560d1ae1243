#pragma once

#include <span>

namespace play {

/// Plays a story as the game does, with the same options, and watches it: a broken rule fails it, or is a warning with
/// a picture while the rule only reports. Returns the program's status.
int PlayWatchedStory(std::span<char* const> arguments);

}  // namespace play
