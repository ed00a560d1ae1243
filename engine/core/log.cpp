/*
 * Passes log lines through Write, which shortens long ones, adds the path of the object, prints
 * them and keeps them. Errors are first looked up by path and text, so a repeat only raises a
 * count. The kept lines and counts sit in a Global, so ResetAll clears them, but `quiet` and
 * `errorWatcher` are plain variables and outlast it.
 */
#include "engine/core/log.h"

#include <cstdio>
#include <unordered_map>

#include "engine/core/error_watch.h"
#include "engine/core/global.h"
#include "engine/core/ref_target.h"

namespace play {

namespace {

struct Log {
  std::vector<LogLine> lines;
  std::unordered_map<std::string, std::size_t> errors;  // the index in `lines` of each error, by its path and text
  int caught = 0;
  bool keepsInfoLines = true;
};
Global<Log> log;
bool quiet = false;
void (*errorWatcher)(const LogLine&) = nullptr;

void Print(LogLevel level, const std::string& path, std::string_view text) {
  if (quiet) return;
  static constexpr const char* names[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%s%s%.*s\n", names[static_cast<int>(level)], path.c_str(), path.empty() ? "" : ": ",
               static_cast<int>(text.size()), text.data());
}

constexpr std::size_t maxLength = 4000;

std::string Shortened(std::string_view text) {
  // Needs a text longer than `maxLength`. If a three-byte character begins at 3999, byte 4000 is a
  // continuation byte, so the cut moves back to 3999.
  std::size_t end = maxLength;
  while ((text[end] & 0xc0) == 0x80) --end;  // never cut inside a character
  return std::string(text.substr(0, end)) + "… (" + std::to_string(text.size()) + " bytes)";
}

void Write(LogLevel level, std::string_view text, const RefTarget* about, bool caught = false) {
  std::string shortened;
  // `text` now views `shortened`, which is therefore declared outside the if.
  if (text.size() > maxLength) text = shortened = Shortened(text);
  std::string path = about ? about->Path() : std::string();
  if (level == LogLevel::Info && !log->keepsInfoLines) return Print(level, path, text);
  LogLine line{level, std::string(text), std::move(path)};
  line.caught = caught;
  if (level == LogLevel::Error) {
    const auto [known, isNew] = log->errors.try_emplace(line.path + '\n' + line.text, log->lines.size());
    if (!isNew) {
      // A repeat is neither printed nor passed to the watcher.
      ++log->lines[known->second].count;
      return;
    }
    if (errorWatcher) errorWatcher(line);
  }
  Print(level, line.path, text);
  log->lines.push_back(std::move(line));
}

}  // namespace

void LogInfo(std::string_view text, const RefTarget* about) { Write(LogLevel::Info, text, about); }
void LogWarning(std::string_view text, const RefTarget* about) { Write(LogLevel::Warning, text, about); }
void LogError(std::string_view text, const RefTarget* about) { Write(LogLevel::Error, text, about); }

void LogCurrentException(const RefTarget* about, std::string_view during) {
  // Counts repeats too, although they add no line.
  ++log->caught;
  std::string what = "unknown exception";
  try {
    // Throws the current exception again to learn its type. Outside a handler this would end the
    // process.
    throw;
  } catch (const std::exception& error) {
    what = error.what();
  } catch (...) {
  }
  Write(LogLevel::Error, std::string(during) + ": " + what, about, true);
}

// The reference holds until ResetAll deletes the Log.
const std::vector<LogLine>& LogLines() { return log->lines; }
int CaughtExceptionCount() { return log->caught; }

void PrintErrorCounts() {
  for (const LogLine& line : log->lines)
    if (line.count > 1 && !quiet) std::fprintf(stderr, "%d times: %s\n", line.count, line.text.c_str());
}

void SetLogQuiet(bool value) { quiet = value; }
void DiscardInfoLines() { log->keepsInfoLines = false; }
void WatchErrors(void (*watcher)(const LogLine&)) { errorWatcher = watcher; }

}  // namespace play
