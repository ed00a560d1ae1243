#pragma once

#include "engine/draw/mesh.h"
#include "engine/draw/renderer.h"

namespace play {

/// Shows a mesh where its object is.
class MeshRenderer : public Renderer {
 public:
  COMPONENT(MeshRenderer, mesh_)

  const Asset<Mesh>& mesh() const { return mesh_; }
  void SetMesh(const Asset<Mesh>& mesh);  // allocates only if the asset's path is longer than all earlier ones

  play::Bounds Bounds() const override;
  void Draw(Painter& painter) const override;

 private:
  Asset<Mesh> mesh_;
};

}  // namespace play
