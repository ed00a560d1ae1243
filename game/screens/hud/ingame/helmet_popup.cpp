#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Explains the board and offers more of them: "HelmetPopup". It pauses a run, which IngameScreen lets go on when it
/// has the focus again.
class HelmetPopup : public UIBaseScreen {
 public:
  COMPONENT(HelmetPopup, tweenScale)
  Ref<WidgetTween> tweenScale;  // the line with the stock swells when that changes

  void Init() override {
    UIBaseScreen::Init();
    PlayerInfo::Instance().onPowerupAmountChanged.Add(this, &HelmetPopup::Swell);
  }

  void Show() override {
    UIBaseScreen::Show();
    tweenScale->ToEnd();
    Game* game = Game::Instance();
    if (!game || !game->IsInGame()) return;
    game->TriggerPause(true);
    TasksManager::Instance().ReportLane();
  }

 private:
  void Swell() {
    tweenScale->ToStart();
    tweenScale->PlayForward();
  }
};
DEFINE(HelmetPopup)

}  // namespace play
