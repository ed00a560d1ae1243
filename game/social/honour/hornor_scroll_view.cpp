#include "game/social/honour/hornor_scroll_view.h"

#include "engine/core/fields.h"
#include "game/social/honour/honour_table.h"
#include "game/social/honour/hornor_reward_popup.h"
#include "game/social/honour/time_left.h"

namespace play {

DEFINE(HornorScrollView)

void HornorScrollView::Show() {
  isShow_ = true;
  list->onClickHornorTipClose();
  NonetTip->SetActive(hasPulled_ && !*HornorScore::GetServerData);
  const bool seasonIsOver = TimeLeft::NeedPullData();
  if (seasonIsOver) {
    *TimeLeft::PulledDataNextSeason = true;
    *HornorScore::GetServerData = false;
    list->table->Clear();
  }
  if (pull_.IsFresh() && !seasonIsOver) FillTable();
  else Pull();
}

void HornorScrollView::Hide() { isShow_ = IsLoaded = false; }

void HornorScrollView::Pull() {
  constexpr float patience = 5;
  hasPulled_ = true;
  const auto ended = [this](PullListResult result) {
    HornorScore::Instance().SetEnabled(result != PullListResult::Success);
    NonetTip->SetActive(result != PullListResult::Success);
    if (result != PullListResult::Success || !isShow_) return;
    FillTable();
    ListPull::TellSuccess();
  };
  pull_.Begin(
      patience, [] { return *HornorScore::GetServerData; }, ended);
  HornorScore::Instance().SetEnabled(false);
  HornorScore::Instance().GetScore();
}

void HornorScrollView::FillTable() {
  HornorScore& season = HornorScore::Instance();
  if (!*HornorScore::GetServerData || season.toprun.empty()) return;
  NonetTip->SetActive(false);
  season.OrderTopRun();
  hornorTimeLeft->Refresh();
  list->ShowSeason();
  constexpr float rowsBelow = 3, toTheEnd = 1e4;
  if (!std::exchange(IsLoaded, true))
    list->table->ScrollToOwnRow(season.GetDownMeIdxNum() > rowsBelow ? rowsBelow : toTheEnd);
  HornorRewardTip::Check();
}

}  // namespace play
