#pragma once

#include <vector>

#include "engine/core/random.h"

namespace play {

/// Draws one of the entries that are wanted, by their weights: the first one when none of those has any, and null from
/// an empty list. Costs one draw of the game's chance, or none when there is nothing to decide.
template <class Entry, class Wanted> const Entry* DrawByWeight(const std::vector<Entry>& entries, Wanted wanted) {
  float sum = 0;
  for (const Entry& entry : entries)
    if (wanted(entry)) sum += entry.weight;
  if (sum > 0) {
    const float drawn = sum * random.Unit();
    float passed = 0;
    for (const Entry& entry : entries)
      if (entry.weight > 0 && wanted(entry) && (passed += entry.weight) >= drawn) return &entry;
  }
  return entries.empty() ? nullptr : &entries.front();
}
template <class Entry> const Entry* DrawByWeight(const std::vector<Entry>& entries) {
  return DrawByWeight(entries, [](const Entry&) { return true; });
}

}  // namespace play
