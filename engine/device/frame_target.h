#pragma once

#include <glm/vec2.hpp>

#include "engine/device/image.h"

namespace play {

class Overlay;

/// The framebuffer into which a frame is drawn, with antialiasing. The frame stays in it until the next one begins. A
/// graphics context has to be current as long as this object lives.
class FrameTarget {
 public:
  /// `live`: somebody is watching, so speed matters. Without a graphics card, there is no antialiasing then, because a
  /// frame would take more than twice as long.
  explicit FrameTarget(bool live);
  ~FrameTarget();
  FrameTarget(const FrameTarget&) = delete;

  void Begin(glm::ivec2 size);  // clears it to black
  void Bind();
  void Flush();  // does nothing if there is a graphics card
  void Draw(const Overlay& overlay);
  void Resolve();
  void CopyToDisplay(glm::ivec2 displaySize);
  Image Read();

 private:
  void Release();

  bool softwareRendering_, multisampled_;
  glm::ivec2 size_{0, 0};
  // Names of OpenGL objects
  unsigned drawn_ = 0, drawnColor_ = 0, drawnDepth_ = 0;
  unsigned resolved_ = 0, resolvedColor_ = 0;
  unsigned program_ = 0, vertices_ = 0, buffer_ = 0;
  int screenSizeUniform_ = 0;  // a uniform of the shader program that draws the overlay
};

}  // namespace play
