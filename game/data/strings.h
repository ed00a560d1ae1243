#pragma once

#include <string>
#include <string_view>

#include "engine/core/enumeration.h"

namespace play {

enum class LanguageKey : int;

/// The format of the text files: TXT files are in content/Text, CSV files in content/CSV.
ENUMERATION(StringsFormat, TXT = 0, CSV)

/// All texts that players read, in one language at a time. They are in content/Text/<language>_locale.
struct Strings {
  using DocumentFormat = StringsFormat;
  static void SetDocumentFormat(DocumentFormat format);  // call it before the first SetLanguage()

  static const std::string& Language();  // empty until one is loaded
  /// Reads the file of a language, unless that language is already loaded. Throws if there is no such file; the current
  /// texts then stay. Also throws if the file is faulty or incomplete; the texts that could be read are then in use.
  static void SetLanguage(const std::string& name);

  /// If a text is missing from its file, this returns the name of its key, so that somebody notices. Loads English if
  /// no language is loaded.
  static const std::string& Get(LanguageKey key);
  static bool HasText(LanguageKey key);                     // the text is neither missing nor empty
  static const std::string& Get(std::string_view keyName);  // ignores case; throws std::invalid_argument
  static bool Exists(std::string_view keyName);             // the game knows the key; its text may be missing
};

}  // namespace play
