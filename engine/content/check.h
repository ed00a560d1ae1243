#pragma once

#include <string>
#include <vector>

namespace play {

/// Reads one file below content/ as the game would, and returns its faults, each with its file and location. It makes
/// all objects of a scene or template, and tries out each style. Any other file, such as a table, only has to be valid
/// JSON.
std::vector<std::string> CheckFile(const std::string& path);

/// All JSON files below content/.
std::vector<std::string> CheckableFiles();

}  // namespace play
