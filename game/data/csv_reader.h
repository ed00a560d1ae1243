#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace play {

/// Reads rows of texts that are separated by commas:  TAP_TO_PLAY,"Tap, then ""run"""
/// Between quotes, commas and line ends are part of the text. \n stands for a line end, too.
class CSVReader {
 public:
  explicit CSVReader(std::string_view text) : remaining_(text) {}

  /// Returns the fields of the next row, or null at the end. They are valid until the next call. Skips empty lines.
  const std::vector<std::string>* ReadLine();

 private:
  bool NextLine();
  bool ReadQuoted(std::size_t& at);

  std::string_view remaining_;
  std::string line_;
  std::vector<std::string> fields_;
};

}  // namespace play
