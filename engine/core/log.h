#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace play {

class RefTarget;

enum class LogLevel { Info, Warning, Error };

struct LogLine {
  LogLevel level;
  std::string text;
  std::string path;     // of the object that the line is about; may be empty
  int count = 1;        // how often the same error came from the same object
  bool caught = false;  // an exception that the engine has caught
};

/// Write a line to the standard error stream, and keep it in LogLines() so that tests and stories can read it. The same
/// error about the same object is written only once, and then counted.
void LogInfo(std::string_view text, const RefTarget* about = nullptr);
void LogWarning(std::string_view text, const RefTarget* about = nullptr);
void LogError(std::string_view text, const RefTarget* about = nullptr);

/// Logs the exception that is being handled. The engine calls this where it catches exceptions to let the frame go on.
void LogCurrentException(const RefTarget* about, std::string_view during);

const std::vector<LogLine>& LogLines();
int CaughtExceptionCount();
void PrintErrorCounts();       // call it at the end of the program: prints how often each repeated error occurred
void SetLogQuiet(bool quiet);  // true: writes nothing to the standard error stream; LogLines() still has the lines

}  // namespace play
