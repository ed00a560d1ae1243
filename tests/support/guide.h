#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace play {

/// The text of a file of the project. `path` begins in the top folder.
std::string ReadProjectFile(const std::string& path);

/// The cells of all table rows in a guide whose first cell begins with `begin`, without the backticks around code.
std::vector<std::vector<std::string>> GuideRows(const std::string& guide, std::string_view begin);

}  // namespace play
