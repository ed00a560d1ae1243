#pragma once

#include <string>

#include "engine/core/global.h"

namespace play {

/// The popup "VideoLoadingPopup", which shows an advertisement. Whoever opens it says which one.
struct VideoLoadingPopup {
  static constexpr int fullScreen = 1, rewarded = 2;
  struct Video {
    int adType = 0;
    int rewardId = 0;                              // comes back with the SDK's answer
    std::string ad_position, ad_reason;
  };
  static inline Global<Video> video;
};

}  // namespace play
