#include "game/screens/menu/boards/helmet_model_preview_factory.h"

#include "engine/content/assets.h"
#include "engine/core/object.h"
#include "game/data/helmets.h"
#include "game/profile/player_info.h"

namespace play {

HelmType HelmetModelPreviewFactory::GetCurrentEquippedHelmet() { return PlayerInfo::Instance().currentHelmet(); }

/// A board carries its clips, and below them its looks.
void HelmetModelPreviewFactory::GetHelmet(std::function<void(Object*)> callback) {
  const Asset<Template> board = Load<Template>("figures/Board");
  const Asset<Template> looks = Load<Template>(Helmets::helmData().at(GetCurrentEquippedHelmet()).helmModelName);
  if (!board || !looks) return callback(nullptr);
  Object& made = Copy(*board->root);
  Copy(*looks->root, made.Child("board"));
  callback(&made);
}

void HelmetModelPreviewFactory::UnLoadPrefab(Object* helm, bool) { Destroy(helm); }

}  // namespace play
