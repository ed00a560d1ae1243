/*
 * Shows the goals panel while a taken collectible flies to it, then fades it out. Show and Hide
 * are static and reach the panel through `instance`. Show starts the flight with the old count,
 * OnArrived puts in the new one and starts the wait in remaining_, and Step counts that down until
 * Hide.
 */
#include "game/season/weekly/weekly_collect_fly_helper.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_tween.h"
#include "game/data/language_key.h"
#include "game/data/strings.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/run/game_stats.h"
#include "game/season/weekly/weekly_goals.h"
#include "game/season/weekly/weekly_pickup.h"

namespace play {

DEFINE(WeeklyCollectFlyHelper)

namespace {

constexpr float fadeSeconds = 0.15f;

Global<Ref<WeeklyCollectFlyHelper>> instance;

}  // namespace

void WeeklyCollectFlyHelper::Created() {
  *instance = this;
  // Works through `instance`, so that has to be set first.
  Hide();
}

void WeeklyCollectFlyHelper::Show() {
  if (!*instance || !(*instance)->Running()) return;
  WeeklyCollectFlyHelper& self = **instance;
  const int id = WeeklyPickup::weeklyCollectId();
  // Cancels the wait of an earlier collectible, or Step would hide the panel during the new
  // flight.
  self.remaining_ = -1;
  // Only a hidden panel starts from transparent; one that is still visible isn't blanked first.
  if (!self.goals->object().active()) AlphaTween::Begin(self.goals->object(), 0, 0);
  self.goals->object().SetActive(true);
  AlphaTween::Begin(self.goals->object(), fadeSeconds, 1);
  self.goals->Show(id, true);
  self.Compeleted->SetActive(false);
  self.fly->SetSprite(WeeklyPickup::SpriteOf(id));
  self.FlyTo(self.goals->IconOf(id));
}

void WeeklyCollectFlyHelper::Hide() {
  if (!*instance) return;
  (*instance)->FinishEarly();
  (*instance)->goals->object().SetActive(false);
}

void WeeklyCollectFlyHelper::Step() {
  CounterFlight::Step();
  if (remaining_ < 0) return;
  remaining_ -= clock.frameTime;
  // The last 0.15 seconds fade: at 0.075 left, alpha is 0.5. The maximum keeps the final frame
  // from going below 0.
  if (remaining_ < fadeSeconds) goals->Get<Widget>()->SetAlpha(std::max(remaining_, 0.0f) / fadeSeconds);
  if (remaining_ < 0) Hide();
}

void WeeklyCollectFlyHelper::OnArrived() {
  goals->Show(WeeklyPickup::weeklyCollectId());
  remaining_ = staySeconds;
  if (!GameStats::WeeklyCollectTaskAllCompeleted()) return;
  Compeleted->SetActive(true);
  UISliderInController::OnDailyChallengeCompleted(Strings::Get(LanguageKey::WEEKLY_COMPLETED));
}

}  // namespace play
