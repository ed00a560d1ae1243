/*
 * Draws the day's coin boxes and moves the bar of each page. freshRewardState puts the bar at
 * ChallengeCoinSliderNum, the coins already shown to the player, and freshCell starts Upslider,
 * which moves it on and then saves the new number. The pages share that number, and ProgressAt
 * turns it into each page's own part of the way.
 */
#include "game/modes/daily/coin_challenge_cell.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/tiers/tier_button.h"
#include "game/modes/tiers/tier_tip.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(CoinChallengeReward)
DEFINE(CoinChallengeCell)

using Daily = DailyChallengeDatas;

// ---- a box

void CoinChallengeReward::Fresh(TierTip& tip) {
  const Tier box = Daily::CoinBox(Reward_No);
  CoinNum->SetText(AmountText(Daily::NeedCoin(Reward_No)));
  Normal_bg->SetActive(!box.IsReady() && !box.IsClaimed());
  Complate_bg->SetActive(box.IsReady());
  Get_bg->SetActive(box.IsClaimed());
  claim->Show(box, box.isReached(), [this, &tip, won = box.rewards] {
    FlyRewardsInTurn(won, object());
    UpdateTip(tip);  // shows what was in the box
    Fresh(tip);
  });
  TouchArea& area = *Get<TouchArea>();
  area.pressed.Set(this, [this, &tip](Object&, bool down) {
    if (down) UpdateTip(tip);
  });
  area.dragStarted.Set(this, [](Object&) { TierTip::Close(); });
}

void CoinChallengeReward::UpdateTip(TierTip& tip) const {
  const Tier box = Daily::CoinBox(Reward_No);
  // A ready box has no tip, and a tip that is still open is closed.
  if (box.IsReady()) return TierTip::Close();
  tip.Open(object(), box.IsClaimed() ? LanguageKey::COIN_TASK_GET : LanguageKey::DAILY_TASK_COIN_TIP_DES,
           Daily::NeedCoin(Reward_No), box.rewards);
}

// ---- a page

void CoinChallengeCell::freshRewardState(TierTip& tip) {
  for (const Ref<CoinChallengeReward>& box : coinChallengeRewards) box->Fresh(tip);
  slider->SetValue(ProgressAt(Daily::ChallengeCoinSliderNum()));
}

void CoinChallengeCell::freshCell() {
  StopRoutines();
  // Coins beyond this page's last box are cut off, so that only this page's part is saved as shown
  // and the next page can still animate its own.
  Start(Upslider(std::min(Daily::ChallengeCoinNum(), Daily::NeedCoin(lastBox()))));
}

// If the page before ends at 500 coins and this one at 1500, then 750 coins give 0.25. Coins below
// or above that range give an empty or a full bar. This page's last box must need more coins than
// the page before it, or the division would be by zero.
float CoinChallengeCell::ProgressAt(int coins) const {
  const int firstBox = coinChallengeRewards.front()->Reward_No;
  const int start = firstBox > 0 ? Daily::NeedCoin(firstBox - 1) : 0, end = Daily::NeedCoin(lastBox());
  return std::clamp(static_cast<float>(coins - start) / static_cast<float>(end - start), 0.0f, 1.0f);
}

Routine CoinChallengeCell::Upslider(int coins) {
  constexpr float seconds = 0.7f;
  const float from = ProgressAt(Daily::ChallengeCoinSliderNum()), to = ProgressAt(coins);
  for (float elapsed = 0; elapsed < seconds && from < to; elapsed += clock.realFrameTime) {
    slider->SetValue(Lerp(from, to, elapsed / seconds));
    co_await NextFrame();
  }
  slider->SetValue(to);
  // Saved only at the end, so a move that is stopped early starts from the old place next time.
  // The maximum keeps the number from falling when an earlier page is shown after a later one.
  Daily::ChallengeCoinSliderNum.Set(std::max(coins, Daily::ChallengeCoinSliderNum()));
}

}  // namespace play
