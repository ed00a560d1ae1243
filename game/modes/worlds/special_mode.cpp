/*
 * Describes each special mode by a constant table of texts, popups and functions, and holds the
 * rules that both modes share. Callers pick a table with Of(), so the same code serves either
 * mode. progress() puts the season's state on top of the mode's own progress, while OpenBeforeRun
 * and LeaveIfEnded combine IsOpen with `runCounts` to decide which popup belongs on the screen.
 */
#include "game/modes/worlds/special_mode.h"

#include "engine/core/clock.h"
#include "game/data/language_key.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/daily/daily_challenge_datas.h"
#include "game/modes/teamwork/team_work_data.h"
#include "game/profile/player_info.h"
#include "game/season/pass/battle_pass_manager.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr SpecialMode crazyRunner{.title = LanguageKey::EVENT_CRAZY_RUNNER_TITLE,
                                  .popup = "CrazyRunnerPopup",
                                  .preparePopup = "CrazyRunnerPreparePopup",
                                  .howToPlayPage = 2,
                                  .positionInHub = 0.3f,
                                  .timeLeft = [] { return BattlePassManager::Instance().timeLeft(); },
                                  .isReady = CrazyRunner::IsReady,
                                  .runCounts = CrazyRunner::RunCounts,
                                  .addRun = CrazyRunner::AddRun,
                                  .ownProgress = CrazyRunner::Progress};

// The time left here runs to a date from TeamWorkData, measured by the UTC clock, whereas the
// other mode counts down with the season.
constexpr SpecialMode teamWork{.title = LanguageKey::TEMAWORK_TITLE,
                               .popup = "TeamWorkPopup",
                               .preparePopup = "TeamWorkPreparePopup",
                               .howToPlayPage = 3,
                               .positionInHub = 1,
                               .timeLeft = [] { return TeamWorkData::NextFreeDTime() - clock.utc(); },
                               .isReady = [] { return TeamWorkData::IsRested(TeamWorkData::runner()); },
                               .runCounts = TeamWorkData::RunCounts,
                               .addRun = TeamWorkData::AddRun,
                               .ownProgress = TeamWorkData::Progress};

}  // namespace

// Every world except TeamWork gets the `crazyRunner` table, so a wrong argument goes unnoticed.
const SpecialMode& SpecialMode::Of(World world) { return world == World::TeamWork ? teamWork : crazyRunner; }

bool SpecialMode::LevelIsTooLow() { return PlayerInfo::Instance().amountOfLevel() < minLevel; }
bool SpecialMode::IsOpen() { return !LevelIsTooLow() && BattlePassManager::Instance().IsInBattlePass(); }

ModeProgress SpecialMode::progress() const {
  const ModeProgress own = ownProgress();
  if (own.state == EventButtonState::GetReward) return own;  // a reward can be collected after the season, too
  // The two states made here leave score and target at 0, so callers must not divide by the target
  // unchecked.
  switch (BattlePassManager::Instance().state()) {
    case SeasonState::Unknown: return {EventButtonState::No_online};
    case SeasonState::Over: return {EventButtonState::Finish};
    default: return own;
  }
}

void SpecialMode::ShowHowToPlay() const {
  *DailyChallengeDatas::HowToPlayState = howToPlayPage;
  UIScreenController::Instance().PushPopup("HowToPlaypopup");
}

void SpecialMode::OpenBeforeRun() const {
  if (!IsOpen() && ownProgress().state != EventButtonState::GetReward)
    return BattlePassManager::Instance().ShowWhyClosed();
  // IsOpen() is asked again because a closed mode also gets here if a reward waits. In that case
  // `popup` opens, even if `runCounts` would return true.
  UIScreenController::Instance().PushPopup(IsOpen() && runCounts() ? preparePopup : popup);
}

bool SpecialMode::LeaveIfEnded() const {
  // This is the same condition by which OpenBeforeRun chooses `preparePopup`. When it fails, the
  // popup closed below is therefore not the one that opens next.
  if (IsOpen() && runCounts()) return false;
  UIScreenController::Instance().CloseShownPopup(preparePopup);
  OpenBeforeRun();
  return true;
}

ModeProgress SpecialMode::SettleRun(int score) {
  if (CurrentWorld() == World::TeamWork) TeamWorkData::RenewCycle();  // first, since a new cycle clears the score
  const SpecialMode& mode = Of(CurrentWorld());
  // Copied before `addRun` changes the progress, so that the result screen has a starting point
  // for its animation.
  const ModeProgress before = mode.progress();
  mode.addRun(score);
  return before;
}

}  // namespace play
