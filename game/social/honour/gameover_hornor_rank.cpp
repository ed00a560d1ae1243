#include "game/social/honour/gameover_hornor_rank.h"

#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/weak_callback.h"
#include "game/profile/save_together.h"
#include "game/progression/missions/tasks_manager.h"
#include "game/social/honour/honour_table.h"

namespace play {

DEFINE(GameoverHornorRank)

void GameoverHornorRank::Show() {
  onClickHornorTipClose();
  NonetTip->SetActive(!*HornorScore::GetServerData);
  // Not a routine of this component, because the result's card is inactive while chests are opened.
  DelayInvoke::delayDo(WeakCallback(this, &GameoverHornorRank::FillTable), 0.1f);
}

void GameoverHornorRank::FillTable() {
  if (!*HornorScore::GetServerData || HornorScore::Instance().toprun.empty()) return;
  NonetTip->SetActive(false);
  HornorScore::Instance().OrderTopRun();
  ReportOvertaken();
  list->ShowSeason();
  list->table->CentreOwnRow();
}

/// Missions count each overtaken player once a season.
void GameoverHornorRank::ReportOvertaken() {
  const HornorScore& season = HornorScore::Instance();
  const int newlyOvertaken = season.GetDownMeIdxNum() - HornorScore::UpRankPersonCount();
  if (season.GetMeIndex() < 0 || newlyOvertaken <= 0) return;
  TasksManager::Instance().PlayerDidThis(TaskTarget::BeatOwnHighscore, newlyOvertaken);
  HornorScore::UpRankPersonCount.Add(newlyOvertaken);
  SaveTogether();
}

/// Otherwise, the next result would show the old rows until its own appear.
void GameoverHornorRank::ResetSrollPanel() { list->table->Clear(); }

void GameoverHornorRank::onClickHornorTipClose() { list->onClickHornorTipClose(); }

}  // namespace play
