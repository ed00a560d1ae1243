/*
 * Leads the player from rival to rival during a run. Created hooks into the game's events: rivals
 * are gathered at the intro, and NewGame clears the statistics and takes the first target when the
 * run starts. From then on Step moves the panel and compares the score with the target, and each
 * passed rival is recorded in HighestScoreSystem before the next is fetched. NextToPass answers
 * from the same target and the gap last shown.
 */
#include "game/social/chase/highest_score_helper.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/numbers.h"
#include "engine/widgets/text/label.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/game_stats.h"
#include "game/social/chase/highest_score_system.h"
#include "game/social/lists/portrait.h"
#include "game/ui/kit/amount_text.h"

namespace play {

DEFINE(HighestScoreHelper)

namespace {

constexpr float slideSeconds = 0.5f, holdSeconds = 0.8f;

Global<Ref<HighestScoreHelper>> instance;

const std::string& NameOf(const TopRun& rival) {
  return rival.facebookName.empty() ? rival.playerName : rival.facebookName;
}
// A tie gives 0 and doesn't count as passed; the player needs at least one point more.
int GapTo(const TopRun& rival) { return rival.highestScore - GameStats::Instance().score(); }

}  // namespace

HighestScoreHelper* HighestScoreHelper::Instance() { return instance->get(); }

void HighestScoreHelper::Created() {
  Game* game = Game::Instance();
  // Without a game there are no events to follow, so the instance isn't registered either.
  if (!game) return;
  *instance = this;
  // Gathers at once too, rather than relying on the next intro event alone.
  HighestScoreSystem::Instance().GatherRivals();
  game->OnIntroRun.Add(this, [] { HighestScoreSystem::Instance().GatherRivals(); });
  game->OnGameStarted.Add(this, &HighestScoreHelper::NewGame);
}

// ---- a run begins

void HighestScoreHelper::NewGame() {
  if (Game::Instance()->isDead) return;  // it was over before it began: its result stays
  ResetStatistics();
  HighestScoreSystem& rivals = HighestScoreSystem::Instance();
  rivals.lastBeatenTopRun = nullptr;
  _topRun = rivals.InitNewTopRun();
  // The walk through the rivals is begun in any case; in the tutorial its first target is just not
  // shown.
  if (PlayerInfo::Instance().tutorialStep() < 1) _topRun = nullptr;
  AnimateIn();
}

/// The swing-in of the camera doesn't count, but a board or boost that was started during it does.
void HighestScoreHelper::ResetStatistics() {
  GameStats& stats = GameStats::Instance();
  const bool booster = stats.scoreBooster5Activated();
  const int boardBonus = stats.scoreBoosterActivated();
  // Copied before Reset and put back after it, as Reset would otherwise lose what was used during
  // the intro.
  const std::tuple used(stats.helmets, stats.headstartUseInGame, stats.scoreboosterUseInGame);
  stats.Reset();
  std::tie(stats.helmets, stats.headstartUseInGame, stats.scoreboosterUseInGame) = used;
  if (boardBonus != 0) stats.SetScoreBoosterActivated(boardBonus);
  if (booster) stats.SetScoreBooster5Activated(true);
}

void HighestScoreHelper::AnimateIn() {
  _current = 0;
  background->object().SetLocalPosition(_resetPosition);
  background->SetAlpha(1);
  passed->SetActive(false);
  ShowPanel(_topRun != nullptr);
  currentAnimationState = _topRun ? AnimatingState::AnimatingIn : AnimatingState::OffScreen;
  // Without a rival the state is OffScreen, which also keeps Step from reading the null target.
  if (!_topRun) return;
  scoreType->SetText(NameOf(*_topRun));
  head->Show(_topRun->headId, _topRun->pictureUrl);
  ShowGap(GapTo(*_topRun));
}

void HighestScoreHelper::ShowPanel(bool shown) {
  background->object().SetActive(shown);
  eventobj->SetLocalPosition({0, shown ? -eventDrop : 0, 0});
}

// ---- each frame

void HighestScoreHelper::Step() {
  if (currentAnimationState == AnimatingState::AnimatingIn) SlideIn();
  else if (currentAnimationState == AnimatingState::AnimatingOut) SlideOut();
  // Asked again after the slides: SlideOut may have ended with no rival left, and CheckPassed
  // needs one.
  if (currentAnimationState == AnimatingState::AnimatingIn || currentAnimationState == AnimatingState::OnScreen)
    CheckPassed();
}

void HighestScoreHelper::SlideIn() {
  _current += clock.frameTime;
  background->object().SetLocalPosition(_resetPosition * (1 - std::min(_current / slideSeconds, 1.0f)));
  if (_current >= slideSeconds) currentAnimationState = AnimatingState::OnScreen;
}

void HighestScoreHelper::CheckPassed() {
  if (const int gap = GapTo(*_topRun); gap >= 0) {
    // The label is rewritten only when the gap changes. If the rival is passed while the panel
    // slides in, the last gap stays until the panel stands, and then turns to 0.
    if (gap != gap_) ShowGap(gap);
  } else if (currentAnimationState == AnimatingState::OnScreen) {
    // SlideOut measures its hold from here, so the time of the slide in must not count.
    _current = 0;
    currentAnimationState = AnimatingState::AnimatingOut;
    ShowGap(0);
    passed->SetActive(true);
    HighestScoreSystem::Instance().lastBeatenTopRun = _topRun;
  }
}

void HighestScoreHelper::SlideOut() {
  _current += clock.frameTime;
  // Holds first, then leaves: with 0.8 and 0.5 seconds, the share is 0 until 0.8, a half at 1.05
  // and 1 at 1.3.
  const float share = std::clamp((_current - holdSeconds) / slideSeconds, 0.0f, 1.0f);
  background->object().SetLocalPosition(_outPosition * share);
  background->SetAlpha(1 - share);
  if (share < 1) return;
  _topRun = HighestScoreSystem::Instance().NextnewTopRun();
  AnimateIn();
}

void HighestScoreHelper::ShowGap(int gap) {
  gap_ = gap;
  points->SetText(AmountText(gap));
}

std::optional<HighestScoreHelper::Target> HighestScoreHelper::NextToPass() const {
  if (!_topRun) return {};
  // A shown gap of 0 means that the present rival is level or passed, so the one above is named
  // instead. At a score of 1000 with the next at 1200, the answer is 200 points; if that one is
  // reached too, there is none.
  if (gap_ != 0) return Target{NameOf(*_topRun), gap_};
  const TopRun* next = HighestScoreSystem::Instance().NextTopRun();
  if (!next || GapTo(*next) <= 0) return {};
  return Target{NameOf(*next), GapTo(*next)};
}

}  // namespace play
