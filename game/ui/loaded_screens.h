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
  /// Loads it unless it is there, without showing it. Null for a wrong name, or without a place for it.
  UIBaseScreen* Load(std::string_view name, Kind kind);
  /// Whether the name has a layout of that kind. Logs an error if not.
  bool CheckName(std::string_view name, Kind kind) const;

 private:
  const UIScreenController& owner_;
  OrderedMap<std::string, Ref<UIBaseScreen>> screens_;
};

}  // namespace play
