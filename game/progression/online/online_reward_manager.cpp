/*
 * Decides which zones can be claimed, by comparing their deadlines with the online clock, and pays
 * them in order. The clock and the claims live in PlayerInfo, while this component only holds the
 * list of zones. Claim marks the zone, pays its rewards and then saves.
 */
#include "game/progression/online/online_reward_manager.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/profile/save_together.h"
#include "game/progression/rewards/free_reward_manager.h"

namespace play {

DEFINE(OnlineRewardManager)

namespace {

void Pay(const OnlineReward& reward) {
  // Keys are only reported here; the next line pays them, as it does every kind but coins.
  if (reward.rewardType == OnlineRewardType::Keys) OrvelApp::Statistics2("get_gems_menu_online", reward.number);
  if (reward.rewardType != OnlineRewardType::Coins) return FreeRewardManager::PayReward(reward.kind(), reward.number);
  PlayerInfo::Instance().EarnCoins(reward.number);
  OrvelApp::Statistics2("get_coins_menu_online", reward.number);
}

}  // namespace

RewardType OnlineReward::kind() const {
  switch (rewardType) {
    case OnlineRewardType::Coins: return RewardType::coins;
    case OnlineRewardType::Keys: return RewardType::keys;
    case OnlineRewardType::HeadSprint: return RewardType::headstart2000;
    case OnlineRewardType::ScoreBooster: return RewardType::scorebooster;
    case OnlineRewardType::Notset: break;
  }
  return RewardType::notset;
}

OnlineRewardManager* OnlineRewardManager::Instance() { return TheOneIfAny<OnlineRewardManager>(); }

/// Reading the time doesn't mark the profile for a save: the next start can compute the same time from the old values.
int OnlineRewardManager::OnlineTime() {
  PlayerInfo& player = PlayerInfo::Instance();
  // GetOnlineTime may set the flag, so its earlier value is put back. A change that was already
  // waiting for a save stays marked.
  const bool wasDirty = player.dirty;
  const int seconds = player.GetOnlineTime();
  player.dirty = wasDirty;
  return seconds;
}

bool OnlineRewardManager::IsClaimed(std::size_t zone) {
  return PlayerInfo::Instance().GetOnlineZonePayedOut(static_cast<int>(zone));
}

std::optional<std::size_t> OnlineRewardManager::FirstUnclaimed() const {
  // A new day can make the zones claimable again, so this comes before the claims are read.
  // PayedOut and Progress don't make this check; call this method before them to get the values of
  // the current day.
  PlayerInfo::Instance().CheckOnlineNewDayOpen();
  for (std::size_t zone = 0; zone < zones.size(); ++zone)
    if (!IsClaimed(zone)) return zone;
  return std::nullopt;
}

int OnlineRewardManager::PayedOut() const {
  int waiting = 0;
  for (std::size_t zone = 0; zone < zones.size(); ++zone) waiting += IsReached(zone) && !IsClaimed(zone);
  return waiting;
}

float OnlineRewardManager::Progress() const {
  const int now = OnlineTime();
  float completed = 0;  // in zones
  int start = 0;
  for (const OnlineZone& zone : zones) {
    // With deadlines of 300 and 900 and a clock at 600, the first zone adds 1 and the second (600
    // - 300) / (900 - 300) = 0.5, so the result is 1.5 / 2 = 0.75. The division can't be by zero,
    // because it needs a time between `start` and the deadline.
    if (now >= zone.deadline) completed += 1;
    else if (now > start) completed += static_cast<float>(now - start) / static_cast<float>(zone.deadline - start);
    start = zone.deadline;
  }
  return zones.empty() ? 0 : completed / static_cast<float>(zones.size());
}

std::optional<std::size_t> OnlineRewardManager::Claim() {
  const std::optional<std::size_t> zone = FirstUnclaimed();
  // Looking at the first unclaimed zone is enough: the deadlines are sorted, so no later zone can
  // be reached before it.
  if (!zone || !IsReached(*zone)) return std::nullopt;
  PlayerInfo::Instance().SetOnlineZonePayedOut(static_cast<int>(*zone), true);
  for (const OnlineReward& reward : zones[*zone].rewards) Pay(reward);
  // If this was the last zone, the clock may restart here. The save comes after it, so that it
  // includes the mark, the payment and such a restart.
  PlayerInfo::Instance().CheckOnlineNewDayOpen();
  SaveTogether();
  return zone;
}

}  // namespace play
