#include "game/reserve/alias_method.h"

#include <stdexcept>

namespace play {

AliasMethod::AliasMethod(std::span<const double> probabilities, Random& rand)
    : probability_(probabilities.size(), 1), alias_(probabilities.size()), rand_(rand) {
  if (probabilities.empty()) throw std::out_of_range("Probability vector must be nonempty.");
  std::vector<double> scaled;
  std::vector<std::size_t> small, large;
  for (const double share : probabilities) {
    scaled.push_back(share * static_cast<double>(probabilities.size()));
    (scaled.back() < 1 ? small : large).push_back(scaled.size() - 1);
  }
  while (!small.empty() && !large.empty()) {
    const std::size_t little = small.back(), much = large.back();
    small.pop_back();
    large.pop_back();
    probability_[little] = scaled[little];
    alias_[little] = static_cast<int>(much);
    scaled[much] -= 1 - scaled[little];
    (scaled[much] < 1 ? small : large).push_back(much);
  }
}

int AliasMethod::next() {
  const int column = rand_.Below(static_cast<int>(alias_.size()));
  const auto index = static_cast<std::size_t>(column);
  return rand_.UnitBelow() < probability_[index] ? column : alias_[index];
}

}  // namespace play
