#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

#include "engine/content/json.h"

namespace play {

// These read a member of a row in a server's reply. If it is missing or has another type, they return nullopt.

std::optional<std::string> TextIn(const Json& row, std::string_view name);  // a number is converted to text
std::optional<int> NumberIn(const Json& row, std::string_view name);

/// Whether a season's data has all these members. If not, logs the first one that is missing, with the request's path.
bool HasFields(std::string_view path, const Json& data, std::initializer_list<std::string_view> lists,
               std::initializer_list<std::string_view> numbers);

}  // namespace play
