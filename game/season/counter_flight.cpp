/*
 * Moves a sprite from the spot where something was taken to a counter's icon. FlyTo starts at
 * progress 0, Step advances and places the sprite, and the arrival hides it before calling
 * OnArrived.
 */
#include "game/season/counter_flight.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/widgets/widget_camera.h"
#include "game/season/campaigns/collect_upgrade_manager.h"

namespace play {

DEFINE(CounterFlight)

void CounterFlight::FlyTo(Object& icon) {
  end_ = icon;
  progress_ = 0;
  Move();
  fly->SetAlpha(1);
  followPs->Play();
}

void CounterFlight::FinishEarly() {
  if (progress_ >= 0) progress_ = 1;
  followPs->Stop();
  fly->SetAlpha(0);
}

void CounterFlight::Step() {
  if (progress_ < 0) return;
  progress_ = std::min(progress_ + clock.frameTime / duration, 1.0f);
  Move();
  if (progress_ < 1) return;
  // Comes before FinishEarly, which would otherwise set the progress back to 1 and bring a second
  // arrival at the next Step.
  Cancel();
  FinishEarly();
  OnArrived();
}

void CounterFlight::Move() {
  const WidgetCamera* camera = WidgetCamera::For(object().layer);
  if (!camera) return;
  const glm::vec3 start = camera->ToWorld(CollectUpgradeManager::Instance().flyStart), end = end_->position();
  // Only x follows the curve, and unclamped, so a curve value above 1 overshoots the icon
  // sideways.
  fly->object().SetPosition(
      {LerpUnclamped(start.x, end.x, animationCurve(progress_)), Lerp(start.y, end.y, progress_), end.z});
  fly->object().SetLocalScale(Lerp(2.0f, 1.0f, progress_));
}

}  // namespace play
