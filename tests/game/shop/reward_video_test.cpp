#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/fields.h"
#include "engine/device/facts.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/shop/videos/check_reward_video.h"
#include "game/shop/videos/video_loading_popup.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

using enum RewardVideoState;

TEST(CheckRewardVideo, LooksForAVideoAndThenTakesWhatThereIs) {
  const struct {
    const char* what;
    bool network, video, full;
    bool atOnce;           // it can be pressed at first
    RewardVideoState tap;  // what that leads to in the end
  } cases[] = {
      {"a video", true, true, false, true, Hasvideo},
      {"another advertisement", true, false, true, false, HasFullAD},
      {"nothing", true, false, false, false, None},
      {"no network", false, true, true, false, None},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    RunScreens run;
    facts->network = each.network;
    run.sdk.answers["hasRewardAd"] = each.video;
    run.sdk.answers["hasFull custom"] = each.full;
    CheckRewardVideo& button =
        *Copy(*Load<Template>("kit/VideoOffer")->root, &run.screens.object()).Get<CheckRewardVideo>();
    button.RefreshvideoBtn();
    EXPECT_EQ(button.btn_collider->enabled(), each.atOnce);
    run.Seconds(5.1);
    EXPECT_EQ(button.btn_collider->enabled(), each.network) << "after the search";
    EXPECT_EQ(button.ClickCheckVideoState(), each.tap);
    EXPECT_EQ(button.clickVideoBtn, each.tap == HasFullAD);
  }
}

TEST(VideoLoadingPopup, MakesWayHoweverTheVideoEnds) {
  for (const char* message :
       {"onReceiveReward 0|21|custom", "onReceiveReward 1|21|custom", "onVideoAdClosed custom", ""}) {
    SCOPED_TRACE(message);
    RunScreens run;
    CheckRewardVideo::ShowVideoByloading(21, "coinsdouble", "gameoverscreen");
    run.Seconds(1.1);
    EXPECT_EQ(run.sdk.calls.back(), "showRewardAd 21");
    EXPECT_TRUE(run.game().closePopupOnAdEvent);
    const std::string_view words(message);
    if (!words.empty())
      run.sdk.Send(std::string(words.substr(0, words.find(' '))), std::string(words.substr(words.find(' ') + 1)));
    run.Seconds(words.empty() ? 30 : 0.5);
    EXPECT_TRUE(run.screens.IsNoPop());
    EXPECT_FALSE(run.game().closePopupOnAdEvent);
  }
}

}  // namespace
}  // namespace play
