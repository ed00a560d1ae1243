#include "engine/core/fields.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/run/game.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// "HelmetPopup": explains boards and offers more of them. It pauses the run, which IngameScreen continues when the
/// popup has closed.
class HelmetPopup : public UIBaseScreen {
 public:
  COMPONENT(HelmetPopup, tweenScale)
  Ref<WidgetTween> tweenScale;  // makes the line with the stock swell when the stock changes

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
