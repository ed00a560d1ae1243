/*
 * Puts colour codes around texts, in one of two notations chosen by isUGUI. The two
 * SetTwoColorText methods colour two parts through Colored and combine them with Format. InColor
 * makes the hexadecimal digits from a colour itself, ignores alpha, and uses the bracket notation.
 */
#include "game/ui/widgets/text_color.h"

#include <cstdio>

#include "engine/core/numbers.h"
#include "engine/core/text.h"

namespace play {

namespace {

std::string Colored(std::string_view text, std::string_view color, bool isUGUI) {
  const std::string digits(color), words(text);
  return isUGUI ? "<color=#" + digits + ">" + words + "</color>" : "[" + digits + "]" + words + "[-]";
}

}  // namespace

std::string TextColor::SetTwoColorText_Mixed(std::string_view A_words, int Bnum, std::string_view Acolor,
                                             std::string_view Bcolor, bool isUGUI) {
  // The coloured A_words is itself the format, so the number appears where A_words contains {0}.
  return Format(Colored(A_words, Acolor, isUGUI), Colored(ToString(Bnum), Bcolor, isUGUI));
}

std::string TextColor::SetTwoColorText_InOneLanguageKey(std::string_view Lab, std::string_view AS, std::string_view BS,
                                                        std::string_view Acolor, std::string_view Bcolor, bool isUGUI) {
  return Format(Lab, Colored(AS, Acolor, isUGUI), Colored(BS, Bcolor, isUGUI));
}

std::string TextColor::InColor(std::string_view text, const glm::vec4& color) {
  // 0.5 becomes 127.5, rounds to 128 and is written as 80. The mask limits each channel to two
  // digits, so six digits and the final null fit into the buffer.
  const auto byte = [](float channel) { return RoundHalfEven(channel * 255) & 0xFF; };
  char digits[7];
  std::snprintf(digits, sizeof digits, "%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b));
  return Format("[{0}]{1}[-]", std::string_view(digits), text);
}

}  // namespace play
