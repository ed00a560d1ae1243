#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "game/data/reward_type.h"

namespace play {

ENUMERATION(UpdateRewardType,
  Coins = 0, Keys, HeadSprint, ScoreBooster, Helmet, Chest, KenzoToken, WembrastToken, VampireToken, WorkerToken,
  Notset)

struct UpdateReward {
  RECORD(UpdateReward, rewardType, number, description, icon, color)
  UpdateRewardType rewardType = UpdateRewardType::Notset;
  int number = 0;
  std::string description = {}, icon = {};
  glm::vec4 color{1};  // the colour of the number

  RewardType kind() const;  // `notset` for a chest, which joins the player's stock of chests
};

/// What a player gets for installing a new version: two successive rewards of a list. Each update moves on by one.
class UpdateRewardManager : public Component {
 public:
  COMPONENT(UpdateRewardManager, updateRewards)
  std::vector<UpdateReward> updateRewards;

  static UpdateRewardManager* Instance();  // null if no loaded scene has one

  /// Sets `one` and `two` to the rewards that are on offer. Tokens that the player no longer needs are replaced by
  /// keys. Returns the value for PlayerInfo::updateRewardIndex, to be set once the rewards are paid.
  int GetUpdateRewardInfo(UpdateReward& one, UpdateReward& two);
  static void GetReward(const UpdateReward& reward, int multiple);  // pays `multiple` times the reward's amount
};

}  // namespace play
