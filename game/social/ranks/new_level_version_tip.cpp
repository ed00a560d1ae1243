/*
 * Fills the popup on each opening from a single snapshot of the player's experience, so level,
 * points and bar agree with each other.
 */
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/progression/levels/experience.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "NewLevelVersionTip" shows the player's level and experience, and how the level multiplies the score.
class NewLevelVersionTip : public UIBaseScreen {
 public:
  COMPONENT(NewLevelVersionTip, levelLabel, expLabel, expSlider, scoreMultiple)
  Ref<Label> levelLabel, expLabel;
  Ref<Bar> expSlider;
  Ref<Label> scoreMultiple;

  void Show() override {
    UIBaseScreen::Show();
    const Experience now = Experience::OfPlayer();
    levelLabel->SetText("LV. " + ToString(now.level));
    // From the top level on, needed() isn't consulted: the label says "Max" and the bar is full.
    const bool isTop = now.level >= Experience::topLevel;
    expLabel->SetText(isTop ? "Max" : AmountText(now.points) + "/" + AmountText(now.needed()));
    // The casts keep the fraction: 50 of 200 points give 0.25, where integer division would give
    // 0.
    expSlider->SetValue(isTop ? 1 : static_cast<float>(now.points) / static_cast<float>(now.needed()));
    scoreMultiple->SetText(FactorText(now.level));
  }
};
DEFINE(NewLevelVersionTip)

}  // namespace play
