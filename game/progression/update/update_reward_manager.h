#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/reward_type.h"

namespace play {

ENUMERATION(UpdateRewardType,
  Coins = 0, Keys, HeadSprint, ScoreBooster, Helmet, Chest, KenzoToken, WembrastToken, VampireToken, WorkerToken, Notset)

struct UpdateReward {
  RECORD(UpdateReward, rewardType, number, description, icon, color)
  UpdateRewardType rewardType = UpdateRewardType::Notset;
  int number = 0;
  std::string description = {}, icon = {};
  glm::vec4 color{1};  // of the number

  RewardType kind() const;  // `notset` for a chest, which goes into the stock
};

/// What a player gets for fetching a new version: two neighbours of a list, one further along with each update.
class UpdateRewardManager : public Component {
 public:
  COMPONENT(UpdateRewardManager, updateRewards)
  std::vector<UpdateReward> updateRewards;

  static UpdateRewardManager* Instance();  // null where no scene has one

  /// The pair on offer, with keys for tokens that the player has no more use for. Returns what
  /// PlayerInfo::updateRewardIndex becomes once they are paid.
  int GetUpdateRewardInfo(UpdateReward& one, UpdateReward& two);
  static void GetReward(const UpdateReward& reward, int multiple);
};

}  // namespace play
