#pragma once

#include <cstddef>
#include <cstdint>
#include <glm/vec2.hpp>
#include <span>
#include <vector>

namespace play {

/// The pixels of a PNG or JPEG file: red, green, blue and alpha, by rows from the top. Throws std::runtime_error.
/// `premultiplied`: its colours are so already, and clear pixels have none.
struct DecodedPicture {
  glm::ivec2 size{0};
  std::vector<std::uint8_t> pixels;
};
DecodedPicture DecodePicture(std::span<const std::byte> bytes, int largestSize, bool premultiplied = false);
/// What a file says of its size, without decoding it. Throws std::runtime_error.
glm::ivec2 SizeOfPicture(std::span<const std::byte> bytes);
/// Keeps its proportions. One that is no larger stays as it is.
void ShrinkTo(int longestSide, DecodedPicture& picture);

}  // namespace play
