/*
 * Turns the bytes of a PNG or JPEG file into RGBA pixels and makes such images smaller.
 * DecodeImage reads the size from the header by itself and rejects implausible files before
 * SDL_image decodes anything, then compares the decoded size with the announced one. Colours of
 * transparent pixels get special care in both steps, decoding and shrinking, so that they don't
 * darken edges.
 */
#include "engine/draw/image_file.h"

#include <SDL_image.h>

#include <cstring>
#include <memory>
#include <stdexcept>
#include <string>

namespace play {

namespace {

// Joins `count` bytes, at most 4, the highest first: 00 00 01 2c is 300. The caller makes sure
// that they exist. The limit of 2^30 keeps huge values from turning negative as an int.
int ReadBigEndian(std::span<const std::byte> bytes, std::size_t at, int count) {
  std::uint32_t value = 0;
  for (int i = 0; i < count; ++i) value = value << 8 | std::to_integer<std::uint32_t>(bytes[at + i]);
  return static_cast<int>(std::min<std::uint32_t>(value, 1 << 30));
}

/// Most programs save transparent pixels as black, which would show as a dark seam where edges are smoothed. So
/// transparent pixels get the colour of their neighbours.
void SpreadColorIntoTransparentPixels(DecodedImage& image) {
  const auto at = [&](int x, int y) { return &image.pixels[(static_cast<std::size_t>(y) * image.size.x + x) * 4]; };
  for (int y = 0; y < image.size.y; ++y)
    for (int x = 0; x < image.size.x; ++x) {
      std::uint8_t* pixel = at(x, y);
      // A transparent pixel that has a colour keeps it; this is for those that are zero
      // throughout.
      if (pixel[0] || pixel[1] || pixel[2] || pixel[3]) continue;
      int sum[3] = {0, 0, 0}, count = 0;
      for (int ny = std::max(y - 1, 0); ny <= std::min(y + 1, image.size.y - 1); ++ny)
        for (int nx = std::max(x - 1, 0); nx <= std::min(x + 1, image.size.x - 1); ++nx)
          if (const std::uint8_t* neighbor = at(nx, ny); neighbor[3] > 0) {
            // Pixels filled in by this loop keep alpha 0 and so never count as neighbours. The
            // colour thus spreads by just one pixel, and the order of the loop doesn't matter.
            for (int channel = 0; channel < 3; ++channel) sum[channel] += neighbor[channel];
            ++count;
          }
      // Without a visible neighbour, the pixel stays black and nothing is divided by zero.
      for (int channel = 0; count > 0 && channel < 3; ++channel)
        pixel[channel] = static_cast<std::uint8_t>(sum[channel] / count);
    }
}

/// Reads the size from the first bytes of the file. The decoders reserve memory for this size, so DecodeImage first
/// checks whether a file of this length can hold it.
glm::ivec2 ReadImageSize(std::span<const std::byte> bytes) {
  constexpr unsigned char png[] = {0x89, 'P', 'N', 'G', '\r', '\n', 0x1a, '\n'};
  // 33 bytes are the signature and the whole first chunk, which holds the width at byte 16 and the
  // height at byte 20.
  if (bytes.size() >= 33 && std::memcmp(bytes.data(), png, sizeof png) == 0)
    return {ReadBigEndian(bytes, 16, 4), ReadBigEndian(bytes, 20, 4)};
  const auto at = [&](std::size_t offset) { return std::to_integer<int>(bytes[offset]); };
  if (bytes.size() >= 4 && at(0) == 0xff && at(1) == 0xd8) {
    // A JPEG file closes with the marker ff d9. If it is nowhere to be found, the file was cut
    // off, and the loop below doesn't start.
    const bool ends = std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()).rfind("\xff\xd9") !=
                      std::string_view::npos;
    // Goes from segment to segment until one tells the size. The bound covers the furthest byte
    // read here, offset + 8.
    for (std::size_t offset = 2; ends && offset + 9 < bytes.size() && at(offset) == 0xff;) {
      const int marker = at(offset + 1);
      // The markers c0 to cf begin a frame, except for these three. The height comes before the
      // width.
      if (marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc)
        return {ReadBigEndian(bytes, offset + 7, 2), ReadBigEndian(bytes, offset + 5, 2)};
      // The length includes its own two bytes but not the marker: a segment of length 16 at offset
      // 2 is followed by one at 20. Even with length 0, the offset grows, so the loop ends.
      offset += 2 + static_cast<std::size_t>(ReadBigEndian(bytes, offset + 2, 2));
    }
    throw std::runtime_error("the JPEG picture is damaged");
  }
  throw std::runtime_error("this is neither a PNG nor a JPEG picture");
}

}  // namespace

// The checks go from cheap to costly, and each protects the next step. By the rule on compression,
// a picture of 8800 × 1000 pixels needs a file of at least 1000 bytes.
DecodedImage DecodeImage(std::span<const std::byte> bytes, int maxSide, bool premultiplied) {
  DecodedImage image;
  image.size = ReadImageSize(bytes);
  if (image.size.x < 1 || image.size.y < 1) throw std::runtime_error("the picture is empty");
  if (image.size.x > maxSide || image.size.y > maxSide)
    throw std::runtime_error("the picture is larger than " + std::to_string(maxSide) + " pixels");
  // No format packs pixels more tightly than one bit each, compressed by about 1 : 1000.
  if (bytes.size() < static_cast<std::size_t>(image.size.x) * image.size.y / 8 / 1100)
    throw std::runtime_error("the picture is damaged");

  struct Free {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
  };
  using Surface = std::unique_ptr<SDL_Surface, Free>;
  // SDL reads from `bytes` without copying them. The 1 makes IMG_Load_RW close the stream, even on
  // failure.
  Surface surface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
  // SDL_ConvertPixels knows nothing of palettes and colour keys, so such surfaces are converted as
  // a whole first. If that fails, the surface is null and the next check catches it.
  if (surface && (SDL_ISPIXELFORMAT_INDEXED(surface->format->format) || SDL_HasColorKey(surface.get())))
    surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
  // The buffer below is sized by the header, so a surface of another size would be written past
  // its end.
  if (!surface || surface->w != image.size.x || surface->h != image.size.y)
    throw std::runtime_error("the picture is damaged");
  image.pixels.resize(static_cast<std::size_t>(image.size.x) * image.size.y * 4);
  SDL_ConvertPixels(surface->w, surface->h, surface->format->format, surface->pixels, surface->pitch,
                    SDL_PIXELFORMAT_RGBA32, image.pixels.data(), image.size.x * 4);
  // With premultiplied colours, black is the right value for a transparent pixel.
  if (!premultiplied) SpreadColorIntoTransparentPixels(image);
  return image;
}

/// Each new pixel is the average of the old pixels that it replaces. Transparent pixels don't count for its colour.
void ShrinkTo(int maxSide, DecodedImage& image) {
  const glm::ivec2 old = image.size;
  const int longest = std::max(old.x, old.y);
  if (longest <= maxSide) return;
  // The longer side becomes exactly maxSide: 1000 × 300 shrinks to 256 × 76 for 256. A very thin
  // picture keeps at least one pixel.
  const glm::ivec2 size = glm::max(old * maxSide / longest, 1);
  std::vector<std::uint8_t> pixels;
  pixels.reserve(static_cast<std::size_t>(size.x) * size.y * 4);
  for (int y = 0; y < size.y; ++y)
    for (int x = 0; x < size.x; ++x) {
      // The boxes touch without gaps or overlap. From 1000 to 256 columns, pixel 0 covers columns
      // 0 to 2 and pixel 1 covers 3 to 6. Since the image only shrinks, no box is empty.
      const glm::ivec2 from = glm::ivec2(x, y) * old / size, to = glm::ivec2(x + 1, y + 1) * old / size;
      std::uint32_t color[3] = {0, 0, 0}, alpha = 0;
      for (int row = from.y; row < to.y; ++row)
        for (int column = from.x; column < to.x; ++column) {
          const std::uint8_t* pixel = &image.pixels[(static_cast<std::size_t>(row) * old.x + column) * 4];
          // Weighted by alpha: an opaque pixel of 200 beside a transparent one gives 200 × 255 /
          // 255 = 200, while alpha becomes 127.
          for (int channel = 0; channel < 3; ++channel) color[channel] += std::uint32_t{pixel[channel]} * pixel[3];
          alpha += pixel[3];
        }
      for (const std::uint32_t channel : color)
        pixels.push_back(static_cast<std::uint8_t>(alpha ? channel / alpha : 0));
      pixels.push_back(
          static_cast<std::uint8_t>(alpha / static_cast<std::uint32_t>((to.x - from.x) * (to.y - from.y))));
    }
  image = {size, std::move(pixels)};
}

}  // namespace play
