#pragma once

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"

namespace play {

class Countdown;
class Label;

/// The card of the daily challenges in the events hub (template modes/DailyCard). Like "DailyTaskPopup", it begins a
/// new day's challenges when the old day is over and nothing keeps it.
class DailyTaskEventCell : public Component {
 public:
  COMPONENT(DailyTaskEventCell, LockObj, unlocked, timeset, HighScore, HighScoreReward, RankedReward, levelnum,
            scoringRewards, ViewBg, GetOrJoinBg, ButtonLabel)
  ACTIONS(DailyTaskEventCell, Fresh, OnClickView, OnClickTask)
  Ref<Object> LockObj, unlocked;  // one of these is shown
  Ref<Countdown> timeset;
  Ref<Label> HighScore;
  Ref<Object> HighScoreReward, RankedReward;  // one of these is shown: the highest tier reached, or the rank challenge
  Ref<Label> levelnum;                        // the highest tier reached, such as "2/6"
  RewardSlots scoringRewards;
  // The card's button: the second while there is something to collect or join, otherwise the first
  Ref<Object> ViewBg, GetOrJoinBg;
  Ref<Label> ButtonLabel;  // on GetOrJoinBg

  void Fresh();
  void Step() override;  // begins the next day once the rewards of the finished one have expired
  void OnClickView();
  void OnClickTask();  // opens the missions, which raise the player's level
};

}  // namespace play
