#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/content/folder.h"
#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "tests/support/logged_errors.h"

namespace play {

/// A content folder with only the files that the test writes. Resets all globals and the clock, too.
class TestContent {
 public:
  TestContent()
      : folder_(std::filesystem::temp_directory_path() /
                ("content" + std::to_string(++count) + "-" + std::to_string(getpid()))) {
    GlobalBase::ResetAll();
    clock = {};
    SetLogQuiet(true);
    std::filesystem::remove_all(folder_);
    std::filesystem::create_directories(folder_);
    SetContentFolder(folder_.string());
  }
  ~TestContent() {
    GlobalBase::ResetAll();
    SetContentFolder({});
    std::filesystem::remove_all(folder_);
  }

  void Write(const std::string& path, const std::string& text) {
    std::filesystem::create_directories((folder_ / path).parent_path());
    std::ofstream(folder_ / path, std::ios::binary) << text;
    InvalidateContent();
  }

  /// Returns all logged errors, one per line. They no longer fail the test by themselves.
  static std::string Errors() {
    AcceptErrors();
    std::string errors;
    for (const LogLine& line : LogLines())
      if (line.level == LogLevel::Error) errors += line.text + "\n";
    return errors;
  }

 private:
  static inline int count = 0;
  std::filesystem::path folder_;
};

}  // namespace play
