/*
 * Writes images as PNG, into a file or into memory, by lending their pixels to SDL_image.
 */
#include "engine/device/image.h"

#include <SDL_image.h>

#include <memory>
#include <stdexcept>

namespace play {

namespace {

// The surface uses the image's own pixels without copying or freeing them, so the image has to
// outlive it. The result is null if SDL can't make a surface.
std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> SurfaceOf(const Image& image) {
  return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(image.pixels.data()), image.width, image.height,
                                             32, image.width * 4, SDL_PIXELFORMAT_RGBA32),
          SDL_FreeSurface};
}

}  // namespace

void SavePng(const Image& image, const std::string& file) {
  const auto surface = SurfaceOf(image);
  if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
    throw std::runtime_error("The picture " + file + " can't be written: " + SDL_GetError());
}

// The buffer can't grow while SDL writes. For 100x10 pixels it gets (4000 + 10) * 9 / 8 + 1024 =
// 5535 bytes.
std::string EncodePng(const Image& image) {
  // Enough room even if the pixels don't compress at all: PNG adds a byte to each row, and some headers.
  std::string bytes((image.pixels.size() + image.height) * 9 / 8 + 1024, '\0');
  const auto surface = SurfaceOf(image);
  SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
  if (!file) return {};
  // The 0 keeps the stream open, because its position afterwards tells the length of the PNG.
  const bool written = surface && IMG_SavePNG_RW(surface.get(), file, 0) == 0;
  bytes.resize(written ? static_cast<std::size_t>(SDL_RWtell(file)) : 0);
  SDL_RWclose(file);
  return bytes;
}

}  // namespace play
