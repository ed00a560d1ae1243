#pragma once

#include <span>
#include <string>
#include <string_view>

namespace play {

/// For messages about a name that doesn't exist: `; the nearest is "Lamp"`, or nothing when none is near.
std::string NearestOf(std::string_view name, std::span<const std::string_view> known);

}  // namespace play
