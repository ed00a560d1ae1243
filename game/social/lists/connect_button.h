#pragma once

#include "engine/core/action_list.h"
#include "engine/core/component.h"

namespace play {

class Button;
class Label;

/// A button in the rankings that signs the player in to Facebook (template ranks/ConnectButton).
class ConnectButton : public Component {
 public:
  COMPONENT(ConnectButton, button, connectLbl, connected)
  ACTIONS(ConnectButton, OnConnectClick)
  Ref<Button> button;
  Ref<Label> connectLbl;
  ActionList connected;  // called after the sign-in, as soon as the server knows the new user

  void Show(bool signedIn);
  void OnConnectClick();

 private:
  void OnLoginFacebookResult(bool ok);
  Routine NotifyWhenKnown();
};

}  // namespace play
