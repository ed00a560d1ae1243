#pragma once

#include <span>

namespace play {

/// Plays a story as the game does, with the same options, and checks the rules. A broken rule is only a warning with a
/// picture, because stories may do what no player can, such as "obstacles off". Returns the program's exit status.
int PlayWatchedStory(std::span<char* const> arguments);

}  // namespace play
