#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/listener.h"
#include "engine/core/ordered_map.h"

namespace play {

class UIBaseScreen;
class UIScreenController;

/// Every screen and popup that has been loaded, by name. They stay until the program ends.
class LoadedScreens {
 public:
  explicit LoadedScreens(const UIScreenController& owner) : owner_(owner) {}

  UIBaseScreen* Find(std::string_view name) const;  // null before it is loaded

  enum class Kind { Screen, Popup, Background };
  /// Loads it unless it is there, without showing it. One that is still to be built gets a plain layout.
  /// Null for a wrong name, without a place for it, or without any content.
  UIBaseScreen* Load(std::string_view name, Kind kind);
  static bool HasLayout(std::string_view name);  // of its own, so that it is worth leading somebody there
  /// Whether the name has a layout of that kind or is still to be built. Logs an error if not.
  bool CheckName(std::string_view name, Kind kind) const;
  static std::vector<std::string> StillToBuild();  // the names in content/Prefabs/still_to_build.txt

 private:
  const UIScreenController& owner_;
  OrderedMap<std::string, Ref<UIBaseScreen>> screens_;
};

}  // namespace play
