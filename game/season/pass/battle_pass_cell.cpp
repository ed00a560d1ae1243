/*
 * Draws one row of the pass and handles taps and claims on it. InitFreshUI and ShowLoopTier fill
 * in the rewards, and both end in ShowState, which derives the marks and the button from the
 * tier's number, its lock and whether it can be claimed. A claim refreshes the whole list, because
 * other rows depend on it. Tap explains why a row can't be claimed, going by what ShowState
 * switched on.
 */
#include "game/season/pass/battle_pass_cell.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/motion/clip_player.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/data/time_text.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/run/game_stats.h"
#include "game/season/pass/battle_pass_btn.h"
#include "game/season/pass/battle_pass_datas.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/season/pass/battle_pass_rewards.h"
#include "game/season/reward_looks.h"
#include "game/ui/kit/claim_button.h"
#include "game/ui/kit/list.h"

namespace play {

DEFINE(BattlePassCell)

void BattlePassCell::InitFreshUI(const BattlePassItemData& item, bool locked) {
  const int tier = item.idx;
  rewards[0]->FreshReward3(item.Freereward, item.FreerewardNum);
  RewardIcon& picture = *rewards[0]->rewardIcon;
  // Must follow FreshReward3, so that the pass's own picture is the one that stays.
  picture.icon->SetSprite(PassRewardSprite(item.Freereward));
  if (item.Freereward == RewardType::bp_helmet || item.Freereward == RewardType::bp_role) picture.amount->SetText("");
  // ShowLoopTier may have switched this on in the same row.
  rewards[1]->object().SetActive(false);
  rewardName->SetText(PassRewardName(item.Freereward));
  ShowState(tier, locked, !locked && BattlePassBtn::HasRewardToGet(tier));
}

void BattlePassCell::ShowLoopTier() {
  const int tier = BattlePassBtn::NextLoopTier();
  const BattlePassItemData_Loop& item = BattlePassDatas::Instance().LoopTier(tier);
  rewards[0]->FreshReward3(item.Freereward, item.FreerewardNum);
  rewards[1]->object().SetActive(true);
  rewards[1]->FreshReward3(item.Freereward2, item.FreerewardNum2);
  rewardName->SetText("");
  const bool claimable = BattlePassBtn::HasLoopRewardToGet();
  // A loop tier counts as locked until it can be claimed, so it never shows the sign that earlier
  // tiers come first.
  ShowState(tier, !claimable, claimable);
}

void BattlePassCell::ShowState(int tier, bool locked, bool claimable) {
  tier_ = tier;
  // One index is enough, because tiers are claimed in order. With tiers up to 3 claimed and 4
  // claimable, an open tier 5 is neither, so it shows unlockicon instead of the button.
  const bool claimed = !locked && tier <= GameStats::BattlePassRewardIdx();
  const bool waitsForEarlier = !locked && !claimed && !claimable;
  Indexlab->SetText(ToString(tier));
  waiting->SetActive(BattlePassBtn::HasCd(tier));
  Indexlab->object().SetActive(!waiting->active());
  reached->SetActive(!locked);
  cangetEffect->SetActive(claimable);
  unlockicon->SetActive(waitsForEarlier);
  claim->object().SetActive(!waitsForEarlier);
  claim->Show(ClaimButton::StateOf(claimable, claimed), [this, tier] {
    if (tier < BattlePassDatas::fixedTierCount) BattlePassRewards::ClaimTier(tier);
    else BattlePassRewards::ClaimLoopTier();
    object().GetAbove<List>(true)->Refresh();
  });
  // A tip left open would explain the state that the row had before.
  HideTips();
}

void BattlePassCell::Tap() {
  for (BattlePassCell* cell : object().GetAbove<List>(true)->GetAllBelow<BattlePassCell>()) cell->HideTips();
  // Asked before `reached`, which is on for these rows as well.
  if (unlockicon->active()) return rewardTip->object().SetActive(true);
  if (reached->active() || BattlePassManager::Instance().isOver()) return;
  BoxTip->GetBelow<Label>(true)->SetText(WhyLocked());
  BoxTip->object().SetActive(true);
}

/// A tier may be locked although the player has enough points for it.
std::string BattlePassCell::WhyLocked() const {
  const BattlePassDatas& tiers = BattlePassDatas::Instance();
  using enum LanguageKey;
  // The position's tier is the one being filled, so that tier and the later ones still lack
  // points. At position 7, row 7 gets this text, while row 6 has its points and must be locked for
  // another reason.
  if (tier_ >= tiers.GetRewardLevelByCollectNum().tier) return Strings::Get(BP_LOCKED_TIP);
  if (!tiers.WaitsForItsDay()) return Strings::Get(BP_CELL_REWARD_TIP);
  // The time belongs to the first tier that waits for its day, even if the tapped row opens later.
  // It is worked out at the tap and doesn't count down.
  return Strings::Get(BP_NEXT_REWARD) + "\n" + TimeText(tiers.NextLevelLockTime() - clock.local());
}

/// A tip plays its clip whenever it is switched on. Stopping the clip makes it start from the beginning.
void BattlePassCell::HideTips() {
  for (ClipPlayer* tip : {rewardTip.get(), BoxTip.get()}) {
    tip->Stop();
    tip->object().SetActive(false);
  }
}

}  // namespace play
