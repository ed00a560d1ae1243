/*
 * Rebinds skins to a figure's own skeleton by looking up bones by name. Wear does this for a model
 * that has just been loaded, and AddChar for a fixed list of skins; both go through
 * ResetSkinnedMeshBones.
 */
#include "game/presentation/models/a_character.h"

#include "engine/core/fields.h"
#include "engine/draw/skin_renderer.h"

namespace play {

DEFINE(ModelData)
DEFINE(ACharacter)
DEFINE(AddChar)

Object* ACharacter::FindNameInChild(std::string_view name, Object& parentRoot) {
  return parentRoot.name == name ? &parentRoot : parentRoot.FindBelow(name);
}

void ACharacter::ResetSkinnedMeshBones(SkinRenderer& skin) const {
  const ModelData* data = skin.Get<ModelData>();
  std::vector<Object*> bones;
  // A missing bone is added as null and not skipped, because the mesh refers to its bones by
  // index.
  for (const std::string& name : data ? data->bones : skin.boneNames()) bones.push_back(FindNameInChild(name, *parent));
  skin.SetRootBone(data ? parent->Child(data->rootBone) : FindNameInChild(skin.rootBoneName(), *parent));
  skin.SetBones(bones);
}

void ACharacter::Wear(Object& skins) const {
  Ref<Object> oldSkeleton;
  for (SkinRenderer* skin : skins.GetAllBelow<SkinRenderer>(true)) {
    // Has to be read before the next line replaces the root bone.
    if (skin->rootBone() && skin->rootBone()->IsBelow(skins)) oldSkeleton = skin->rootBone();
    ResetSkinnedMeshBones(*skin);
  }
  while (oldSkeleton && oldSkeleton->parent() != &skins) oldSkeleton = oldSkeleton->parent();
  // The loop above has climbed from the root bone to the direct child of `skins`, so the whole old
  // skeleton goes.
  Destroy(oldSkeleton);
}

void AddChar::ResetBonesForAllchild() {
  for (const Ref<SkinRenderer>& skin : childSkins) character->ResetSkinnedMeshBones(*skin);
}

}  // namespace play
