/*
 * Fills a small texture with the colours of a mixing function and fills it again when Set brings
 * different ones.
 */
#include "engine/draw/gradient_texture.h"

#include <epoxy/gl.h>

#include <glm/common.hpp>

#include "engine/draw/texture.h"

namespace play {

namespace {

constexpr int steps = 512, roundings = 7;

}  // namespace

GradientTexture::GradientTexture(MixFunction mix) : mix_(mix), texture_(Texture::Make(steps, roundings)) {
  texture_->smooth = false;
  Fill();
}

void GradientTexture::Set(const Colors& colors) {
  // The constructor has already filled the texture from the initial colors_, so this shortcut is
  // right for the first call, too.
  if (colors == colors_) return;
  colors_ = colors;
  Fill();
}

void GradientTexture::Fill() {
  const std::span<Texture::Pixel> pixels = texture_->pixels();
  for (int step = 0; step < steps; ++step) {
    const glm::vec3 color = glm::clamp(mix_(colors_, (static_cast<float>(step) + 0.5f) / steps), 0.0f, 1.0f) * 255.0f;
    // The conversion cuts off fractions. For 100.3, rows 0 to 4 give 100, and rows 5 and 6, which
    // add 0.79 and 0.93, give 101. 255 stays 255, since less than 1 is added.
    for (int row = 0; row < roundings; ++row)
      pixels[row * steps + step] = Texture::Pixel(color + (static_cast<float>(row) + 0.5f) / roundings, 255);
  }
  texture_->Apply();
}

void GradientTexture::Bind(unsigned unit) const {
  glActiveTexture(GL_TEXTURE0 + unit);
  glBindTexture(GL_TEXTURE_2D, texture_->GlTexture());
  glActiveTexture(GL_TEXTURE0);
}

}  // namespace play
