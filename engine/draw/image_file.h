#pragma once

#include <cstddef>
#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

namespace play {

/// An image of red, green, blue and alpha, row by row from the top.
struct DecodedImage {
  glm::ivec2 size{0};
  std::vector<std::uint8_t> pixels;
};
/// Decodes a PNG or JPEG file. `premultiplied`: the colours are already multiplied by alpha. Throws std::runtime_error.
DecodedImage DecodeImage(std::span<const std::byte> bytes, int maxSize, bool premultiplied = false);
/// Keeps the image's proportions. An image that is already small enough stays as it is.
void ShrinkTo(int maxSide, DecodedImage& image);

}  // namespace play
