#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>

namespace play {

/// Texts in two colours, each given by six digits such as "EC7500". With `isUGUI` the tags are
/// <color=#EC7500>…</color>, else those of labels, [EC7500]…[-].
struct TextColor {
  /// The words in one colour; their slot {0} takes the number in the other.
  static std::string SetTwoColorText_Mixed(std::string_view A_words, int Bnum, std::string_view Acolor,
                                           std::string_view Bcolor, bool isUGUI);
  /// The slots {0} and {1} take the two parts in their colours.
  static std::string SetTwoColorText_InOneLanguageKey(std::string_view Lab, std::string_view AS, std::string_view BS,
                                                      std::string_view Acolor, std::string_view Bcolor, bool isUGUI);
  /// A part of a label's text in a colour of the palette.
  static std::string InColor(std::string_view text, const glm::vec4& color);
};

}  // namespace play
