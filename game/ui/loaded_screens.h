#pragma once

#include <string>
#include <string_view>

#include "engine/core/ordered_map.h"
#include "engine/core/ref_target.h"

namespace play {

class UIBaseScreen;
class UIScreenController;

/// Every screen and popup that has been loaded, by name. They stay loaded until the program ends.
class LoadedScreens {
 public:
  explicit LoadedScreens(const UIScreenController& owner) : owner_(owner) {}

  UIBaseScreen* Find(std::string_view name) const;  // null before it is loaded

  enum class Kind { Screen, Popup, Background };
  /// Loads a screen or popup, unless that has been done before. The caller then has to show or hide it. Returns null if
  /// there is no layout of this name, or no object in the scene to put it under.
  UIBaseScreen* Load(std::string_view name, Kind kind);
  /// Whether there is a screen or popup of this name. Logs an error if there isn't.
  bool CheckName(std::string_view name, Kind kind) const;

 private:
  const UIScreenController& owner_;
  OrderedMap<std::string, Ref<UIBaseScreen>> screens_;
};

}  // namespace play
