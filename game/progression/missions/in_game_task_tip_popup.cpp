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

/// The popup "InGameTaskPopup". It shows the three missions while the camera swings in behind the runner. It takes no
/// touches, and uses game time, like the intro.
class InGameTaskTipPopup : public UIBaseScreen {
 public:
  COMPONENT(InGameTaskTipPopup, animation, fromBelow, anchor, task)
  Ref<ClipPlayer> animation;
  Asset<Clip> fromBelow;
  Ref<Anchor> anchor;
  std::vector<Ref<TaskRow>> task;

  void Init() override {
    UIBaseScreen::Init();
    if (Game* game = Game::Instance()) game->OnGameStarted.Add(this, &InGameTaskTipPopup::Finish);
    above_ = {anchor->side, anchor->offset.y, animation->clip};
  }

  void Show() override {
    UIBaseScreen::Show();
    const std::vector<TaskRow::TaskInfo> missions = TasksManager::Instance().GetTaskInfo();
    for (std::size_t row = 0; row < task.size(); ++row) task[row]->Show(missions.at(row));
    PlaceCard();
    Start(PlayAnimationAndShowInGameUI());
  }

  /// However the popup is closed, the HUD then no longer waits for it, and the banner is shown again.
  void Hide() override {
    UIBaseScreen::Hide();
    Game* game = Game::Instance();
    if (game && std::exchange(game->canshowTaskTip, false) && !PlayerInfo::Instance().hasRemoveAd())
      AdStrategy::ShowBanner(TavroSdk::POS_BANNER_MIDDLE_TOP, "ingame", "ingame");
  }

 private:
  /// Where the card is, and the clip that moves the card there and away again.
  struct Placement {
    Side side = Side::Top;
    float offset = 0;
    Asset<Clip> clip;
  };

  /// The layout places the card above the runner. On a short screen it would cover the runner's head in the only
  /// close-up, so there it goes below the runner. The phone may have been unfolded since the card was last shown.
  void PlaceCard() {
    constexpr float longScreen = 1.9f;  // the height as a multiple of the width
    constexpr float height = 420, fromEdge = 24;
    const glm::vec2 screen = Get<Panel>()->viewSize();
    const Placement placement =
        screen.y < longScreen * screen.x ? Placement{Side::Bottom, fromEdge + height, fromBelow} : above_;
    anchor->side = placement.side;
    anchor->offset.y = placement.offset;
    anchor->Place();
    animation->clip = placement.clip;
  }

  Routine PlayAnimationAndShowInGameUI() {
    animation->Stop();
    animation->Play();
    animation->Sample();
    co_await Seconds(animation->clip->length);
    Finish();
  }

  /// Closes the popup at the end of its clip, or earlier if the runner starts to run before that.
  void Finish() {
    if (!isActive()) return;
    Close();
    if (IngameScreen* hud = IngameScreen::Instance()) hud->OnGameStarted();
  }

  Placement above_;
};
DEFINE(InGameTaskTipPopup)

}  // namespace play
