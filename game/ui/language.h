#pragma once

#include <string>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// The player's language. Its name is that of its text file: "German" for content/Text/German_locale.txt.
struct Language {
  /// Changes all texts, and updates every label on the screen. Throws std::runtime_error in the same cases as
  /// Strings::SetLanguage.
  static void Set(const std::string& name);
  /// The text in capitals, by the rules of the player's language: the Turkish i keeps its dot.
  static std::string Capitals(const std::string& text);
  /// Raised after the language has changed. Listen to it if your code puts texts together on a screen that can be open
  /// below the settings.
  static inline Global<Event<>> OnChanged;
};

}  // namespace play
