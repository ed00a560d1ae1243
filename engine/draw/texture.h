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

/// A picture for drawing: from a file, from PNG or JPEG bytes at run time, or from pixels that code fills.
/// Rows are counted from the top.
class Texture {
 public:
  static constexpr int largestSize = 4096;
  enum class Form { Color, Alpha };  // Alpha: one byte a pixel, white in its colour
  using Pixel = glm::u8vec4;

  Texture(int width, int height, Form form = Form::Color);  // clear
  ~Texture();
  Texture(const Texture&) = delete;
  static Asset<Texture> Make(int width, int height, Form form = Form::Color);
  /// None when the bytes are damaged or the picture is larger than 4096 pixels.
  static Asset<Texture> FromBytes(std::span<const std::byte> bytes);

  int width() const { return size_.x; }
  int height() const { return size_.y; }
  glm::ivec2 size() const { return size_; }
  Form form() const { return form_; }
  bool premultiplied() const { return isPage_; }  // its colours with its alpha

  bool smooth = true;    // between pixels
  bool repeats = false;  // beyond its edges

  /// The pixels to write to, by rows; what has changed shows after Apply.
  std::span<Pixel> pixels();         // of Form::Color
  std::span<std::uint8_t> alphas();  // of Form::Alpha
  void Apply();
  void Apply(int left, int top, int width, int height);  // only this part has changed

  static std::shared_ptr<Texture> Read(const AssetSource& source);

  // For drawing
  unsigned Bound() const;               // its name in the graphics context, with all that has changed
  bool Send(std::size_t& bytes) const;  // at most so many of it, which are taken off; true when all is there

 private:
  static std::shared_ptr<Texture> Decoded(std::span<const std::byte> bytes, bool isPage);
  std::size_t PixelSize() const { return form_ == Form::Color ? 4 : 1; }
  void Restore() const;  // reads the file again

  glm::ivec2 size_;
  Form form_;
  bool isPage_ = false;  // of sprites
  std::string file_;     // its pixels are dropped once they have been sent
  mutable std::vector<std::uint8_t> pixels_;
  mutable unsigned name_ = 0;
  mutable std::uint32_t context_ = 0;  // in which it has been made
  mutable int sentRows_ = 0;           // from the top
  mutable glm::ivec4 changed_{0};      // left, top, right, bottom, of what had been sent
};

}  // namespace play
