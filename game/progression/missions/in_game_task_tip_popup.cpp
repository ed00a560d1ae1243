#include <utility>
#include <vector>

#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/anchor.h"
#include "engine/widgets/panel.h"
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
  COMPONENT(InGameTaskTipPopup, animation, fromBelow, place, task)
  Ref<ClipPlayer> animation;
  Asset<Clip> fromBelow;
  Ref<Anchor> place;
  std::vector<Ref<TaskRow>> task;

  void Init() override {
    UIBaseScreen::Init();
    if (Game* game = Game::Instance()) game->OnGameStarted.Add(this, &InGameTaskTipPopup::MakeWay);
    const glm::vec2 screen = Get<Panel>()->viewSize();
    if (screen.y < longScreen * screen.x) HangAtTheBottom();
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
  static constexpr float longScreen = 1.9f;  // times as high as wide

  /// Above it would hide the runner's head in his only close-up.
  void HangAtTheBottom() {
    constexpr float height = 420, fromEdge = 24;
    place->side = Side::Bottom;
    place->offset.y = fromEdge + height;
    place->Place();
    animation->clip = fromBelow;
  }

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
