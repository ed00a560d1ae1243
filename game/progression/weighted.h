#pragma once

#include <vector>

#include "engine/core/random.h"

namespace play {

/// Picks one of the wanted entries at random, by weight. If none of them has a weight, returns the first entry of the
/// list, or null if the list is empty. Uses one random number, or none if there is nothing to pick.
template <class Entry, class Wanted> const Entry* PickWeighted(const std::vector<Entry>& entries, Wanted wanted) {
  float sum = 0;
  for (const Entry& entry : entries)
    if (wanted(entry)) sum += entry.weight;
  if (sum > 0) {
    const float target = sum * random.Unit();
    float runningSum = 0;
    for (const Entry& entry : entries)
      if (entry.weight > 0 && wanted(entry) && (runningSum += entry.weight) >= target) return &entry;
  }
  return entries.empty() ? nullptr : &entries.front();
}
template <class Entry> const Entry* PickWeighted(const std::vector<Entry>& entries) {
  return PickWeighted(entries, [](const Entry&) { return true; });
}

}  // namespace play
