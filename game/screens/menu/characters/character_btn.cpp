/*
 * Opens the character screen from the menu and, during a season, steers the player to a promoted
 * character that is still lacking. The list from Promoted decides both the mark and the
 * destination. The choice travels through CharacterScreen::bondtype, so it is stored before the
 * screen is pushed. The mark is recomputed when the button is enabled and whenever a popup closes.
 */
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/characters/character_screen.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/startup/global_init.h"
#include "game/ui/kit/badge.h"
#include "game/ui/screen_change.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// The menu's button to the characters. Once a day during a season, a mark appears on it, and it leads to a promoted
/// character that the player doesn't own yet.
class CharacterBtn : public Component {
 public:
  COMPONENT(CharacterBtn, tip)
  Ref<Badge> tip;

  void Enabled() override {
    UIScreenController::Instance().OnPopupClosed.Add(this, &CharacterBtn::OnPopupClosed);
    Refresh();
  }
  void Disabled() override { UIScreenController::Instance().OnPopupClosed.Remove(this, &CharacterBtn::OnPopupClosed); }

  void Clicked() override {
    TutorialController::DoActionIfInTheseSetp({TutorialStep::EndTutorial}, [] {
      OrvelApp::Statistics3(StatisticsEventOne::tutorial, "tutorial_action,clickcharacters");
    });
    AdStrategy::changeScreenTime(changescreen::CharacterScreen);
    // With an empty list bondtype stays untouched, and the screen opens as it would without a
    // promotion.
    if (const std::vector<CharacterType> promoted = Promoted(); !promoted.empty()) {
      *CharacterScreen::bondtype = random.OneOf(promoted);
      // Uses up the promotion: Promoted returns nothing until this value is 0 again.
      BattlePassManager::gotoBPcharacter.Set(1);
    }
    ScreenChange::Apply(*this, ScreenChangeType::PushScreen, "CharacterScreen");
    ScreenChange::ReportClick("roles");
  }

 private:
  static std::vector<CharacterType> Promoted() {
    const PlayerInfo& player = PlayerInfo::Instance();
    // Covers the steps after Begin, up to and including FirstTaskComplete; Begin itself lies
    // outside the range.
    const bool beginner =
        player.tutorialStep() > TutorialStep::Begin && player.tutorialStep() <= TutorialStep::FirstTaskComplete;
    if (beginner || !BattlePassManager::Instance().IsInBattlePass() || BattlePassManager::gotoBPcharacter() != 0)
      return {};
    std::vector<CharacterType> lacking;
    // Keeps only characters from the promoted list that are not yet complete, so owning all of
    // them also removes the mark.
    for (const CharacterType type : GlobalInit::CharBtuGotype)
      if (!player.IsCollectionComplete(type)) lacking.push_back(type);
    return lacking;
  }

  void OnPopupClosed(const std::string&) { Refresh(); }
  void Refresh() { tip->Show(!Promoted().empty()); }
};
DEFINE(CharacterBtn)

}  // namespace play
