#pragma once

#include <glm/vec2.hpp>

#include "engine/device/snapshot.h"

namespace play {

class Overlay;

/// The picture that a frame is drawn into, with smoothed edges. It stays until the next one is begun.
/// Needs a current graphics context for as long as it lives.
class FrameTarget {
 public:
  /// `live`: pictures follow each other while someone looks on. Then a processor without a graphics card leaves edges
  /// rough, since smooth ones take it more than twice as long.
  explicit FrameTarget(bool live);
  ~FrameTarget();
  FrameTarget(const FrameTarget&) = delete;

  void Begin(glm::ivec2 size);  // empty and black
  void Bind();
  void Flush();  // only where the processor draws
  void Draw(const Overlay& overlay);
  void Finish();
  void CopyToDisplay(glm::ivec2 displaySize);
  Snapshot Read();

 private:
  void Release();

  bool processorDraws_, smooth_;
  glm::ivec2 size_{0, 0};
  // Names of the graphics library
  unsigned drawn_ = 0, drawnColor_ = 0, drawnDepth_ = 0;
  unsigned finished_ = 0, finishedColor_ = 0;
  unsigned program_ = 0, vertices_ = 0, buffer_ = 0;
  int screenSize_ = 0;  // of the overlay's program
};

}  // namespace play
