/*
 * Keeps a reward button in step with what can be shown: a reward video or, failing that, an
 * interstitial. RefreshvideoBtn sets the look and starts a routine where the answer may change:
 * RetryLater while a video loads, AwaitNetwork while offline. ShowState changes state_ and the
 * look together, and a tap is judged by state_ in ClickCheckVideoState before Watch passes the
 * request on. Show and ShowSpecail set a fixed look and clear showsAvailability_, so that regained
 * focus doesn't overwrite it.
 */
#include "game/shop/videos/check_reward_video.h"

#include "engine/core/fields.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/widget_tween.h"
#include "game/platform/tavro_sdk.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_base_screen.h"

namespace play {

DEFINE(CheckRewardVideo)

using enum RewardVideoState;

RewardVideoState GetVideoState() {
  if (!GlobalInit::CheckNetwork()) return NoNetWork;
  return TavroSdk::Instance().HasRewardAd() ? Hasvideo : Loading;
}

// Unlike GetVideoState, this gives a final answer for a tap: being offline counts as
// CheckVideoAndADNO, and a video that is still loading is replaced by an interstitial if there is
// one.
RewardVideoState GetVideoStateEnd(std::string_view tag) {
  if (!GlobalInit::CheckNetwork()) return CheckVideoAndADNO;
  if (TavroSdk::Instance().HasRewardAd()) return Hasvideo;
  return TavroSdk::Instance().HasInterstitial(tag) ? HasFullAD : CheckVideoAndADNO;
}

namespace {

constexpr std::string_view adTag = "custom";

}  // namespace

// ---- how it looks

void CheckRewardVideo::Created() {
  if (UIBaseScreen* screen = GetAbove<UIBaseScreen>(true))
    screen->focusGained.Add(this, &CheckRewardVideo::UpdateAvailability);
}

/// While the screen was covered, a video may have been loaded or used up.
void CheckRewardVideo::UpdateAvailability() {
  if (showsAvailability_ && Running()) RefreshvideoBtn();
}

void CheckRewardVideo::RefreshvideoBtn() {
  // Without this, a routine from an earlier call could later overwrite the look that is set here.
  StopRoutines();
  showsAvailability_ = true;
  const RewardVideoState state = GetVideoState();
  ShowState(state, state == Hasvideo);
  if (state == Loading) Start(RetryLater());
  if (state == NoNetWork) Start(AwaitNetwork());
}

/// After that, the button can be tapped in any case: if there is no video, the tap says so.
Routine CheckRewardVideo::RetryLater() {
  constexpr double interval = 5;
  co_await RealSeconds(interval);
  ShowState(GetVideoStateEnd(adTag), true);
}

Routine CheckRewardVideo::AwaitNetwork() {
  co_await Until(GlobalInit::CheckNetwork);
  // Has to stay the last step, because RefreshvideoBtn stops the routines, and this is one of
  // them.
  UpdateAvailability();
}

void CheckRewardVideo::Show(bool collider) {
  showsAvailability_ = false;
  ShowState(None, true);
  // Has to follow ShowState, which has just switched on both the touch area and remainGo.
  btn_collider->SetEnabled(collider);
  if (remainGo) remainGo->SetActive(false);
}

void CheckRewardVideo::ShowSpecail() {
  showsAvailability_ = false;
  const bool online = GlobalInit::CheckNetwork();
  ShowState(online ? Hasvideo : NoNetWork, online);
}

void CheckRewardVideo::ClickClose() {
  StopRoutines();
  state_ = None;
}

void CheckRewardVideo::ShowState(RewardVideoState state, bool usable) {
  state_ = state;
  videobtn_normal->SetActive(usable);
  videobtn_loading->SetActive(state == Loading);
  videobtn_nonetworking->SetActive(state == NoNetWork);
  if (remainGo) remainGo->SetActive(usable);
  SetUsable(usable);
  if (btn_tween) btn_tween->SetEnabled(state == Hasvideo || state == HasFullAD);
}

void CheckRewardVideo::SetUsable(bool usable) {
  btn_collider->SetEnabled(usable);
  if (Button* button = fillSpr ? fillSpr->Get<Button>() : nullptr) button->SetUsable(usable);
}

// ---- what a tap does

RewardVideoState CheckRewardVideo::ClickCheckVideoState() {
  // These two answers may be out of date by the time of the tap. If a video has loaded since
  // CheckVideoAndADNO was found, the state becomes Hasvideo and the tap counts.
  if (state_ == HasFullAD || state_ == CheckVideoAndADNO) state_ = GetVideoStateEnd(adTag);
  if (state_ == CheckVideoAndADNO) UISliderInController::OnNoFreeViewPickedUp();
  return state_ == Hasvideo || state_ == HasFullAD ? state_ : None;
}

bool CheckRewardVideo::Watch(VideoRequest request) {
  return ClickCheckVideoState() != None && AdRequests::Watch(std::move(request));
}

}  // namespace play
