#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

ENUMERATION(AdEventType,
  FullAdLoadCompleted = 1, FullAdLoadFailed, RewardAdLoadFailed, RewardAdLoadCompleted, RewardAdShown, RewardAdShowFinished,
  RewardAdShowFailed, RewardAdClosed, RewardAdClicked, FullAdClosed, FullAdShown, FullAdClicked, BannerAdClicked, CrossAdClicked,
  AdLoadCompleted, AdLoadFailed, AdShown, AdClosed, AdClicked, IconAdClicked, NativeAdClicked)
ENUMERATION(PurchaseResult, Paid = 0, Failed, Closed)
ENUMERATION(SnsEventType,
  LoginSuccess = 1, LoginFailed, InviteSuccess, InviteFailed, ChallengeSuccess, ChallengeFailed, LikeSuccess, LikeFailed, ShareSuccess,
  ShareFailed, ShareCancel)
ENUMERATION(GoogleEventType,
  SilentLoginSuccess = 0, SilentLoginFailed, LoginSuccess, LoginFailed, LogoutSuccess, LogoutFailed, UpdateLeaderBoardSuccess,
  UpdateLeaderBoardFailed, UpdateAchievementSuccess, UpdateAchievementFailed)

/// Turns the SDK's messages into events, and tells the SDK when the program is paused, resumed and ended.
class TavroSdkListener : public Component {
 public:
  COMPONENT(TavroSdkListener)
  static TavroSdkListener& Instance();  // lives until the program ends

  template <class... Arguments> using GlobalEvent = Global<Event<Arguments...>>;
  using StringRef = const std::string&;

  /// What has happened, the `rewardId` of ShowRewardAd or -1, the tag, and the kind of advertisement.
  static inline GlobalEvent<AdEventType, int, StringRef, int> OnAdEvent;
  static inline GlobalEvent<> OnResumeAdEvent;
  /// Another game's picture file and store address.
  static inline GlobalEvent<StringRef, StringRef> OnGlimbetIconClickEvent;

  /// The result, the bill's id, and the id of a paid purchase.
  static inline GlobalEvent<PurchaseResult, StringRef, StringRef> OnPurchaseEvent;

  static inline GlobalEvent<SnsEventType, int> OnSNSEvent;
  static inline GlobalEvent<GoogleEventType> OnSilentLoginGoogleEvent, OnLoginGoogleEvent, OnLogoutGoogleEvent;
  static inline GlobalEvent<GoogleEventType, StringRef> OnUpdateLeaderBoardEvent, OnUpdateAchievementEvent;

  static inline GlobalEvent<bool, int, StringRef> OnCacheUrlResult;  // success, tag, path
  /// Whether it was a submission, success, tag, data.
  static inline GlobalEvent<bool, bool, StringRef, StringRef> OnLeaderBoardEvent;
  static inline GlobalEvent<int, bool, StringRef> OnReceiveServerResult;
  static inline GlobalEvent<StringRef> OnReceiveServerExtra, OnReceiveNotificationData;

  void Created() override;

 private:
  void Receive(std::string_view handler, std::string_view payload);
  void ChangePause(bool paused);
  void ChangeFocus(bool focus);
  void Quit();
};

}  // namespace play
