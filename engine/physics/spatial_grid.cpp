/*
 * Keeps an entry for a collider in each cell that its box covers, in blocks that the cells borrow
 * from a shared pool. Put and Remove reach these entries through the slot numbers in the proxy's
 * Location, so neither has to search a cell. Code that moves an entry must also update its owner's
 * slot number.
 */
#include "engine/physics/spatial_grid.h"

#include <utility>

#include "engine/physics/contact_world.h"

namespace play {

// The order of the cells depends only on the location, so a `cellIndex` means the same slot in Put
// and Remove. A default location covers no cells, so removing a collider that isn't here does
// nothing.
template <class Visit> void SpatialGrid::ForEachCell(const Location& location, Visit visit) {
  if (location.oversized) return visit(oversized_, 0);
  int cellIndex = 0;
  for (int up = location.first.x; up <= location.last.x; ++up)
    for (int ahead = location.first.y; ahead <= location.last.y; ++ahead) visit(cells_[Index(up, ahead)], cellIndex++);
}

void SpatialGrid::Put(ColliderProxy& proxy, const glm::dvec3& low, const glm::dvec3& high) {
  Entry entry{glm::vec3(low) - 0.01f, glm::vec3(high) + 0.01f, &proxy, 0};  // floats are inexact far along the street
  lowest_ = glm::min(lowest_, entry.low);
  highest_ = glm::max(highest_, entry.high);

  Location& location = proxy.gridLocation;
  const glm::ivec2 first = CellOf(entry.low), last = CellOf(entry.high), cells = last - first + 1;
  const bool oversized = cells.x > maxCells || cells.y > maxCells || cells.x * cells.y > maxCells;
  if (oversized ? location.oversized : !location.oversized && location.first == first && location.last == last)
    return ForEachCell(location, [&](Cell&, int cellIndex) {
      entry.cellIndex = cellIndex;
      At(location.slots[cellIndex]) = entry;
    });

  // This finds the entries through the old location, so it must run before the new one is stored.
  Remove(proxy);
  location.oversized = oversized;
  if (!oversized) {
    location.first = first;
    location.last = last;
  }
  ForEachCell(location, [&](Cell& cell, int cellIndex) {
    entry.cellIndex = cellIndex;
    location.slots[cellIndex] = AddEntry(cell);
    At(location.slots[cellIndex]) = entry;
  });
}

/// In each of the collider's cells, the last entry fills the gap.
void SpatialGrid::Remove(ColliderProxy& proxy) {
  ForEachCell(proxy.gridLocation, [&](Cell& cell, int cellIndex) {
    const std::uint32_t slot = proxy.gridLocation.slots[cellIndex];
    // If the collider's own entry is the last one, it is just written back to its slot.
    const Entry& last = At(slot) = PopEntry(cell);
    last.proxy->gridLocation.slots[last.cellIndex] = slot;
  });
  proxy.gridLocation = {};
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
  // Block 3 with 5 entries gives slot 53, which At splits into 3 and 5 again.
  return static_cast<std::uint32_t>(cell.head * blockSize + blocks_[cell.head].used++);
}

SpatialGrid::Entry SpatialGrid::PopEntry(Cell& cell) {
  const int newest = cell.head;
  Block& block = blocks_[newest];
  // An emptied block leaves the cell at once, so a cell's head block has at least one entry.
  // Freeing it changes only links, so the entry can still be copied below.
  if (--block.used == 0) {
    cell.head = std::exchange(block.next, free_);
    free_ = newest;
  }
  return block.entries[block.used];
}

}  // namespace play
