#pragma once

#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/listener.h"

namespace play {

class Object;

/// What a player sees, as whoever draws it can tell. Stories ask all of them, the latest first.
/// Pixels count from the top left.
class Sight {
 public:
  struct Area {
    glm::vec2 corner, size;
    glm::vec2 middle() const { return corner + size / 2.0f; }
    bool operator==(const Area&) const = default;
  };

  virtual ~Sight() = default;
  /// The name of the screen or popup in front.
  virtual std::optional<std::string> Front() { return {}; }
  /// Where the object lies on the screen; none when it isn't drawn here, or can't be seen.
  virtual std::optional<Area> AreaOf(const Object&) { return {}; }
  /// What a player reads there, without markup.
  virtual std::optional<std::string> TextOf(const Object&) { return {}; }
  /// What would get a touch at this point in the object's place, in words; empty when nothing does.
  virtual std::string CoverOf(const Object&, glm::vec2 /*point*/) { return {}; }
  /// What is in front has only just come, and takes no touches for a moment.
  virtual bool IsTooNew() { return false; }
};

/// Whoever draws adds itself:  sights->push_back(this)
inline Global<std::vector<Ref<Sight>>> sights;

}  // namespace play
