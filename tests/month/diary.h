#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace play {

/// What outlasts a start of the game: a file of notes, one a line, each of a kind. A note is there at once, so a kill
/// loses none.
class Diary {
 public:
  explicit Diary(std::filesystem::path file) : file_(std::move(file)) {}

  void Note(std::string_view kind, std::string_view text) const;
  std::vector<std::string> All(std::string_view kind) const;
  std::string Last(std::string_view kind) const;  // empty without one

 private:
  std::filesystem::path file_;
};

}  // namespace play
