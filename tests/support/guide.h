#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace play {

/// A file of the project, by its path from the top folder on.
std::string ReadProjectFile(const std::string& path);

/// The rows of a guide's tables whose first cell begins with this text, without the marks around code.
std::vector<std::vector<std::string>> GuideRows(const std::string& guide, std::string_view begin);

}  // namespace play
