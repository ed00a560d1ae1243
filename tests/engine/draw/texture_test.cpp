/*
 * Checks that PNG and JPEG bytes become textures and that damaged or oversized pictures give none.
 * The fixture saves one small striped image in both formats and reads the files back, and the
 * tests hand over these bytes whole, cut short or altered. The last test uploads a page in
 * portions and compares its mipmaps with averages counted from the original pixels.
 */
#include <gtest/gtest.h>

#include <SDL_image.h>
#include <epoxy/gl.h>

#include <fstream>

#include "engine/device/image.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "engine/draw/texture.h"
#include "tests/support/stage.h"

namespace play {
namespace {

// Neighbouring pixels differ by 28 in each colour, modulo 256, so that a shifted row or column
// shows up in a comparison. Alpha is 255 everywhere.
Image Striped(int width, int height) {
  Image image{width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width) * height * 4)};
  for (std::size_t i = 0; i < image.pixels.size(); ++i)
    image.pixels[i] = static_cast<std::uint8_t>(i % 4 == 3 ? 255 : i * 7);
  return image;
}

Bytes FileBytes(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  const std::string text((std::istreambuf_iterator<char>(stream)), std::istreambuf_iterator<char>());
  const auto* bytes = reinterpret_cast<const std::byte*>(text.data());
  return {bytes, bytes + text.size()};
}

struct PictureBytes : testing::Test {
  Stage stage;
  Image image = Striped(40, 30);
  Bytes png, jpeg;
  PictureBytes() {
    SavePng(image, (stage.folder / "a.png").string());
    png = FileBytes(stage.folder / "a.png");
    // The surface borrows the image's pixels, so the image must outlive it, and freeing the
    // surface leaves them alone. A row has 40 * 4 = 160 bytes.
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.data(), 40, 30, 32, 160, SDL_PIXELFORMAT_RGBA32);
    IMG_SaveJPG(surface, (stage.folder / "a.jpg").c_str(), 90);
    SDL_FreeSurface(surface);
    jpeg = FileBytes(stage.folder / "a.jpg");
  }
};

TEST_F(PictureBytes, BecomeATexture) {
  const Asset<Texture> texture = Texture::FromBytes(png);
  ASSERT_TRUE(texture);
  EXPECT_EQ(texture->size(), glm::ivec2(40, 30));
  // PNG keeps each byte, so the pixels must match exactly. JPEG loses some detail, which is why
  // only its size is compared below.
  EXPECT_EQ(std::memcmp(texture->pixels().data(), image.pixels.data(), image.pixels.size()), 0);
  ASSERT_TRUE(Texture::FromBytes(jpeg));
  EXPECT_EQ(Texture::FromBytes(jpeg)->size(), glm::ivec2(40, 30));
}

TEST_F(PictureBytes, GiveNoneWhenTheyAreDamaged) {
  // For the PNG, 3 bytes end within the signature and 30 within the header chunk, which is
  // complete at 33.
  for (const Bytes& file : {png, jpeg})
    for (const std::size_t length :
         {std::size_t{0}, std::size_t{3}, std::size_t{30}, file.size() / 2, file.size() - 20})
      EXPECT_FALSE(Texture::FromBytes(std::span(file).first(length))) << length << " of " << file.size();
}

TEST_F(PictureBytes, AreNotTrustedWithTheirSize) {
  const auto claim = [&](std::uint32_t width, std::uint32_t height) {
    Bytes bytes = png;
    for (int i = 0; i < 4; ++i) {
      // A PNG holds its width in the bytes 16 to 19 and its height in 20 to 23, highest byte
      // first: 4097 is written as 0, 0, 16, 1.
      bytes[16 + i] = static_cast<std::byte>(width >> (24 - 8 * i));
      bytes[20 + i] = static_cast<std::byte>(height >> (24 - 8 * i));
    }
    return Texture::FromBytes(bytes);
  };
  EXPECT_FALSE(claim(4097, 10));
  EXPECT_FALSE(claim(4096, 4096));
  EXPECT_FALSE(claim(0xffffffff, 0xffffffff));
  EXPECT_FALSE(claim(0, 10));
}

/// Compares the first rows of a mipmap with the averages of the image's pixels, and returns the largest difference.
int MipmapError(unsigned texture, int level, int rows, const Image& image) {
  const int side = 1 << level, width = image.width / side;
  std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width) * rows * 4);
  unsigned framebuffer = 0;
  glGenFramebuffers(1, &framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  // OpenGL ES can't read a texture directly, so the mipmap is attached to a framebuffer and read
  // from there.
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, level);
  glReadPixels(0, 0, width, rows, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
  glDeleteFramebuffers(1, &framebuffer);

  int error = 0;
  for (int y = 0; y < rows; ++y)
    for (int x = 0; x < width; ++x)
      for (int i = 0; i < 4; ++i) {
        // Averages the square block of pixels that one mipmap pixel stands for. On level 2 the
        // side is 4, and pixel 6 is the one at column 2 and row 1 of the block.
        int sum = 0;
        for (int pixel = 0; pixel < side * side; ++pixel)
          sum += image.At(x * side + pixel % side, y * side + pixel / side)[i];
        error = std::max(error, std::abs(pixels[(y * width + x) * 4 + i] - sum / (side * side)));
      }
  return error;
}

TEST_F(PictureBytes, OfAnAtlasPageAreUploadedTogetherWithTheirMipmaps) {
  window->OpenOffscreen({20, 20});
  graphics->BeginFrame();
  const std::shared_ptr<Texture> page = Texture::Read({"sprites/page.png", "", png});
  std::size_t budget = 1;
  EXPECT_FALSE(page->Upload(budget));
  GLint id = 0;
  // Takes the texture that Upload has left bound, so nothing may bind another one in between.
  glGetIntegerv(GL_TEXTURE_BINDING_2D, &id);
  EXPECT_LE(MipmapError(id, 1, 2, image), 2) << "if all mipmaps came in the last frame, a phone could miss it";
  for (budget = 1000; !page->Upload(budget);) budget = 1000;
  EXPECT_LE(MipmapError(id, 1, 15, image), 2);
  // Level 2 has 30 / 4 = 7 whole rows, and the two rows of the image that are left over aren't
  // compared.
  EXPECT_LE(MipmapError(id, 2, 7, image), 2);
}

}  // namespace
}  // namespace play
