/*
 * Keeps at most one advertisement request open and turns SDK events, focus changes and passing
 * frames into one answer for its owner. Watch and AnnounceInterstitial hand a request to Begin,
 * and Play asks the SDK, either at once or after the loading popup has been visible for a moment.
 * Step enforces the time limit and OnAdEvent reads the result. Whatever the outcome, End clears
 * the request before it calls back.
 */
#include "game/shop/ads/ad_requests.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "game/platform/tavro_sdk_listener.h"
#include "game/profile/player_info.h"
#include "game/progression/notices/ui_slider_in_controller.h"
#include "game/startup/global_init.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

namespace {

constexpr std::string_view adTag = "custom", loadingPopup = "VideoLoadingPopup";

// In real seconds, counted frame by frame: the time stops while an advertisement or another application covers the
// game.
constexpr double announcedTimeout = 30, unannouncedTimeout = 90;
constexpr double lateAnswerTimeout = 3;  // some SDKs report "finished" only after "closed"

class AdPlayer : public RefTarget {
 public:
  AdPlayer() {
    frame->input.Add(this, &AdPlayer::Step);
    application->focusChanged.Add(this, &AdPlayer::OnFocusChanged);
    TavroSdkListener::OnAdEvent->Add(this, &AdPlayer::OnAdEvent);
  }

  /// Whether a request is open. A request whose owner is gone ends here.
  bool Busy() {
    // Asking can therefore run onFailed. The state is read afterwards because that callback may
    // have opened a new request.
    if (ad_ && ad_->OwnerIsGone()) End(false);
    return ad_.has_value();
  }
  bool HasRequestOf(const Component& owner) const { return ad_ && ad_->request.owner == &owner; }

  /// Shows an interstitial if `interstitial` names its kind, otherwise the rewarded video.
  void Begin(VideoRequest request, std::optional<FullAdType> interstitial) {
    // Both values are read before the request is moved from.
    const bool announced = request.showLoadingPopup, hasOwner = static_cast<bool>(request.owner);
    ad_ = Ad{std::move(request), interstitial, hasOwner};
    ad_->timeLeft = announced ? announcedTimeout : unannouncedTimeout;
    // An unannounced request is playing at once, so Step never looks for its popup.
    if (!announced) return Play();
    // The delay lies between about 0.17 seconds and just under one second.
    ad_->delay = random.From(10).UpTo(59) / 60.0;  // so that the player sees the announcement first
    UIScreenController::Instance().PushPopup(loadingPopup);
  }

 private:
  struct Ad {
    VideoRequest request;
    std::optional<FullAdType> interstitial;
    // Tells an owner that has been destroyed from one that was never given, as in
    // AnnounceInterstitial.
    bool hasOwner;
    bool playing = false;  // the SDK has been asked
    // The game lost the focus after the SDK was asked, which is taken as the advertisement
    // covering it.
    bool appeared = false;
    double delay = 0, timeLeft = 0;

    // An owner that exists but is switched off counts as gone too. A request without an owner
    // never does.
    bool OwnerIsGone() const { return hasOwner && !(request.owner && request.owner->Running()); }
  };

  void Step() {
    if (!Busy()) return;
    ad_->delay -= clock.realFrameTime;
    ad_->timeLeft -= clock.realFrameTime;
    if (ad_->timeLeft <= 0) return End(false);
    // Once the SDK has been asked, only the time limit above can end the request from here.
    if (ad_->playing || ad_->delay > 0) return;
    if (UIScreenController::Instance().IsPopupAlreadyQueued(loadingPopup)) Play();
    else End(false);  // something has closed all popups
  }

  void Play() {
    // Set before the SDK is called, so that an event or a loss of focus during the call already
    // belongs to this request.
    ad_->playing = true;
    GlobalInit* counters = GlobalInit::Instance();
    if (ad_->interstitial) {
      TavroSdk::Instance().ShowAd(adTag, *ad_->interstitial);
      if (counters) counters->Checkinter();
    } else {
      TavroSdk::Instance().ShowRewardAd(ad_->request.rewardId);
      if (counters) counters->Checkvideo();
    }
  }

  void OnAdEvent(AdEventType type, int rewardId, const std::string&, int adType) {
    using enum AdEventType;
    LogInfo(Format("Advertisement event {0}, id {1}, kind {2}", static_cast<int>(type), rewardId, adType));
    // A finished video counts as viewed even if no request is waiting for it.
    if (type == RewardAdShowFinished) PlayerInfo::Instance().CheckViewVideo();
    // Busy first ends a request whose owner is gone, so a late event can't pay it.
    const bool waits = Busy() && ad_->playing;
    if (type == RewardAdShowFinished && !(waits && rewardId == ad_->request.rewardId))
      LogWarning(Format("Nobody is waiting for video {0} any more: it pays nothing", rewardId));
    if (!waits) return;
    if (ad_->interstitial) {
      // Closing is enough for an interstitial, so one that replaces a video calls onWatched. Its
      // other events are ignored.
      if (type == FullAdClosed) End(true);
      return;
    }
    const bool isOwn = rewardId == ad_->request.rewardId;
    // If the request has id 7, "finished" with id 7 pays and id 8 is ignored. A failure with id -1
    // names no video and counts as this one's. "Closed" decides nothing yet: 25 seconds left
    // become 3.
    if (type == RewardAdShowFinished && isOwn) End(true);
    else if (type == RewardAdShowFailed && (isOwn || rewardId == -1)) End(false);
    else if (type == RewardAdClosed) ExpectAnswerWithin(lateAnswerTimeout);
  }

  /// An advertisement takes the focus away from the game. Once the focus is back, only the answer is missing, and that
  /// doesn't take long.
  void OnFocusChanged(bool focus) {
    if (!ad_ || !ad_->playing) return;
    // An unannounced request with 80 seconds left drops to 30; an announced one with 25 left keeps
    // them.
    if (focus) ExpectAnswerWithin(announcedTimeout);
    else ad_->appeared = true;
  }
  // Only ever shortens the wait, so repeated events can't prolong a request.
  void ExpectAnswerWithin(double seconds) { ad_->timeLeft = std::min(ad_->timeLeft, seconds); }

  void End(bool watched) {
    // The request is taken out first, so a callback may open the next one, and the local copy
    // keeps the running callback alive.
    const Ad ad = *std::exchange(ad_, std::nullopt);
    const VideoRequest& request = ad.request;
    if (request.showLoadingPopup) UIScreenController::Instance().ClosePopupplus(loadingPopup);
    const bool isAwaited = ad.hasOwner && !ad.OwnerIsGone();
    // The message needs an owner that still waits and an advertisement that was asked for but
    // never took the focus. A video closed early gives none.
    if (!watched && isAwaited && ad.playing && !ad.appeared) UISliderInController::OnNoFreeViewPickedUp();
    const std::function<void()>& answer = watched ? request.onWatched : request.onFailed;
    // An owner that is switched off but not destroyed still gets onFailed. Without an owner
    // neither callback runs, even if one was set.
    if (answer && request.owner) answer();
  }

  std::optional<Ad> ad_;
};
Global<AdPlayer> adPlayer;

}  // namespace

bool AdRequests::Watch(VideoRequest request) {
  if (adPlayer->Busy()) return false;
  const TavroSdk& sdk = TavroSdk::Instance();
  if (!GlobalInit::CheckNetwork()) {
    UIScreenController::Instance().PushPopup("NoNetworkPopup");
    return false;
  }
  // A loaded video has priority; an interstitial replaces it only if the request allows that.
  if (sdk.HasRewardAd()) {
    adPlayer->Begin(std::move(request), std::nullopt);
  } else if (request.allowInterstitial && sdk.HasInterstitial(adTag)) {
    adPlayer->Begin(std::move(request), FullAdType::once);
  } else {
    UISliderInController::OnNoFreeViewPickedUp();
    return false;
  }
  return true;
}

void AdRequests::AnnounceInterstitial(FullAdType kind) {
  // The empty request has no owner and no callbacks, and showLoadingPopup keeps its default of
  // true.
  if (!adPlayer->Busy()) adPlayer->Begin({}, kind);
}

bool AdRequests::IsWaiting(const Component& owner) { return adPlayer->HasRequestOf(owner); }

}  // namespace play
