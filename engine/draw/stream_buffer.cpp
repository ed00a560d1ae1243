/*
 * Hands out pieces of one OpenGL buffer from front to back, and takes new storage when a piece
 * doesn't fit. Unmap acts on whatever is bound to the target, so bind nothing else there after
 * Map.
 */
#include "engine/draw/stream_buffer.h"

#include <epoxy/gl.h>

#include <algorithm>

#include "engine/draw/graphics.h"

namespace play {

StreamBuffer::StreamBuffer(unsigned target, std::size_t size) : target_(target), size_(size) {
  glGenBuffers(1, &id_);
  glBindBuffer(target_, id_);
  glBufferData(target_, static_cast<GLsizeiptr>(size_), nullptr, GL_STREAM_DRAW);
  // Uniform blocks may only start at multiples of this number.
  if (target == GL_UNIFORM_BUFFER) {
    GLint alignment = 0;
    glGetIntegerv(GL_UNIFORM_BUFFER_OFFSET_ALIGNMENT, &alignment);
    alignment_ = static_cast<std::size_t>(std::max(alignment, 16));
  }
}

void* StreamBuffer::Map(std::size_t bytes, std::size_t& offset) {
  glBindBuffer(target_, id_);
  // Rounds up: with alignment 16, 100 becomes 112.
  offset = (used_ + alignment_ - 1) / alignment_ * alignment_;
  if (offset + bytes > size_) {
    size_ = std::max(size_, bytes * 2);
    glBufferData(target_, static_cast<GLsizeiptr>(size_), nullptr,
                 GL_STREAM_DRAW);  // the driver keeps the old data until it has been drawn
    offset = 0;
    ++generation_;
  }
  used_ = offset + bytes;
  graphics->stats.bytes += bytes;
  // Skips waiting for the GPU, which works because no range is handed out twice in the same
  // storage.
  return glMapBufferRange(target_, static_cast<GLintptr>(offset), static_cast<GLsizeiptr>(bytes),
                          GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_RANGE_BIT | GL_MAP_UNSYNCHRONIZED_BIT);
}

void StreamBuffer::Unmap() { glUnmapBuffer(target_); }

}  // namespace play
