/*
 * Finds the known name with the fewest edits to a given one, ignoring case, and words it as the
 * end of a message.
 */
#include "engine/core/suggest_name.h"

#include <algorithm>
#include <vector>

#include "engine/core/text.h"

namespace play {

namespace {

/// How many letters have to be inserted, removed or replaced to turn one text into the other.
std::size_t EditDistance(std::string_view one, std::string_view other) {
  std::vector<std::size_t> row(other.size() + 1);
  for (std::size_t i = 0; i < row.size(); ++i) row[i] = i;
  // `row` holds the distances for the previous letter of `one` and is overwritten from the left;
  // `diagonal` keeps the value that was just overwritten.
  for (std::size_t i = 1; i <= one.size(); ++i) {
    std::size_t diagonal = std::exchange(row[0], i);
    for (std::size_t j = 1; j < row.size(); ++j) {
      const std::size_t replaced = diagonal + (one[i - 1] != other[j - 1]);
      diagonal = row[j];
      row[j] = std::min({row[j] + 1, row[j - 1] + 1, replaced});
    }
  }
  return row.back();
}

}  // namespace

std::string SuggestName(std::string_view name, std::span<const std::string_view> known) {
  const std::string wanted = ToLower(name);
  // A match must stay below this limit: "Lmap" has 4 bytes, which gives 3, so at most 2 edits
  // pass.
  std::size_t bestDistance = std::max<std::size_t>(3, name.size() / 2 + 1);
  std::string_view best;
  for (const std::string_view each : known) {
    const std::size_t distance = EditDistance(wanted, ToLower(each));
    if (distance >= bestDistance) continue;
    bestDistance = distance;
    best = each;
  }
  return best.empty() ? std::string() : "; the nearest is \"" + std::string(best) + "\"";
}

}  // namespace play
