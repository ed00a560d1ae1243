/*
 * Animates a button's colour on press and release, and its scale on click. A click's actions wait
 * for the end of the scale animation, and then run in the order onClick, change of screen,
 * onClickAfter.
 */
#include "game/reserve/my_ani_button.h"

#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/widgets/widget.h"

namespace play {

DEFINE(MyAniButton)

/// How many seconds the animations advance in each frame, however long the frame takes.
constexpr float fixedStep = 0.02f;

Widget* MyAniButton::Target() const {
  // A widget on the button's own object takes precedence over one below it.
  Widget* own = Get<Widget>();
  return own ? own : GetBelow<Widget>();
}

void MyAniButton::Reset() {
  object().SetLocalScale(1);
  if (Widget* target = Target()) target->color = glm::vec4(1);
}

void MyAniButton::Pressed(bool down) {
  constexpr glm::vec4 gray(0.5f, 0.5f, 0.5f, 1);
  if (!TouchToGray) return;
  Stop(color_);  // after a short press, the last change of colour is still running
  color_ = Start(ColorTo(down ? gray : glm::vec4(1)));
}

Routine MyAniButton::ColorTo(glm::vec4 color) {
  constexpr float duration = 0.2f;
  for (float elapsed = 0; elapsed < duration;) {
    elapsed += fixedStep;
    // Each step blends from the colour reached so far: the first covers 0.1 of the way, the second
    // 0.2 of the rest.
    if (Widget* target = Target()) target->color = Lerp(target->color, color, elapsed / duration);
    co_await NextFrame();
  }
}

void MyAniButton::Clicked() {
  // Clicks during the animation are dropped, so the actions don't run twice.
  if (!clickAnimation_.Running()) clickAnimation_ = Start(AnimateClick());
}

Routine MyAniButton::AnimateClick() {
  constexpr float duration = 0.15f, depth = 0.15f;
  for (float progress = 0; progress < 1; co_await NextFrame()) {
    progress += fixedStep / duration;
    // Progress grows by about 0.133, so the scale is smallest in the fourth frame, at 0.93. In the
    // eighth, progress passes 1, and max() keeps the scale from exceeding 1.
    object().SetLocalScale(1 - depth * std::max(std::min(progress, 1 - progress), 0.0f));
  }
  object().SetLocalScale(1);
  onClick();
  if (changeScreenOrPopup) {
    ScreenChange::ReportClick(interfacestatic);
    ScreenChange::Apply(*this, screenChangeType, ScreenNameToOpen);
  }
  onClickAfter();
}

}  // namespace play
