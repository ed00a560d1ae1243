#pragma once

#include <string>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// The player's language, by the name of its file of texts: content/Text/German_locale.txt
struct Language {
  /// Texts and letters change, and every label on the screen follows. Throws std::runtime_error as Strings::SetLanguage
  /// does.
  static void Set(const std::string& name);
  /// A text of that language in capitals: the Turkish i keeps its dot.
  static std::string Capitals(const std::string& text);
  /// For texts that code puts together on a screen over which the settings can be opened.
  static inline Global<Event<>> OnChanged;
};

}  // namespace play
