#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace play {

/// Pixels as red, green, blue and alpha, by rows from the top left. (`Picture` is a kind of widget.)
struct Snapshot {
  int width = 0;
  int height = 0;
  std::vector<std::uint8_t> pixels;

  const std::uint8_t* At(int x, int y) const { return &pixels.at((static_cast<std::size_t>(y) * width + x) * 4); }
};

/// Writes it as PNG wherever the developer wants it. Throws std::runtime_error with the reason.
void SavePicture(const Snapshot& picture, const std::string& file);
/// The bytes of that file; none for a picture without pixels.
std::string PngBytes(const Snapshot& picture);

}  // namespace play
