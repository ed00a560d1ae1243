#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/action_list.h"
#include "engine/core/global.h"
#include "engine/sound/sound_clip.h"
#include "engine/widgets/widget.h"

namespace play {

class Label;

/// Looks pressed under a finger, and calls the actions that a layout has bound to it. Its object also needs a
/// TouchArea, which makes it touchable.
class Button : public Component {
 public:
  COMPONENT(Button, clicked, pressed, released, target, pressedColor, pressedScale, sound)
  ActionList clicked, pressed, released;
  OptionalRef<Widget> target;  // looks pressed, with everything below it in the tree; by default the object's widget
  /// The tint of a pressed button, unless the target's sprite has a "_down" variant.
  glm::vec4 pressedColor{0.875f, 0.875f, 0.875f, 1};
  float pressedScale = 1;
  Asset<SoundClip> sound;  // played on a click; the buttons of the kit have one

  bool down() const { return down_; }
  void SetNormal();  // stops looking pressed, at once
  /// Whether the player can see a press, because the target changes its look or an action is bound to `pressed`.
  bool ShowsPress() const;

  /// A button that isn't usable swallows its taps and looks disabled: its sprite changes to the "_locked" variant
  /// ("chip_go" becomes "chip_locked"), or is dimmed if there is none. The outlines of its labels get the colour
  /// "lockedRim".
  bool usable() const { return usable_; }
  void SetUsable(bool usable);

  /// Plays any clip like the sound of a button, at the volume that the game gives.
  static void PlayTapSound(const Asset<SoundClip>& clip);
  static inline Global<std::function<float()>> volume;  // set by the game; without it, the volume is 1

  void Pressed(bool down) override;
  void Clicked() override;
  void DragStarted() override;  // releases the button, because a drag can't become a click
  void Disabled() override { SetNormal(); }

 private:
  Routine Sink();
  Routine Rise();
  Widget* Target() const;
  void LookDisabled(Widget& widget);
  void LookUsable(Widget& widget);

  bool down_ = false;
  bool usable_ = true;
  // What the disabled look has replaced
  struct LabelColors {
    Ref<Label> label;
    glm::vec4 outline, shadow;
  };
  std::string usableSprite_;
  glm::vec4 usableColor_{1};
  std::vector<LabelColors> usableLabelColors_;
};

}  // namespace play
