#pragma once

#include <string>
#include <string_view>

namespace play {

class FontFamily;

/// The families that content/kit/fonts.json names, and the language that they are told. Letters are drawn when they
/// are first needed.
class Font {
 public:
  /// The language as "en", "pt-BR" or "zh-Hant": it chooses between faces whose letters share a code.
  static void SetLanguage(std::string_view language);
  static const std::string& language();
  static const int& languageNumber();  // another one after each change

  /// Draws the letters of a text ahead of the time when they are shown; the size is in units.
  static void Prepare(std::string_view text, int size, std::string_view family = {});

  static const FontFamily* Find(std::string_view family);  // the first one of the file for ""; null when there is none
};

}  // namespace play
