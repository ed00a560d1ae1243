#pragma once

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"

namespace play {

class Countdown;
class Label;

/// The daily challenges in the events hub: modes/DailyCard. Like their popup, it replaces a day that is over.
class DailyTaskEventCell : public Component {
 public:
  COMPONENT(DailyTaskEventCell, LockObj, unlocked, timeset, HighScore, HighScoreReward, RankedReward, levelnum,
            scoringRewards, ViewBg, GetOrJoinBg, ButtonLabel)
  ACTIONS(DailyTaskEventCell, Fresh, OnClickView, OnClickTask)
  Ref<Object> LockObj, unlocked;  // one is shown
  Ref<Countdown> timeset;
  Ref<Label> HighScore;
  Ref<Object> HighScoreReward, RankedReward;  // one is shown: the tier that is reached, or the rank challenge
  Ref<Label> levelnum;
  RewardSlots scoringRewards;
  Ref<Object> ViewBg, GetOrJoinBg;  // the two faces of its button
  Ref<Label> ButtonLabel;           // of the second

  void Fresh();
  void Step() override;  // the next day begins while the hub is open
  void OnClickView();
  void OnClickTask();  // to the missions, which raise the level
};

}  // namespace play
