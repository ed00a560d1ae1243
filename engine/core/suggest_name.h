#pragma once

#include <span>
#include <string>
#include <string_view>

namespace play {

/// For messages about a name that doesn't exist. Suggests the known name with the most similar spelling, in the form
/// `; the nearest is "Lamp"`. Returns an empty text if no name is similar.
std::string SuggestName(std::string_view name, std::span<const std::string_view> known);

}  // namespace play
