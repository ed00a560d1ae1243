#pragma once

#include <functional>
#include <vector>

#include "engine/core/component.h"
#include "game/social/lists/list_pull.h"
#include "game/ui/kit/new_minute.h"

namespace play {

class HornorRewardCell;
class Label;
class RankTable;
class ScaleTween;
class ScoringReward;
class TipBubble;
struct HornorRankInfo;

/// What ScoringChallengeScreen shows: the season's list with what its places win, the time left, and the rules while
/// no season runs. It hands last season's prize to "HornorRewardPopup".
class ScoringChallengePopup : public Component {
 public:
  COMPONENT(ScoringChallengePopup, list, timeLbl, untilLbl, LockObj, NonetTip, RulesTip, RulesTween, rulesTitle, TipSpr,
            rewardTable)
  ACTIONS(ScoringChallengePopup, onClickPlay, onclickCloseRulesTip, TipAreaClick)
  Ref<RankTable> list;
  Ref<Label> timeLbl;   // on a plate, its parent
  Ref<Label> untilLbl;  // what it is left for: the runs, then the prizes
  Ref<Object> LockObj, NonetTip, RulesTip;
  Ref<ScaleTween> RulesTween;
  Ref<Label> rulesTitle;
  Ref<TipBubble> TipSpr;
  std::vector<Ref<ScoringReward>> rewardTable;  // in that tip, from the right

  void Show();
  void Hide();
  void onClickPlay();
  void onclickCloseRulesTip();
  void TipAreaClick();  // a tap on a row, beside its box
  Routine Generate();   // fills the list with a row of its own for each player

  void Created() override;
  void Step() override;  // the time left goes on

 private:
  void ShowList();
  void Pull();
  void FillTable();
  void ShowRows();
  void SetRankCellCell(int idx, HornorRankInfo& info, HornorRewardCell& cell);
  void ShowTime(const std::string& text);
  void ShowReward();
  Routine showtip();
  void ShowRules();
  void CloseRules(std::function<void()> then);
  void onClickHornorTipShow(HornorRewardCell& cell);

  ListPull pull_;
  NewMinute minute_;
  RoutineHandle rulesAfterReward_;
  bool isShow = false;    // it has pulled since it was last hidden
  bool IsLoaded = false;  // it has scrolled to the own row since then
  int RankIndex = 0;      // the place that the tip tells of
};

}  // namespace play
