/*
 * Spreads the probabilities over columns of equal size, so that next() needs just one column and
 * one comparison. The constructor scales them to an average of 1 and tops up each small column
 * from a large one.
 */
#include "game/reserve/alias_method.h"

#include <stdexcept>

namespace play {

AliasMethod::AliasMethod(std::span<const double> probabilities, Random& rand)
    : probability_(probabilities.size(), 1), alias_(probabilities.size()), rand_(rand) {
  if (probabilities.empty()) throw std::out_of_range("Probability vector must be nonempty.");
  std::vector<double> scaled;
  std::vector<std::size_t> small, large;
  for (const double probability : probabilities) {
    scaled.push_back(probability * static_cast<double>(probabilities.size()));
    (scaled.back() < 1 ? small : large).push_back(scaled.size() - 1);
  }
  // For 0.5, 0.25 and 0.25, the scaled values are 1.5, 0.75 and 0.75. Columns 2 and 1 each take
  // 0.25 from column 0, which ends at 1. Columns left over keep the initial probability of 1.
  while (!small.empty() && !large.empty()) {
    const std::size_t smallIndex = small.back(), largeIndex = large.back();
    small.pop_back();
    large.pop_back();
    probability_[smallIndex] = scaled[smallIndex];
    alias_[smallIndex] = static_cast<int>(largeIndex);
    scaled[largeIndex] -= 1 - scaled[smallIndex];
    (scaled[largeIndex] < 1 ? small : large).push_back(largeIndex);
  }
}

int AliasMethod::next() {
  const int column = rand_.Below(static_cast<int>(alias_.size()));
  const auto index = static_cast<std::size_t>(column);
  return rand_.UnitBelow() < probability_[index] ? column : alias_[index];
}

}  // namespace play
