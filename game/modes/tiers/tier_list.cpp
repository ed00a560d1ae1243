/*
 * Shows score tiers as a list and replays the progress that the player hasn't seen yet. Show()
 * compares the stored shown progress with the real one, and then either jumps to the current tier
 * or starts ReplayProgress(). That alternates FillBar() and MarkReached(), which animate the
 * visible cell and then store the step. Fill() draws cells from the stored values, so a refresh in
 * the middle of a replay shows the state reached so far.
 */
#include "game/modes/tiers/tier_list.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/numbers.h"
#include "engine/widgets/controls/touch_area.h"
#include "game/data/language_key.h"
#include "game/modes/tiers/daily_challenge_cell.h"
#include "game/modes/tiers/score_tiers.h"
#include "game/modes/tiers/tier_tip.h"
#include "game/presentation/audio/audio_player.h"
#include "game/ui/kit/list.h"
#include "game/ui/ui_base_screen.h"

namespace play {

DEFINE(TierList)

void TierList::Show(const ScoreTiers& tiers) {
  // A running replay reads tiers_ in each step, so it has to stop before the pointer changes.
  Stop(replay_);
  tiers_ = &tiers;
  tiers.currentDailyRewardAni.reached.Set(static_cast<float>(tiers.GetHighestLevel()));
  list->Show<DailyChallengeCell>(tiers.RewardsScore().size(),
                                 [this](DailyChallengeCell& cell, int tier) { Fill(cell, tier); });
  if (IsCaughtUp()) list->JumpTo(tiers.getcurrentPayed());
  else replay_ = Start(ReplayProgress());
}

int TierList::shownTiers() const { return std::max(Truncate(tiers_->currentDailyRewardAni.shownTiers()), 0); }

bool TierList::IsCaughtUp() const {
  // Both parts count: the score may have grown without reaching another tier, and then the bar
  // still has to move.
  return shownTiers() >= tiers_->GetHighestLevel() &&
         tiers_->currentDailyRewardAni.shownScore() == static_cast<float>(tiers_->score());
}

// ---- the cells

void TierList::Fill(DailyChallengeCell& cell, int tier) {
  // Undoes the swelling of MarkReached(), whose last frame leaves the scale slightly above 1.
  cell.object().SetLocalScale(1);
  cell.FreshDailyReward(*tiers_, tier);
  cell.FreshRewardState2(*tiers_, tier < shownTiers(), [this] { list->Refresh(); });
  // Tiers after the current one get an empty bar, even if they share its threshold and their
  // progress would already be 1.
  cell.ShowBar(tier > shownTiers() ? 0 : tiers_->ProgressTo(tier, tiers_->currentDailyRewardAni.shownScore()),
               tier == shownTiers());
  for (TouchArea* area : cell.GetAllBelow<TouchArea>(true)) {
    area->pressed.Set(this, [this, &cell](Object&, bool down) {
      if (down) UpdateTip(cell);
    });
    area->dragStarted.Set(this, [](Object&) { TierTip::Close(); });
  }
}

void TierList::UpdateTip(const DailyChallengeCell& cell) {
  // Reached tiers need no hint about their score, and during a replay the cells are still moving
  // on.
  if (!tip || isinAni() || cell.curIdx() < shownTiers()) return TierTip::Close();
  tip->Open(cell.object(), LanguageKey::DAILY_TASK_SCORE_TIP_DES01, tiers_->Threshold(cell.curIdx()));
}

DailyChallengeCell* TierList::CellOf(int tier) const {
  const Object* row = list->RowAt(tier);
  return row ? row->Get<DailyChallengeCell>() : nullptr;
}

// ---- the replay

Routine TierList::ReplayProgress() {
  constexpr float entering = 0.3f, allBars = 0.8f;
  const int reached = tiers_->GetHighestLevel();
  // With 1 tier shown and 3 reached, each bar gets 0.8 / 2 = 0.4 seconds. The max() avoids a
  // division by zero when only the score has grown.
  const float secondsPerBar = allBars / static_cast<float>(std::max(reached - shownTiers(), 1));
  const UIBaseScreen* screen = GetAbove<UIBaseScreen>();
  list->JumpTo(shownTiers());
  co_await RealSeconds(entering);
  // Runs up to and including `reached`, the tier in progress, whose bar fills partly and isn't
  // marked. If all tiers are reached, there is no such tier and count() ends the loop.
  for (int tier = shownTiers(); tier <= reached && tier < tiers_->count(); ++tier) {
    co_await Until([screen] { return !screen || screen->onFocus(); });
    if (tier < reached) list->ScrollTo(tier);
    co_await FillBar(tier, secondsPerBar);
    if (tier < reached) co_await MarkReached(tier);
  }
  // FillBar() stores at most a tier's threshold. With a last threshold of 1000 and a score of
  // 1200, IsCaughtUp() would stay false without this line, and every Show() would replay.
  tiers_->currentDailyRewardAni.shownScore.Set(static_cast<float>(tiers_->score()));
  list->Refresh();
}

Routine TierList::FillBar(int tier, float seconds) {
  const Preference<float>& shownScore = tiers_->currentDailyRewardAni.shownScore;
  // Stops at the threshold for a reached tier, and at the score for the one in progress.
  const auto goal = static_cast<float>(std::min(tiers_->score(), tiers_->Threshold(tier)));
  const float shown = tiers_->ProgressTo(tier, shownScore());
  // The video tier has the same threshold as the tier before it, so its progress is 1 from the start.
  const float from = shown < 1 ? shown : 0, to = tiers_->ProgressTo(tier, goal);
  for (float elapsed = 0; elapsed < seconds; elapsed += clock.realFrameTime) {
    // Looked up again in each frame, because scrolling can take the row out of view. The time runs
    // on without a cell.
    if (DailyChallengeCell* cell = CellOf(tier)) cell->ShowBar(Lerp(from, to, elapsed / seconds), true);
    co_await NextFrame();
  }
  shownScore.Set(goal);
  list->Refresh();
}

/// The cell grows and shrinks again. At its largest, it takes on the look of a reached tier.
Routine TierList::MarkReached(int tier) {
  constexpr float seconds = 0.4f, swell = 0.04f;
  AudioPlayer::Instance().PlaySound("Get_reward_sfx", false);
  for (float elapsed = 0; elapsed < seconds; elapsed += clock.realFrameTime) {
    if (DailyChallengeCell* cell = CellOf(tier)) {
      // Half a sine wave: the scale is 1 at the start, 1.04 after 0.2 seconds, and close to 1
      // again at 0.4.
      cell->object().SetLocalScale(1 + swell * std::sin(std::numbers::pi_v<float> * elapsed / seconds));
      cell->Complate_bg->SetActive(elapsed > seconds / 2);
    }
    co_await NextFrame();
  }
  // Stored after the animation, so a replay that is stopped during it marks this tier again next
  // time.
  tiers_->currentDailyRewardAni.shownTiers.Set(static_cast<float>(tier + 1));
  list->Refresh();
}

}  // namespace play
