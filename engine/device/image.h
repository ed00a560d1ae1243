#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace play {

/// Pixels in memory: red, green, blue and alpha of each, row by row from the top left. (`Picture` is a widget.)
struct Image {
  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> pixels;

  const std::uint8_t* At(int x, int y) const { return &pixels.at((static_cast<std::size_t>(y) * width + x) * 4); }
};

/// Writes a PNG file, anywhere on the disk. Throws std::runtime_error with the reason.
void SavePng(const Image& image, const std::string& file);
/// The image as the bytes of a PNG file; empty if it has no pixels.
std::string EncodePng(const Image& image);

}  // namespace play
