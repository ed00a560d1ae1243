#pragma once

namespace play {

// The overlay's font: a bitmap in which all characters have the same width. Sizes are in its pixels.
constexpr int fontColumns = 5;
constexpr int fontRows = 9;  // two of them below the baseline
constexpr int fontAdvance = fontColumns + 1;
constexpr int fontLineHeight = fontRows + 1;

bool FontPixel(char character, int x, int y);

}  // namespace play
