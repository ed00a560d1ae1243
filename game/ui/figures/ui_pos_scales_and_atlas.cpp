/*
 * Picks the layout values from the loaded scenes, or built-in defaults when there are none, and
 * scales finger offsets to world space.
 */
#include "game/ui/figures/ui_pos_scales_and_atlas.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "engine/widgets/root.h"

namespace play {

DEFINE(UIPosScalesAndAtlas)

glm::vec3 FingerPose::OffsetOn(const Object& screen) const {
  const Root* root = Root::Of(screen);
  // The screen's full height maps to 2 world units, so at height 1000 an offset of 100 becomes
  // 0.2.
  return offset * (2.0f / static_cast<float>(root ? root->height() : Root::designHeight));
}

const UIPosScalesAndAtlas& UIPosScalesAndAtlas::Instance() {
  static const UIPosScalesAndAtlas defaults;
  const UIPosScalesAndAtlas* instance = TheOneIfAny<UIPosScalesAndAtlas>();
  return instance ? *instance : defaults;
}

}  // namespace play
