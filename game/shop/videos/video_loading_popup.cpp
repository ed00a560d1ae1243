/*
 * Keeps Game::closePopupOnAdEvent set from Show to Hide, if there is a Game, and closes an icon
 * advertisement when the popup appears.
 */
#include "game/shop/videos/video_loading_popup.h"

#include "engine/core/fields.h"
#include "game/run/game.h"
#include "game/shop/ads/ad_strategy.h"

namespace play {

DEFINE(VideoLoadingPopup)

void VideoLoadingPopup::Show() {
  UIBaseScreen::Show();
  if (Game* game = Game::Instance()) game->closePopupOnAdEvent = true;
  AdStrategy::CloseGlimbetIconAd();
}

void VideoLoadingPopup::Hide() {
  if (Game* game = Game::Instance()) game->closePopupOnAdEvent = false;
  UIBaseScreen::Hide();
}

}  // namespace play
