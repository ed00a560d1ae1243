#pragma once

#include "engine/core/component.h"

namespace play {

/// Shows the number of frames per second, for developers.
class FPS : public Component {
 public:
  COMPONENT(FPS, updateInterval)
  float updateInterval = 0.5f;  // seconds for each measurement
  float fps() const { return fps_; }

  void Started() override { timeleft_ = updateInterval; }
  void Step() override;

 private:
  float accum_ = 0, timeleft_ = 0, fps_ = 0;
  int frames_ = 0;
};

}  // namespace play
