#pragma once

#include <cstddef>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <unordered_map>
#include <vector>

#include "engine/core/clock.h"
#include "engine/core/global.h"
#include "engine/draw/material.h"
#include "engine/draw/texture.h"

namespace play {

class FontFace;

/// A cache of rendered letters, on textures that they share. Each letter is rendered for the size in which it is shown.
/// Letters that haven't been used for a long time make room for new ones.
class GlyphCache {
 public:
  static constexpr int pageSize = 2048;
  static constexpr int maxPages = 4;  // 16 MB together

  /// Small letters are rendered with twice as many pixels from left to right, so that they can begin at half pixels.
  static int Oversampling(float size) { return size <= 64 ? 2 : 1; }

  struct Image {
    int shelf = -1;          // the shelf that it is on; -1: nothing of it is visible
    glm::vec2 bearing{0};    // from the letter's beginning on the baseline
    glm::vec2 size{0};       // pixels of the screen
    glm::ivec4 pageArea{0};  // on the page: left, top, width, height
  };
  /// The image of a letter. `size`: of the font, in pixels; `outset`: how many pixels thicker it is on each side.
  Image Get(const FontFace& face, std::uint32_t glyph, float size, float outset);
  /// Adds an image that isn't a letter. `pixels`: its rows, from top to bottom.
  Image Add(std::span<const std::uint8_t> pixels, glm::ivec2 size, int oversampling);
  /// The pixels of an image, in rows of `pageSize`.
  const std::uint8_t* PixelsOf(const Image& image) const;
  /// An image that is filled completely, to draw lines with.
  Image Solid();

  const Asset<Material>& MaterialOf(int shelf) const {
    return pages_[static_cast<std::size_t>(shelves_[static_cast<std::size_t>(shelf)].page)].material;
  }
  void MarkUsed(int shelf) { shelves_[static_cast<std::size_t>(shelf)].lastUsed = clock.frameCount; }
  std::uint32_t epoch() const { return epoch_; }  // changes when images are discarded: then ask for yours again
  std::size_t bytes() const { return pages_.size() * pageSize * pageSize; }

 private:
  struct Shelf {
    int page = 0, top = 0, height = 0;
    int filled = 0;             // the number of pixels in use, from the left
    std::int64_t lastUsed = 0;  // the last frame that has used it
  };
  struct Page {
    Asset<Texture> texture;
    Asset<Material> material;
    int filled = 0;  // the number of rows in use, from the top
  };

  Image Allocate(glm::ivec2 size);  // reserves an area on a page and clears it
  int ShelfFor(glm::ivec2 size);
  int EvictShelves(int height);  // frees a shelf and returns it; -1 if all are in use
  int NewShelf(int page, int height);
  int AddShelf(const Shelf& shelf);
  void NewPage();
  Image Render(const FontFace& face, std::uint32_t glyph, float size, float outset);

  std::unordered_map<std::uint64_t, Image> letters_;
  std::vector<Shelf> shelves_;
  std::vector<Page> pages_;
  std::uint32_t epoch_ = 1;
  Image solid_;
};

inline Global<GlyphCache> glyphCache;

}  // namespace play
