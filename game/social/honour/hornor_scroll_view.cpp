/*
 * Shows the known rows at once and replaces them when a newer list arrives. Show() starts a pull
 * if needed, and its end handler can run twice, first with TimeOut and later with Success.
 */
#include "game/social/honour/hornor_scroll_view.h"

#include "engine/core/fields.h"
#include "engine/core/weak_callback.h"
#include "game/social/honour/honour_table.h"
#include "game/social/honour/hornor_reward_popup.h"
#include "game/social/honour/time_left.h"

namespace play {

DEFINE(HornorScrollView)

void HornorScrollView::Show() {
  isShown_ = true;
  list->onClickHornorTipClose();
  NonetTip->SetActive(hasPulled_ && !*HornorScore::GetServerData);
  FillTable();  // the known rows, until newer ones arrive
  if (!pull_.IsFresh() || TimeLeft::NeedPullData()) Pull();
}

void HornorScrollView::Hide() { isShown_ = hasScrolled_ = false; }

void HornorScrollView::Pull() {
  constexpr float timeout = 5;
  hasPulled_ = true;
  hasArrived_ = false;
  const auto ended = [this](PullListResult result) {
    HornorScore::Instance().SetEnabled(result != PullListResult::Success);
    NonetTip->SetActive(!*HornorScore::GetServerData);
    // A list that arrives while the tab is hidden opens no popup; the next Show() fills the table.
    if (result != PullListResult::Success || !isShown_) return;
    FillTable();
    // Check() goes first, because ShowSuccess() stays silent if the reward popup is queued.
    HornorRewardTip::Check();
    ListPull::ShowSuccess();
  };
  // Pauses the automatic requests during the pull; the end handler resumes them unless it
  // succeeded.
  HornorScore::Instance().SetEnabled(false);
  pull_.Begin(
      timeout, [this] { return hasArrived_; }, ended,
      [this] { HornorScore::Instance().GetScore(WeakCallback(this, [this] { hasArrived_ = true; })); });
}

void HornorScrollView::FillTable() {
  HornorScore& season = HornorScore::Instance();
  if (!*HornorScore::GetServerData || season.toprun.empty()) return;
  NonetTip->SetActive(false);
  season.OrderTopRun();
  hornorTimeLeft->Refresh();
  // Later fills leave the player's scroll position alone until Hide() resets the flag.
  const bool isFirst = !std::exchange(hasScrolled_, true);
  list->ShowSeason(isFirst);
  constexpr float rowsBelow = 3, toTheEnd = 1e4;
  if (isFirst) list->table->ScrollToOwnRow(season.GetDownMeIdxNum() > rowsBelow ? rowsBelow : toTheEnd);
}

}  // namespace play
