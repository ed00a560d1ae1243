#pragma once

#include <string>
#include <string_view>

#include "engine/core/component.h"
#include "game/data/reward_type.h"

namespace play {

class Label;
class RewardIcon;

/// A reward in the lists of rankings, challenges, the season and mail: kit/ScoringReward. It is a RewardIcon that also
/// tells what a score booster adds. The layout decides its size.
class ScoringReward : public Component {
 public:
  COMPONENT(ScoringReward, rewardIcon, ScorePlus)
  Ref<RewardIcon> rewardIcon;
  OptionalRef<Label> ScorePlus;

  void FreshReward(RewardType reward, int num);     // with "+" before the amount
  void FreshReward2(RewardType reward, int num);    // event tokens are coins once the season is over
  void FreshReward3(RewardType reward, int num);    // as it is
  void FreshRewardTip(RewardType reward, int num);  // like FreshReward2, with the icons of a tip

  static RewardType AsPaid(RewardType type);  // event tokens are coins once the season is over
  /// That of RewardIcon, but the board and the character are those that the crazy runner mode gives.
  static std::string GetIconByRewardType(RewardType type);
  static std::string_view GetIconByRewardTypeTip(RewardType type);  // characters' tokens and experience are coins

 private:
  void Show(RewardType reward, std::string_view icon, int num);
};

using scoringReward = ScoringReward;  // its fixed name; a layout can only name a component with a capital

}  // namespace play
