/*
 * Feeds the panel of a run with rivals from HighestScoreSystem. GatherRivals() prepares them at
 * the intro, NewGame() takes the first target when the run starts, and the overrides of
 * ScoreTargetPanel then report the gap, show the rival, record the pass and move on. target_
 * points into HighestScoreSystem's rows, so it has to be reset before these are rebuilt.
 */
#include "game/social/rivals/highest_score_helper.h"

#include <tuple>

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/data/name_tools.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/social/lists/portrait.h"
#include "game/social/rivals/highest_score_system.h"

namespace play {

DEFINE(HighestScoreHelper)

namespace {

Global<Ref<HighestScoreHelper>> instance;

std::string NameOf(const TopRun& rival) {
  return NameTools::DisplayName(rival.facebookName.empty() ? rival.playerName : rival.facebookName);
}
int GapTo(const TopRun& rival) { return rival.highestScore - GameStats::Instance().score(); }

}  // namespace

HighestScoreHelper* HighestScoreHelper::Instance() { return instance->get(); }

void HighestScoreHelper::Created() {
  Game* game = Game::Instance();
  if (!game) return;
  *instance = this;
  GatherRivals();
  game->OnIntroRun.Add(this, &HighestScoreHelper::GatherRivals);
  game->OnGameStarted.Add(this, &HighestScoreHelper::NewGame);
}

// ---- a run begins

void HighestScoreHelper::GatherRivals() {
  target_ = nullptr;  // it points to a rival of the last run
  ShowPanel(false);
  HighestScoreSystem::Instance().GatherRivals();
}

void HighestScoreHelper::NewGame() {
  if (Game::Instance()->isDead) return;  // the runner has crashed during the intro: keep the run's statistics
  ResetStatistics();
  HighestScoreSystem& rivals = HighestScoreSystem::Instance();
  rivals.lastBeatenTopRun = nullptr;
  target_ = rivals.InitNewTopRun();
  // InitNewTopRun() still runs in the tutorial, so the rival list is chosen; only the panel gets
  // no target.
  if (PlayerInfo::Instance().tutorialStep() == TutorialStep::Begin) target_ = nullptr;
  AnimateIn();
}

/// Resets what was counted during the intro, except for the boards and boosts that the player started in it.
void HighestScoreHelper::ResetStatistics() {
  GameStats& stats = GameStats::Instance();
  const bool booster = stats.scoreBooster5Activated();
  const int boardBonus = stats.scoreBoosterActivated();
  // The tuple holds copies, not references, so Reset() can't change them.
  const std::tuple used(stats.helmets, stats.headstartUseInGame, stats.scoreboosterUseInGame);
  stats.Reset();
  std::tie(stats.helmets, stats.headstartUseInGame, stats.scoreboosterUseInGame) = used;
  if (boardBonus != 0) stats.SetScoreBoosterActivated(boardBonus);
  if (booster) stats.SetScoreBooster5Activated(true);
}

// ---- the rivals, one after the other

int HighestScoreHelper::Gap() const { return GapTo(*target_); }

void HighestScoreHelper::ShowTarget() {
  // Needs a target: target_ is dereferenced here and in Gap() without a check.
  scoreType->SetText(NameOf(*target_));
  head->Show(target_->headId, target_->pictureUrl);
}

// Stores the pointer, not a copy. Choosing the next target may then replace it with a higher rival
// who was overtaken as well.
void HighestScoreHelper::OnPassed() { HighestScoreSystem::Instance().lastBeatenTopRun = target_; }
void HighestScoreHelper::ChooseNextTarget() { target_ = HighestScoreSystem::Instance().NextnewTopRun(); }

// While shownGap() isn't 0, the current target is the answer. At 0 it looks one rival further: at
// a score of 5010, a next rival with 5200 gives 190, and one with 5010 or less gives nothing.
std::optional<HighestScoreHelper::Target> HighestScoreHelper::NextToPass() const {
  if (!target_) return {};
  if (shownGap() != 0) return Target{NameOf(*target_), shownGap()};
  const TopRun* next = HighestScoreSystem::Instance().NextTopRun();
  if (!next || GapTo(*next) <= 0) return {};
  return Target{NameOf(*next), GapTo(*next)};
}

}  // namespace play
