#pragma once

#include <functional>

#include "engine/core/action_list.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

class Button;
class Widget;

ENUMERATION(ClaimState,
  Locked,                              // a small padlock instead of the button
  Ready,                               // a green button
  Waiting,                             // a grey button with a faint caption: a server or a video has yet to answer
  Taken)  // a postmark

/// The button that collects a reward (template kit/ClaimButton). It pays when the player taps it in the state Ready,
/// and is Taken from then on. Everything that the payment changes in the profile and the preferences is saved together
/// at the end of the frame.
class ClaimButton : public Component {
 public:
  COMPONENT(ClaimButton, claimed, button, face, text, lock, postmark)
  ACTIONS(ClaimButton, Take)
  ActionList claimed;  // the actions that pay, if the layout sets them; otherwise code passes `pay` to Show
  Ref<Button> button;
  Ref<Widget> text;
  Ref<Object> face, lock, postmark;

  /// `pay`: the payment, if code makes it. It may call Show again, to offer the next tier or to show Waiting.
  void Show(ClaimState state, std::function<void()> pay = {});
  static ClaimState StateOf(bool reached, bool taken);
  ClaimState state() const { return state_; }

  void Take();  // the player taps the button

  void Disabled() override;

 private:
  Routine Stamp();

  ClaimState state_ = ClaimState::Locked;  // until the first Show; the row that a list copies stays locked
  std::function<void()> pay_;
};

}  // namespace play
