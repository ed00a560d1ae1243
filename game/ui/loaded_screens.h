#pragma once

#include <string>
#include <string_view>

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
  /// Loads it unless it is there, without showing it. A name that has no layout of its own gets a plain one.
  /// Null only without a place for it, or without any content.
  UIBaseScreen* Load(std::string_view name, Kind kind);
  static bool HasLayout(std::string_view name);  // of its own, so that it is worth leading somebody there

 private:
  const UIScreenController& owner_;
  OrderedMap<std::string, Ref<UIBaseScreen>> screens_;
};

}  // namespace play
