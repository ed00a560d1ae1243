/*
 * Turns the command line into one Options value, or throws with a message for the user.
 * ReadOptions looks up each argument in the table `known`, whose setter parses the value into a
 * ParsedOptions or refuses it. Once all arguments are read, it checks how they combine and fills
 * in the defaults, which differ between a scripted run and a person's game.
 */
#include "engine/device/options.h"

#include <random>
#include <stdexcept>

#include "engine/core/text.h"

namespace play {

namespace {

/// The options as they were written. Some defaults depend on other options, so they are filled in at the end.
struct ParsedOptions {
  Options options;
  // Optional, as is the speed, because 0 is a valid value for both and can't stand for an option
  // that wasn't given.
  std::optional<std::uint64_t> seed;
  std::optional<double> speed;
};

struct Option {
  std::string_view name, value;  // `value` stands for what follows the name; empty: nothing follows
  // Returns false if the value can't be used. ReadOptions then throws, so whatever the setter has
  // already stored is never returned.
  bool (*set)(ParsedOptions& parsed, const std::string& value);
};

bool SetSize(ParsedOptions& parsed, const std::string& text) {
  const std::optional<glm::ivec2> size = ParseSize(text);
  if (size) parsed.options.size = *size;
  return size.has_value();
}

bool SetSeed(ParsedOptions& parsed, const std::string& text) {
  const std::optional<std::int64_t> seed = ParseLong(text);
  // A negative seed wraps around: -1 becomes 2^64 - 1.
  if (seed) parsed.seed = static_cast<std::uint64_t>(*seed);
  return seed.has_value();
}

bool SetSpeed(ParsedOptions& parsed, const std::string& text) {
  parsed.speed = ParseDouble(text);
  return parsed.speed && *parsed.speed >= 0;
}

bool SetClock(ParsedOptions& parsed, const std::string& text) {
  parsed.options.clock = ParseZonedTime(text);
  return parsed.options.clock.has_value();
}

// The member is a template argument, so each use in the table is a plain function that fits `set`.
// Empty text is refused, since an empty member means that the option wasn't given.
template <std::string Options::* member> bool SetText(ParsedOptions& parsed, const std::string& text) {
  parsed.options.*member = text;
  return !text.empty();
}

constexpr Option known[] = {
    {"--drive", "FILE", SetText<&Options::story>},
    {"--offscreen", "", [](ParsedOptions& parsed, const std::string&) { return parsed.options.offscreen = true; }},
    {"--size", "WxH", SetSize},
    {"--seed", "N", SetSeed},
    {"--speed", "N", SetSpeed},
    {"--clock", "UTC-TIME", SetClock},
    {"--data", "DIR", SetText<&Options::data>},
    {"--content", "DIR", SetText<&Options::content>},
    {"--scene", "NAME", SetText<&Options::scene>},
    {"--sound", "FILE", SetText<&Options::sound>},
    {"--layout", "NAME", SetText<&Options::layout>},
    {"--pictures", "DIR", SetText<&Options::pictures>},
    {"--language", "LANGUAGE", SetText<&Options::language>},
};

std::string Usage() {
  std::string usage;
  for (const Option& option : known) {
    usage += usage.empty() ? "" : ", ";
    usage += option.name;
    if (!option.value.empty()) usage += ' ' + std::string(option.value);
  }
  return usage;
}

}  // namespace

std::optional<Duration> ParseDuration(std::string_view text) {
  // The sign is required. This also turns away empty text, which has no last character to read
  // below.
  if (!text.starts_with('+') && !text.starts_with('-')) return {};
  static constexpr int seconds[] = {1, 60, 3600, 86400};
  const std::optional<double> count = ParseDouble(text.substr(0, text.size() - 1));
  // The letter's position in "smhd" is the index into `seconds`, so both must keep the same order.
  // "-2d" has unit 3 and gives -2 * 86400 = -172800 seconds.
  const std::size_t unit = std::string_view("smhd").find(text.back());
  if (!count || unit == std::string_view::npos) return {};
  return Duration::Seconds(*count * seconds[unit]);
}

std::optional<ZonedTime> ParseZonedTime(std::string_view text) {
  ZonedTime parsed;
  if (text.ends_with('Z')) {
    text.remove_suffix(1);
  } else if (text.size() > 16 && (text[text.size() - 6] == '+' || text[text.size() - 6] == '-') &&
             text[text.size() - 3] == ':') {
    const std::string_view offset = text.substr(text.size() - 6);
    const std::optional<int> hours = ParseInt(offset.substr(1, 2)), minutes = ParseInt(offset.substr(4));
    if (!hours || !minutes || *hours > 14 || *minutes > 59) return {};
    parsed.zone = Duration::Minutes((offset[0] == '-' ? -1 : 1) * (*hours * 60 + *minutes));
    text.remove_suffix(6);
  }
  const std::optional<DateTime> written = ParseDateTime(text);
  if (!written) return {};
  // The written time is local, so its offset is subtracted: 12:00+02:00 is 10:00 UTC, and
  // 12:00-02:30, with a zone of -150 minutes, is 14:30 UTC.
  parsed.utc = parsed.zone ? *written - *parsed.zone : *written;
  return parsed;
}

std::optional<glm::ivec2> ParseSize(std::string_view text) {
  const std::vector<std::string> sides = Split(text, 'x');
  if (sides.size() != 2) return {};
  const std::optional<int> width = ParseInt(sides[0]), height = ParseInt(sides[1]);
  // The lower limit also ensures that a parsed size never has the 0 that stands for "not given".
  if (!width || !height || std::min(*width, *height) < 16 || std::max(*width, *height) > 8192) return {};
  return glm::ivec2(*width, *height);
}

Options ReadOptions(std::span<char* const> arguments) {
  ParsedOptions parsed;
  for (std::size_t i = 1; i < arguments.size(); ++i) {
    const std::string_view name = arguments[i];
    const Option* option = nullptr;
    for (const Option& each : known)
      if (each.name == name) option = &each;
    if (!option) throw std::runtime_error("Unknown option " + std::string(name) + ". The options are: " + Usage());
    std::string value;
    if (!option->value.empty()) {
      // The next argument is taken as the value even if it looks like an option.
      if (++i == arguments.size()) throw std::runtime_error(Format("{0} needs a value: {0} {1}", name, option->value));
      value = arguments[i];
    }
    if (!option->set(parsed, value))
      throw std::runtime_error(Format("{0} can't be \"{1}\": write {0} {2}", name, value, option->value));
  }

  Options& options = parsed.options;
  // This comes before the checks below, because it switches `offscreen` on, which the default
  // speed depends on.
  if (!options.pictures.empty()) {
    if (options.layout.empty())
      throw std::runtime_error("--pictures draws layouts: say which one with --layout NAME, or use --layout all.");
    options.offscreen = true;
  }
  const bool scripted = !options.story.empty() || !options.pictures.empty();
  if (options.offscreen && !scripted)
    throw std::runtime_error("--offscreen needs something to play: name a story with --drive FILE, such as "
                             "tests/drive/run/showcase.drive.");
  // A scripted run gets a fixed size, time, zone and seed, so that it doesn't depend on the
  // desktop or the moment it starts. The clock is set before its zone, which can still be unset
  // after --clock, and then becomes UTC.
  if (scripted) {
    if (options.size.x == 0) options.size = {720, 1280};
    if (!options.clock) options.clock = ZonedTime{DateTime(2030, 1, 2, 12), {}};
    if (!options.clock->zone) options.clock->zone = Duration();
  }
  options.seed = parsed.seed.value_or(scripted ? 1 : std::random_device()());
  // A story in a window therefore plays in real time, and the same story offscreen runs as fast as
  // it can.
  options.speed = parsed.speed.value_or(options.offscreen ? 0 : 1);
  return options;
}

}  // namespace play
