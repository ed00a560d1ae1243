/*
 * Poses a figure while the component is enabled and switches its outfits. Enabled adds the clip to
 * the ClipPlayer above and freezes it there, and Disabled takes the clip out again.
 */
#include "game/reserve/customize_control.h"

#include "engine/core/fields.h"
#include "engine/draw/skin_renderer.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/models/freeze.h"
#include "game/presentation/runner/avatar_eye_animation.h"

namespace play {

DEFINE(CustomizeControl)

void CustomizeControl::Enabled() {
  ClipPlayer* figure = GetAbove<ClipPlayer>(true);
  if (!animClip || !figure) return;
  figure->Add(animClip);
  figure->clip = animClip;
  // Frame 15 of 60 gives 0.25. Without a total, the pose is the clip's start, which avoids a
  // division by zero.
  const float normalizedTime = totalFrame > 0 ? static_cast<float>(frame) / static_cast<float>(totalFrame) : 0;
  Freeze(figure, animClip->name, normalizedTime);
  // The extra objects use clips named after the figure's clip: "sit" goes with "sit_other".
  for (ClipPlayer* other : {animOther.get(), animOther1.get()})
    Freeze(other, animClip->name + "_other", normalizedTime);
}

void CustomizeControl::Disabled() {
  if (ClipPlayer* figure = GetAbove<ClipPlayer>(true); figure && animClip) figure->Remove(animClip->name);
}

void CustomizeControl::ChangeSkin(int CustomIndx) {
  if (Skins.empty()) return;
  // An index outside the list, such as -1, hides all outfits and leaves the body's colours as they
  // were.
  for (std::size_t i = 0; i < Skins.size(); ++i) Skins[i]->object().SetActive(static_cast<int>(i) == CustomIndx);
  if (body && CustomIndx >= 0 && CustomIndx < static_cast<int>(Skins.size())) {
    const Asset<Material> colors = Skins[static_cast<std::size_t>(CustomIndx)]->material();
    body->materials = {colors};
    if (AvatarEyeAnimation* eyes = GetBelow<AvatarEyeAnimation>(true)) eyes->ChangeMat(colors);
  }
  if (animOther) animOther->object().SetActive(CustomIndx == 0);
  if (animOther1) animOther1->object().SetActive(CustomIndx != 0);
}

}  // namespace play
