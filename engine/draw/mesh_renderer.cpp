/*
 * Hands each part of a mesh that has a material to the painter.
 */
#include "engine/draw/mesh_renderer.h"

#include "engine/core/fields.h"
#include "engine/draw/culler.h"
#include "engine/draw/painter.h"

namespace play {

void MeshRenderer::SetMesh(const Asset<Mesh>& mesh) {
  mesh_ = mesh;
  if (Running()) culler->OnShapeChanged(*this);
}

Bounds MeshRenderer::Bounds() const { return mesh_ ? mesh_->bounds().Transformed(object().Matrix()) : play::Bounds(); }

void MeshRenderer::Draw(Painter& painter) const {
  if (!mesh_) return;
  // The transform is already relative to the eye, but the bounds stay in world space, because the
  // painter subtracts the eye itself when it measures distances.
  const glm::mat4 transform = bends() ? painter.RelativeToEye(object().Matrix()) : painter.HorizonTransform(object());
  const play::Bounds bounds = Bounds();
  for (std::size_t part = 0; part < mesh_->parts.size(); ++part)
    if (const Material* material = MaterialOf(part)) painter.Add(*mesh_, part, *material, transform, bounds);
}

DEFINE(MeshRenderer)

}  // namespace play
