#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace play {

/// A file of notes that outlasts the game's process. Each line is a note, and begins with the kind of the note. Notes
/// are written at once, so that a kill loses none.
class Diary {
 public:
  explicit Diary(std::filesystem::path file) : file_(std::move(file)) {}

  void Note(std::string_view kind, std::string_view text) const;
  std::vector<std::string> All(std::string_view kind) const;
  std::string Last(std::string_view kind) const;  // empty if there is none

 private:
  std::filesystem::path file_;
};

}  // namespace play
