#pragma once

#include <string>

#include "engine/core/global.h"
#include "game/platform/tavro_sdk_listener.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class Label;

/// The popup "VideoLoadingPopup", which shows an advertisement. Whoever opens it says which one, and hears from the SDK
/// how it has ended. The popup closes then, and also when nothing is ever heard.
class VideoLoadingPopup : public UIBaseScreen {
 public:
  static constexpr int fullScreen = 1, rewarded = 2;
  struct Video {
    int adType = 0;
    int rewardId = 0;  // comes back with the SDK's answer
    std::string ad_position, ad_reason;
  };
  static inline Global<Video> video;

  COMPONENT(VideoLoadingPopup, content)
  Ref<Label> content;

  void Show() override;
  void Hide() override;

 private:
  Routine Play(Video video);
  void OnAdEvent(AdEventType type, int rewardId, const std::string& tag, int adType);
  void OnResumed();
  bool over_ = false;
  double giveUpAt_ = 0;  // real time
};

}  // namespace play
