#pragma once

#include <string>
#include <string_view>

#include "engine/core/enumeration.h"

namespace play {

enum class LanguageKey : int;

/// The form of the files of texts, which lie in Text or in CSV.
ENUMERATION(StringsFormat, TXT = 0, CSV)

/// Every text that the player reads, in one language at a time: that of content/Text/<language>_locale.
struct Strings {
  using DocumentFormat = StringsFormat;
  static void SetDocumentFormat(DocumentFormat format);  // before the first language

  static const std::string& Language();  // empty until one is loaded
  /// Reads the language's file, unless it is the present one. Throws without a file, which leaves the texts as they
  /// are, and with a faulty or incomplete file, of which it keeps what can be read.
  static void SetLanguage(const std::string& name);

  /// A text that is missing from its file comes back as its key, so that it is seen. Loads English if nothing is
  /// loaded.
  static const std::string& Get(LanguageKey key);
  static bool HasText(LanguageKey key);                     // it is neither missing nor empty
  static const std::string& Get(std::string_view keyName);  // in any case; std::invalid_argument for no such key
  static bool Exists(std::string_view keyName);
};

}  // namespace play
