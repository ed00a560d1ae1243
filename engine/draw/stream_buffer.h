#pragma once

#include <cstddef>

namespace play {

/// A GPU buffer for data that is uploaded again in each frame. Data stays there until the buffer is full and starts
/// over.
class StreamBuffer {
 public:
  StreamBuffer(unsigned target, std::size_t size);
  unsigned id() const { return id_; }
  int generation() const { return generation_; }  // changes when the buffer starts over: old offsets are then invalid

  /// Returns where to write `bytes` bytes before Unmap. `offset` becomes their offset in the buffer.
  void* Map(std::size_t bytes, std::size_t& offset);
  void Unmap();

 private:
  unsigned target_, id_ = 0;
  std::size_t size_, used_ = 0, alignment_ = 16;
  int generation_ = 0;
};

}  // namespace play
