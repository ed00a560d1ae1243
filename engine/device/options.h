#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace play {

/// A moment with the zone in which it was written: 2030-01-02T12:00:00+02:00.
struct ZonedTime {
  DateTime utc;
  std::optional<Span> zone;  // none was written, or "Z"
};
std::optional<ZonedTime> ParseZonedTime(std::string_view text);
std::optional<Span> ParseSpan(std::string_view text);        // +90s, +5m, +26h, -2d
std::optional<glm::ivec2> ParseSize(std::string_view text);  // 1440x1080

/// What the game was started with. docs/stories.md describes each, and ./play --help prints it.
struct Options {
  std::string drive;
  bool offscreen = false;
  glm::ivec2 size{0};  // 0: fits the desktop
  std::uint64_t seed = 0;
  double speed = 1;                // 0: as fast as the machine can
  std::optional<ZonedTime> clock;  // none: the system's time
  std::string data;                // empty: the player's own folder; of a story, a new one
  std::string content;             // empty: the project's
  std::string scene;               // empty: the game's first
  std::string sound;               // the file that gets what would be heard
  std::string layout;              // is shown instead of the game; "all" with `pictures`
  std::string pictures;            // the folder into which layouts are drawn
  std::string language;            // of layouts; empty: English
};

/// Throws std::runtime_error with a sentence that says what is wrong and what to do.
Options ReadOptions(std::span<char* const> arguments);

/// Ends a sentence on what to do where no window can be opened.
inline constexpr char orDrawPictures[] =
    ", or have a run drawn into pictures in this folder: ./play --offscreen --drive tests/drive/run/showcase.drive";

}  // namespace play
