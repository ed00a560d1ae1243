/*
 * Passes the screen's Show and Hide on to the challenge's content, which does the real work, and
 * leads to the missions. The content can also be switched off alone, while the screen stays open.
 */
#include "engine/core/fields.h"
#include "game/modes/scoring/scoring_challenge_popup.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/task_and_achievement_popup.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

/// "ScoringChallengePopup" shows the scoring challenge between the purse and the footer that it shares with the
/// season's pass.
class ScoringChallengeScreen : public UIBaseScreen {
 public:
  COMPONENT(ScoringChallengeScreen, scoringChallengePopup)
  ACTIONS(ScoringChallengeScreen, OnMissionClick, after)
  Ref<ScoringChallengePopup> scoringChallengePopup;

  void Init() override {
    UIBaseScreen::Init();
    if (CoinBoxSizer* purse = InitializeCoinbox(true, true, true, true)) {
      purse->coinAdd->SetActive(false);
      purse->keyAdd->SetActive(false);
    }
  }

  void Show() override {
    UIBaseScreen::Show();
    // after() may have switched the content off during an earlier visit, so it is switched on
    // before it is filled.
    scoringChallengePopup->object().SetActive(true);
    scoringChallengePopup->Show();
    AdStrategy::CloseBanner();
  }

  void Hide() override {
    UIBaseScreen::Hide();
    scoringChallengePopup->Hide();
  }

  void OnMissionClick() {
    Close();
    *TaskAndAchievementPopup::IsTask = true;
    // IsTask is static and is set before the push, so the popup finds it when it opens.
    UIScreenController::Instance().PushPopup("Task_popup");
  }

  /// Hides the challenge, but not the screen.
  void after() {
    PlayerInfo::istodayClickChallengeActive.Set(1);
    scoringChallengePopup->object().SetActive(false);
    // The screen's own Hide will call this again, which changes nothing, because it just clears
    // two flags.
    scoringChallengePopup->Hide();
  }
};
DEFINE(ScoringChallengeScreen)

}  // namespace play
