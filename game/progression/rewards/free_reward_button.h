#pragma once

#include "engine/core/component.h"

namespace play {

class Label;

/// Offers free keys for watching a video.
class FreeRewardButton : public Component {
 public:
  COMPONENT(FreeRewardButton, tipLbl, child)
  ACTIONS(FreeRewardButton, OnClick)
  OptionalRef<Label> tipLbl;
  Ref<Object> child;  // the button itself; shown only while a video is ready

  void OnClick();

  void Created() override;
  void Enabled() override;

 private:
  void RefreshUI();
  void Pay();
};

}  // namespace play
