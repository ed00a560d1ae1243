#pragma once

#include <span>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/ref_target.h"
#include "engine/draw/painter.h"

namespace play {

class Camera;
class Renderer;

/// Draws what the cameras see, in the order of the cameras, in the frame's drawing phase.
class RenderSystem : public RefTarget {
 public:
  RenderSystem();

  void Add(Camera& camera);
  void Remove(Camera& camera);
  std::span<Camera* const> cameras() const { return cameras_; }  // the enabled ones, the latest last

  bool worldHidden = false;  // the interface hides the whole world, so the world isn't drawn
  Painter painter;           // shared by all cameras, so that its lists keep their memory

 private:
  void Draw();
  std::vector<Camera*> cameras_, ordered_;
  std::vector<Frustum> frustums_;
  std::vector<const Renderer*> visible_;
};

inline Global<RenderSystem> renderSystem;

}  // namespace play
