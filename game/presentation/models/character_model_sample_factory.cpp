/*
 * Copies a template for each figure and lets the figure's CharacterCustomization load the skin.
 * BuildCharacter shares one copy for each name until Clear, while the other builders make a new
 * copy on each call and start loading at once. All skin changes go through SelectCustom.
 */
#include "game/presentation/models/character_model_sample_factory.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/presentation/models/character_customization.h"
#include "game/presentation/models/character_model_sample.h"

namespace play {

DEFINE(CharacterModelSample)
DEFINE(CharacterModelSampleFactory)

CharacterModelSampleFactory* CharacterModelSampleFactory::Instance() { return TheOne<CharacterModelSampleFactory>(); }

Object& CharacterModelSampleFactory::BuildCharacter(const std::string& name, int) {
  // A reference into the map, so the new copy is stored by assigning it. The outfit isn't part of
  // the key: one name gives the same figure for all outfits.
  Ref<Object>& cached = cachedFigures_[name];
  if (!cached) cached = Copy(*sample->root);
  return *cached;
}

CharacterModelSample& CharacterModelSampleFactory::BuildCharacterModelSample(const std::string& name, int version,
                                                                             bool show) {
  return SelectCustom(Copy(*sample->root), name, version, show);
}
Object& CharacterModelSampleFactory::BuildCharacterTeam(const std::string& name, int version) {
  return BuildCharacterModelSample(name, version, true).object();
}
Object& CharacterModelSampleFactory::GetCharacterSample(const std::string& name, int version) {
  Object& made = BuildCharacterTeam(name, version);
  // Remembers one figure only, so a second call makes ClearCharacterModel forget the first.
  preview_ = made;
  return made;
}
void CharacterModelSampleFactory::ClearCharacterModel() { Destroy(preview_); }

CharacterModelSample& CharacterModelSampleFactory::SelectCustom(Object& figure, const std::string& name, int version,
                                                                bool show, std::function<void(Object&)> callback) {
  figure.Get<CharacterCustomization>()->CustomizeSample(name, version, show, std::move(callback));
  // Returned before the skin is loaded; use `callback` for work that needs the skin.
  return *figure.Get<CharacterModelSample>();
}

void CharacterModelSampleFactory::Clear() {
  for (const auto& [name, figure] : cachedFigures_) {
    if (!figure) continue;
    // Has to come before Destroy, because the loaders are children of the figure and go with it.
    figure->Get<CharacterCustomization>()->UnloadAll();
    Destroy(figure);
  }
  cachedFigures_ = {};
}

}  // namespace play
