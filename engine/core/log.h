#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace play {

class Listener;

enum class LogLevel { Info, Warning, Error };

struct LogLine {
  LogLevel level;
  std::string text;
  std::string path;     // of the object that it is about, or empty
  int count = 1;        // how often the same error came from the same object
  bool caught = false;  // an exception that the engine has caught
};

/// The program's log: lines to the standard error stream, kept so that tests and stories can read them.
/// The same error about the same object is written once.
void LogInfo(std::string_view text, const Listener* about = nullptr);
void LogWarning(std::string_view text, const Listener* about = nullptr);
void LogError(std::string_view text, const Listener* about = nullptr);

/// Logs the exception that is being handled, which the engine has caught so that the frame goes on.
void LogCaught(const Listener* about, std::string_view during);

const std::vector<LogLine>& LogLines();
int CaughtExceptions();
void LogCounts();  // writes how often repeated errors came; at the end of the program
void SetLogQuiet(bool quiet);

}  // namespace play
