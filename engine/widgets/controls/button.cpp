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
  if (!Running() || !usable_ || down == down_) return;
  down_ = down;
  StopRoutines();
  Start(down ? Sink() : Rise());
  if (down) pressed();
  else released();
}

void Button::Clicked() {
  if (!Running() || !usable_) return;
  PlayTap(sound);
  clicked();
}

void Button::DragStarted() {
  if (!down_) return;
  SetNormal();
  released();
}

bool Button::ShowsPress() const {
  if (!pressed.empty()) return true;
  const Widget* shown = Target();
  if (!shown || (pressedColor == glm::vec4(1) && pressedScale == 1)) return false;
  return shown->GetBelow<Sprite>(true) || shown->GetBelow<Label>(true) || shown->GetBelow<Picture>(true);
}

Routine Button::Sink() {
  const Ref<Widget> shown(Target());
  if (!shown) co_return;
  auto* sprite = dynamic_cast<Sprite*>(shown.get());
  shown->press.sunk = sprite ? sprite->SetPressed(true) : 0;
  if (shown->press.sunk == 0) shown->press.tint = pressedColor;
  for (float time = 0; time < sinkTime && pressedScale != 1; time += clock.realFrameTime) {
    shown->press.scale = glm::mix(1.0f, pressedScale, time / sinkTime);
    co_await NextFrame();
    if (!shown) co_return;
  }
  shown->press.scale = pressedScale;
}

Routine Button::Rise() {
  const Ref<Widget> shown(Target());
  if (!shown) co_return;
  const float from = shown->press.scale;
  if (auto* sprite = dynamic_cast<Sprite*>(shown.get())) sprite->SetPressed(false);
  shown->press = {};
  for (float time = 0; time < riseTime; time += clock.realFrameTime) {
    const float share = time / riseTime;
    shown->press.scale = glm::mix(from, 1.0f, share) + overshoot * std::sin(share * 3.1415927f);
    co_await NextFrame();
    if (!shown) co_return;
  }
  shown->press.scale = 1;
}

void Button::SetNormal() {
  StopRoutines();
  down_ = false;
  Widget* shown = Target();
  if (!shown) return;
  if (auto* sprite = dynamic_cast<Sprite*>(shown)) sprite->SetPressed(false);
  shown->press = {};
}

void Button::SetUsable(bool usable) {
  if (usable == usable_) return;
  usable_ = usable;
  SetNormal();
  Widget* shown = Target();
  if (!shown) return;
  if (usable) LookUsable(*shown);
  else LookDisabled(*shown);
}

void Button::LookDisabled(Widget& shown) {
  auto* sprite = dynamic_cast<Sprite*>(&shown);
  usableSprite_ = sprite ? std::string(sprite->sprite) : std::string();
  usableColor_ = shown.color;
  const std::string locked = usableSprite_.substr(0, usableSprite_.rfind('_')) + "_locked";
  if (sprite && SpriteInfo::Find(locked)) sprite->SetSprite(locked);
  else shown.color.a *= dimmed;

  const std::optional<glm::vec4> rim = FindColor("lockedRim");
  for (Label* label : shown.GetAllBelow<Label>(true)) {
    if (!rim || label->outline.color.a == 0) continue;
    usableRims_.push_back({label, label->outline.color, label->shadow.color});
    label->outline.color = label->shadow.color = *rim;
  }
}

void Button::LookUsable(Widget& shown) {
  if (auto* sprite = dynamic_cast<Sprite*>(&shown)) sprite->SetSprite(usableSprite_);
  shown.color = usableColor_;
  for (const Rim& rim : usableRims_) {
    if (!rim.label) continue;
    rim.label->outline.color = rim.outline;
    rim.label->shadow.color = rim.shadow;
  }
  usableRims_.clear();
}

void Button::PlayTap(const Asset<SoundClip>& clip) {
  if (!clip) return;
  static Global<Ref<SoundSource>> taps;  // an object of its own, which outlives whatever the tap closes
  if (!*taps) *taps = MakeObject("taps").Add<SoundSource>();
  (*taps)->clip = clip;
  (*taps)->SetVolume(*volume ? (*volume)() : 1);
  (*taps)->Play();
}

DEFINE(Button)

}  // namespace play
