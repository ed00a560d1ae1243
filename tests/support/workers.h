#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace play {

enum class Outcome { Passed, Failed, Skipped };

/// Runs tests side by side, each in a process of its own, so that a crash or a hang is the failure of that one test.
/// Those that took longest the last time begin first. What a test prints is shown only if it does not pass.
struct Workers {
  int count = 1;
  // A test is taken to hang when it, or a program that it runs, has computed for so long; on a busy machine that is far
  // from the time by the clock. One that waits for ever computes nothing, so the clock ends it.
  unsigned secondsOfWork = __has_feature(address_sanitizer) ? 900 : 300;
  unsigned secondsByClock = 3600;
  std::filesystem::path timesFile;  // the CPU seconds of each test, the longest first; read, and written anew

  /// Calls `run` in a new process for each name and returns the outcomes in the order of the names.
  std::vector<Outcome> Run(const std::vector<std::string>& names,
                           const std::function<Outcome(const std::string& name)>& run) const;
};

}  // namespace play
