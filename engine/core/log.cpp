#include "engine/core/log.h"

#include <cstdio>
#include <unordered_map>

#include "engine/core/error_watch.h"
#include "engine/core/global.h"
#include "engine/core/listener.h"

namespace play {

namespace {

struct Log {
  std::vector<LogLine> lines;
  std::unordered_map<std::string, std::size_t> errors;  // path and text of each error line
  int caught = 0;
};
Global<Log> log;
bool quiet = false;
void (*errorWatcher)(const LogLine&) = nullptr;

void Print(const LogLine& line) {
  if (quiet) return;
  static constexpr const char* names[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%s%s%s\n", names[static_cast<int>(line.level)], line.path.c_str(),
               line.path.empty() ? "" : ": ", line.text.c_str());
}

void Write(LogLevel level, std::string_view text, const Listener* about, bool caught = false) {
  LogLine line{level, std::string(text), about ? about->Path() : std::string()};
  line.caught = caught;
  if (level == LogLevel::Error) {
    const auto [known, isNew] = log->errors.try_emplace(line.path + '\n' + line.text, log->lines.size());
    if (!isNew) {
      ++log->lines[known->second].count;
      return;
    }
    if (errorWatcher) errorWatcher(line);
  }
  Print(line);
  log->lines.push_back(std::move(line));
}

}  // namespace

void LogInfo(std::string_view text, const Listener* about) { Write(LogLevel::Info, text, about); }
void LogWarning(std::string_view text, const Listener* about) { Write(LogLevel::Warning, text, about); }
void LogError(std::string_view text, const Listener* about) { Write(LogLevel::Error, text, about); }

void LogCaught(const Listener* about, std::string_view during) {
  ++log->caught;
  std::string what = "unknown exception";
  try {
    throw;
  } catch (const std::exception& failure) {
    what = failure.what();
  } catch (...) {
  }
  Write(LogLevel::Error, std::string(during) + ": " + what, about, true);
}

const std::vector<LogLine>& LogLines() { return log->lines; }
int CaughtExceptions() { return log->caught; }

void LogCounts() {
  for (const LogLine& line : log->lines)
    if (line.count > 1 && !quiet) std::fprintf(stderr, "%d times: %s\n", line.count, line.text.c_str());
}

void SetLogQuiet(bool value) { quiet = value; }
void WatchErrors(void (*watcher)(const LogLine&)) { errorWatcher = watcher; }

}  // namespace play
