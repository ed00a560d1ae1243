#pragma once

#include <string>
#include <vector>

namespace play {

class Object;

/// Checks a layout ("Prefabs/popups/ExitPopup") in all languages and on three shapes of the screen, without drawing it.
/// Returns a message for each fault that a player would notice, with the file, the object and what to do. The messages
/// of CheckFile aren't repeated. `screenRoot`: the object from MakeScreenRoot.
std::vector<std::string> CheckLayout(const std::string& path, Object& screenRoot);

}  // namespace play
