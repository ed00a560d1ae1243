/*
 * Signs the player in to Facebook, then waits until SecondManager knows the account before it
 * calls `connected`.
 */
#include "game/social/lists/connect_button.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/object.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/text/label.h"
#include "game/net/facebook_manger.h"
#include "game/net/second_manager.h"

namespace play {

DEFINE(ConnectButton)

void ConnectButton::Show(bool signedIn) {
  connectLbl->SetKey(signedIn ? "UI_POPUP_SETTING_LGINED" : "UI_POPUP_SETTING_LGIN");
  button->SetUsable(!signedIn);
}

void ConnectButton::OnConnectClick() {
  // Registered before the login starts, so that even an immediate result finds its handler.
  FacebookManger::Instance().OnFacebookLoginResult.Once(this, &ConnectButton::OnLoginFacebookResult);
  FacebookManger::Instance().LoginFacebook();
}

void ConnectButton::OnLoginFacebookResult(bool ok) {
  if (!ok) return;
  Show(true);
  // If the component isn't running, the label still changes but `connected` isn't called.
  if (Running()) Start(NotifyWhenKnown());
}

Routine ConnectButton::NotifyWhenKnown() {
  constexpr double timeout = 10;
  const double end = clock.realTime + timeout;
  co_await Until([end] { return SecondManager::Instance().facebook() || clock.realTime >= end; });
  // The wait also ends after ten seconds, so the account is checked again.
  if (SecondManager::Instance().facebook()) connected();
}

}  // namespace play
