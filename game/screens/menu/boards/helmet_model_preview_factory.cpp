/*
 * Builds the model of the equipped board from two templates, with the riding clips as the root and
 * the board's looks beneath it. PrepareHelmet starts both requests ahead of time; GetHelmet loads
 * the same two names and hands the joined copy to its callback, which receives null if either
 * template is missing.
 */
#include "game/screens/menu/boards/helmet_model_preview_factory.h"

#include "engine/content/assets.h"
#include "engine/core/global.h"
#include "engine/core/object.h"
#include "game/data/helmets.h"
#include "game/track/powerups/helmet_manager.h"

namespace play {

namespace {

constexpr const char* ridingClips = "figures/Board";

struct Prepared {
  Request<Template> board, looks;
};
// Each PrepareHelmet replaces the whole pair, so only the requests for the board prepared last are
// held.
Global<Prepared> prepared;

const std::string& EquippedLooks() {
  return Helmets::helmData().at(HelmetManager::CurrentlyEquippedHelmet()).helmModelName;
}

}  // namespace

HelmType HelmetModelPreviewFactory::GetCurrentEquippedHelmet() { return HelmetManager::CurrentlyEquippedHelmet(); }

void HelmetModelPreviewFactory::PrepareHelmet() {
  *prepared = {Request<Template>(ridingClips), Request<Template>(EquippedLooks())};
}

/// A board carries its clips, and below them its looks.
void HelmetModelPreviewFactory::GetHelmet(std::function<void(Object*)> callback) {
  const Asset<Template> board = Load<Template>(ridingClips);
  const Asset<Template> looks = Load<Template>(EquippedLooks());
  if (!board || !looks) return callback(nullptr);
  Object& made = Copy(*board->root);
  Copy(*looks->root, made.Child("board"));
  callback(&made);
}

void HelmetModelPreviewFactory::UnLoadPrefab(Object* helm, bool) { Destroy(helm); }

}  // namespace play
