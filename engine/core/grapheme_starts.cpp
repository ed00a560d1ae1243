/*
 * Finds where letters begin by asking utf8proc about each pair of neighbouring characters.
 */
#include "engine/core/grapheme_starts.h"

#include <utf8proc.h>

namespace play {

std::vector<std::size_t> GraphemeStarts(std::u32string_view characters) {
  std::vector<std::size_t> starts;
  // Carries what came before from pair to pair: four regional indicators in a row give starts at 0
  // and 2, so two flags.
  utf8proc_int32_t state = 0;
  for (std::size_t i = 0; i < characters.size(); ++i)
    if (i == 0 || utf8proc_grapheme_break_stateful(static_cast<utf8proc_int32_t>(characters[i - 1]),
                                                   static_cast<utf8proc_int32_t>(characters[i]), &state))
      starts.push_back(i);
  return starts;
}

bool IsControl(char32_t character) { return character < U' ' || (character >= 0x7F && character < 0xA0); }

}  // namespace play
