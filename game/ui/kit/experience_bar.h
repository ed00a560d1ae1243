#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/progression/levels/experience.h"

namespace play {

class Bar;
class Label;
class WidgetTween;

/// The player's level and how far it is to the next one: kit/ExperienceBar. At the top level it is full.
class ExperienceBar : public Component {
 public:
  COMPONENT(ExperienceBar, levelLabel, expLabel, expSlider, swell, prefix, atTop)
  Ref<Label> levelLabel;
  OptionalRef<Label> expLabel;  // 39/224
  Ref<Bar> expSlider;
  OptionalRef<WidgetTween> swell;  // plays when a count reaches another level
  std::string prefix;              // before the level's number
  std::string atTop;               // in place of the points at the top level; empty: the points

  void Show(Experience experience);
  /// One step of a count: CountTo(points, seconds, [=](int n) { bar->Count(before.Plus(n)); })
  void Count(Experience experience);

 private:
  int level_ = 0;  // on show
};

}  // namespace play
