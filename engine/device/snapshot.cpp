/*
 * Writes a snapshot as PNG by wrapping its pixels in an SDL surface and letting SDL_image encode
 * that.
 */
#include "engine/device/snapshot.h"

#include <SDL_image.h>

#include <memory>
#include <stdexcept>

namespace play {

void SavePicture(const Snapshot& picture, const std::string& file) {
  // The surface borrows the pixels, so SDL_FreeSurface leaves them to `picture`. A row takes width
  // * 4 bytes.
  const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
      SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(picture.pixels.data()), picture.width,
                                         picture.height, 32, picture.width * 4, SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  if (!surface || IMG_SavePNG(surface.get(), file.c_str()) != 0)
    throw std::runtime_error("The picture " + file + " can't be written: " + SDL_GetError());
}

}  // namespace play
