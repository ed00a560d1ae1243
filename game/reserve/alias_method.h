#pragma once

#include <span>
#include <vector>

#include "engine/core/random.h"

namespace play {

/// Picks random indices with given probabilities. This takes the same time for any number of indices.
class AliasMethod {
 public:
  /// The probabilities have to add up to 1. Throws std::out_of_range if there are none.
  explicit AliasMethod(std::span<const double> probabilities, Random& rand = random);
  int next();

 private:
  // next() first picks any index, all with the same probability. It returns this index with the probability
  // `probability_[index]`, and otherwise `alias_[index]`.
  std::vector<double> probability_;
  std::vector<int> alias_;
  Random& rand_;
};

}  // namespace play
