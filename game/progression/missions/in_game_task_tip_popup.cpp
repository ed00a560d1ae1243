#include <utility>
#include <vector>

#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "game/platform/tavro_sdk.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/task_row.h"
#include "game/run/game.h"
#include "game/screens/hud/ingame/ingame_screen.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Shows the three missions while the camera swings in behind the runner: "InGameTaskPopup". It takes no touches, and
/// goes by game time as the intro does.
class InGameTaskTipPopup : public UIBaseScreen {
 public:
  COMPONENT(InGameTaskTipPopup, animation, task)
  Ref<ClipPlayer> animation;
  std::vector<Ref<TaskRow>> task;

  void Init() override {
    UIBaseScreen::Init();
    if (Game* game = Game::Instance()) game->OnGameStarted.Add(this, &InGameTaskTipPopup::MakeWay);
  }

  void Show() override {
    UIBaseScreen::Show();
    const std::vector<TaskRow::TaskInfo> missions = TasksManager::Instance().GetTaskInfo();
    for (std::size_t row = 0; row < task.size(); ++row) task[row]->Show(missions.at(row));
    Start(PlayAnimationAndShowInGameUI());
  }

  /// However it is closed, the run's display no longer waits for it and gets its banner back.
  void Hide() override {
    UIBaseScreen::Hide();
    Game* game = Game::Instance();
    if (game && std::exchange(game->canshowTaskTip, false) && !PlayerInfo::Instance().hasRemoveAd())
      AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
  }

 private:
  Routine PlayAnimationAndShowInGameUI() {
    animation->Stop();
    animation->Play();
    animation->Sample();
    co_await Seconds(animation->clip->length);
    MakeWay();
  }

  /// At the end of its clip, or when running begins before that.
  void MakeWay() {
    if (!isActive()) return;
    Close();
    if (IngameScreen* display = IngameScreen::Instance()) display->OnGameStarted();
  }
};
DEFINE(InGameTaskTipPopup)

}  // namespace play
