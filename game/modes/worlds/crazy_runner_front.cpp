#include "engine/core/fields.h"
#include "engine/device/back_key.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "game/modes/worlds/special_mode.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/startup/init_assets.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// "FrontUI_CrazyRunner" is the menu in the worlds of both special modes.
class CrazyRunnerFront : public UIBaseScreen {
 public:
  COMPONENT(CrazyRunnerFront, crazytop, teamtop, description)
  ACTIONS(CrazyRunnerFront, OnPlayClick, OnBackClick)
  Ref<Object> crazytop, teamtop;
  Ref<Label> description;

  void Show() override {
    UIBaseScreen::Show();
    if (InitAssets* atmosphere = InitAssets::Instance()) atmosphere->SetCharacterShadowLight(InitAssets::menuHeight);
    AdStrategy::CloseBanner();
    crazytop->SetActive(CurrentWorld() != World::TeamWork);
    teamtop->SetActive(CurrentWorld() == World::TeamWork);
    description->SetText(CrazyRunner::PrizeText());
    description->object().parent()->SetActive(!description->text.empty());
  }

  void Step() override {
    if (!isClosing() && UIScreenController::Instance().IsNoPop() && ConsumeBack()) OnBackClick();
  }

  /// In these worlds, whatever opens the menu opens this screen. So the player may be here while a runner still has to
  /// wait, while no run counts, or after the season.
  void OnPlayClick() {
    const SpecialMode& mode = SpecialMode::Of(CurrentWorld());
    if (!SpecialMode::IsOpen()) CrazyRunnerLoading::GoTo(CurrentWorld());
    else if (!mode.isReady() || !mode.runCounts()) mode.OpenBeforeRun();
    else CrazyRunner::StartGame();
  }

  void OnBackClick() { CrazyRunnerLoading::GoTo(World::Cities); }
};
DEFINE(CrazyRunnerFront)

}  // namespace play
