/*
 * Checks how earned goods reach the display: the coin box that shows amounts and experience, and
 * the icons that fly there. The coin box either keeps its own count or follows the profile,
 * depending on its mode. The flights share a limited set of icons, yet have to call back even if
 * none was left for them.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "dev/stories/belongings.h"
#include "engine/core/clock.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/kit/experience_bar.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/widgets/coin_box_sizer.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

CoinBoxSizer& CoinBox(RunScreens& run, bool automatic) {
  return *run.screens.GetScreenFromCache("IngameUI")->InitializeCoinbox(true, true, true, automatic);
}

TEST(CoinBoxSizer, FollowsTheProfileOnlyInAutomaticMode) {
  RunScreens run;
  SetBalance(Currency::Coins, 100);
  // The box takes its starting amount of 100 here, before the balance changes to 7000.
  CoinBoxSizer& box = CoinBox(run, false);
  SetBalance(Currency::Coins, 7000);
  box.AddCoins(50);
  // AddCoins doesn't accumulate: both calls show 100 + 50. AddOriginCoins below moves the starting
  // amount itself, so two calls make 200.
  box.AddCoins(50);
  EXPECT_EQ(box.coinAmountLabel->text, "150");
  box.AddOriginCoins(50);
  box.AddOriginCoins(50);
  EXPECT_EQ(box.coinAmountLabel->text, "200");

  box.SetUpdateAutomatically(true);
  box.AddCoins(50);
  EXPECT_EQ(box.coinAmountLabel->text, "7,000");
  SetBalance(Currency::Keys, 77);
  EXPECT_EQ(box.keyAmountLabel->text, "77");
}

TEST(CoinBoxSizer, CountsExperienceToWhereTheProfileIs) {
  RunScreens run;
  CoinBoxSizer& box = CoinBox(run, false);
  const Experience before = Experience::OfPlayer();
  run.player().AddExp(300);
  EXPECT_EQ(before.Plus(300), Experience::OfPlayer());
  EXPECT_EQ(Experience::OfPlayer().Plus(-300), before);
  box.CountUp(RewardType::leb, 1, 1);  // the two counts overlap
  box.CountUp(RewardType::leb, 2, 0.5f);
  // Whichever count ends last, the box must show the level and points of the profile.
  run.Seconds(1.1);
  const Experience now = Experience::OfPlayer();
  EXPECT_EQ(box.experience->levelLabel->text, "LV. " + std::to_string(now.level));
  EXPECT_FLOAT_EQ(box.experience->expSlider->value, static_cast<float>(now.points) / static_cast<float>(now.needed()));

  run.player().SetAmountOfLevel(30);
  box.Refresh();
  // At level 30 the bar is full instead of showing a share of the points needed.
  EXPECT_EQ(box.experience->expSlider->value, 1);
}

TEST(FlyUIControl, FliesOneToTenOfAKindAndAlwaysCallsBack) {
  RunScreens run;
  FlyUIControl& control = *Copy(*Load<Template>("rewards/Flights")->root, &run.screens.object()).Get<FlyUIControl>();
  const auto taken = [&] {
    return std::ranges::count_if(control.icon, [](const Ref<Sprite>& icon) { return icon->object().active(); });
  };
  // The flights have to go on while game time stands still.
  clock.timeScale = 0;
  int arrived = 0;
  // An amount of 0 still sends one icon, and 25 coins send ten, which makes 11. The last 5 coins
  // add no icon, but their callback still counts towards the three arrivals.
  for (const auto& [type, amount, inTheAir] :
       {std::tuple{RewardType::keys, 0, 1}, {RewardType::coins, 25, 11}, {RewardType::coins, 5, 11}}) {
    control.Fly_Normal(type, {}, {0, 1, 0}, amount, 1.5f, 100, [&] { ++arrived; });
    EXPECT_EQ(taken(), inTheAir);
  }
  // The flights last 1.5 seconds, so nothing has arrived after 1.4 and everything has after 1.6.
  EXPECT_EQ(run.Play("wait 1.4"), "");
  EXPECT_EQ(arrived, 0);
  EXPECT_EQ(run.Play("wait 0.2"), "");
  EXPECT_EQ(arrived, 3);
  EXPECT_EQ(taken(), 0);

  using enum RewardType;
  for (const RewardType type : {coins, keys, helmet, daibi, seb}) control.Fly_Normal(type, {}, {0, 1, 0}, 100);
  EXPECT_EQ(taken(), 50) << "Each of a mail's five goods has its icons.";
}

}  // namespace
}  // namespace play
