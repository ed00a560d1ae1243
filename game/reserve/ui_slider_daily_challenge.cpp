/*
 * Fills the inherited slide-in with an icon and the message, and runs its routine.
 */
#include "game/reserve/ui_slider_daily_challenge.h"

#include "engine/core/fields.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"

namespace play {

DEFINE(UISliderDailyChallenge)

void UISliderDailyChallenge::SetupSlideInDailyChallenge(const std::string& message) {
  SetUp("icon_score1", {}, message, 0);
  object().SetActive(true);
  // Ends a display that is still running, so that a second message doesn't run beside it.
  StopRoutines();
  Start(ShowAndWait(this));
}

}  // namespace play
