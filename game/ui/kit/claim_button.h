#pragma once

#include <functional>

#include "engine/core/calls.h"
#include "engine/core/component.h"
#include "engine/core/enumeration.h"

namespace play {

class Button;
class Widget;

ENUMERATION(ClaimState,
  Locked,                              // a small padlock in its place
  Ready,                               // its caption on a green face
  Waiting,                             // a faint caption on a grey face: a server or a video has yet to answer
  Taken)  // a postmark

/// The button that collects a reward: kit/ClaimButton. Only a tap on a ready one pays, and it is taken from then on.
/// What the payment writes to the profile and the preferences is saved together at the end of that frame.
class ClaimButton : public Component {
 public:
  COMPONENT(ClaimButton, claimed, button, face, text, lock, postmark)
  ACTIONS(ClaimButton, Take)
  Calls claimed;  // the payment, where the layout names it
  Ref<Button> button;
  Ref<Widget> text;
  Ref<Object> face, lock, postmark;

  /// `pay` is the payment, where code gives it. It may call Show again: for the next tier, or with Waiting.
  void Show(ClaimState state, std::function<void()> pay = {});
  static ClaimState StateOf(bool reached, bool taken);
  ClaimState state() const { return state_; }

  void Take();

  void Disabled() override;

 private:
  Routine Stamp();

  ClaimState state_ = ClaimState::Locked;  // until the first Show, which the pattern of a list's rows never gets
  std::function<void()> pay_;
};

}  // namespace play
