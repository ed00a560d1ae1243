#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// A time, with the time zone in which it was written: 2030-01-02T12:00:00+02:00.
struct ZonedTime {
  DateTime utc;
  std::optional<Duration> zone;  // unset if the text has no zone, or "Z"
};
std::optional<ZonedTime> ParseZonedTime(std::string_view text);
std::optional<Duration> ParseDuration(std::string_view text);  // +90s, +5m, +26h, -2d
std::optional<glm::ivec2> ParseSize(std::string_view text);    // 1440x1080

/// The options of the command line. docs/stories.md describes them, and ./play --help prints that description.
struct Options {
  std::string story;  // the file of --drive
  bool offscreen = false;
  glm::ivec2 size{0};  // 0: fits the desktop
  std::uint64_t seed = 0;
  double speed = 1;                // 0: as fast as possible
  std::optional<ZonedTime> clock;  // the time at the start; unset: the system's time
  std::string data;                // the folder for saves; empty: the player's own, or a new one for a story
  std::string content;             // the content folder; empty: the project's content/
  std::string scene;               // the scene to start with; empty: the game's first scene
  std::string sound;               // the file into which the sound is recorded
  std::string layout;              // a layout to show instead of the game; can be "all" if `pictures` is set
  std::string pictures;            // the folder for the pictures of layouts
  std::string language;            // the language of layouts; empty: English
};

/// Throws std::runtime_error with a message that says what is wrong and what to do.
Options ReadOptions(std::span<char* const> arguments);

/// The end of messages that say what to do if no window can be opened.
inline constexpr char offscreenHint[] =
    ", or have a run drawn into pictures in this folder: ./play --offscreen --drive tests/drive/run/showcase.drive";

}  // namespace play
