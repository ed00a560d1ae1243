/*
 * Gives coins or keys, split at 0.5 of a random number, after a watched video. The tap's request
 * goes through CheckRewardVideo, which drops it if there is nothing to show. Success and failure
 * both end in a refresh of the button.
 */
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/shop/videos/check_reward_video.h"

namespace play {

/// The shop's free parcel: coins or keys at random, for each video.
class RestorePurchaseHelper : public Component {
 public:
  COMPONENT(RestorePurchaseHelper, video)
  ACTIONS(RestorePurchaseHelper, OnFreeRewardClick)
  Ref<CheckRewardVideo> video;

  void Enabled() override { RefreshUI(); }

  void OnFreeRewardClick() {
    video->Watch({.owner = this,
                  .rewardId = 1,
                  .allowInterstitial = true,
                  .onWatched = [this] { Pay(); },
                  .onFailed = [this] { RefreshUI(); }});
  }

 private:
  void Pay() {
    FreeRewardManager::SetFreeViewReward(random.Unit() < 0.5f ? RewardType::coins : RewardType::keys, "restore", "");
    RefreshUI();
  }

  void RefreshUI() {
    // A callback that comes while the component isn't running changes nothing; Enabled refreshes
    // the button later.
    if (Running()) video->RefreshvideoBtn();
  }
};
DEFINE(RestorePurchaseHelper)

}  // namespace play
