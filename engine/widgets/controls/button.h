#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/calls.h"
#include "engine/core/global.h"
#include "engine/sound/sound_clip.h"
#include "engine/widgets/widget.h"

namespace play {

class Label;

/// Shows that it is pressed, and calls what content has bound to it. It gets its object's pointer steps, so a TouchArea
/// stands beside it.
class Button : public Component {
 public:
  COMPONENT(Button, clicked, pressed, released, target, pressedColor, pressedScale, sound)
  Calls clicked, pressed, released;
  OptionalRef<Widget> target;  // what shows the press, with all that lies on it
  /// Multiplied with their colours, unless the target's sprite has a "_down" form.
  glm::vec4 pressedColor{0.875f, 0.875f, 0.875f, 1};
  float pressedScale = 1;
  Asset<SoundClip> sound;  // of a click; the pieces of the kit have one

  bool down() const { return down_; }
  void SetNormal();  // ends the feedback at once
  /// Whether a press can be seen: on the target and what lies on it, or through what is bound to `pressed`.
  bool ShowsPress() const;

  /// A button that isn't usable swallows its taps and looks disabled: its sprite takes the "_locked" form
  /// ("chip_go" becomes "chip_locked") or is dimmed, and the outlines of its labels take the colour "lockedRim".
  bool usable() const { return usable_; }
  void SetUsable(bool usable);

  /// Plays any clip like a button's, as loud as the game says.
  static void PlayTap(const Asset<SoundClip>& clip);
  static inline Global<std::function<float()>> volume;

  void Pressed(bool down) override;
  void Clicked() override;
  void DragStarted() override;  // no click can follow, so it lets go
  void Disabled() override { SetNormal(); }

 private:
  Routine Sink();
  Routine Rise();
  Widget* Target() const;
  void LookDisabled(Widget& shown);
  void LookUsable(Widget& shown);

  bool down_ = false;
  bool usable_ = true;
  // What the disabled look has replaced
  struct Rim {
    Ref<Label> label;
    glm::vec4 outline, shadow;
  };
  std::string usableSprite_;
  glm::vec4 usableColor_{1};
  std::vector<Rim> usableRims_;
};

}  // namespace play
