#include "engine/core/fields.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_popup.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// The greeting of a new season, shown once on top of the pass: "NewSeasonPopup". However it is closed, the pass then
/// scrolls through all its tiers.
class NewSeasonPopup : public UIBaseScreen {
 public:
  COMPONENT(NewSeasonPopup)

  void Hide() override {
    auto* pass = UIScreenController::Instance().GetScreen<BattlePassPopup>("BattlePassPopup");
    if (pass && *GameStats::inBattlePassPop && GameStats::BattlePassNewSeaon()) {
      GameStats::SetBattlePassNewSeaon(false);
      pass->SetPosLerpFirst();
    }
    UIBaseScreen::Hide();
  }
};
DEFINE(NewSeasonPopup)

}  // namespace play
