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

struct Body;

/// Finds colliders by the boxes around them. The world is divided into cells, along the street and by height. So a
/// search costs the same however long the street is, and moving a piece of the street needs no search and no new
/// memory. We measured Bullet's tree first: a street that is laid in order makes it thousands of levels deep.
class SpatialGrid {
  static constexpr int maxCells = 16;  // cells for one box; larger boxes are kept in `oversized_`

 public:
  SpatialGrid() { blocks_.reserve(4 * count); }

  /// Where a body is kept.
  struct Location {
    glm::ivec2 first{0}, last{-1};  // cells: x counts by height, y along the street
    bool oversized = false;
    std::array<std::uint32_t, maxCells> entries{};  // the number of its entry in each of these cells
  };

  void Put(Body& body, const glm::dvec3& low, const glm::dvec3& high);  // adds or moves the body
  void Remove(Body& body);

  /// Calls visit(body) for every body whose box overlaps this one; for some bodies more than once.
  template <class Visit> void Search(const glm::dvec3& low, const glm::dvec3& high, Visit&& visit) const {
    if (empty()) return;
    const glm::vec3 from(low), to(high);
    const auto visitCell = [&](const Cell& cell) {
      for (int index = cell.head; index != none; index = blocks_[index].next)
        for (const Entry& entry : std::span(blocks_[index].entries).first(blocks_[index].used))
          if (glm::all(glm::lessThanEqual(entry.low, to)) && glm::all(glm::lessThanEqual(from, entry.high)))
            visit(*entry.body);
    };
    visitCell(oversized_);
    const glm::ivec2 first = CellOf(glm::max(from, lowest_)), last = CellOf(glm::min(to, highest_));
    for (int up = first.x; up <= last.x; ++up)
      for (int ahead = first.y; ahead <= last.y; ++ahead) visitCell(cells_[Index(up, ahead)]);
  }

  bool empty() const { return highest_.x < lowest_.x; }  // nothing was ever put here
  const glm::vec3& lowest() const { return lowest_; }    // corner of the box around everything that was ever here
  const glm::vec3& highest() const { return highest_; }

 private:
  struct Entry {
    glm::vec3 low, high;
    Body* body;
    int number;  // the index of this entry in the body's Location::entries
  };
  /// All cells take their blocks from one pool and give them back. So colliders that move along the street need no new
  /// memory.
  static constexpr int blockSize = 16, none = -1;
  struct Block {
    std::array<Entry, blockSize> entries;
    int used = 0;
    int next = none;  // the cell's next block, which is full; for a free block, the next free one
  };
  struct Cell {
    int head = none;  // index in blocks_
  };

  static constexpr int count = 1024;  // distant parts of the world share a cell
  static std::size_t Index(int up, int ahead) { return static_cast<unsigned>(ahead + up * 389) % count; }
  static glm::ivec2 CellOf(const glm::vec3& position) {
    return {static_cast<int>(std::floor(position.y / 128)), static_cast<int>(std::floor(position.z / 32))};
  }
  template <class Do> void ForEach(const Location& location, Do act);  // calls act(cell, number)
  Entry& At(std::uint32_t entry) { return blocks_[entry / blockSize].entries[entry % blockSize]; }
  std::uint32_t AddEntry(Cell& cell);  // returns the number of its new entry
  Entry PopEntry(Cell& cell);          // removes the cell's last entry and returns it

  std::array<Cell, count> cells_;
  Cell oversized_;
  std::vector<Block> blocks_;
  int free_ = none;  // index in blocks_
  glm::vec3 lowest_{INFINITY}, highest_{-INFINITY};
};

}  // namespace play
