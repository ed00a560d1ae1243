#include "game/progression/update/update_reward_manager.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/progression/rewards/free_reward_manager.h"
#include "game/screens/menu/characters/ui_pos_scales_and_atlas.h"

namespace play {

DEFINE(UpdateRewardManager)

namespace {

bool IsNeedlessToken(UpdateRewardType type) {
  using enum UpdateRewardType;
  const auto owns = [](CharacterType character, int outfit) {
    const PlayerInfo& player = PlayerInfo::Instance();
    return player.IsCollectionComplete(character) && player.IsThemeUnlockedForCharacter(character, outfit);
  };
  switch (type) {
    case KenzoToken: return owns(CharacterType::tubist, 1);
    case WembrastToken: return owns(CharacterType::beekeeper, 1);
    case VampireToken: return owns(CharacterType::photographer, 0);
    case WorkerToken: return owns(CharacterType::skier, 0);
    default: return false;
  }
}

}  // namespace

UpdateRewardManager* UpdateRewardManager::Instance() {
  static Global<Ref<UpdateRewardManager>> present;
  if (!*present && !FindAll<UpdateRewardManager>().empty()) *present = FindOne<UpdateRewardManager>();
  return present->get();
}

int UpdateRewardManager::GetUpdateRewardInfo(UpdateReward& one, UpdateReward& two) {
  if (updateRewards.empty()) return 0;
  const auto offer = [this](std::size_t index) {
    UpdateReward& reward = updateRewards[index];
    if (IsNeedlessToken(reward.rewardType)) {
      reward.rewardType = UpdateRewardType::Keys;
      reward.icon = UIPosScalesAndAtlas::Instance().key;
    }
    return reward;
  };
  const std::size_t first = static_cast<std::size_t>(PlayerInfo::Instance().updateRewardIndex()) % updateRewards.size();
  const std::size_t second = (first + 1) % updateRewards.size();
  one = offer(first);
  two = offer(second);
  return static_cast<int>(second);
}

void UpdateRewardManager::GetReward(const UpdateReward& reward, int multiple) {
  using enum UpdateRewardType;
  const int amount = reward.number * multiple;
  const auto pay = [amount](RewardType type) { FreeRewardManager::PayReward(type, amount); };
  switch (reward.rewardType) {
    case Coins: pay(RewardType::coins); return TasksManager::Instance().PlayerDidThis(TaskTarget::EarnCoin, amount);
    case Keys: return pay(RewardType::keys);
    case HeadSprint: return pay(RewardType::headstart2000);
    case ScoreBooster: return pay(RewardType::scorebooster);
    case Helmet: return pay(RewardType::helmet);
    case Chest: return PlayerInfo::Instance().IncreaseUpgradeAmount(PropType::chest, amount);
    case KenzoToken: return pay(RewardType::kenzoSymbol);
    case WembrastToken: return pay(RewardType::wembrastSymbol);
    case VampireToken: return pay(RewardType::vampireSymbol);
    case WorkerToken: return pay(RewardType::workerSymbol);
    case Notset: return;
  }
}

}  // namespace play
