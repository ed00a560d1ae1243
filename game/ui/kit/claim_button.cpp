/*
 * Shows a reward button in one of four states and pays once when it is tapped. Show stores the
 * state and the payment together, and Take uses up both before it pays and calls SaveTogether.
 */
#include "game/ui/kit/claim_button.h"

#include <utility>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/widgets/controls/button.h"
#include "game/profile/save_together.h"

namespace play {

DEFINE(ClaimButton)

ClaimState ClaimButton::StateOf(bool reached, bool taken) {
  if (taken) return ClaimState::Taken;
  return reached ? ClaimState::Ready : ClaimState::Locked;
}

void ClaimButton::Show(ClaimState state, std::function<void()> pay) {
  state_ = state;
  pay_ = std::move(pay);
  button->SetUsable(state_ == ClaimState::Ready);
  face->SetActive(state_ == ClaimState::Ready || state_ == ClaimState::Waiting);
  text->SetAlpha(state_ == ClaimState::Waiting ? 0.45f : 1);
  lock->SetActive(state_ == ClaimState::Locked);
  postmark->SetActive(state_ == ClaimState::Taken);
}

void ClaimButton::Take() {
  if (state_ != ClaimState::Ready) return;
  // Taken out first, because the next Show replaces pay_ with an empty function. Showing Taken
  // before paying makes a second tap return early, and lets the payment call Show again without
  // its new state being overwritten.
  const std::function<void()> pay = std::exchange(pay_, nullptr);
  Show(ClaimState::Taken);
  Start(Stamp());
  claimed();
  if (pay) pay();
  SaveTogether();
}

Routine ClaimButton::Stamp() {
  constexpr float from = 1.8f, seconds = 0.12f;
  for (float elapsed = 0; elapsed < seconds; elapsed += clock.realFrameTime) {
    postmark->SetLocalScale(Lerp(from, 1.0f, elapsed / seconds));
    co_await NextFrame();
  }
  // The loop ends without drawing the final step, so this sets the exact size.
  postmark->SetLocalScale(1);
}

void ClaimButton::Disabled() {
  if (postmark) postmark->SetLocalScale(1);  // Stamp may have been cut short
}

}  // namespace play
