#pragma once

#include <string>

#include "engine/core/component.h"
#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

ENUMERATION(AdEventType,
  FullAdLoadCompleted = 1, FullAdLoadFailed, RewardAdLoadFailed, RewardAdLoadCompleted, RewardAdShown,
  RewardAdShowFinished, RewardAdShowFailed, RewardAdClosed, RewardAdClicked, FullAdClosed, FullAdShown, FullAdClicked,
  BannerAdClicked, CrossAdClicked, AdLoadCompleted, AdLoadFailed, AdShown, AdClosed, AdClicked, IconAdClicked,
  NativeAdClicked)
ENUMERATION(PurchaseResult, Paid = 0, Failed, Closed)
ENUMERATION(SnsEventType,
  LoginSuccess = 1, LoginFailed, InviteSuccess, InviteFailed, ChallengeSuccess, ChallengeFailed, LikeSuccess,
  LikeFailed, ShareSuccess, ShareFailed, ShareCancel)
ENUMERATION(GoogleEventType,
  SilentLoginSuccess = 0, SilentLoginFailed, LoginSuccess, LoginFailed, LogoutSuccess, LogoutFailed,
  UpdateLeaderBoardSuccess, UpdateLeaderBoardFailed, UpdateAchievementSuccess, UpdateAchievementFailed)

/// Turns the SDK's messages into events, and tells the SDK when the program is paused, resumed and ended.
class TavroSdkListener : public Component {
 public:
  COMPONENT(TavroSdkListener)
  static TavroSdkListener& Instance();  // lives until the program ends

  template <class... Arguments> using GlobalEvent = Global<Event<Arguments...>>;

  /// What has happened, the `rewardId` of ShowRewardAd or -1, the tag, and the kind of advertisement.
  static inline GlobalEvent<AdEventType, int, const std::string&, int> OnAdEvent;
  static inline GlobalEvent<> OnResumeAdEvent;
  /// Another game's picture file and store address.
  static inline GlobalEvent<const std::string&, const std::string&> OnGlimbetIconClickEvent;

  /// The result, the bill's id, and the id of a paid purchase.
  static inline GlobalEvent<PurchaseResult, const std::string&, const std::string&> OnPurchaseEvent;

  static inline GlobalEvent<SnsEventType, int> OnSNSEvent;
  static inline GlobalEvent<GoogleEventType> OnSilentLoginGoogleEvent, OnLoginGoogleEvent, OnLogoutGoogleEvent;
  static inline GlobalEvent<GoogleEventType, const std::string&> OnUpdateLeaderBoardEvent, OnUpdateAchievementEvent;

  static inline GlobalEvent<bool, int, const std::string&> OnCacheUrlResult;  // success, tag, path
  /// Whether it was a submission, success, tag, data.
  static inline GlobalEvent<bool, bool, const std::string&, const std::string&> OnLeaderBoardEvent;
  static inline GlobalEvent<int, bool, const std::string&> OnReceiveServerResult;
  static inline GlobalEvent<const std::string&> OnReceiveServerExtra, OnReceiveNotificationData;

  void Created() override;

 private:
  void OnMessage(std::string_view handler, std::string_view payload);
  void OnPauseChanged(bool paused);
  void OnFocusChanged(bool focus);
  void OnQuitting();
};

}  // namespace play
