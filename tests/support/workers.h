#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

namespace play {

enum class Outcome { Passed, Failed, Skipped };

/// Runs tests in parallel, each in a process of its own, so that a crash or a hang fails only that one test. The tests
/// that took longest last time begin first. What a test prints is shown only if the test doesn't pass.
struct Workers {
  int count = 1;
  // A test that hangs is stopped when it, or a program that it runs, has used this much CPU time. That is fairer than a
  // limit by the clock, because the machine may be busy. A test that waits forever uses no CPU time, so it is stopped
  // by the clock.
  unsigned maxCpuSeconds = __has_feature(address_sanitizer) ? 900 : 300;
  unsigned maxWallSeconds = 3600;
  std::filesystem::path timesFile;  // has the CPU seconds of each test, the longest first; Run() updates it

  /// Calls `run` in a new process for each name and returns the outcomes in the order of the names. Meanwhile it says
  /// how far it is.
  std::vector<Outcome> Run(const std::vector<std::string>& names,
                           const std::function<Outcome(const std::string& name)>& run) const;
};

}  // namespace play
