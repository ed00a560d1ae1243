#pragma once

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"

namespace play {

class Countdown;
class Label;
class Sprite;

/// Team work in the events hub: modes/TeamCard. Like its popups, it begins a cycle that is due.
class TeamWorkEventCell : public Component {
 public:
  COMPONENT(TeamWorkEventCell, LockObj, SeasonOverObj, InPlayObj, timeset, HighScore, HighScoreReward, ComplateReward,
            levelnum, scoringRewards, ViewBg, GetOrJoinBg, entry)
  ACTIONS(TeamWorkEventCell, Fresh, OnClickView, OnClickEnter)
  Ref<Object> LockObj, SeasonOverObj, InPlayObj;  // one is shown; the last also while rewards of an old season wait
  Ref<Countdown> timeset;
  Ref<Label> HighScore;
  Ref<Object> HighScoreReward, ComplateReward;  // one is shown: the highest tier reached, or that all are taken
  Ref<Label> levelnum;
  RewardSlots scoringRewards;
  Ref<Object> ViewBg, GetOrJoinBg;  // the two faces of its button
  Ref<Sprite> entry;                // to a run; looks closed while none counts

  void Fresh();
  void OnClickView();
  void OnClickEnter();

  static void OpenWayIn();  // the choice of a runner, or the popup that tells that there is nothing left to reach
};

}  // namespace play
