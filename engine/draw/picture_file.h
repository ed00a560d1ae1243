#pragma once

#include <cstddef>
#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

namespace play {

/// A picture of red, green, blue and alpha, row by row from the top.
struct DecodedPicture {
  glm::ivec2 size{0};
  std::vector<std::uint8_t> pixels;
};
/// Decodes a PNG or JPEG file. `premultiplied`: the colours are already multiplied by alpha. Throws std::runtime_error.
DecodedPicture DecodePicture(std::span<const std::byte> bytes, int largestSize, bool premultiplied = false);
/// Keeps the picture's proportions. A picture that is already small enough stays as it is.
void ShrinkTo(int longestSide, DecodedPicture& picture);

}  // namespace play
