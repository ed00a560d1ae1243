#pragma once

#include <functional>

#include "engine/core/component.h"
#include "game/platform/tavro_sdk.h"

namespace play {

/// A rewarded video, and what its asker does when it has ended. Exactly one of the two callbacks is called, once,
/// unless the owner has been destroyed: both may capture its `this`.
struct VideoRequest {
  Ref<Component> owner;  // the request ends unpaid as soon as this is switched off
  int rewardId = 0;      // its number at the SDK; several askers may share one
  bool interstitialMayStandIn = false;
  std::function<void()> watched = {};
  std::function<void()> unpaid = {};  // it failed, was closed early, or the SDK stayed silent
  bool announced = true;              // "VideoLoadingPopup" covers the screen until the answer
};

/// The one place that hears the SDK's advertisement events, so that an advertisement pays whoever asked for it and
/// nobody else. One request is under way at a time.
///
///     AdRequests::Watch({.owner = this, .rewardId = 7, .watched = [this] { Spin(); }});
///
/// A button made from kit/VideoOffer asks through CheckRewardVideo::Watch.
struct AdRequests {
  /// False, and no callback is called, while another request is under way or when there is nothing to show; the player
  /// has then been told why. He is told, too, when something was ready and doesn't appear.
  static bool Watch(VideoRequest request);
  /// An interstitial that pays nothing, announced by "VideoLoadingPopup". Dropped while a request is under way.
  static void AnnounceInterstitial(FullAdType kind);

  static bool IsWaiting(const Component& owner);  // for the answer to a request of this owner
};

}  // namespace play
