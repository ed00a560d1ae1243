#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

/// "VideoLoadingPopup" announces an advertisement and covers the screen until the SDK has answered. AdRequests opens
/// and closes it.
class VideoLoadingPopup : public UIBaseScreen {
 public:
  COMPONENT(VideoLoadingPopup)
  void Show() override;
  void Hide() override;
};

}  // namespace play
