#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"

namespace play {

class Bar;
class Label;
class TierButton;
struct ScoreTiers;
struct Tier;

/// One score tier with its bar, its rewards and its button: modes/TierCell.
class DailyChallengeCell : public Component {
 public:
  COMPONENT(DailyChallengeCell, Complate_bg, Get_bg, next, goal, needScore, rewards, slider, arrow, bluetip, yellowtip,
            claim, forVideo)
  Ref<Object> Complate_bg, Get_bg;  // over the plain ground: it is ready, it is taken
  Ref<Object> next;                 // it is the next to reach
  Ref<Object> goal;                 // score and rewards; they stand in the middle while there is no bar below them
  Ref<Label> needScore;
  RewardSlots rewards;
  Ref<Bar> slider;
  Ref<Object> arrow;               // rides on the bar that the score lies on
  Ref<Object> bluetip, yellowtip;  // at the bar's end: not yet, and reached
  OptionalRef<TierButton> claim;   // none in a list that is only looked at
  OptionalRef<Object> forVideo;    // tells there why a score stands in it twice

  void FreshDailyReward(const ScoreTiers& tiers, int tier);
  /// `turned`: it is shown as reached. `paid` is called after its claim.
  void FreshRewardState2(const ScoreTiers& tiers, bool turned, std::function<void()> paid = {});
  // Goal and state of any tier
  void ShowGoal(const Tier& tier, int points);
  void ShowState(const Tier& tier, bool turned, std::function<void()> paid);
  void ShowBar(float share, bool withArrow);
  int curIdx() const { return curIdx_; }

 private:
  int curIdx_ = 0;
};

}  // namespace play
