#pragma once

#include "engine/draw/mesh.h"
#include "engine/draw/renderer.h"

namespace play {

/// Shows a mesh at the place of its object.
class MeshRenderer : public Renderer {
 public:
  COMPONENT(MeshRenderer, mesh_)

  const Asset<Mesh>& mesh() const { return mesh_; }
  void SetMesh(const Asset<Mesh>& mesh);  // asks for no memory unless its name is longer than any before

  play::Bounds Bounds() const override;
  void Draw(Painter& painter) const override;

 private:
  Asset<Mesh> mesh_;
};

}  // namespace play
