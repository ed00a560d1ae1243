/*
 * Puts the shop's reward-video button through its search for an advertisement and checks when it
 * can be pressed and what a tap leads to, with scripted answers from the network and the
 * advertising SDK.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/fields.h"
#include "engine/device/system_info.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/shop/videos/check_reward_video.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

using enum RewardVideoState;

TEST(CheckRewardVideo, LooksForAVideoAndThenTakesWhatThereIs) {
  const struct {
    const char* what;
    bool network, video, full;
    bool atOnce;           // the button can be pressed at first
    RewardVideoState tap;  // what a tap leads to after the search
  } cases[] = {
      {"a video", true, true, false, true, Hasvideo},
      {"another advertisement", true, false, true, false, HasFullAD},
      {"nothing", true, false, false, false, None},
      {"no network", false, true, true, false, None},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    RunScreens run;
    systemInfo->network = each.network;
    run.sdk.answers["hasRewardAd"] = each.video;
    run.sdk.answers["hasFull custom"] = each.full;
    CheckRewardVideo& button =
        *Copy(*Load<Template>("kit/VideoOffer")->root, &run.screens.object()).Get<CheckRewardVideo>();
    button.RefreshvideoBtn();
    EXPECT_EQ(button.btn_collider->enabled(), each.atOnce);
    // The search is over within 5.1 s. It switches the button on even if nothing was found, so the
    // network alone decides here: in the last case both kinds of advertisement are on offer and
    // the button still stays off.
    run.Seconds(5.1);
    EXPECT_EQ(button.btn_collider->enabled(), each.network) << "after the search";
    EXPECT_EQ(button.ClickCheckVideoState(), each.tap);
  }
}

}  // namespace
}  // namespace play
