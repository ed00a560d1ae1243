#pragma once

#include <functional>
#include <utility>

namespace play {

/// The sort of all rankings: a bubble sort, highest first, that also swaps neighbours with equal scores. Their order
/// is seen on the screen, so a library sort can't replace it.
template <class Rows, class Score> void SortBestFirst(Rows& rows, Score score) {
  for (std::size_t end = rows.size(); end > 1; --end)
    for (std::size_t i = 1; i < end; ++i)
      if (std::invoke(score, rows[i]) >= std::invoke(score, rows[i - 1])) std::swap(rows[i - 1], rows[i]);
}

}  // namespace play
