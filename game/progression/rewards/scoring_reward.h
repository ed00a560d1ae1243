#pragma once

#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "game/data/reward_type.h"

namespace play {

class Label;
class RewardIcon;

/// A reward in the lists of rankings, challenges, the season and mail (kit/ScoringReward). It is a RewardIcon that also
/// shows what a score booster adds. The layout decides its size.
class ScoringReward : public Component {
 public:
  COMPONENT(ScoringReward, rewardIcon, ScorePlus)
  Ref<RewardIcon> rewardIcon;
  OptionalRef<Label> ScorePlus;

  void FreshReward(RewardType reward, int num);     // with "+" before the amount
  void FreshReward2(RewardType reward, int num);    // shows event tokens as coins once the season is over
  void FreshReward3(RewardType reward, int num);    // shows the reward unchanged
  void FreshRewardTip(RewardType reward, int num);  // like FreshReward2, with the pictures of GetIconByRewardTypeTip

  static RewardType AsPaid(RewardType type);  // turns event tokens into coins once the season is over
  /// The picture of RewardIcon. Only the season's board and character have the picture of the board and the character
  /// that the crazy runner mode gives.
  static std::string GetIconByRewardType(RewardType type);
  static std::string_view GetIconByRewardTypeTip(RewardType type);  // shows coins for characters' tokens and experience

 private:
  void Show(RewardType reward, std::string_view icon, int num);
};

using scoringReward = ScoringReward;  // a fixed public name; layouts need the name with a capital letter

}  // namespace play
