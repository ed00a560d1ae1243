/*
 * Switches between two states, ready to run and cooling down, and passes a started run on to
 * CrazyRunnerLoading. Refresh picks the state from CrazyRunner::IsReady, and runs on showing, on
 * regaining focus, and after keys or a video have ended the cool-down. The three click handlers
 * first let the special mode leave if it has ended, and then do nothing more.
 */
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/data/characters.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "game/modes/worlds/special_mode.h"
#include "game/platform/orvel_app.h"
#include "game/profile/timers.h"
#include "game/shop/purchases/price_tag.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/startup/global_init.h"
#include "game/ui/figures/ui_model_controller.h"
#include "game/ui/kit/countdown.h"

namespace play {

/// "CrazyRunnerPreparePopup" opens before each run of Rush hour. The player starts the run, or skips the cool-down for
/// keys or a video.
class CrazyRunnerPreparePopup : public UIBaseScreen {
 public:
  COMPONENT(CrazyRunnerPreparePopup, title, charname, time, price, normal, buy, freeViewGo)
  ACTIONS(CrazyRunnerPreparePopup, OnPlayClick, OnKeyClick, OnFreeViewClick, Refresh)
  Ref<Label> title, charname;
  Ref<Countdown> time;
  Ref<PriceTag> price;
  Ref<Object> normal, buy;  // one of these is shown: ready to run, cooling down
  Ref<CheckRewardVideo> freeViewGo;

  void Show() override {
    UIBaseScreen::Show();
    title->SetText(
        Format(Strings::Get(LanguageKey::EVENT_CRAZY_RUNNER_PREPARE_POPUP_TITLE), CrazyRunner::StageText(0)));
    charname->SetKey(ToString(Characters::characterData().at(GlobalInit::SuperRunCharReward).name));
    // The controller may not exist. The popup then opens without the model.
    if (UIModelController* models = UIModelController::Instance())
      models->ActivateLimitRoleModel(GlobalInit::SuperRunCharReward, 0);
    Refresh();
  }

  void Hide() override {
    if (UIModelController* models = UIModelController::Instance()) models->ClearTutorialPopup();
    UIBaseScreen::Hide();
  }
  void OnGainFocus() override {
    UIBaseScreen::OnGainFocus();
    Refresh();
  }

  void Refresh() {
    const bool ready = CrazyRunner::IsReady();
    normal->SetActive(ready);
    buy->SetActive(!ready);
    // The countdown, the price and the video button are brought up to date only while the
    // cool-down lasts.
    if (ready) return;
    time->RunUntil(CrazyRunner::timeCoolDown().NextFreeDTime());
    price->Show(Currency::Keys, CrazyRunner::skipPrice());
    freeViewGo->RefreshvideoBtn();
  }

  void OnPlayClick() {
    if (SpecialMode::Of(World::CrazyRunner).LeaveIfEnded()) return;
    // The click is logged only if the player comes from another world. InSpecialMode() then means
    // a special mode other than this one, hence "teamplay".
    if (CurrentWorld() != World::CrazyRunner)
      OrvelApp::Statistics3(StatisticsEventOne::interface_click,
                            InSpecialMode() ? "interface,teamplay" : "interface,crazyplay");
    CrazyRunnerLoading::GoTo(World::CrazyRunner);
  }

  void OnKeyClick() {
    if (SpecialMode::Of(World::CrazyRunner).LeaveIfEnded()) return;
    // IsReady comes first: if the cool-down has run out since the last Refresh, no keys are spent
    // and the popup just changes to ready. If paying fails, the popup stays as it is.
    if (CrazyRunner::IsReady() || CrazyRunner::SkipCoolDownForKeys()) Refresh();
  }

  void OnFreeViewClick() {
    if (SpecialMode::Of(World::CrazyRunner).LeaveIfEnded()) return;
    OrvelApp::Statistics3(StatisticsEventOne::data_video, "click,crazycd");
    freeViewGo->Watch(
        {.owner = this, .rewardId = 17, .allowInterstitial = true, .onWatched = [this] { EndCoolDown(); }});
  }

 private:
  void EndCoolDown() {
    // This must come before Refresh, which asks IsReady again to choose what to show.
    CrazyRunner::timeCoolDown().ForceCoolingDownOver();
    Refresh();
  }
};
DEFINE(CrazyRunnerPreparePopup)

}  // namespace play
