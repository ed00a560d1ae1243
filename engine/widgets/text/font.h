#pragma once

#include <string>
#include <string_view>

namespace play {

class FontFamily;

/// The font families in content/kit/fonts.json, and the language for which they choose letters. Each letter is rendered
/// when it is first needed.
class Font {
 public:
  /// Sets the language, such as "en", "pt-BR" or "zh-Hant". Some Chinese and Japanese characters have the same code but
  /// look different, and the language decides which form is shown.
  static void SetLanguage(std::string_view language);
  static const std::string& language();
  static const int& languageVersion();  // changes whenever the language or the fonts change

  /// Renders the letters of a text before they are shown, so that no frame has to wait for them. `size` is in units.
  static void Prepare(std::string_view text, int size, std::string_view family = {});

  static const FontFamily* Find(std::string_view family);  // "" finds the first one; null if there is none
};

}  // namespace play
