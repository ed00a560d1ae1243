/*
 * Gives each requested character its own loader object below the figure and passes the request to
 * it. The skin and the menu animations come back later through separate callbacks. When the wanted
 * skin arrives, the other characters are unloaded and the skin is bound to the figure's skeleton.
 * The last requested name and outfit are kept, so that late results and outdated fallbacks can be
 * recognized.
 */
#include "game/presentation/models/character_customization.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/draw/renderer.h"
#include "engine/motion/clip_player.h"
#include "game/data/character_themes.h"
#include "game/presentation/models/a_character.h"
#include "game/presentation/runner/avatar_animations.h"
#include "game/presentation/runner/avatar_eye_animation.h"
#include "game/startup/addressable_customize.h"

namespace play {

DEFINE(CharacterCustomization)

namespace {

void AddBlinking(Object& skin) {
  Object* open = skin.FindBelow("eyes");
  Object* closed = skin.FindBelow("eyes_closed");
  // Both pairs of eyes are needed to blink, and a skin that already has the component doesn't get
  // a second one.
  if (!open || !closed || skin.Get<AvatarEyeAnimation>()) return;
  skin.Add<AvatarEyeAnimation>([&](AvatarEyeAnimation& eyes) {
        eyes.openEyes = open->Get<Renderer>();
        eyes.closedEyes = closed->Get<Renderer>();
      })
      .StartAnimatingEyes();
}

}  // namespace

void CharacterCustomization::Customize(const std::string& name, int themeIndex, ClipPlayer* modelAnimation,
                                       Callback callback1, Callback callback2, bool queue) {
  Customize({name, themeIndex, modelAnimation, std::move(callback1), std::move(callback2), true, true, queue});
}

void CharacterCustomization::CustomizeSample(const std::string& name, int themeIndex, bool show, Callback callback) {
  Customize({name, themeIndex, nullptr, std::move(callback), nullptr, false, show, true});
}

void CharacterCustomization::Customize(const SkinRequest& request) {
  requestedName_ = request.name;
  requestedTheme_ = request.themeIndex;
  // A name that matches no row of the table adds no loader. Then the loop below finds no match,
  // and neither callback runs.
  if (std::ranges::none_of(Customs, [&](const CustomControl& each) { return each.name == request.name; }))
    AddLoader(request.name);
  for (const CustomControl& each : Customs) {
    AddressableCustomize& loader = *each.loader;
    if (each.name != request.name) {
      // A loader that has a model is left alone here; OnSkinLoaded unloads it.
      if (!loader.model()) loader.UnLoadPrefab(true);  // the old character stays until the new one is loaded
      continue;
    }
    loader.object().SetActive(true);
    loader.SetEnabled(true);
    loader.ChangeSkin(
        request.themeIndex,
        [this, at = &loader, request](Object& skin) {
          // Another character may have been requested in the meantime. Comparing the name is
          // enough here, because all outfits requested under one name share a loader.
          if (requestedName_ != request.name) return;
          OnSkinLoaded(*at, skin);
          if (request.onSkin) request.onSkin(skin);
        },
        request.needAnim, request.needOther,
        [request](Object& menuAnimations) {
          if (AvatarAnimations* avatar = menuAnimations.Get<AvatarAnimations>()) {
            avatar->Target = request.player;
            avatar->Init();
          }
          if (request.onAnimations) request.onAnimations(menuAnimations);
        },
        request.queue);
    // Queued requests have no fallback.
    if (!request.queue) Start(ShowFallback(request, &loader));
  }
}

/// The files of a character's outfits are next to each other: courier, courier_1, courier_2.
void CharacterCustomization::AddLoader(const std::string& name) {
  for (const auto& [type, row] : Characters::characterData()) {
    if (row.modelName != name && ToString(type) != name) continue;
    // The index in this list is the outfit's number. Outfit 0 is the plain model name, so the loop
    // starts at 1 and includes size(): two themes give three entries, 0 to 2.
    std::vector<std::string> models{row.modelName};
    if (const auto* themes = CharacterThemes::TryGetCustomThemesForChar(type))
      for (std::size_t theme = 1; theme <= themes->size(); ++theme)
        models.push_back(row.modelName + "_" + ToString(theme));
    // Names the slot after the last part of a path, so "a/b" gives "b". Without a slash, rfind
    // returns npos, npos + 1 wraps to 0, and the whole name is used.
    Object& slot = MakeObject(name.substr(name.rfind('/') + 1), &object());
    AddressableCustomize& loader = slot.Add<AddressableCustomize>([&](AddressableCustomize& made) {
      made.assetKeyArray = models;
      made.assetAnimationKey = animations;
    });
    // Stored under the requested name, not the model's name, because Customize searches for
    // exactly that.
    Customs.push_back({name, &loader});
    return;
  }
}

void CharacterCustomization::OnSkinLoaded(AddressableCustomize& loader, Object& skin) {
  for (const CustomControl& each : Customs) {
    if (each.loader == &loader || each.name == requestedName_) continue;
    // The animations sit below the old loader, so they have to be stopped before it is unloaded.
    if (AvatarAnimations* avatar = each.loader->GetBelow<AvatarAnimations>(true))
      avatar->StopIdleAnimations();  // also removes the old character's clips from the figure
    each.loader->UnLoadPrefab(true);
  }
  aCharacter->Wear(skin);
  skin.SetLayerBelow(object().layer);
  AddBlinking(skin);
}

/// If an outfit can't be loaded, this shows the character's first outfit. If that can't be loaded either, it shows the
/// first character. Otherwise the figure might be invisible for a whole run, or still look like the old character.
Routine CharacterCustomization::ShowFallback(SkinRequest request, Ref<AddressableCustomize> loader) {
  // The routine goes on after Customize has returned, so it holds its own copy of the request. The
  // loader may be destroyed during the wait.
  co_await Until([&] { return !loader || !loader->isLoading(); });
  // A newer request that isn't queued has its own routine, so this one must not replace it with a
  // fallback.
  const bool isWanted = requestedName_ == request.name && requestedTheme_ == request.themeIndex;
  const std::string& first = Characters::characterData().at(CharacterType::courier).modelName;
  if (!isWanted || !loader || loader->selectAssetIndex() == request.themeIndex ||
      (request.themeIndex == 0 && request.name == first))
    co_return;
  LogWarning(request.name + " can't be shown in outfit " + std::to_string(request.themeIndex), this);
  // Each failure takes one step. If outfit 2 fails, outfit 0 of the same character is tried, then
  // outfit 0 of the first character. If that fails too, the check above ends the chain.
  if (request.themeIndex == 0) request.name = first;
  request.themeIndex = 0;
  Customize(request);
}

void CharacterCustomization::UnloadAll() {
  // The loaders stay in the list, so a later request finds them again.
  for (const CustomControl& each : Customs) each.loader->UnLoadPrefab(true);
}

}  // namespace play
