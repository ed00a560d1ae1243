#pragma once

#include <string>
#include <vector>

namespace play {

class Object;

/// Makes a layout ("Prefabs/popups/ExitPopup") below what MakeScreens gives, for three shapes of the
/// screen in all languages, without drawing it, and tells everything that a player would see wrong: each with file,
/// object and what to do. What CheckFile tells of the file is not repeated.
std::vector<std::string> CheckLayout(const std::string& path, Object& screens);

}  // namespace play
