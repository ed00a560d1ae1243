#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"

namespace play {

class ClaimButton;
class Label;

/// One band of the rank challenge (template modes/RankBand while the day is running, modes/RankResult on the day
/// after).
class RankChallengeCell : public Component {
 public:
  COMPONENT(RankChallengeCell, currentId, topLabel, rewards, own, title, Get_Button)
  int currentId = 0;  // the band; 0 is for everybody who has joined
  Ref<Label> topLabel;
  RewardSlots rewards;
  // Only in modes/RankResult
  OptionalRef<Object> own;  // marks the player's band
  OptionalRef<Label> title;
  OptionalRef<ClaimButton> Get_Button;

  void FreshOneDay();                               // while the day is running
  void FreshTwoDay(std::function<void()> collect);  // on the day after; `collect` pays the rewards
};

}  // namespace play
