#pragma once

#include <span>
#include <vector>

#include "engine/core/random.h"

namespace play {

/// Draws an index as often as its share says, in the same time for any number of shares.
class AliasMethod {
 public:
  /// The shares add up to 1. Throws std::out_of_range without any.
  explicit AliasMethod(std::span<const double> probabilities, Random& rand = random);
  int next();

 private:
  // Each column is shared by its own index, up to `probability`, and the one that had too much.
  std::vector<double> probability_;
  std::vector<int> alias_;
  Random& rand_;
};

}  // namespace play
