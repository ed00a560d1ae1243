#pragma once

#include <span>

namespace play {

/// Plays a story as the game does, with the same options, and watches it. What breaks a rule is a warning with a
/// picture and doesn't fail the story, which may do what no player can: "obstacles off". Returns the program's status.
int PlayWatchedStory(std::span<char* const> arguments);

}  // namespace play
