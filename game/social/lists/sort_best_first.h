#pragma once

#include <functional>
#include <utility>

namespace play {

/// Sorts any ranking, the highest score first. This is a bubble sort that even swaps neighbours with equal scores.
/// Players see the resulting order, so a library sort can't replace it.
template <class Rows, class Score> void SortBestFirst(Rows& rows, Score score) {
  for (std::size_t end = rows.size(); end > 1; --end)
    for (std::size_t i = 1; i < end; ++i)
      if (std::invoke(score, rows[i]) >= std::invoke(score, rows[i - 1])) std::swap(rows[i - 1], rows[i]);
}

}  // namespace play
