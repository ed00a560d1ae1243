#include "game/ui/widgets/text_color.h"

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
  return Format(Colored(A_words, Acolor, isUGUI), Colored(Text(Bnum), Bcolor, isUGUI));
}

std::string TextColor::SetTwoColorText_InOneLanguageKey(std::string_view Lab, std::string_view AS, std::string_view BS,
                                                        std::string_view Acolor, std::string_view Bcolor, bool isUGUI) {
  return Format(Lab, Colored(AS, Acolor, isUGUI), Colored(BS, Bcolor, isUGUI));
}

}  // namespace play
