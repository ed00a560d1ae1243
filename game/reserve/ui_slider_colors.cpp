/*
 * Tints a sprite in each late step with a blend of the two listed colours that are nearest to the
 * fill level.
 */
#include "game/reserve/ui_slider_colors.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/widgets/controls/bar.h"

namespace play {

DEFINE(UISliderColors)

void UISliderColors::LateStep() {
  const Bar* bar = Get<Bar>();
  const Sprite* filled = Get<Sprite>();
  if (!sprite || colors.empty() || (!bar && !filled)) return;
  const std::size_t last = colors.size() - 1;
  // With three colours, a level of 0.75 gives position 1.5, half-way between the second and the
  // third. At level 1, `below` is already the last index, so its neighbour is limited to `last`
  // too.
  const float position = std::clamp(bar ? bar->value : filled->fillAmount, 0.0f, 1.0f) * static_cast<float>(last);
  const auto below = static_cast<std::size_t>(position);
  const glm::vec3 color = Lerp(colors[below], colors[std::min(below + 1, last)], position - static_cast<float>(below));
  sprite->color = {color, sprite->color.a};
}

}  // namespace play
