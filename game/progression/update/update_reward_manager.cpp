/*
 * Offers two neighbouring rewards from a list, starting at the player's stored index, and pays
 * them on request. Nothing here moves that index, so repeated calls offer the same entries until
 * the caller stores the returned value.
 */
#include "game/progression/update/update_reward_manager.h"

#include "engine/core/fields.h"
#include "engine/core/the_one.h"
#include "game/profile/player_info.h"
#include "game/progression/rewards/character_tokens.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/ui/figures/ui_pos_scales_and_atlas.h"

namespace play {

DEFINE(UpdateRewardManager)

namespace {

/// Whether the reward is tokens that are no longer offered. Two of the runners get tokens here until they are unlocked,
/// the other two until their first outfit is unlocked, too.
bool IsRedundantToken(const UpdateReward& reward) {
  const CharacterType runner = CharacterOf(reward.kind());
  // Rewards that aren't a character's tokens stop here and are never replaced.
  if (runner == CharacterType::none) return false;
  const UpdateRewardType type = reward.rewardType;
  const bool wantsOutfit = type == UpdateRewardType::KenzoToken || type == UpdateRewardType::WembrastToken;
  const PlayerInfo& player = PlayerInfo::Instance();
  return player.IsCollectionComplete(runner) && (!wantsOutfit || player.IsThemeUnlockedForCharacter(runner, 1));
}

}  // namespace

RewardType UpdateReward::kind() const {
  switch (rewardType) {
    case UpdateRewardType::Coins: return RewardType::coins;
    case UpdateRewardType::Keys: return RewardType::keys;
    case UpdateRewardType::HeadSprint: return RewardType::headstart2000;
    case UpdateRewardType::ScoreBooster: return RewardType::scorebooster;
    case UpdateRewardType::Helmet: return RewardType::helmet;
    case UpdateRewardType::KenzoToken: return RewardType::kenzoSymbol;
    case UpdateRewardType::WembrastToken: return RewardType::wembrastSymbol;
    case UpdateRewardType::VampireToken: return RewardType::vampireSymbol;
    case UpdateRewardType::WorkerToken: return RewardType::workerSymbol;
    case UpdateRewardType::Chest:
    case UpdateRewardType::Notset: break;
  }
  return RewardType::notset;
}

UpdateRewardManager* UpdateRewardManager::Instance() { return TheOneIfAny<UpdateRewardManager>(); }

int UpdateRewardManager::GetUpdateRewardInfo(UpdateReward& one, UpdateReward& two) {
  if (updateRewards.empty()) return 0;
  const auto offer = [this](std::size_t index) {
    // A reference, so the swap to keys changes the list itself and lasts for later calls. Only the
    // kind and the icon change; the number, description and colour stay.
    UpdateReward& reward = updateRewards[index];
    if (IsRedundantToken(reward)) {
      reward.rewardType = UpdateRewardType::Keys;
      reward.icon = UIPosScalesAndAtlas::Instance().key;
    }
    return reward;
  };
  // The remainder brings an index past the end back into the list. With 5 entries, index 4 offers
  // entries 4 and 0 and returns 0; a list of one entry offers it twice.
  const std::size_t first = static_cast<std::size_t>(PlayerInfo::Instance().updateRewardIndex()) % updateRewards.size();
  const std::size_t second = (first + 1) % updateRewards.size();
  one = offer(first);
  two = offer(second);
  return static_cast<int>(second);
}

void UpdateRewardManager::GetReward(const UpdateReward& reward, int multiple) {
  const int amount = reward.number * multiple;
  using enum UpdateRewardType;
  if (reward.rewardType == Coins) return PlayerInfo::Instance().EarnCoins(amount);
  // Has to be caught before PayReward, because kind() turns a chest into `notset`, which no longer
  // says what to pay.
  if (reward.rewardType == Chest) return PlayerInfo::Instance().IncreaseUpgradeAmount(PropType::chest, amount);
  FreeRewardManager::PayReward(reward.kind(), amount);
}

}  // namespace play
