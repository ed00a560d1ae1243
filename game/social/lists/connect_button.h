#pragma once

#include "engine/core/calls.h"
#include "engine/core/component.h"

namespace play {

class Button;
class Label;

/// Signs the player in to Facebook from a ranking: ranks/ConnectButton.
class ConnectButton : public Component {
 public:
  COMPONENT(ConnectButton, button, connectLbl, connected)
  ACTIONS(ConnectButton, OnConnectClick)
  Ref<Button> button;
  Ref<Label> connectLbl;
  Calls connected;  // once the server knows the new user, too

  void Show(bool signedIn);
  void OnConnectClick();

 private:
  void OnLoginFacebookResult(bool ok);
  Routine TellWhenKnown();
};

}  // namespace play
