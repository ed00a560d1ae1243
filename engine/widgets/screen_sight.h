#pragma once

#include "engine/core/global.h"
#include "engine/core/listener.h"
#include "engine/stories/sight.h"

namespace play {

/// Answers the stories' questions about what a player sees on the screens.
class ScreenSight : public Listener, public Sight {
 public:
  ScreenSight();

  std::optional<std::string> Front() override;
  std::optional<Area> AreaOf(const Object& object) override;
  std::optional<std::string> TextOf(const Object& object) override;
  std::string CoverOf(const Object& object, glm::vec2 point) override;
};

inline Global<ScreenSight> screenSight;

}  // namespace play
