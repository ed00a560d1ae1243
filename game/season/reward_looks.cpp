#include "game/season/reward_looks.h"

#include "engine/core/text.h"
#include "game/progression/rewards/prizes.h"
#include "game/progression/rewards/reward_icon.h"
#include "game/season/season_item.h"

namespace play {

std::string BoardSprite(HelmType type) { return "board_" + ToString(type); }

std::string PassRewardSprite(RewardType reward) {
  if (reward == RewardType::bp_helmet) return SeasonItem::Of(SeasonReward::ticketBoard).sprite();
  if (reward == RewardType::bp_role) return SeasonItem::Of(SeasonReward::ticketRunner).sprite();
  return std::string(RewardIcon::SpriteOf(reward));
}

std::string PassRewardName(RewardType reward) {
  if (reward == RewardType::bp_helmet) return SeasonItem::Of(SeasonReward::ticketBoard).name();
  if (reward == RewardType::bp_role) return SeasonItem::Of(SeasonReward::ticketRunner).name();
  return NameOf(reward);
}

}  // namespace play
