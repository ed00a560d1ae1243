/*
 * Animates the level, the experience bar and the multiplier. Show() sets a state at once, while
 * CountUp() and UpLevelSlider() start routines that pass each step to Advance(). That method
 * compares the step with level_ to notice a new level, so each animation first sets level_ through
 * ShowMultiplier().
 */
#include "game/progression/levels/level_head.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/numbers.h"
#include "engine/core/text.h"
#include "engine/draw/particles.h"
#include "engine/widgets/text/label.h"
#include "game/presentation/audio/audio_player.h"
#include "game/ui/kit/count_up.h"
#include "game/ui/kit/experience_bar.h"
#include "game/ui/widgets/text_color.h"

namespace play {

DEFINE(LevelHead)

void LevelHead::Show(Experience shown) {
  StopRoutines();
  experience->Show(shown);
  ShowMultiplier(shown.level);
}

void LevelHead::CountUp(Experience before, int points) {
  Show(before);
  Start(Count(before, points));
}

Routine LevelHead::Count(Experience before, int points) {
  co_await RealSeconds(0.15);
  // The time grows with the points: 0 take 1.5 seconds, 500 take 2.25 and 1000 take 3.
  const float seconds = Lerp(1.5f, 3.0f, static_cast<float>(points) / 1000);
  // Each step is computed from the starting value, not from the step before, so skipped numbers do
  // no harm.
  co_await CountTo(points, seconds, [this, before](int counted) { Advance(before.Plus(counted)); });
  Advance(Experience::OfPlayer());
}

void LevelHead::UpLevelSlider() {
  StopRoutines();
  Start(AnimateLevelUp());
}

Routine LevelHead::AnimateLevelUp() {
  const Experience now = Experience::OfPlayer();
  Experience before{std::max(now.level - 1, 1), 0};
  // With riseFrom at 0.5 and a price of 79, the bar starts at 39 points and counts the other 40.
  before.points = Truncate(riseFrom * static_cast<float>(before.needed()));
  experience->Show(before);
  ShowMultiplier(before.level);
  co_await CountTo(before.needed() - before.points, riseSeconds,
                   [this, before](int counted) { Advance({before.level, before.points + counted}); });
  // Moves on to the new level with an empty bar; this is the step that sets off the particles and
  // the sound.
  Advance({now.level, 0});
  co_await RealSeconds(restSeconds);
  co_await CountTo(now.points, riseSeconds, [this, now](int counted) { Advance({now.level, counted}); });
}

/// Shows one step of an animation, which may reach a new level.
void LevelHead::Advance(Experience shown) {
  experience->AdvanceTo(shown);
  // A level that isn't higher still updates the bar, but leaves the multiplier as it is.
  if (shown.level <= level_) return;
  ShowMultiplier(shown.level);
  scoreMultiplyPs->Play();
  AudioPlayer::Instance().PlaySound("UI_MultipilierNumberChange", true);
}

void LevelHead::ShowMultiplier(int level) {
  level_ = level;
  multiplierNum->SetText(Format(multiplierFormat, TextColor::InColor(ToString(level), levelColor)));
}

}  // namespace play
