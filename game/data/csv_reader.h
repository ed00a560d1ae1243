#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace play {

/// Reads rows of texts with commas between them:  TAP_TO_PLAY,"Tap, then ""run"""
/// In quotes a comma or a line end belongs to the text, and \n stands for a line end everywhere.
class CSVReader {
 public:
  explicit CSVReader(std::string_view text) : left_(text) {}

  /// The fields of the next row, which stay until the next call; null at the end. Empty lines are no rows.
  const std::vector<std::string>* ReadLine();

 private:
  bool NextLine();
  bool ReadQuoted(std::size_t& at);

  std::string_view left_;
  std::string line_;
  std::vector<std::string> fields_;
};

}  // namespace play
