#include "engine/core/letter_case.h"

#include <utf8proc.h>

namespace play {

// utf8proc maps "ß" to the rare capital "ẞ", but Unicode's own mapping doesn't.
char32_t UpperCase(char32_t character) { return character == U'ß' ? character : utf8proc_toupper(character); }
char32_t LowerCase(char32_t character) { return utf8proc_tolower(character); }
char32_t TitleCase(char32_t character) { return character == U'ß' ? character : utf8proc_totitle(character); }

}  // namespace play
