/*
 * Holds pixels in memory and brings them to the GPU in slices. Upload creates the OpenGL texture,
 * sends as many rows as the budget allows, then sends the area that Apply has marked. Pixels that
 * came from a file are freed after that, and Restore decodes the file again when they are needed.
 * A new graphics context starts the whole upload again.
 */
#include "engine/draw/texture.h"

#include <epoxy/gl.h>

#include "engine/content/folder.h"
#include "engine/core/log.h"
#include "engine/draw/graphics.h"
#include "engine/draw/image_file.h"

namespace play {

// A width or height of 0 becomes 1, so there is always at least one pixel.
Texture::Texture(int width, int height, Format format)
    : size_(glm::clamp(glm::ivec2(width, height), glm::ivec2(1), glm::ivec2(maxSize))), format_(format) {
  pixels_.resize(static_cast<std::size_t>(size_.x) * size_.y * PixelSize());
}
Texture::~Texture() {
  if (id_) Graphics::Release(Graphics::TextureHandle{id_, context_});
}

Asset<Texture> Texture::Make(int width, int height, Format format) {
  return std::make_shared<Texture>(width, height, format);
}

namespace {

/// Atlas pages have premultiplied colours. They also need mipmaps, since sprites are often drawn much smaller.
bool IsAtlasPage(std::string_view file) { return file.starts_with("sprites/"); }

constexpr int pageLevels = 3;                     // an atlas page and its mipmaps
constexpr int sliceStep = 1 << (pageLevels - 1);  // this many rows become one row of the smallest mipmap

/// Makes an image half as wide and high. Each new pixel is the average of four.
std::vector<std::uint8_t> Halve(const std::uint8_t* pixels, glm::ivec2 size) {
  // With an odd size, the last column or row is dropped.
  const glm::ivec2 half = size / 2;
  const std::size_t row = static_cast<std::size_t>(size.x) * 4, halfRow = static_cast<std::size_t>(half.x) * 4;
  std::vector<std::uint8_t> halved(half.y * halfRow);
  for (int y = 0; y < half.y; ++y) {
    const std::uint8_t* from = pixels + 2 * y * row;
    std::uint8_t* to = halved.data() + y * halfRow;
    for (int x = 0; x < half.x; ++x)
      for (int i = 0; i < 4; ++i) {
        const std::uint8_t* four = from + 8 * x + i;
        // Indices 0 and 4 are the same channel of two neighbours, and `row` leads to the pixels
        // below. Adding 2 rounds to the nearest: 1, 2, 2, 2 gives 9 / 4 = 2.
        to[4 * x + i] = static_cast<std::uint8_t>((four[0] + four[4] + four[row] + four[row + 4] + 2) / 4);
      }
  }
  return halved;
}

/// Makes and uploads the part of the mipmaps that shows these rows of an atlas page. glGenerateMipmap would make the
/// mipmaps of the whole page in a single frame, and a phone could miss that frame.
void UploadMipmaps(const std::uint8_t* pixels, glm::ivec2 size, int firstRow) {
  std::vector<std::uint8_t> halved;
  for (int level = 1; level < pageLevels; ++level) {
    // `pixels` may point into `halved` here. Halve returns a new vector before the old one is
    // replaced, so it can still read it.
    halved = Halve(pixels, size);
    pixels = halved.data();
    size /= 2;
    // `firstRow` must be a multiple of sliceStep to hit a whole row in each level: row 8 becomes
    // row 4, then row 2.
    glTexSubImage2D(GL_TEXTURE_2D, level, 0, firstRow >> level, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels);
    graphics->stats.bytes += halved.size();
  }
}

}  // namespace

std::shared_ptr<Texture> Texture::Decode(std::span<const std::byte> bytes, bool isAtlasPage) {
  DecodedImage image = DecodeImage(bytes, maxSize, isAtlasPage);
  // Starts with one pixel, since the size and pixels are replaced right away.
  auto texture = std::make_shared<Texture>(1, 1);
  texture->size_ = image.size;
  texture->pixels_ = std::move(image.pixels);
  texture->isAtlasPage_ = isAtlasPage;
  return texture;
}

// Returns null if the bytes can't be decoded, whereas Read passes the exception on. The texture
// has no file name, so its pixels stay in memory.
Asset<Texture> Texture::FromBytes(std::span<const std::byte> bytes) {
  try {
    return Decode(bytes, false);
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

std::shared_ptr<Texture> Texture::Read(const AssetSource& source) {
  std::shared_ptr<Texture> texture = Decode(source.bytes, IsAtlasPage(source.path));
  texture->file_ = source.path;
  texture->smooth = !source.path.starts_with("models/palette");  // a palette has strips of colour that must not mix
  Graphics::UploadSoon(texture);
  return texture;
}

// Brings back pixels that were freed after an upload. Call Apply after changing them: without it
// the changes aren't sent, and the next Upload may free the memory behind the span.
std::span<Texture::Pixel> Texture::pixels() {
  if (format_ != Format::Color) return {};
  Restore();
  return {reinterpret_cast<Pixel*>(pixels_.data()), pixels_.size() / sizeof(Pixel)};
}
std::span<std::uint8_t> Texture::alphas() {
  if (format_ != Format::Alpha) return {};
  return pixels_;
}

void Texture::Apply() { Apply(0, 0, size_.x, size_.y); }
// Call pixels() before this for a texture from a file: once the name is cleared, Restore can't
// bring the pixels back.
void Texture::Apply(int left, int top, int width, int height) {
  file_.clear();  // the pixels now differ from the file, so they can't be read from it again
  // Cut to the texture: left -5 with width 20 becomes 0 to 15.
  const glm::ivec4 area(glm::max(left, 0), glm::max(top, 0), glm::min(left + width, size_.x),
                        glm::min(top + height, size_.y));
  // The area is empty if its left edge isn't below its right one. Otherwise it grows to enclose
  // both: 0 to 10 and 50 to 60 become 0 to 60.
  if (dirtyArea_.x >= dirtyArea_.z) dirtyArea_ = area;
  else
    dirtyArea_ = {glm::min(glm::ivec2(dirtyArea_), glm::ivec2(area)),
                  glm::max(glm::ivec2(dirtyArea_.z, dirtyArea_.w), glm::ivec2(area.z, area.w))};
}

void Texture::Restore() const {
  if (!pixels_.empty() || file_.empty()) return;
  try {
    pixels_ = DecodeImage(ReadContent(file_), maxSize, isAtlasPage_).pixels;
  } catch (const std::runtime_error& error) {
    LogError("texture " + file_ + ": " + error.what());
  }
  // If the file can't be read, this fills the texture with zeros, so that Upload still finds as
  // many bytes as it sends.
  pixels_.resize(static_cast<std::size_t>(size_.x) * size_.y * PixelSize());
}

// Returns true once everything is on the GPU, and false if rows are left for another call.
// `budget` is lowered by the bytes sent, so several textures can share it.
bool Texture::Upload(std::size_t& budget) const {
  const bool color = format_ == Format::Color;
  const GLenum glFormat = color ? GL_RGBA : GL_RED;
  // An id means nothing in another context, so the texture is created anew and sent from row 0.
  // `smooth` and `repeats` are read only here; later changes to them have no effect in this
  // context.
  if (context_ != graphics->contextId()) {
    context_ = graphics->contextId();
    uploadedRows_ = 0;
    glGenTextures(1, &id_);
    glBindTexture(GL_TEXTURE_2D, id_);
    glTexStorage2D(GL_TEXTURE_2D, isAtlasPage_ ? pageLevels : 1, color ? GL_RGBA8 : GL_R8, size_.x, size_.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    isAtlasPage_ ? GL_LINEAR_MIPMAP_LINEAR
                    : smooth     ? GL_LINEAR
                                 : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, smooth ? GL_LINEAR : GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    if (!color) {
      // The single channel is read as alpha, and the colour is white.
      const GLint channels[] = {GL_ONE, GL_ONE, GL_ONE, GL_RED};
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_R, channels[0]);
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_G, channels[1]);
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_B, channels[2]);
      glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_SWIZZLE_A, channels[3]);
    }
  } else if (uploadedRows_ == size_.y && dirtyArea_.x >= dirtyArea_.z) {
    return true;
  } else {
    glBindTexture(GL_TEXTURE_2D, id_);
  }

  Restore();
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  const auto upload = [&](int left, int top, int right, int bottom) {
    // Tells OpenGL how long the rows in memory are, so it can pick a rectangle out of them. It
    // must be 0 again afterwards, because the mipmaps have shorter rows.
    glPixelStorei(GL_UNPACK_ROW_LENGTH, size_.x);
    const std::size_t start = (static_cast<std::size_t>(top) * size_.x + left) * PixelSize();
    glTexSubImage2D(GL_TEXTURE_2D, 0, left, top, right - left, bottom - top, glFormat, GL_UNSIGNED_BYTE,
                    &pixels_[start]);
    glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
    const std::size_t uploaded = static_cast<std::size_t>(right - left) * (bottom - top) * PixelSize();
    graphics->stats.bytes += uploaded;
    // The budget is unsigned, so it stops at 0 instead of wrapping around.
    budget -= std::min(budget, uploaded);
  };
  if (uploadedRows_ < size_.y) {
    const std::size_t row = static_cast<std::size_t>(size_.x) * PixelSize();
    // Rounds down to whole steps of 4 rows, but sends at least one step, so that even a budget of
    // 0 makes progress. With rows of 4096 bytes, a budget of 100000 gives 24 rows.
    const int rows = static_cast<int>(
        std::min<std::size_t>(size_.y - uploadedRows_, std::max<std::size_t>(budget / row / sliceStep, 1) * sliceStep));
    upload(0, uploadedRows_, size_.x, uploadedRows_ + rows);
    if (isAtlasPage_) UploadMipmaps(&pixels_[uploadedRows_ * row], {size_.x, rows}, uploadedRows_);
    uploadedRows_ += rows;
    // The marked area waits until all rows are there.
    if (uploadedRows_ < size_.y) return false;
  }
  if (dirtyArea_.x < dirtyArea_.z) {
    upload(dirtyArea_.x, dirtyArea_.y, dirtyArea_.z, dirtyArea_.w);
    dirtyArea_ = glm::ivec4(0);
  }
  // The swap really frees the memory, which clear() wouldn't. Without a file, these pixels are the
  // only copy and stay.
  if (!file_.empty()) std::vector<std::uint8_t>().swap(pixels_);
  return true;
}

// For drawing, the texture must be complete, so the budget has no limit and one call sends all
// that is left.
unsigned Texture::GlTexture() const {
  std::size_t all = SIZE_MAX;
  Upload(all);
  return id_;
}

DEFINE_ASSET(Texture, ".png", ".jpg")

}  // namespace play
