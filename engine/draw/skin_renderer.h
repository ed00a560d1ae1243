#pragma once

#include <string>
#include <vector>

#include "engine/draw/mesh.h"
#include "engine/draw/renderer.h"

namespace play {

/// Shows a mesh that follows bones. The bones are ordinary objects, so a skin can use the bones of another figure:
///   for (const std::string& name : skin.boneNames()) bones.push_back(skeleton.FindBelow(name));
///   skin.SetBones(bones);
class SkinRenderer : public Renderer {
 public:
  COMPONENT(SkinRenderer, mesh_, rootBone_, bones_)

  const Asset<Mesh>& mesh() const { return mesh_; }
  void SetMesh(Asset<Mesh> mesh);

  std::vector<std::string> boneNames() const;  // as the mesh names them, in its order
  std::string rootBoneName() const;

  Object* rootBone() const { return rootBone_.get(); }
  std::vector<Object*> bones() const;  // null where a bone is missing
  void SetRootBone(Object* root) { rootBone_ = root; }
  void SetBones(const std::vector<Object*>& bones);  // whatever follows a missing bone stays with the root bone

  play::Bounds Bounds() const override;  // in the current pose
  void Draw(Painter& painter) const override;
  bool hasDynamicBounds() const override { return true; }

 private:
  const Object& Root() const;
  Asset<Mesh> mesh_;
  OptionalRef<Object> rootBone_;
  std::vector<OptionalRef<Object>> bones_;
};

}  // namespace play
