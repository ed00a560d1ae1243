#pragma once

#include <span>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/listener.h"
#include "engine/draw/painter.h"

namespace play {

class Camera;
class Renderer;

/// Draws what the cameras see, in their order, in the frame's drawing phase.
class Drawing : public Listener {
 public:
  Drawing();

  void Add(Camera& camera);
  void Remove(Camera& camera);
  std::span<Camera* const> cameras() const { return cameras_; }  // those that are on, in order of creation

  bool covered = false;  // the interface hides all of the world, so that isn't drawn
  Painter painter;       // shared by all, since it keeps its lists from picture to picture

 private:
  void Draw();
  std::vector<Camera*> cameras_, ordered_;
  std::vector<Frustum> frustums_;
  std::vector<const Renderer*> seen_;
};

inline Global<Drawing> drawing;

}  // namespace play
