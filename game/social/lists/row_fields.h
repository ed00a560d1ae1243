#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace play {

// Members of a row in a server's reply. What is missing or of another kind reads as none.

std::optional<std::string> TextIn(const Json& row, std::string_view name);  // a number counts as its digits
std::optional<int> NumberIn(const Json& row, std::string_view name);

/// Whether a season's data has all of these. If not, the log names the first that it lacks, with the request's path.
bool HasFields(std::string_view path, const Json& data, std::initializer_list<std::string_view> lists,
               std::initializer_list<std::string_view> numbers);

}  // namespace play
