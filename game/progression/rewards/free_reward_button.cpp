#include "game/progression/rewards/free_reward_button.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/device/sdk.h"
#include "engine/widgets/text/label.h"
#include "game/platform/tavro_sdk.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/screens/hud/ingame/ui_slider_in_controller.h"
#include "game/shop/videos/video_loading_popup.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(FreeRewardButton)

namespace {

constexpr int rewardId = 2;  // of free keys, whoever has started the video

}  // namespace

void FreeRewardButton::Enabled() {
  if (tipLbl) tipLbl->SetKey("UI_SCREEN_SHOP_FREE_GEMS");
  sdk().message.Add(this, &FreeRewardButton::HearSdk);
  RefreshUI();
}

void FreeRewardButton::Disabled() { sdk().message.Remove(this, &FreeRewardButton::HearSdk); }

void FreeRewardButton::RefreshUI() { child->SetActive(TavroSdk::Instance().HasRewardAd()); }

void FreeRewardButton::OnClick() {
  UIScreenController& screens = UIScreenController::Instance();
  if (!GlobalInit::CheckNetwork()) return screens.PushPopup("NoNetworkPopup");
  if (!TavroSdk::Instance().HasRewardAd()) return UISliderInController::OnNoFreeViewPickedUp();
  *VideoLoadingPopup::video = {VideoLoadingPopup::rewarded, rewardId, "rolehelmet", "screen"};
  screens.PushPopup("VideoLoadingPopup");
}

void FreeRewardButton::HearSdk(std::string_view handler, std::string_view payload) {
  const std::vector<std::string> parts = Split(payload, '|');  // status, reward, tag
  const bool watched =
      handler == "onReceiveReward" && parts.size() > 1 && parts[0] == "0" && ParseInt(parts[1]) == rewardId;
  if (!watched) return;
  FreeRewardManager::SetFreeViewReward(RewardType::keys, "restore", "get_gems_role_free_gems");
  RefreshUI();
}

}  // namespace play
