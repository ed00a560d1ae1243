/*
 * Shows a level with its points as text and as a bar. AdvanceTo compares the new level with the
 * shown one before Show overwrites it, so `swell` plays once per step that raises the level.
 */
#include "game/ui/kit/experience_bar.h"

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "engine/widgets/widget_tween.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(ExperienceBar)

void ExperienceBar::Show(Experience experience) {
  level_ = experience.level;
  const int needed = experience.needed();
  // At the top level the points count as complete, so the bar's value is 1.
  const int points = level_ >= Experience::topLevel ? needed : experience.points;
  levelLabel->SetText(prefix + ToString(level_));
  const bool showsAtTop = level_ >= Experience::topLevel && !atTop.empty();
  if (expLabel) expLabel->SetText(showsAtTop ? atTop : AmountText(points) + "/" + AmountText(needed));
  expSlider->SetValue(static_cast<float>(points) / static_cast<float>(needed));
}

void ExperienceBar::AdvanceTo(Experience experience) {
  // level_ is 0 until the first Show, so call Show before counting up, or the first step swells
  // too.
  if (swell && experience.level > level_) {
    swell->ToStart();
    swell->PlayForward();
  }
  Show(experience);
}

}  // namespace play
