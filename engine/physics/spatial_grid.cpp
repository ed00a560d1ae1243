#include "engine/physics/spatial_grid.h"

#include <utility>

#include "engine/physics/contact_world.h"

namespace play {

template <class Do> void SpatialGrid::ForEach(const Location& location, Do act) {
  if (location.oversized) return act(oversized_, 0);
  int number = 0;
  for (int up = location.first.x; up <= location.last.x; ++up)
    for (int ahead = location.first.y; ahead <= location.last.y; ++ahead) act(cells_[Index(up, ahead)], number++);
}

void SpatialGrid::Put(Body& body, const glm::dvec3& low, const glm::dvec3& high) {
  Entry entry{glm::vec3(low) - 0.01f, glm::vec3(high) + 0.01f, &body, 0};  // floats are inexact far along the street
  lowest_ = glm::min(lowest_, entry.low);
  highest_ = glm::max(highest_, entry.high);

  Location& location = body.gridLocation;
  const glm::ivec2 first = CellOf(entry.low), last = CellOf(entry.high), cells = last - first + 1;
  const bool oversized = cells.x > maxCells || cells.y > maxCells || cells.x * cells.y > maxCells;
  if (oversized ? location.oversized : !location.oversized && location.first == first && location.last == last)
    return ForEach(location, [&](Cell&, int number) {
      entry.number = number;
      At(location.entries[number]) = entry;
    });

  Remove(body);
  location.oversized = oversized;
  if (!oversized) {
    location.first = first;
    location.last = last;
  }
  ForEach(location, [&](Cell& cell, int number) {
    entry.number = number;
    location.entries[number] = AddEntry(cell);
    At(location.entries[number]) = entry;
  });
}

/// In each of the body's cells, the last entry fills the gap.
void SpatialGrid::Remove(Body& body) {
  ForEach(body.gridLocation, [&](Cell& cell, int number) {
    const std::uint32_t gap = body.gridLocation.entries[number];
    const Entry& last = At(gap) = PopEntry(cell);
    last.body->gridLocation.entries[last.number] = gap;
  });
  body.gridLocation = {};
}

std::uint32_t SpatialGrid::AddEntry(Cell& cell) {
  if (cell.head == none || blocks_[cell.head].used == blockSize) {
    if (free_ == none) {
      free_ = static_cast<int>(blocks_.size());
      blocks_.emplace_back();
    }
    const int block = free_;
    free_ = std::exchange(blocks_[block].next, cell.head);
    cell.head = block;
  }
  return static_cast<std::uint32_t>(cell.head * blockSize + blocks_[cell.head].used++);
}

SpatialGrid::Entry SpatialGrid::PopEntry(Cell& cell) {
  const int newest = cell.head;
  Block& block = blocks_[newest];
  if (--block.used == 0) {
    cell.head = std::exchange(block.next, free_);
    free_ = newest;
  }
  return block.entries[block.used];
}

}  // namespace play
