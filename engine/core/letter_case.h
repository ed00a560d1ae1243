#pragma once

namespace play {

// Unicode's simple case mappings, from one character to one character. A character without another case stays as it is.
char32_t UpperCase(char32_t character);
char32_t LowerCase(char32_t character);
char32_t TitleCase(char32_t character);  // differs from upper case for double letters such as "ǆ", and in Georgian

}  // namespace play
