#pragma once

#include "engine/core/component.h"
#include "game/modes/tiers/tier_rewards.h"

namespace play {

class Countdown;
class Label;
class Sprite;

/// The card of Teamwork in the events hub (template modes/TeamCard). Like the popups of Teamwork, it begins the next
/// cycle when that is due.
class TeamWorkEventCell : public Component {
 public:
  COMPONENT(TeamWorkEventCell, LockObj, SeasonOverObj, InPlayObj, timeset, HighScore, HighScoreReward, ComplateReward,
            levelnum, scoringRewards, ViewBg, GetOrJoinBg, entry)
  ACTIONS(TeamWorkEventCell, Fresh, OnClickView, OnClickEnter)
  // One of these is shown. InPlayObj is also shown after the season, while rewards wait to be collected.
  Ref<Object> LockObj, SeasonOverObj, InPlayObj;
  Ref<Countdown> timeset;
  Ref<Label> HighScore;
  Ref<Object> HighScoreReward, ComplateReward;  // one is shown: the highest tier reached, or that all are claimed
  Ref<Label> levelnum;                          // the highest tier reached, such as "2/9"
  RewardSlots scoringRewards;
  // The card's button: the second while there are rewards to collect, otherwise the first
  Ref<Object> ViewBg, GetOrJoinBg;
  Ref<Sprite> entry;  // the button to a run; looks locked while no run counts

  void Fresh();
  void OnClickView();
  void OnClickEnter();

  static void OpenPreparePopup();  // opens the choice of a runner, or says that there is nothing left to reach
};

}  // namespace play
