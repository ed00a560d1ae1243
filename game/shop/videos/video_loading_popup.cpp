#include "game/shop/videos/video_loading_popup.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/widgets/text/label.h"
#include "game/data/language_key.h"
#include "game/platform/tavro_sdk.h"
#include "game/run/game.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(VideoLoadingPopup)

void VideoLoadingPopup::Show() {
  UIBaseScreen::Show();
  content->SetKey(Text(LanguageKey::UI_POPUP_VIDEO_LOADING));
  if (Game* game = Game::Instance()) game->closePopupOnAdEvent = true;
  TavroSdkListener::OnAdEvent->Remove(this, &VideoLoadingPopup::OnAdEvent);
  TavroSdkListener::OnAdEvent->Add(this, &VideoLoadingPopup::OnAdEvent);
  UIScreenController::OnApplicationResumed->Remove(this, &VideoLoadingPopup::OnResumed);
  UIScreenController::OnApplicationResumed->Add(this, &VideoLoadingPopup::OnResumed);
  Start(Play(*video));
}

/// The popup is seen for a moment, so that nobody is taken by surprise.
Routine VideoLoadingPopup::Play(Video video) {
  constexpr double patience = 30;
  over_ = false;
  giveUpAt_ = clock.realTime + patience;
  co_await Frames(random.From(10).UpTo(59));
  if (video.adType == rewarded) {
    TavroSdk::Instance().ShowRewardAd(video.rewardId);
    if (GlobalInit* settings = GlobalInit::Instance()) settings->Checkvideo();
  } else {
    TavroSdk::Instance().ShowAd("custom", FullAdType::once);
    if (GlobalInit* settings = GlobalInit::Instance()) settings->Checkinter();
  }
  co_await Until([this] { return over_ || clock.realTime >= giveUpAt_; });
  Close();
}

void VideoLoadingPopup::OnAdEvent(AdEventType type, int, const std::string&, int) {
  using enum AdEventType;
  over_ = over_ || type == RewardAdShowFinished || type == RewardAdShowFailed || type == RewardAdClosed ||
          type == FullAdClosed;
}

/// The advertisement no longer covers the game. Its answer comes now or never.
void VideoLoadingPopup::OnResumed() {
  constexpr double late = 3;
  giveUpAt_ = std::min(giveUpAt_, clock.realTime + late);
}

void VideoLoadingPopup::Hide() {
  TavroSdkListener::OnAdEvent->Remove(this, &VideoLoadingPopup::OnAdEvent);
  UIScreenController::OnApplicationResumed->Remove(this, &VideoLoadingPopup::OnResumed);
  if (Game* game = Game::Instance()) game->closePopupOnAdEvent = false;
  UIBaseScreen::Hide();
}

}  // namespace play
