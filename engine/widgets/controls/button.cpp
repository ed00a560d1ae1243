/*
 * Turns the pointer's callbacks into the button's actions and into an animated look of the target
 * widget. A press runs Sink and a release runs Rise, one replacing the other, while SetNormal
 * drops the look at once for drags and disabling. SetUsable swaps in the disabled look and stores
 * what it replaces, so that the normal look can come back.
 */
#include "engine/widgets/controls/button.h"

#include <cmath>

#include "engine/content/styles.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/sound/sound_source.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"

namespace play {

namespace {

constexpr float sinkTime = 0.05f, riseTime = 0.12f;
constexpr float overshoot = 0.06f;  // how much larger than normal it gets when it is released
constexpr float dimmed = 0.5f;      // the alpha of a disabled button whose sprite has no "_locked" variant

}  // namespace

Widget* Button::Target() const { return target ? target.get() : Get<Widget>(); }

void Button::Pressed(bool down) {
  // Ignoring an unchanged state matters after a drag: DragStarted has already cleared `down_`, so
  // the later Pressed(false) doesn't call `released` again.
  if (!Running() || !usable_ || down == down_) return;
  down_ = down;
  // Sink and Rise write the same `pressedLook`, so the old routine has to stop before the new one
  // starts.
  StopRoutines();
  Start(down ? Sink() : Rise());
  if (down) pressed();
  else released();
}

void Button::Clicked() {
  if (!Running() || !usable_) return;
  PlayTapSound(sound);
  clicked();
}

void Button::DragStarted() {
  if (!down_) return;
  SetNormal();
  released();
}

bool Button::ShowsPress() const {
  if (!pressed.empty()) return true;
  const Widget* widget = Target();
  if (!widget || (pressedColor == glm::vec4(1) && pressedScale == 1)) return false;
  return widget->GetBelow<Sprite>(true) || widget->GetBelow<Label>(true) || widget->GetBelow<Picture>(true);
}

Routine Button::Sink() {
  // The widget may be destroyed while the routine waits for a frame, so it is held by a Ref and
  // tested after each wait.
  const Ref<Widget> widget(Target());
  if (!widget) co_return;
  auto* sprite = dynamic_cast<Sprite*>(widget.get());
  if (sprite) sprite->SetPressed(true);
  widget->pressedLook.sunk = sprite ? sprite->pressDepth() : 0;
  // The tint is for targets that don't sink; a sprite with a press depth shows the press by that
  // alone.
  if (widget->pressedLook.sunk == 0) widget->pressedLook.tint = pressedColor;
  for (float time = 0; time < sinkTime && pressedScale != 1; time += clock.realFrameTime) {
    widget->pressedLook.scale = glm::mix(1.0f, pressedScale, time / sinkTime);
    co_await NextFrame();
    if (!widget) co_return;
  }
  // The loop stops short of the full time, so the exact end value is set here. With a scale of 1
  // the loop doesn't run at all.
  widget->pressedLook.scale = pressedScale;
}

Routine Button::Rise() {
  const Ref<Widget> widget(Target());
  if (!widget) co_return;
  // Read before the look is reset below, which would lose the scale that Sink had reached.
  const float from = widget->pressedLook.scale;
  if (auto* sprite = dynamic_cast<Sprite*>(widget.get())) sprite->SetPressed(false);
  widget->pressedLook = {};
  for (float time = 0; time < riseTime; time += clock.realFrameTime) {
    const float progress = time / riseTime;
    // The sine is 0 at both ends, so the movement starts at `from` without a jump. From 0.9,
    // halfway through, it gives 0.95 + 0.06 = 1.01.
    widget->pressedLook.scale = glm::mix(from, 1.0f, progress) + overshoot * std::sin(progress * 3.1415927f);
    co_await NextFrame();
    if (!widget) co_return;
  }
  widget->pressedLook.scale = 1;
}

void Button::SetNormal() {
  StopRoutines();
  down_ = false;
  Widget* widget = Target();
  if (!widget) return;
  if (auto* sprite = dynamic_cast<Sprite*>(widget)) sprite->SetPressed(false);
  widget->pressedLook = {};
}

void Button::SetUsable(bool usable) {
  if (usable == usable_) return;
  usable_ = usable;
  // Ends a press in progress, without calling `released`.
  SetNormal();
  Widget* widget = Target();
  if (!widget) return;
  if (usable) LookUsable(*widget);
  else LookDisabled(*widget);
}

void Button::LookDisabled(Widget& widget) {
  auto* sprite = dynamic_cast<Sprite*>(&widget);
  usableSprite_ = sprite ? std::string(sprite->sprite) : std::string();
  usableColor_ = widget.color;
  // Replaces what follows the last underscore. A name without one is kept whole: "chip" becomes
  // "chip_locked".
  const std::string locked = usableSprite_.substr(0, usableSprite_.rfind('_')) + "_locked";
  if (sprite && SpriteInfo::Find(locked)) sprite->SetSprite(locked);
  else widget.color.a *= dimmed;

  const std::optional<glm::vec4> lockedColor = FindColor("lockedRim");
  for (Label* label : widget.GetAllBelow<Label>(true)) {
    // A label with an invisible outline keeps its colours, and so do all labels if the style
    // colour isn't defined.
    if (!lockedColor || label->outline.color.a == 0) continue;
    usableLabelColors_.push_back({label, label->outline.color, label->shadow.color});
    label->outline.color = label->shadow.color = *lockedColor;
  }
}

void Button::LookUsable(Widget& widget) {
  if (auto* sprite = dynamic_cast<Sprite*>(&widget)) sprite->SetSprite(usableSprite_);
  widget.color = usableColor_;
  for (const LabelColors& colors : usableLabelColors_) {
    // The label may have been destroyed while the button was disabled.
    if (!colors.label) continue;
    colors.label->outline.color = colors.outline;
    colors.label->shadow.color = colors.shadow;
  }
  // Otherwise the next disabling would add to the old entries.
  usableLabelColors_.clear();
}

void Button::PlayTapSound(const Asset<SoundClip>& clip) {
  if (!clip) return;
  static Global<Ref<SoundSource>> taps;  // an object of its own, which outlives whatever the tap closes
  if (!*taps) *taps = MakeObject("taps").Add<SoundSource>();
  (*taps)->clip = clip;
  (*taps)->SetVolume(*volume ? (*volume)() : 1);
  (*taps)->Play();
}

DEFINE(Button)

}  // namespace play
