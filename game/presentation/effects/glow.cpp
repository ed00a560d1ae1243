/*
 * Shows and hides a glow by scaling its object in x and z and switching its renderer. SetVisible
 * sets the full width at once or starts a tween that narrows it. Both go through SetWidth, which
 * scales from the size stored in Created, so repeated calls don't add up.
 */
#include "game/presentation/effects/glow.h"

#include "engine/core/fields.h"
#include "engine/core/my_tween.h"
#include "engine/draw/renderer.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/effects/device_info.h"

namespace play {

DEFINE(Glow)

namespace {

// Looks only at the names of the parent and grandparent, and case matters: "coin_1" matches,
// "Coin" does not.
bool IsOfCoin(const Object& glow) {
  const Object* above = glow.parent();
  for (int level = 0; above && level < 2; ++level, above = above->parent())
    if (above->name.find("coin") != std::string::npos) return true;
  return false;
}

}  // namespace

/// There are many coins, so they don't glow on weak devices.
void Glow::Created() {
  initialScale_ = object().localScale();
  const bool never = DeviceInfo::Instance().performanceLevel == PerformanceLevel::Low && IsOfCoin(object());
  // The children are copied first, because Destroy may change the list being walked.
  if (never)
    for (Object* child : std::vector(object().children().begin(), object().children().end())) Destroy(child);
  if (!meshRenderer) meshRenderer = GetBelow<Renderer>(true);
  if (!anim) anim = GetBelow<ClipPlayer>(true);
  if (!never || !meshRenderer) return;
  Destroy(meshRenderer.get());
  meshRenderer = nullptr;
  SetEnabled(false);
}

void Glow::SetVisible(bool visible) {
  if (anim && visible) anim->Play();
  else if (anim) anim->Stop();
  // A second hide lets a running narrowing finish instead of starting it again at full width.
  if (!meshRenderer || (!visible && narrowing_.Running())) return;
  Stop(narrowing_);
  if (!visible && meshRenderer->Running())
    narrowing_ = Start(myTween::To(0.12f, 1, 0, [this](float width) { SetWidth(width); }));
  else SetWidth(visible ? 1 : 0);
}

void Glow::SetWidth(float width) {
  object().SetLocalScale(initialScale_ * glm::vec3(width, 1, width));
  meshRenderer->SetEnabled(width > 0);
  SetEnabled(width > 0);
}

}  // namespace play
