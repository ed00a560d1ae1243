#pragma once

namespace play {

// Unicode's simple case mappings: one character for one. One without another case stays as it is.
char32_t UpperCase(char32_t character);
char32_t LowerCase(char32_t character);
char32_t TitleCase(char32_t character);  // differs from upper case for two letters in one, and in Georgian

}  // namespace play
