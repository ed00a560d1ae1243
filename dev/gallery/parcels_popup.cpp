/*
 * Lists ten parcels, each with its own stored day of the last claim. A row compares that day with
 * today to choose its button's state, and a claim stores the day and pays the coins. The countdown
 * and the stored day both follow UTC, so they change at the same midnight.
 */
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/profile/preference.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/kit/list.h"
#include "game/ui/ui_base_screen.h"

namespace play {

/// Ten parcels of coins a day, one for each level that the player has reached.
class ParcelsPopup : public UIBaseScreen {
 public:
  COMPONENT(ParcelsPopup, list, countdown)
  ACTIONS(ParcelsPopup, ShowToday)
  Ref<List> list;
  Ref<Countdown> countdown;

  void Show() override {
    UIBaseScreen::Show();
    ShowToday();
  }
  void ShowToday() {
    countdown->RunUntil(clock.utc().nextMidnight());
    list->Show(10, [](Object& row, int index) { Fill(row, index + 1); });
  }

 private:
  static void Fill(Object& row, int level) {
    // Level 1 brings 250 coins and level 10 brings 2500.
    const int coins = 250 * level;
    const std::string today = ToString(clock.utc().midnight());
    const auto claimedOn = Preference{"ParcelTakenOn_", ""}.For(level);
    const ClaimState state =
        ClaimButton::StateOf(PlayerInfo::Instance().amountOfLevel() >= level, claimedOn() == today);
    row.Child("text")->Get<Label>()->SetText(ToString(level));
    row.GetBelow<RewardIcon>(true)->Show(RewardType::coins, coins);
    // Day, coins and preference are copied into the callback, because these locals are gone by the
    // time the button is pressed.
    row.GetBelow<ClaimButton>(true)->Show(state, [=] {
      claimedOn.Set(today);
      FreeRewardManager::PayReward(RewardType::coins, coins);
    });
  }
};
DEFINE(ParcelsPopup)

}  // namespace play
