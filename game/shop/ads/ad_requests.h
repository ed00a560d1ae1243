#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/platform/tavro_sdk.h"

namespace play {

/// A request for a rewarded video. When the video has ended, exactly one of the two callbacks is called, once. Neither
/// is called after the owner has been destroyed, so both may capture the owner's `this`.
struct VideoRequest {
  Ref<Component> owner;  // if the owner is switched off, the request ends unpaid
  int rewardId = 0;      // the reward's number at the SDK; several requests may use the same number
  bool allowInterstitial = false;
  std::function<void()> onWatched = {};
  std::function<void()> onFailed = {};  // the video failed or was closed early, or the SDK never answered
  bool showLoadingPopup = true;         // "VideoLoadingPopup" covers the screen until the answer
};

/// The only place that handles the SDK's advertisement events, so that an advertisement pays only the code that asked
/// for it. Only one request can be open at a time.
///
///     AdRequests::Watch({.owner = this, .rewardId = 7, .onWatched = [this] { Spin(); }});
///
/// A button made from kit/VideoOffer asks through CheckRewardVideo::Watch.
struct AdRequests {
  /// Returns false, and calls neither callback, if another request is open or there is nothing to show. The player
  /// sees a message if there is nothing to show, and if an advertisement that was ready doesn't appear.
  static bool Watch(VideoRequest request);
  /// An interstitial that pays nothing, announced by "VideoLoadingPopup". Does nothing while a request is open.
  static void AnnounceInterstitial(FullAdType kind);

  static bool IsWaiting(const Component& owner);  // a request of this owner is open
};

}  // namespace play
