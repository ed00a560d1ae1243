/*
 * Sorts bodies into a flat grid by their bounds, and keeps those that cover too many cells in one
 * list apart. A cell is a chain of blocks from a shared pool, filled without gaps. Body and entry
 * refer to each other, the body by the entry's index and the entry by its number in the body's
 * list, so an entry can be moved and its body corrected without a search.
 */
#include "engine/physics/cells.h"

#include <utility>

#include "engine/physics/contact_world.h"

namespace play {

template <class Do> void Cells::ForEach(const Place& place, Do act) {
  if (place.apart) return act(apart_, 0);
  int number = 0;
  for (int up = place.first.x; up <= place.last.x; ++up)
    for (int ahead = place.first.y; ahead <= place.last.y; ++ahead) act(cells_[Index(up, ahead)], number++);
}

void Cells::Put(Body& body, const glm::dvec3& low, const glm::dvec3& high) {
  Entry entry{glm::vec3(low) - 0.01f, glm::vec3(high) + 0.01f, &body, 0};  // floats are inexact far along the street
  // Remove doesn't narrow these limits again.
  lowest_ = glm::min(lowest_, entry.low);
  highest_ = glm::max(highest_, entry.high);

  Place& place = body.place;
  const glm::ivec2 first = CellOf(entry.low), last = CellOf(entry.high), cells = last - first + 1;
  // The sides are tested first, so the product is formed only for small ones.
  const bool apart = cells.x > most || cells.y > most || cells.x * cells.y > most;
  // A body that still covers the same cells only has its entries overwritten.
  if (apart ? place.apart : !place.apart && place.first == first && place.last == last)
    return ForEach(place, [&](Cell&, int number) {
      entry.number = number;
      At(place.entries[number]) = entry;
    });

  Remove(body);
  place.apart = apart;
  if (!apart) {
    place.first = first;
    place.last = last;
  }
  ForEach(place, [&](Cell& cell, int number) {
    entry.number = number;
    place.entries[number] = Grow(cell);
    At(place.entries[number]) = entry;
  });
}

/// In each of the body's cells, the last entry fills the gap.
void Cells::Remove(Body& body) {
  ForEach(body.place, [&](Cell& cell, int number) {
    const std::uint32_t gap = body.place.entries[number];
    // If the gap is itself the last entry, it is just copied onto itself.
    const Entry& last = At(gap) = Shrink(cell);
    last.body->place.entries[last.number] = gap;
  });
  body.place = {};
}

std::uint32_t Cells::Grow(Cell& cell) {
  if (cell.newest == none || blocks_[cell.newest].used == perBlock) {
    if (free_ == none) {
      free_ = static_cast<int>(blocks_.size());
      blocks_.emplace_back();
    }
    const int taken = free_;
    free_ = std::exchange(blocks_[taken].older, cell.newest);
    cell.newest = taken;
  }
  // Slot 2 of block 3 has the index 3 * perBlock + 2.
  return static_cast<std::uint32_t>(cell.newest * perBlock + blocks_[cell.newest].used++);
}

Cells::Entry Cells::Shrink(Cell& cell) {
  const int newest = cell.newest;
  Block& block = blocks_[newest];
  if (--block.used == 0) {
    cell.newest = std::exchange(block.older, free_);
    free_ = newest;
  }
  // Still readable if the block has just been freed, since that only relinks it.
  return block.entries[block.used];
}

}  // namespace play
