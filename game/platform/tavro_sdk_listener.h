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

  template <class... Arguments> using Heard = Global<Event<Arguments...>>;
  using Words = const std::string&;

  /// What has happened, the `rewardId` of ShowRewardAd or -1, the tag, and the kind of advertisement.
  static inline Heard<AdEventType, int, Words, int> OnAdEvent;
  static inline Heard<> OnResumeAdEvent;
  static inline Heard<Words, Words> OnGlimbetIconClickEvent;  // another game's picture file and store address

  static inline Heard<PurchaseResult, Words, Words> OnPurchaseEvent;  // result, bill id, and the id of a paid purchase

  static inline Heard<SnsEventType, int> OnSNSEvent;
  static inline Heard<GoogleEventType> OnSilentLoginGoogleEvent, OnLoginGoogleEvent, OnLogoutGoogleEvent;
  static inline Heard<GoogleEventType, Words> OnUpdateLeaderBoardEvent, OnUpdateAchievementEvent;

  static inline Heard<bool, int, Words> OnCacheUrlResult;            // success, tag, path
  static inline Heard<bool, bool, Words, Words> OnLeaderBoardEvent;  // whether it was a submission, success, tag, data
  static inline Heard<int, bool, Words> OnReceiveServerResult;
  static inline Heard<Words> OnReceiveServerExtra, OnReceiveNotificationData;

  void Created() override;

 private:
  void Receive(std::string_view handler, std::string_view payload);
  void ChangePause(bool paused);
  void ChangeFocus(bool focus);
  void Quit();
};

}  // namespace play
