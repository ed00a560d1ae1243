#include <gtest/gtest.h>

#include <SDL_image.h>

#include <fstream>

#include "engine/device/image.h"
#include "engine/draw/texture.h"
#include "tests/support/stage.h"

namespace play {
namespace {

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
  EXPECT_EQ(std::memcmp(texture->pixels().data(), image.pixels.data(), image.pixels.size()), 0);
  ASSERT_TRUE(Texture::FromBytes(jpeg));
  EXPECT_EQ(Texture::FromBytes(jpeg)->size(), glm::ivec2(40, 30));
}

TEST_F(PictureBytes, GiveNoneWhenTheyAreDamaged) {
  for (const Bytes& file : {png, jpeg})
    for (const std::size_t length :
         {std::size_t{0}, std::size_t{3}, std::size_t{30}, file.size() / 2, file.size() - 20})
      EXPECT_FALSE(Texture::FromBytes(std::span(file).first(length))) << length << " of " << file.size();
}

TEST_F(PictureBytes, AreNotTrustedWithTheirSize) {
  const auto claim = [&](std::uint32_t width, std::uint32_t height) {
    Bytes bytes = png;
    for (int i = 0; i < 4; ++i) {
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

}  // namespace
}  // namespace play
