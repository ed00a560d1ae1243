#pragma once

#include <cstddef>

namespace play {

/// A buffer for what is sent anew for each picture. What has been written stays until the buffer is full.
class Stream {
 public:
  Stream(unsigned target, std::size_t size);
  unsigned name() const { return name_; }
  int round() const { return round_; }  // another one when the buffer has begun anew, and old places are void

  /// Where `bytes` can be written until Close; `offset` tells where they lie in the buffer.
  void* Open(std::size_t bytes, std::size_t& offset);
  void Close();

 private:
  unsigned target_, name_ = 0;
  std::size_t size_, used_ = 0, alignment_ = 16;
  int round_ = 0;
};

}  // namespace play
