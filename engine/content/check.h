#pragma once

#include <string>
#include <vector>

namespace play {

/// Reads one file below content/ as the game would (scenes, templates, tables), without playing it, and tells
/// everything that is wrong with it, each with file, place and what to do.
std::vector<std::string> CheckFile(const std::string& path);

/// The files that can be checked this way.
std::vector<std::string> CheckableFiles();

}  // namespace play
