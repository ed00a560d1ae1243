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
/// Decodes a PNG or JPEG file. Throws std::runtime_error if it is damaged, or if a side is longer than `maxSide`.
/// `premultiplied`: the colours are already multiplied by alpha.
DecodedImage DecodeImage(std::span<const std::byte> bytes, int maxSide, bool premultiplied = false);
/// Keeps the image's proportions. An image that is already small enough stays as it is.
void ShrinkTo(int maxSide, DecodedImage& image);

}  // namespace play
