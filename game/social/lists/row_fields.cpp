/*
 * Checks the type of a member before converting it, so a gap in a reply gives nullopt or false and
 * the caller decides what to do.
 */
#include "game/social/lists/row_fields.h"

#include <algorithm>
#include <limits>
#include <nlohmann/json.hpp>

#include "game/net/reply.h"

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
  // The clamp comes first, because casting a double outside the range of int is undefined:
  // 3000000000 becomes 2147483647. A fraction is cut off, so 2.9 becomes 2.
  return static_cast<int>(std::clamp<double>(Number(*member), Limits::min(), Limits::max()));
}

bool HasFields(std::string_view path, const Json& data, std::initializer_list<std::string_view> lists,
               std::initializer_list<std::string_view> numbers) {
  // The lists are checked before the numbers, and the first gap ends the check.
  for (const std::string_view name : lists)
    if (const Json* list = Member(data, name); !list || !list->is_array()) return LogMissing(path, "list", name), false;
  for (const std::string_view name : numbers)
    if (!NumberIn(data, name)) return LogMissing(path, "number", name), false;
  return true;
}

}  // namespace play
