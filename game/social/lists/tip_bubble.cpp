/*
 * Plays the tip's scale animation forward to open it and backward to close it. The object stays
 * active until the backward animation ends, and then Hide deactivates it.
 */
#include "game/social/lists/tip_bubble.h"

#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/widget_tween.h"

namespace play {

DEFINE(TipBubble)

void TipBubble::Created() {
  tipbtn->clicked.Add(this, [this](Object&) { Close(); });
  tipbtn->dragStarted.Add(this, [this](Object&) { Close(); });
  window->resized.Add(this, &TipBubble::Close);  // because the thing that the tip points at moves
}

void TipBubble::Open(const glm::vec3& position) {
  object().SetActive(true);
  bubble->object().SetPosition(position);
  bubble->ToStart();
  bubble->PlayForward();
}

void TipBubble::Close() {
  // A resize also calls Close while the tip is hidden, and then there is nothing to animate.
  if (!object().ActiveInScene()) return Hide();
  bubble->PlayBackward([this] { Hide(); });
}

void TipBubble::Hide() { object().SetActive(false); }

}  // namespace play
