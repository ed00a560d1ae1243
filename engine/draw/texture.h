#pragma once

#include <cstddef>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/content/assets.h"

namespace play {

/// An image for drawing: from a file, from PNG or JPEG bytes at run time, or from pixels that code fills.
/// Rows are counted from the top.
class Texture {
 public:
  static constexpr int maxSize = 4096;
  enum class Format { Color, Alpha };  // Alpha: one byte for each pixel, drawn in white
  using Pixel = glm::u8vec4;

  Texture(int width, int height, Format format = Format::Color);  // all pixels are transparent
  ~Texture();
  Texture(const Texture&) = delete;
  static Asset<Texture> Make(int width, int height, Format format = Format::Color);
  /// Null if the bytes are damaged, or if a side of the image is longer than 4096 pixels.
  static Asset<Texture> FromBytes(std::span<const std::byte> bytes);

  int width() const { return size_.x; }
  int height() const { return size_.y; }
  glm::ivec2 size() const { return size_; }
  Format format() const { return format_; }
  bool premultiplied() const { return isAtlasPage_; }  // its colours are already multiplied by alpha

  bool smooth = true;    // blends neighbouring pixels
  bool repeats = false;  // repeats beyond its edges

  /// The pixels, row by row. Changes show after Apply.
  std::span<Pixel> pixels();         // for Format::Color
  std::span<std::uint8_t> alphas();  // for Format::Alpha
  void Apply();
  void Apply(int left, int top, int width, int height);  // only this part has changed

  static std::shared_ptr<Texture> Read(const AssetSource& source);

  // For drawing
  unsigned GlTexture() const;  // its id in OpenGL; first uploads whatever has changed
  /// Uploads up to `budget` bytes and their mipmaps, but at least four rows, and a changed area always as a whole.
  /// Subtracts the uploaded bytes from `budget`. Returns true once everything is on the GPU.
  bool Upload(std::size_t& budget) const;

 private:
  static std::shared_ptr<Texture> Decode(std::span<const std::byte> bytes, bool isAtlasPage);
  std::size_t PixelSize() const { return format_ == Format::Color ? 4 : 1; }
  void Restore() const;  // reads the pixels from the file again

  glm::ivec2 size_;
  Format format_;
  bool isAtlasPage_ = false;  // a page of a sprite atlas
  std::string file_;          // the pixels are dropped once they are uploaded, and read from here again when needed
  mutable std::vector<std::uint8_t> pixels_;
  mutable unsigned id_ = 0;
  mutable std::uint32_t context_ = 0;  // the graphics context of `id_`
  mutable int uploadedRows_ = 0;       // from the top
  mutable glm::ivec4 dirtyArea_{0};    // what has changed since the upload: left, top, right, bottom
};

}  // namespace play
