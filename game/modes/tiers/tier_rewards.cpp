/*
 * Adds up, pays, shows and animates the rewards of tiers. Payment and display both convert types
 * with ScoringReward::AsPaid(), so the player sees the kind that is paid. ShowRewards() and
 * FlyRewards() both work on Summed(), which keeps the order of first appearance, so a flight
 * starts at the slot that shows its reward. The flights change no balance.
 */
#include "game/modes/tiers/tier_rewards.h"

#include <algorithm>

#include "engine/core/object.h"
#include "game/progression/rewards/scoring_reward.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/flights/fly_ui_control.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/widgets/coin_box_sizer.h"

namespace play {

namespace {

using Award = FreeRewardManager::Award;

constexpr float flightSeconds = 1.5f, laterFlightSeconds = 1, flightDegrees = 100;

void Fly(Award reward, const Object& from, float seconds, std::function<void()> onArrived = {}) {
  const UIBaseScreen* screen = from.GetAbove<UIBaseScreen>(true);
  const CoinBoxSizer* purse = screen ? screen->GetBelow<CoinBoxSizer>() : nullptr;
  FlyUIControl* flights = FlyUIControl::Instance();
  // A flight needs a purse on the screen as its target. Without one, the reward is still paid but
  // nothing moves.
  if (!purse || !flights || IsCelebrated(reward.type)) return;
  const RewardType type = ScoringReward::AsPaid(reward.type);
  flights->Fly_Normal(type, from.position(), purse->TargetOf(type).position(), reward.amount, seconds, flightDegrees,
                      std::move(onArrived));
}

// Flies one reward and passes the rest on to its arrival callback, so the list shrinks by one each
// time until it is empty. The chain also ends if `from` is gone by then. The first flight takes
// 1.5 seconds, later ones 1 second.
void FlyFirstThenRest(TierRewards rewards, Ref<Object> from, float seconds) {
  if (rewards.empty() || !from) return;
  const TierRewards rest(rewards.begin() + 1, rewards.end());
  Fly(rewards.front(), *from, seconds, [rest, from] { FlyFirstThenRest(rest, from, laterFlightSeconds); });
}

}  // namespace

TierRewards FilledSlots(std::initializer_list<Award> slots) {
  TierRewards filled(slots);
  std::erase_if(filled, [](Award slot) { return slot.type == RewardType::notset; });
  return filled;
}

TierRewards Summed(const TierRewards& rewards) {
  TierRewards sums;
  for (const Award reward : rewards) {
    // Converted before the search, so that kinds which are paid alike share an entry. If tokens
    // are paid as coins, 50 coins and 3 tokens become 53 coins.
    const RewardType type = ScoringReward::AsPaid(reward.type);
    if (const auto sum = std::ranges::find(sums, type, &Award::type); sum != sums.end()) sum->amount += reward.amount;
    else sums.push_back({type, reward.amount});
  }
  // Only the sums lose these points. PayRewards() doesn't call Summed(), so a caller that wants
  // them left out has to pass the summed list.
  if (BattlePassManager::Instance().isOver())
    std::erase_if(sums, [](Award each) { return each.type == RewardType::bp_icon; });
  return sums;
}

bool IsCelebrated(RewardType type) { return type == RewardType::bp_helmet || type == RewardType::bp_role; }

void PayRewards(const TierRewards& rewards, std::string_view source) {
  for (const Award reward : rewards)
    FreeRewardManager::PayReward(ScoringReward::AsPaid(reward.type), reward.amount, source);
}

void ShowRewards(const TierRewards& rewards, const RewardSlots& slots) {
  const TierRewards shown = Summed(rewards);
  // Goes through all slots, not all rewards, to switch off those left over from a longer list.
  // Rewards beyond the last slot aren't shown.
  for (std::size_t i = 0; i < slots.size(); ++i) {
    slots[i]->object().SetActive(i < shown.size());
    if (i < shown.size()) slots[i]->FreshReward2(shown[i].type, shown[i].amount);
  }
}

void FlyRewards(const TierRewards& rewards, const RewardSlots& slots) {
  const TierRewards shown = Summed(rewards);
  for (std::size_t i = 0; i < std::min(shown.size(), slots.size()); ++i)
    Fly(shown[i], slots[i]->object(), flightSeconds);
}

void FlyRewardsInTurn(TierRewards rewards, Object& from) { FlyFirstThenRest(std::move(rewards), &from, flightSeconds); }

}  // namespace play
