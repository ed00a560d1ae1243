#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"

namespace play {

class SkinRenderer;

/// Names the bones of a skin that lies in several models, where its mesh names others.
class ModelData : public Component {
 public:
  COMPONENT(ModelData, rootBone, bones)
  std::string rootBone = "hips";   // a path from the skeleton's root
  std::vector<std::string> bones;  // in the mesh's order
};

/// A skeleton that wears skins made for another skeleton, whose bones have equal names.
class ACharacter : public Component {
 public:
  COMPONENT(ACharacter, parent)
  Ref<Object> parent;  // the skeleton's root

  void ResetSkinnedMeshBones(SkinRenderer& skin) const;  // bones that are missing here leave gaps
  /// Puts on all skins below this object and drops the skeleton that they came with.
  void Wear(Object& skins) const;
  /// The first object of this name: parents before children, children in their order.
  static Object* FindNameInChild(std::string_view name, Object& parentRoot);
};

/// Puts on skins that stand in the model from the start.
class AddChar : public Component {
 public:
  COMPONENT(AddChar, childSkins, character)
  ACTIONS(AddChar, ResetBonesForAllchild)
  std::vector<Ref<SkinRenderer>> childSkins;
  Ref<ACharacter> character;
  void ResetBonesForAllchild();
};

}  // namespace play
