/*
 * Collects the errors that the log reports and compares them with the texts that a test expects.
 * Both lists last for the whole process, so TakeErrorFaults empties them when it settles a test.
 */
#include "tests/support/logged_errors.h"

#include <algorithm>
#include <utility>

#include "engine/core/error_watch.h"

namespace play {

namespace {

struct Error {
  std::string text, path;
  bool accepted = false;

  bool Says(std::string_view part) const { return text.find(part) != std::string::npos; }
};

// Not `Global`s, because they have to outlast the stages of a test.
std::vector<Error> logged;
std::vector<std::string> expected;

// This starts the watch before main. It has to stay below `logged`, which is constructed first
// because of that order.
const bool watching = [] {
  WatchErrors([](const LogLine& line) { logged.push_back({line.text, line.path}); });
  return true;
}();

}  // namespace

void ExpectError(std::string_view text) { expected.emplace_back(text); }

void AcceptErrors(std::string_view text) {
  for (Error& error : logged) error.accepted |= error.Says(text);
}

std::vector<std::string> TakeErrorFaults() {
  std::vector<std::string> faults;
  for (const std::string& text : std::exchange(expected, {})) {
    AcceptErrors(text);
    if (std::ranges::none_of(logged, [&](const Error& error) { return error.Says(text); }))
      faults.push_back("No error was logged that says: " + text);
  }
  for (const Error& error : std::exchange(logged, {})) {
    // Faults are compared as whole sentences, so an error that repeats is reported once.
    const std::string fault = "Unexpected error: " + error.text + (error.path.empty() ? "" : " (" + error.path + ")");
    if (!error.accepted && std::ranges::find(faults, fault) == faults.end()) faults.push_back(fault);
  }
  return faults;
}

}  // namespace play
