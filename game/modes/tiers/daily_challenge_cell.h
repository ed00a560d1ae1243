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

/// One score tier with its bar, its rewards and its button (template modes/TierCell).
class DailyChallengeCell : public Component {
 public:
  COMPONENT(DailyChallengeCell, Complate_bg, Get_bg, next, goal, needScore, rewards, slider, arrow, bluetip, yellowtip,
            claim, forVideo)
  Ref<Object> Complate_bg, Get_bg;  // cover the background when the tier is ready, and when it is claimed
  Ref<Object> next;                 // marks the next tier to reach
  Ref<Object> goal;                 // holds the score and the rewards; in the middle while there is no bar below it
  Ref<Label> needScore;
  RewardSlots rewards;
  Ref<Bar> slider;
  Ref<Object> arrow;               // marks the player's score on the bar
  Ref<Object> bluetip, yellowtip;  // at the bar's end: before the tier is reached, and after
  OptionalRef<TierButton> claim;   // missing in lists that can't claim a tier
  OptionalRef<Object> forVideo;    // in such lists, marks the video tier, which has the score of the tier before it

  void FreshDailyReward(const ScoreTiers& tiers, int tier);  // shows the tier's score and its rewards
  /// Shows whether that tier is reached or claimed. `onPaid` is called after the tier has been claimed.
  void FreshRewardState2(const ScoreTiers& tiers, bool shownAsReached, std::function<void()> onPaid = {});
  // The same for any Tier, even if it isn't one of ScoreTiers
  void ShowGoal(const Tier& tier, int points);
  void ShowState(const Tier& tier, bool shownAsReached, std::function<void()> onPaid);
  void ShowBar(float progress, bool withArrow);
  int curIdx() const { return curIdx_; }

 private:
  int curIdx_ = 0;
};

}  // namespace play
