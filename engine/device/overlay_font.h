#pragma once

namespace play {

// The overlay's font: a bitmap in which all characters have the same width
constexpr int fontColumns = 5;
constexpr int fontRows = 9;  // two of them below the baseline
constexpr int fontPitch = fontColumns + 1;
constexpr int fontLine = fontRows + 1;

bool FontPixel(char character, int x, int y);

}  // namespace play
