#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/progression/levels/experience.h"
#include "game/progression/levels/level_exp_manager.h"
#include "game/ui/kit/amount_text.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Tells what the player's level is good for: "NewLevelVersionTip". It shows what a level needs, not what he has of it.
class NewLevelVersionTip : public UIBaseScreen {
 public:
  COMPONENT(NewLevelVersionTip, levelLabel, expLabel, expSlider, scoreMultiple)
  Ref<Label> levelLabel, expLabel;
  Ref<Bar> expSlider;
  Ref<Label> scoreMultiple;

  void Show() override {
    UIBaseScreen::Show();
    const int level = PlayerInfo::Instance().amountOfLevel();
    levelLabel->SetText("LV. " + Text(level));
    const bool isTop = level >= Experience::topLevel;
    expLabel->SetText(isTop ? "Max" : "0/" + AmountText(Truncate(LevelExpManager::GetNeededExp(level))));
    expSlider->SetValue(isTop ? 1 : 0);
    scoreMultiple->SetText(FactorText(level));
  }
};
DEFINE(NewLevelVersionTip)

}  // namespace play
