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
class ScoringReward;
class Sheet;
class TipBubble;
struct HornorRankInfo;

/// The content of ScoringChallengeScreen: the season's list with the prizes for its ranks, the time left, and the
/// rules while no season is running. It opens "HornorRewardPopup" for last season's prize.
class ScoringChallengePopup : public Component {
 public:
  COMPONENT(ScoringChallengePopup, list, timeLbl, untilLbl, LockObj, NonetTip, RulesTip, rulesTitle, TipSpr,
            rewardTable)
  ACTIONS(ScoringChallengePopup, onClickPlay, onclickCloseRulesTip, TipAreaClick)
  Ref<RankTable> list;
  Ref<Label> timeLbl;   // its parent is the plate behind it
  Ref<Label> untilLbl;  // before the time: "Round ends in" or "Prizes come in"
  Ref<Object> LockObj, NonetTip;
  Ref<Sheet> RulesTip;
  Ref<Label> rulesTitle;
  Ref<TipBubble> TipSpr;                        // shows the prizes for a row's rank
  std::vector<Ref<ScoringReward>> rewardTable;  // in TipSpr, from right to left

  void Show();
  void Hide();
  void onClickPlay();
  void onclickCloseRulesTip();
  void TipAreaClick();  // closes TipSpr; called for a tap on a row, but not on its box
  Routine Generate();   // fills the list, with a separate row object for each player

  void Created() override;
  void Step() override;  // updates the time left every minute

 private:
  void ShowList();
  void Pull();
  void FillTable();
  void ShowRows();
  void FillRow(int idx, HornorRankInfo& info, HornorRewardCell& cell);
  void ShowTime(const std::string& text);
  void ShowReward();
  Routine ShowRulesAfterReward();  // once "HornorRewardPopup" has closed
  void ShowRules();
  void CloseRules(std::function<void()> then);
  void ToggleTip(HornorRewardCell& cell);

  ListPull pull_;
  NewMinute minute_;
  RoutineHandle rulesAfterReward_;
  bool isRequested_ = false;   // the list was requested since the popup was last hidden
  bool hasShownList_ = false;  // since then, the list has been shown, and has scrolled to the player's row
  int tipRank_ = 0;            // the rank whose prizes TipSpr shows
};

}  // namespace play
