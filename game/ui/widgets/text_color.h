#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>

namespace play {

/// Puts colour tags around parts of texts. A colour is six hexadecimal digits, such as "EC7500". The tags are those of
/// labels, [EC7500]…[-], or if `isUGUI` is set, <color=#EC7500>…</color>.
struct TextColor {
  /// Returns the words in colour A. Their {0} is replaced by the number, in colour B.
  static std::string SetTwoColorText_Mixed(std::string_view A_words, int Bnum, std::string_view Acolor,
                                           std::string_view Bcolor, bool isUGUI);
  /// Returns `Lab`, with its {0} and {1} replaced by the texts AS and BS, each in its own colour.
  static std::string SetTwoColorText_InOneLanguageKey(std::string_view Lab, std::string_view AS, std::string_view BS,
                                                      std::string_view Acolor, std::string_view Bcolor, bool isUGUI);
  /// Puts a label's colour tags around a text.
  static std::string InColor(std::string_view text, const glm::vec4& color);
};

}  // namespace play
