/*
 * Offers keys for watching a video, and shows its child only while a reward ad is available. This
 * isn't checked in every frame, but when the button is enabled, when its screen gains focus and
 * after a payment.
 */
#include "game/progression/rewards/free_reward_button.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/widgets/text/label.h"
#include "game/platform/tavro_sdk.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/shop/ads/ad_requests.h"
#include "game/ui/ui_base_screen.h"

namespace play {

DEFINE(FreeRewardButton)

void FreeRewardButton::Created() {
  if (UIBaseScreen* screen = GetAbove<UIBaseScreen>(true)) screen->focusGained.Add(this, &FreeRewardButton::RefreshUI);
}

void FreeRewardButton::Enabled() {
  if (tipLbl) tipLbl->SetKey("UI_SCREEN_SHOP_FREE_GEMS");
  RefreshUI();
}

void FreeRewardButton::RefreshUI() { child->SetActive(TavroSdk::Instance().HasRewardAd()); }

void FreeRewardButton::OnClick() {
  // The payment waits for onWatched, so a tap alone earns nothing.
  AdRequests::Watch({.owner = this, .rewardId = 2, .onWatched = [this] { Pay(); }});
}

void FreeRewardButton::Pay() {
  FreeRewardManager::SetFreeViewReward(RewardType::keys, "restore", "get_gems_role_free_gems");
  // Watching may have used up the available ad, so the button is checked again.
  RefreshUI();
}

}  // namespace play
