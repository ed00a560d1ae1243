#pragma once

#include "engine/core/global.h"
#include "engine/core/ref_target.h"
#include "engine/stories/screen_inspector.h"

namespace play {

/// Answers the stories' questions about what a player sees on the screens.
class WidgetInspector : public RefTarget, public ScreenInspector {
 public:
  WidgetInspector();

  std::optional<std::string> Front() override;
  std::optional<Area> AreaOf(const Object& object) override;
  std::optional<std::string> TextOf(const Object& object) override;
  std::string CoverOf(const Object& object, glm::vec2 point) override;
};

inline Global<WidgetInspector> widgetInspector;

}  // namespace play
