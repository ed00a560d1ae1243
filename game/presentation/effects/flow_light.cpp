/*
 * Moves a band of light by writing its offset into a material at each update. A sweep runs from
 * PlayOnceAgain until offset_ reaches mUvXMax; then the band is switched off and a delayed call to
 * PlayOnceAgain starts the next. Widgets update before they draw, meshes in Step.
 * FlowLightForSprite moves nothing: it writes the sprite's place on the atlas page once, when it
 * starts.
 */
#include "game/presentation/effects/flow_light.h"

#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/weak_callback.h"
#include "engine/draw/renderer.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite.h"
#include "game/presentation/effects/shaders.h"

namespace play {

DEFINE(FlowLight)
DEFINE(EffectFlowLightForTex)
DEFINE(EffectFlowLoightForMesh)
DEFINE(FlowLightForSprite)

void FlowLight::PlayOnceAgain() {
  offset_ = 0;
  isPlaying_ = true;
}

void FlowLight::UpdateMaterial(Material& material) {
  const Shaders& values = Shaders::Instance();
  if (isPlaying_) {
    // mUvSpeed counts per 1/60 s, so 0.02 moves 1.2 a second and a sweep of 0.9 takes 0.75 s at
    // any frame rate.
    offset_ += mUvSpeed * 60 * clock.realFrameTime;
    material.SetNumber(values.FlowLightOffset, offset_ + mUvStart);
    if (offset_ >= mUvXMax) {
      isPlaying_ = false;
      DelayInvoke::delayDo(WeakCallback(this, &FlowLight::PlayOnceAgain), mTimeInterval);
    }
  }
  material.SetNumber(values.IsOpenFlowLight, isPlaying_ ? 1.0f : 0.0f);
}

void EffectFlowLightForTex::Created() {
  Widget* widget = Get<Picture>();
  if (!widget) widget = Get<Sprite>();
  if (!widget || !mCurMaterial) return LogError("it needs a Picture or a Sprite beside it, and a material", this);
  // A Sprite gets its own copy, so the atlas values that FlowLightForSprite writes don't reach
  // other sprites with mCurMaterial.
  widget->material = Get<Picture>() ? mCurMaterial : mCurMaterial->Copy();
  widget->beforeDraw.Add(this, &EffectFlowLightForTex::UpdateMaterial);
  PlayOnceAgain();
}

void EffectFlowLoightForMesh::Created() {
  if (render && mCurMaterial) render->materials = {mCurMaterial->Copy()};
  PlayOnceAgain();
}
void EffectFlowLoightForMesh::Step() {
  if (render && render->material()) UpdateMaterial(*render->material());
}

void FlowLightForSprite::Started() {
  const Sprite* sprite = Get<Sprite>();
  const SpriteInfo* info = sprite ? sprite->info() : nullptr;
  if (!info || !sprite->material) return;
  const glm::vec4 area = info->pageArea;  // y is counted from the top
  const glm::vec2 page = info->pageSize();
  const Shaders& values = Shaders::Instance();
  Material& material = *sprite->material;
  material.SetNumber(values.WidthRate, area.z / page.x);
  material.SetNumber(values.HeightRate, area.w / page.y);
  material.SetNumber(values.OffsetXRate, area.x / page.x);
  // This value counts from the bottom: on a page 1000 high, an area at y 100 with height 200 gives
  // 0.7.
  material.SetNumber(values.OffsetYRate, (page.y - area.y - area.w) / page.y);
  material.SetTexture(values.MainTex, info->texture());

  static const int proportion = ShaderValueId("_Proportion"), middle = ShaderValueId("_StretchedMiddle");
  const glm::vec2 margins(info->margins.x + info->margins.z, info->margins.y + info->margins.w);
  const glm::vec2 shown = glm::vec2(sprite->width(), sprite->height()) - margins;
  material.SetNumber(proportion, shown.x / shown.y);
  if (!info->sliced()) return;
  // With size 100, margins 5 and 5, borders 20 and 20 and 180 shown, drawn is 90. The middle then
  // runs from 15/90 to 75/90, and 1 - 90/180 = 0.5 is the share of the shown width that stretching
  // adds.
  const float drawn = info->size.x - margins.x;
  material.SetVector(middle, {(info->borders.x - info->margins.x) / drawn,
                              1 - (info->borders.z - info->margins.z) / drawn, 1 - drawn / shown.x, 0});
}

}  // namespace play
