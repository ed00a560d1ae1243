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
class Glyphs {
 public:
  static constexpr int pageSize = 2048;
  static constexpr int mostPages = 4;  // 16 MB together

  /// Small letters are rendered with twice as many pixels from left to right, so that they can begin at half pixels.
  static int Fineness(float size) { return size <= 64 ? 2 : 1; }

  struct Picture {
    int shelf = -1;                // the shelf that it is on; -1: nothing of it is visible
    glm::vec2 corner{0}, size{0};  // pixels of the screen; `corner` counts from the letter's beginning on the baseline
    glm::ivec4 place{0};           // on the page: left, top, width, height
  };
  /// The picture of a letter. `size`: of the font, in pixels; `grown`: how many pixels fatter it is on each side.
  Picture Letter(const FontFace& face, std::uint32_t glyph, float size, float grown);
  /// Adds a picture that isn't a letter. `pixels`: its rows, from top to bottom.
  Picture Add(std::span<const std::uint8_t> pixels, glm::ivec2 size, int fineness);
  /// The pixels of a picture, in rows of `pageSize`.
  const std::uint8_t* PixelsOf(const Picture& picture) const;
  /// A picture that is filled completely, to draw lines with.
  Picture Solid();

  const Asset<Material>& MaterialOf(int shelf) const {
    return pages_[static_cast<std::size_t>(shelves_[static_cast<std::size_t>(shelf)].page)].material;
  }
  void Use(int shelf) { shelves_[static_cast<std::size_t>(shelf)].used = clock.frameCount; }
  std::uint32_t epoch() const { return epoch_; }  // changes when pictures are discarded: then ask for yours again
  std::size_t bytes() const { return pages_.size() * pageSize * pageSize; }

 private:
  struct Shelf {
    int page = 0, top = 0, height = 0;
    int filled = 0;         // the number of pixels in use, from the left
    std::int64_t used = 0;  // the last frame that has used it
  };
  struct Page {
    Asset<Texture> texture;
    Asset<Material> material;
    int filled = 0;  // the number of rows in use, from the top
  };

  Picture Place(glm::ivec2 size);  // finds a place and clears it
  int ShelfFor(glm::ivec2 size);
  int GiveUp(int height);  // frees a shelf and returns it; -1 if all are in use
  int NewShelf(int page, int height);
  int AddShelf(const Shelf& shelf);
  void NewPage();
  Picture Draw(const FontFace& face, std::uint32_t glyph, float size, float grown);

  std::unordered_map<std::uint64_t, Picture> letters_;
  std::vector<Shelf> shelves_;
  std::vector<Page> pages_;
  std::uint32_t epoch_ = 1;
  Picture solid_;
};

inline Global<Glyphs> glyphs;

}  // namespace play
