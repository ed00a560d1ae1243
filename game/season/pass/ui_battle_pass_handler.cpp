#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/modes/scoring/scoring_challenge_data.h"
#include "game/season/pass/battle_pass_popup.h"
#include "game/ui/kit/badge.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/i_foot_handler.h"

namespace play {

/// The footer of the season's pass and the scoring challenge: a tab for each, and a button that closes them.
class UIBattlePassHandler : public IFootHandler {
 public:
  COMPONENT(UIBattlePassHandler, passTab, scoringTab, tipgo)
  ACTIONS(UIBattlePassHandler, OnClickClose, OpenPass, OpenScoring)
  Ref<Object> passTab, scoringTab;
  Ref<Badge> tipgo;

  /// `selected`: 1 for the pass, 2 for the challenge.
  void OnButtonClick(int selected) override {
    if (selected != 1 && selected != 2) return LogInfo("No button was selected in the footer?", this);
    for (int number = 0; const Ref<Object>& tab : {passTab, scoringTab}) {
      const bool chosen = ++number == selected;
      tab->Child("chosen")->SetActive(chosen);
      tab->Get<TouchArea>()->SetEnabled(!chosen);
    }
  }

  void OnClickClose() {
    if (auto* pass = object().GetAbove<BattlePassPopup>(true)) pass->CloseByPlayer();
    else owner().Close();
  }
  void OpenPass() { SwitchTo("BattlePassPopup"); }
  void OpenScoring() { SwitchTo("ScoringChallengePopup"); }

  /// The challenge's prize is collected in a popup on top. When that popup closes, the mark for news may have to go.
  void Created() override { owner().focusGained.Add(this, &UIBattlePassHandler::ShowNews); }
  void Enabled() override { ShowNews(); }

 private:
  void ShowNews() { tipgo->Show(ScoringChallengeData::HasNews()); }
  UIBaseScreen& owner() const { return *object().GetAbove<UIBaseScreen>(true); }
  /// Opens the new popup on top of the old one, and then closes the old one. Both are full pages, and the menu must not
  /// show between them.
  void SwitchTo(const char* popup) const {
    UIScreenController::Instance().PushPopup(popup);
    owner().Close();
  }
};
DEFINE(UIBattlePassHandler)

}  // namespace play
