#pragma once

#include <array>
#include <cmath>
#include <cstdint>
#include <glm/common.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vector_relational.hpp>
#include <span>
#include <vector>

namespace play {

struct ColliderProxy;

/// Finds colliders by the boxes around them. The world is divided into cells, along the street and by height. So a
/// search costs the same however long the street is, and moving a piece of the street needs no search and no new
/// memory. We measured Bullet's tree first: a street that is laid in order makes it thousands of levels deep.
class SpatialGrid {
  static constexpr int maxCells = 16;  // cells for one box; larger boxes are kept in `oversized_`

 public:
  SpatialGrid() { blocks_.reserve(4 * cellCount); }

  /// Where a collider's entries are kept.
  struct Location {
    glm::ivec2 first{0}, last{-1};  // cells: x counts by height, y along the street
    bool oversized = false;
    std::array<std::uint32_t, maxCells> slots{};  // for each of these cells, the slot that has the collider's entry
  };

  void Put(ColliderProxy& proxy, const glm::dvec3& low, const glm::dvec3& high);  // adds or moves the collider
  void Remove(ColliderProxy& proxy);

  /// Calls visit(proxy) for every collider whose box overlaps this one; for some colliders more than once.
  template <class Visit> void Search(const glm::dvec3& low, const glm::dvec3& high, Visit&& visit) const {
    if (!everUsed()) return;
    const glm::vec3 from(low), to(high);
    const auto visitCell = [&](const Cell& cell) {
      for (int index = cell.head; index != none; index = blocks_[index].next)
        for (const Entry& entry : std::span(blocks_[index].entries).first(blocks_[index].used))
          if (glm::all(glm::lessThanEqual(entry.low, to)) && glm::all(glm::lessThanEqual(from, entry.high)))
            visit(*entry.proxy);
    };
    visitCell(oversized_);
    const glm::ivec2 first = CellOf(glm::max(from, lowest_)), last = CellOf(glm::min(to, highest_));
    for (int up = first.x; up <= last.x; ++up)
      for (int ahead = first.y; ahead <= last.y; ++ahead) visitCell(cells_[Index(up, ahead)]);
  }

  bool everUsed() const { return highest_.x >= lowest_.x; }  // a collider was put here at least once
  const glm::vec3& lowest() const { return lowest_; }        // corner of the box around everything that was ever here
  const glm::vec3& highest() const { return highest_; }

 private:
  struct Entry {
    glm::vec3 low, high;
    ColliderProxy* proxy;
    int cellIndex;  // the index of this entry's slot in the collider's Location::slots
  };
  /// All cells take their blocks from one pool and give them back. So colliders that move along the street need no new
  /// memory. The slots for entries are numbered through the whole pool.
  static constexpr int blockSize = 16, none = -1;
  struct Block {
    std::array<Entry, blockSize> entries;
    int used = 0;
    int next = none;  // the cell's next block, which is full; for a free block, the next free one
  };
  struct Cell {
    int head = none;  // index in blocks_
  };

  static constexpr int cellCount = 1024;  // distant parts of the world share a cell
  static std::size_t Index(int up, int ahead) { return static_cast<unsigned>(ahead + up * 389) % cellCount; }
  static glm::ivec2 CellOf(const glm::vec3& position) {
    return {static_cast<int>(std::floor(position.y / 128)), static_cast<int>(std::floor(position.z / 32))};
  }
  template <class Visit> void ForEachCell(const Location& location, Visit visit);  // calls visit(cell, cellIndex)
  Entry& At(std::uint32_t slot) { return blocks_[slot / blockSize].entries[slot % blockSize]; }
  std::uint32_t AddEntry(Cell& cell);  // returns the slot for the new entry
  Entry PopEntry(Cell& cell);          // removes the cell's last entry and returns it

  std::array<Cell, cellCount> cells_;
  Cell oversized_;
  std::vector<Block> blocks_;
  int free_ = none;  // index in blocks_
  glm::vec3 lowest_{INFINITY}, highest_{-INFINITY};
};

}  // namespace play
