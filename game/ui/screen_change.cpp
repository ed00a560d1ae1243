/*
 * Carries out what a tapped button asks for. Apply checks that the button is running and that the
 * screen controller exists, then passes the target to a helper or straight to the controller.
 * Pushing a screen has two detours around the result of a run: one opens a screen over it, the
 * other leads back to it. The closing time of light popups is shared between PopupQueue::Close,
 * which has it recorded, and the check that decides whether such a popup may open.
 */
#include "game/ui/screen_change.h"

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "game/platform/orvel_app.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

UIScreenController& Screens() { return UIScreenController::Instance(); }

Global<double> playerLevelCloseTime;  // the real time when "PlayerLevelPopup" last closed; 0: never

void Push(const std::string& target) {
  // Comes before the detours below, so listeners get the name on the button even if the result is
  // shown instead.
  ScreenChange::screenOpening(ScreenChangeType::PushScreen, target);
  const bool fromResult = Screens().GetTopScreenName() == ScreenName::result;
  // From such a shop, a push leads back to the result, and the target is ignored.
  if (ScreenChange::IsShopOfGameOver()) ScreenChange::ReturnToGameOver();
  else if (fromResult && ScreenTraits::Of(target).opensOverResult) ScreenChange::OpenOverGameOver(target);
  else Screens().PushScreen(target);
}

void Switch(const std::string& target) {
  ScreenChange::screenOpening(ScreenChangeType::SwitchScreen, target);
  Screens().SwitchScreen(target);
}

void ClosePopup(const std::string& target) {
  Screens().ClosePopup(target);
  if (UIBaseScreen* popup = Screens().GetScreenFromCache(target)) popup->OnClosedByButton();
}

void PushPopup(const Component& button, const std::string& target) {
  *Game::PopClickBtnPos = button.object().position();
  // While a light popup is in front, the button only closes it; its own target isn't opened by
  // this tap.
  if (ScreenTraits::Of(Screens().GetCurrentPopupName()).lightDismiss) Screens().ClosePopup();
  else if (ScreenChange::CanOpenPlayerLevelPopup(target)) Screens().PushPopup(target);
}

}  // namespace

void ScreenChange::ReportClick(std::string_view interfacestatic) {
  if (!interfacestatic.empty())
    OrvelApp::Statistics3(StatisticsEventOne::interface_click, "interface," + std::string(interfacestatic));
}

void ScreenChange::Apply(const Component& button, ScreenChangeType type, const std::string& target) {
  // Set before the check of Running(), so it also counts for a button that isn't running.
  if (Game* game = Game::Instance(); game && target == ScreenName::pause) game->wasButtonClicked = true;
  if (!button.Running()) return;
  const bool needsTarget = type == ScreenChangeType::PushScreen || type == ScreenChangeType::SwitchScreen ||
                           type == ScreenChangeType::QueuePopup;
  if (target.empty() && needsTarget)
    LogError(button.object().name + " tried to send an empty Change Screen message", &button);
  if (!UIScreenController::isInstanced()) return;

  switch (type) {
    case ScreenChangeType::PushScreen: return Push(target);
    case ScreenChangeType::SwitchScreen: return Switch(target);
    case ScreenChangeType::None: return;
    case ScreenChangeType::QueuePopup: return Screens().QueuePopup(target);
    case ScreenChangeType::ClosePopup: return ClosePopup(target);
    case ScreenChangeType::PushPopup: return PushPopup(button, target);
    case ScreenChangeType::ChangePopup: ClosePopup(target); return PushPopup(button, target);
  }
}

bool ScreenChange::IsShopOfGameOver() {
  return PlayerInfo::Instance().lastScreenIsGameOver && ScreenTraits::Of(Screens().GetTopScreenName()).shop;
}

// Suspends the result rather than replacing it. If the result was never loaded, there is nothing
// to return to, so this is a plain push.
void ScreenChange::OpenOverGameOver(const std::string& target) {
  UIBaseScreen* result = Screens().GetScreenFromCache(ScreenName::result);
  if (!result) return Screens().PushScreen(target);
  result->Suspend();
  Screens().ActivateScreenOver(target);
}

void ScreenChange::ReturnToGameOver() { Screens().ActivateScreen(ScreenName::result); }

// ---- the popup of the player's level

bool ScreenChange::CanOpenPlayerLevelPopup(std::string_view popup) {
  if (!ScreenTraits::Of(popup).lightDismiss) return true;
  if (ScreenTraits::Of(Screens().GetTopScreenName()).blocksLightPopups) return false;
  constexpr double sameTap = 0.1;
  // If the popup closed at 20.00, a tap at 20.05 is refused and one at 20.15 opens it. The test
  // for 0 keeps taps in the first tenth of a second from being refused when nothing has closed
  // yet.
  return *playerLevelCloseTime == 0 || clock.realTime - *playerLevelCloseTime > sameTap;
}

void ScreenChange::SetClosePlayerLevelPopTime(std::string_view popup) {
  if (ScreenTraits::Of(popup).lightDismiss) *playerLevelCloseTime = clock.realTime;
}

}  // namespace play
