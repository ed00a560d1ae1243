#include "game/social/lists/row_fields.h"

#include <algorithm>
#include <limits>
#include <nlohmann/json.hpp>

namespace play {

std::optional<std::string> TextIn(const Json& row, std::string_view name) {
  const Json* member = Member(row, name);
  if (!member || !(member->is_string() || member->is_number())) return {};
  return TextOf(*member);
}

std::optional<int> NumberIn(const Json& row, std::string_view name) {
  const Json* member = Member(row, name);
  if (!member || !member->is_number()) return {};
  using Limits = std::numeric_limits<int>;
  return static_cast<int>(std::clamp<double>(Number(*member), Limits::min(), Limits::max()));
}

}  // namespace play
