#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/ref_target.h"

namespace play {

class Object;

/// Answers the stories' questions about what a player sees. The code that draws implements it. Stories ask every
/// ScreenInspector, the latest first. Pixels are counted from the top left.
class ScreenInspector {
 public:
  struct Area {
    glm::vec2 corner, size;
    glm::vec2 middle() const { return corner + size / 2.0f; }
    bool operator==(const Area&) const = default;
  };

  virtual ~ScreenInspector() = default;
  /// The name of the screen or popup in front.
  virtual std::optional<std::string> Front() { return {}; }
  /// Where the object is on the screen; nullopt if it can't be seen, or another ScreenInspector has to answer.
  virtual std::optional<Area> AreaOf(const Object&) { return {}; }
  /// The text that a player reads there, without markup.
  virtual std::optional<std::string> TextOf(const Object&) { return {}; }
  /// Describes what covers the object at this point and would get its touch; empty if nothing does.
  virtual std::string CoverOf(const Object&, glm::vec2 /*point*/) { return {}; }
  /// Whether the screen in front has only just appeared, and doesn't take touches yet.
  virtual bool IsTooNew() { return false; }
};

/// Code that draws adds its ScreenInspector:  screenInspectors->push_back(this)
inline Global<std::vector<Ref<ScreenInspector>>> screenInspectors;

}  // namespace play
