#include "engine/device/image.h"

#include <SDL_image.h>

#include <memory>
#include <stdexcept>

namespace play {

namespace {

std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> SurfaceOf(const Image& picture) {
  return {SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(picture.pixels.data()), picture.width,
                                             picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32),
          SDL_FreeSurface};
}

}  // namespace

void SavePng(const Image& picture, const std::string& file) {
  const auto surface = SurfaceOf(picture);
  if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
    throw std::runtime_error("The picture " + file + " can't be written: " + SDL_GetError());
}

std::string EncodePng(const Image& picture) {
  // Enough room even if the pixels don't compress at all: PNG adds a byte to each row, and some headers.
  std::string bytes((picture.pixels.size() + picture.height) * 9 / 8 + 1024, '\0');
  const auto surface = SurfaceOf(picture);
  SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
  if (!file) return {};
  const bool written = surface && IMG_SavePNG_RW(surface.get(), file, 0) == 0;
  bytes.resize(written ? static_cast<std::size_t>(SDL_RWtell(file)) : 0);
  SDL_RWclose(file);
  return bytes;
}

}  // namespace play
