#pragma once

#include <string>

namespace play {

/// The player's language, by the name of its file of texts: content/Text/German_locale.txt
struct Language {
  /// Texts and letters change, and every label on the screen follows. Throws std::runtime_error as Strings::SetLanguage
  /// does.
  static void Set(const std::string& name);
};

}  // namespace play
