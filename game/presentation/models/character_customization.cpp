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

/// Makes the character blink.
void LetBlink(Object& skin) {
  Object* open = skin.Below("eyes");
  Object* closed = skin.Below("eyes_closed");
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

void CharacterCustomization::Customize(const Wish& wish) {
  wanted_ = wish.name;
  wantedTheme_ = wish.themeIndex;
  if (std::ranges::none_of(Customs, [&](const CustomControl& each) { return each.name == wish.name; }))
    MakeSlot(wish.name);
  for (const CustomControl& each : Customs) {
    AddressableCustomize& loader = *each.loader;
    if (each.name != wish.name) {
      if (!loader.model()) loader.UnLoadPrefab(true);  // the old character stays until the new one is loaded
      continue;
    }
    loader.object().SetActive(true);
    loader.SetEnabled(true);
    loader.ChangeSkin(
        wish.themeIndex,
        [this, at = &loader, wish](Object& skin) {
          if (wanted_ != wish.name) return;
          Arrived(*at, skin);
          if (wish.callback1) wish.callback1(skin);
        },
        wish.needAnim, wish.needOther,
        [wish](Object& animations) {
          if (AvatarAnimations* avatar = animations.Get<AvatarAnimations>()) {
            avatar->Target = wish.player;
            avatar->Init();
          }
          if (wish.callback2) wish.callback2(animations);
        },
        wish.queue);
    if (!wish.queue) Start(StandIn(wish, &loader));
  }
}

/// The files of a character's outfits are next to each other: courier, courier_1, courier_2.
void CharacterCustomization::MakeSlot(const std::string& name) {
  for (const auto& [type, row] : Characters::characterData()) {
    if (row.modelName != name && Text(type) != name) continue;
    std::vector<std::string> models{row.modelName};
    if (const auto* themes = CharacterThemes::TryGetCustomThemesForChar(type))
      for (std::size_t theme = 1; theme <= themes->size(); ++theme) models.push_back(row.modelName + "_" + Text(theme));
    Object& slot = MakeObject(name.substr(name.rfind('/') + 1), &object());
    AddressableCustomize& loader = slot.Add<AddressableCustomize>([&](AddressableCustomize& made) {
      made.assetKeyArray = models;
      made.assetAnimationKey = animations;
    });
    Customs.push_back({name, &loader});
    return;
  }
}

void CharacterCustomization::Arrived(AddressableCustomize& loader, Object& skin) {
  for (const CustomControl& each : Customs) {
    if (each.loader == &loader || each.name == wanted_) continue;
    if (AvatarAnimations* avatar = each.loader->GetBelow<AvatarAnimations>(true))
      avatar->StopIdleAnimations();  // also removes his clips from the figure
    each.loader->UnLoadPrefab(true);
  }
  aCharacter->Wear(skin);
  skin.SetLayerBelow(object().layer);
  LetBlink(skin);
}

/// If an outfit can't be loaded, this shows the character's first outfit. If that can't be loaded either, it shows the
/// first character. Otherwise the figure might be invisible for a whole run, or still look like the old character.
Routine CharacterCustomization::StandIn(Wish wish, Ref<AddressableCustomize> loader) {
  co_await Until([&] { return !loader || !loader->isLoading(); });
  const bool isWanted = wanted_ == wish.name && wantedTheme_ == wish.themeIndex;
  const std::string& first = Characters::characterData().at(CharacterType::courier).modelName;
  if (!isWanted || !loader || loader->selectAssetIndex() == wish.themeIndex ||
      (wish.themeIndex == 0 && wish.name == first))
    co_return;
  LogWarning(wish.name + " can't be shown in outfit " + std::to_string(wish.themeIndex), this);
  if (wish.themeIndex == 0) wish.name = first;
  wish.themeIndex = 0;
  Customize(wish);
}

void CharacterCustomization::UnloadAll() {
  for (const CustomControl& each : Customs) each.loader->UnLoadPrefab(true);
}

}  // namespace play
