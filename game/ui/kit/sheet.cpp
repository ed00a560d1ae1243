/*
 * Fades and scales one object in and out; the touch lock both blocks input and marks a close in
 * progress.
 */
#include "game/ui/kit/sheet.h"

#include "engine/core/fields.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/widget_tween.h"

namespace play {

DEFINE(Sheet)

void Sheet::Created() { lock_ = card->object().Add<TouchLock>(); }

void Sheet::Enabled() {
  lock_->SetEnabled(false);
  AlphaTween::FadeIn(object(), card->duration);
  card->ToStart();
  card->PlayForward();
}

void Sheet::CloseThen(std::function<void()> then) {
  if (!isOpen()) return;
  // Makes isOpen() false at once, so a second call during the fade returns early and its callback
  // never runs.
  lock_->SetEnabled(true);
  AlphaTween::Begin(object(), card->duration, 0);
  card->PlayBackward([this, then = std::move(then)] {
    object().SetActive(false);
    if (then) then();
  });
}

bool Sheet::isOpen() const { return object().ActiveInScene() && !lock_->enabled(); }

}  // namespace play
