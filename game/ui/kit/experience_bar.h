#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/progression/levels/experience.h"

namespace play {

class Bar;
class Label;
class WidgetTween;

/// The player's level, and the progress to the next one (template kit/ExperienceBar). At the top level, the bar is
/// full.
class ExperienceBar : public Component {
 public:
  COMPONENT(ExperienceBar, levelLabel, expLabel, expSlider, swell, prefix, atTop)
  Ref<Label> levelLabel;
  OptionalRef<Label> expLabel;  // such as 39/224
  Ref<Bar> expSlider;
  OptionalRef<WidgetTween> swell;  // plays when a count reaches the next level
  std::string prefix;              // before the level's number
  std::string atTop;               // shown instead of the points at the top level; empty: shows the points

  void Show(Experience experience);
  /// The same, but plays `swell` at a new level. To count up, call this for each step:
  /// CountTo(points, seconds, [=](int n) { bar->AdvanceTo(before.Plus(n)); })
  void AdvanceTo(Experience experience);

 private:
  int level_ = 0;  // the level that is shown
};

}  // namespace play
