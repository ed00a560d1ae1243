/*
 * Gives the popups of both special modes their countdown, row of friends and first explanation,
 * with `world` selecting the SpecialMode that supplies the data.
 */
#include "game/modes/worlds/mode_popup.h"

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/modes/worlds/special_mode.h"
#include "game/shop/ads/ad_strategy.h"
#include "game/ui/kit/countdown.h"

namespace play {

DEFINE(ModePopup)

void ModePopup::Init() {
  UIBaseScreen::Init();
  InitializeCoinbox(false, true, true, true);
}

void ModePopup::Show() {
  UIBaseScreen::Show();
  AdStrategy::CloseBanner();
}

void ModePopup::ShowTime() {
  const auto timeLeft = SpecialMode::Of(world).timeLeft;
  // The countdown is hidden once no time is left, but it is still started.
  time->object().SetActive(timeLeft() > Duration());
  time->Run(timeLeft);
}

void ModePopup::OnTipClick() { SpecialMode::Of(world).ShowHowToPlay(); }

void ModePopup::ShowFriends(const Preference<int>& showCount, FriendsHeadSliderUpController::Heights& heights) {
  int count = showCount();
  friendsHeadSliderUpController->Show(count, heights);
  showCount.Set(count);
}

Routine ModePopup::ExplainOnce(Preference<int> isDue) {
  co_await RealSeconds(0.5);
  // Checked after the wait, since the popup may have lost the focus or begun to close during that
  // half second.
  if (isDue() == 1 && !SpecialMode::LevelIsTooLow() && onFocus() && !isClosing()) OnTipClick();
}

}  // namespace play
