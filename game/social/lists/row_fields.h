#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace play {

// Members of a row in a server's reply. What is missing or of another kind reads as none.

std::optional<std::string> TextIn(const Json& row, std::string_view name);  // a number counts as its digits
std::optional<int> NumberIn(const Json& row, std::string_view name);

}  // namespace play
