/*
 * Makes a second sprite follow the one on this object: same image, own colour, shifted by an
 * offset and one depth lower. UpdateNow copies all this at the start and, if updateDynamically is
 * set, in each late step. The shadow's object is switched on and off with this component.
 */
#include "game/reserve/ui_sprite_shadow_helper.h"

#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/widgets/sprite.h"

namespace play {

DEFINE(UISpriteShadowHelper)

void UISpriteShadowHelper::Created() {
  // A sprite that was its own shadow would take the shadow's colour and lower its own depth at
  // each update. Without a shadow, the other methods do nothing.
  if (shadow && shadow.get() == Get<Sprite>()) {
    LogError("front and shadow label are the same!", this);
    shadow = nullptr;
  }
  if (shadow) shadow->object().name = object().name + "Shadow";
}

void UISpriteShadowHelper::Enabled() {
  if (shadow) shadow->object().SetActive(true);
}

void UISpriteShadowHelper::Disabled() {
  if (shadow) shadow->object().SetActive(false);
}

void UISpriteShadowHelper::LateStep() {
  if (updateDynamically) UpdateNow();
}

void UISpriteShadowHelper::UpdateNow() {
  Sprite* front = Get<Sprite>();
  if (!shadow || !front) return;
  front->color = frontColor;
  shadow->color = shadowColor;
  shadow->sprite = front->sprite;
  shadow->depth = front->depth - 1;
  // Adds the offset in local coordinates, which fits only if both objects have the same parent.
  shadow->object().SetLocalPosition(object().localPosition() + shadowOffset);
}

}  // namespace play
