#pragma once

namespace play {

// The overlay's letters: pixels, all of one width.
constexpr int fontColumns = 5;
constexpr int fontRows = 9;  // two of them below the letters' foot
constexpr int fontPitch = fontColumns + 1;
constexpr int fontLine = fontRows + 1;

bool FontPixel(char character, int x, int y);

}  // namespace play
