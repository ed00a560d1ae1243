/*
 * Plays the game with random input to find dead ends, errors and lost coins. Each seed builds a
 * new Monkey, whose constructor picks the network, the ads and the player's progress. Act then
 * does one random thing at a time, and the test compares the coins before and after it. Stuck
 * examines the game once the actions are over. What was done is collected in one text, which a
 * failure prints with its seed.
 */
#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/system_info.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/run/game_stats.h"
#include "game/shop/purchases/price_tag.h"
#include "game/ui/ui_base_screen.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

/// A player without a plan: taps whatever can be touched, crashes, goes away and comes back, at any moment. Videos are
/// watched to the end, fail, or are never reported.
struct Monkey : RunScreens {
  explicit Monkey(int seed) {
    random.Seed(static_cast<unsigned>(seed));
    SetSynchronousLoading(false);  // content loads late, and the monkey doesn't wait for it
    systemInfo->network = random.Below(4) > 0;
    sdk.answers["hasRewardAd"] = random.Below(2) > 0;
    sdk.answers["hasFull"] = random.Below(2) > 0;
    player().tutorialStep.Set(random.Below(7));
    player().hadLevelup = random.Below(3) == 0;
  }

  void Act() {
    // Cleared for each action, so that only a tap made in this very action may lower the coins.
    price = 0;
    const bool runs = game().IsInGame() && !game().isDead;
    if (runs) GameStats::Instance().coins.Set(GameStats::Instance().coins() + 10);
    switch (random.Below(20)) {
      case 0:
        done += "back";
        Play("back");
        break;
      case 1:
        done += "away";
        GoAway();
        break;
      case 2:
        done += "wait";
        Seconds(random.Below(6));
        break;
      case 3:
        done += "video";
        sdk.Send("onReceiveReward", Format("{0}|{1}|custom", random.Below(2), 3 + random.Below(2)));
        break;
      case 4:
        done += "advertisement";
        sdk.Send("onFullAdClosed", "custom");
        break;
      case 5:
        if (runs) done += "crash", Put("blocker", 0, runner().z + 30);
        break;
      default: TapSomething();
    }
    // The first factor is 0 half of the time; otherwise 0 to 59 frames pass.
    Frames(random.Below(2) * random.Below(60));  // often the next action follows at once
    done += " (" + screens.GetTopScreenName() + " " + screens.GetCurrentPopupName() + "), ";
  }

  void GoAway() {
    application->SetFocus(false);
    Frames(random.Below(3));
    application->Suspend();
    Seconds(2);
    application->Resume();
    Frames(random.Below(4));
    application->SetFocus(true);
  }

  void TapSomething() {
    std::vector<std::pair<std::string, const PriceTag*>> targets;
    // Covered areas are listed too. Names take the form screen/area, which the tap command below
    // expects.
    for (const UIBaseScreen* screen : screens.object().GetAllBelow<UIBaseScreen>())
      for (const TouchArea* area : screen->GetAllBelow<TouchArea>())
        if (area->enabled())
          targets.emplace_back(screen->object().name + "/" + area->object().name, area->GetBelow<PriceTag>());
    if (targets.empty()) return;
    const auto [target, tag] = targets[static_cast<std::size_t>(random.Below(static_cast<int>(targets.size())))];
    // Left alone and not logged; price is still 0 here.
    if (target == "ExitPopup/leaveBtn") return;
    done += target;
    if (tag && tag->currency() == Currency::Coins) price = tag->amount();
    Play("tap " + target);  // does nothing if something covers the target
  }

  /// Waits until everything that moves has ended. Returns what keeps the player from going on, or "".
  std::string Stuck() {
    Seconds(12);
    const std::string top = screens.GetTopScreenName(), popup = screens.GetCurrentPopupName();
    const UIBaseScreen* front = screens.GetScreenFromCache(popup.empty() ? top : popup);
    if (!front || !front->object().ActiveInScene()) return "nothing is shown";
    if (std::ranges::none_of(front->GetAllBelow<TouchArea>(), &TouchArea::enabled)) return "nothing can be touched";
    // An open popup ends the checks here, so the time may stand still behind it.
    if (!popup.empty()) return "";
    // Has to come before the general check of the time: without a popup, a paused run is the one
    // case in which a time scale of 0 is right.
    if (top == "PauseUI" && game().IsInGame()) return clock.timeScale == 0 ? "" : "the paused run goes on";
    if (clock.timeScale != 1) return "the time stands still";
    if (top == "PauseUI") return "there is no run to go back to";
    return top == "IngameUI" && !game().IsInGame() ? "there is no run behind its display" : "";
  }

  // Adds both counts, so that coins moving from unclaimed to owned don't look lost.
  int coins() { return player().amountOfCoins() + player().unclaimedCoins(); }
  int price = 0;  // in coins, of whatever was tapped last
  std::string done;
};

TEST(Screens, NobodyGetsStuckAndNoCoinIsLost) {
  for (int seed = 1; seed <= 30; ++seed) {
    Monkey monkey(seed);
    for (int i = 0; i < 40; ++i) {
      const int before = monkey.coins();
      monkey.Act();
      // With 500 coins before and a tap on a price of 200, at least 300 must remain; a gain passes
      // as well.
      ASSERT_GE(monkey.coins(), before - monkey.price) << seed << ": " << monkey.done;
    }
    ASSERT_EQ(monkey.Stuck(), "") << seed << ": " << monkey.done;
    ASSERT_EQ(monkey.Errors(), 0) << seed << ": " << monkey.done;
  }
}

}  // namespace
}  // namespace play
