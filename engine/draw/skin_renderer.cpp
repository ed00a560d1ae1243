/*
 * Draws a mesh whose vertices follow other objects. Draw computes a matrix for each bone relative
 * to the root bone, and a single transform that places the root relative to the eye. The mesh and
 * the list of bones are set separately and matched by index, so the list may be shorter than the
 * mesh expects or have gaps.
 */
#include "engine/draw/skin_renderer.h"

#include <array>
#include <glm/gtc/matrix_inverse.hpp>

#include "engine/core/fields.h"
#include "engine/draw/painter.h"

namespace play {

void SkinRenderer::SetMesh(Asset<Mesh> mesh) { mesh_ = std::move(mesh); }

std::vector<std::string> SkinRenderer::boneNames() const {
  std::vector<std::string> names;
  if (mesh_)
    for (const Mesh::Bone& bone : mesh_->bones) names.push_back(bone.name);
  return names;
}
std::string SkinRenderer::rootBoneName() const { return mesh_ ? mesh_->rootBone : std::string(); }

std::vector<Object*> SkinRenderer::bones() const {
  std::vector<Object*> bones;
  for (const OptionalRef<Object>& bone : bones_) bones.push_back(bone.get());
  return bones;
}
void SkinRenderer::SetBones(const std::vector<Object*>& bones) { bones_.assign(bones.begin(), bones.end()); }

namespace {

/// Multiplies the matrices from the bone up to the root. World space is only the last resort: far along the track, its
/// coordinates are too coarse.
glm::mat4 BoneToRoot(const Object& bone, const Object& root) {
  // Each parent's matrix is multiplied from the left. The root's own matrix is left out, because
  // Draw applies it in `transform`; for the root itself the result is the identity.
  glm::mat4 matrix(1);
  for (const Object* object = &bone; object; object = object->parent()) {
    if (object == &root) return matrix;
    matrix = object->LocalMatrix() * matrix;
  }
  // Reached only if the root isn't above the bone.
  return glm::affineInverse(root.Matrix()) * bone.Matrix();
}

}  // namespace

// Takes the chosen root, else the first bone that exists, else the object of this component, so
// there is always a result.
const Object& SkinRenderer::Root() const {
  if (const Object* root = rootBone_.get()) return *root;
  for (const OptionalRef<Object>& bone : bones_)
    if (bone) return *bone;
  return object();
}

Bounds SkinRenderer::Bounds() const {
  play::Bounds bounds;
  if (!mesh_) return bounds;
  const Object& root = Root();
  for (std::size_t i = 0; i < mesh_->bones.size(); ++i) {
    const Object* bone = i < bones_.size() ? bones_[i].get() : nullptr;
    // The box of each bone moves with that bone, so the result is in world space and fits the
    // current pose.
    bounds.Grow(mesh_->bones[i].bounds.Transformed((bone ? bone : &root)->Matrix()));
  }
  return bounds;
}

void SkinRenderer::Draw(Painter& painter) const {
  if (!mesh_ || mesh_->bones.empty()) return;
  const Object& root = Root();
  std::array<Painter::Matrix3x4, Mesh::maxBones> matrices;
  // Bones beyond maxBones get no matrix.
  const std::size_t count = std::min(mesh_->bones.size(), matrices.size());
  for (std::size_t i = 0; i < count; ++i) {
    const Object* bone = i < bones_.size() ? bones_[i].get() : nullptr;
    // The inverse bind matrix takes a vertex from the mesh into the space of its bone. Without a
    // bone, that space is laid onto the root.
    matrices[i] = Painter::Matrix3x4(bone ? BoneToRoot(*bone, root) * mesh_->bones[i].inverseBindMatrix
                                          : mesh_->bones[i].inverseBindMatrix);
  }
  const glm::mat4 transform = painter.RelativeToEye(root.Matrix());
  const play::Bounds bounds = Bounds();
  for (std::size_t part = 0; part < mesh_->parts.size(); ++part)
    if (const Material* material = MaterialOf(part))
      painter.Add(*mesh_, part, *material, transform, bounds, {matrices.data(), count});
}

DEFINE(SkinRenderer)

}  // namespace play
