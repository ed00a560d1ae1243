#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/component.h"

namespace play {

class SkinRenderer;

/// The bone names for the skin on the same object. They replace the names in its mesh.
class ModelData : public Component {
 public:
  COMPONENT(ModelData, rootBone, bones)
  std::string rootBone = "hips";   // a path from the skeleton's root
  std::vector<std::string> bones;  // in the mesh's order
};

/// A skeleton that can wear skins that were made for another skeleton with the same bone names.
class ACharacter : public Component {
 public:
  COMPONENT(ACharacter, parent)
  Ref<Object> parent;  // the skeleton's root

  void ResetSkinnedMeshBones(SkinRenderer& skin) const;  // a bone that this skeleton doesn't have becomes null
  /// Binds all skins below `skins` to this skeleton, and destroys the skeleton that came with them.
  void Wear(Object& skins) const;
  /// The first object with this name. Searches parents before their children.
  static Object* FindNameInChild(std::string_view name, Object& parentRoot);
};

/// Binds skins that are in the model from the start.
class AddChar : public Component {
 public:
  COMPONENT(AddChar, childSkins, character)
  ACTIONS(AddChar, ResetBonesForAllchild)
  std::vector<Ref<SkinRenderer>> childSkins;
  Ref<ACharacter> character;
  void ResetBonesForAllchild();
};

}  // namespace play
