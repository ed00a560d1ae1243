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

/// Letters as pictures, side by side on shared pages, each drawn for the size in which it is seen. Those longest unused
/// make room for new ones.
class Glyphs {
 public:
  static constexpr int pageSize = 2048;
  static constexpr int mostPages = 4;  // 16 MB together

  /// Small letters have twice as many pixels from left to right, and can stand at every half pixel of the screen.
  static int Fineness(float size) { return size <= 64 ? 2 : 1; }

  struct Picture {
    int shelf = -1;                // where it lies; -1: there is nothing to see
    glm::vec2 corner{0}, size{0};  // pixels of the screen; from where the letter begins, on the foot line
    glm::ivec4 place{0};           // on the page: left, top, width, height
  };
  /// A letter of a size in pixels, made fatter by so many of them on each side.
  Picture Letter(const FontFace& face, std::uint32_t glyph, float size, float grown);
  /// Keeps another picture the same way; rows run from the top.
  Picture Add(std::span<const std::uint8_t> pixels, glm::ivec2 size, int fineness);
  /// The pixels of a picture, in rows of `pageSize`.
  const std::uint8_t* PixelsOf(const Picture& picture) const;
  /// A place that is filled all over, for lines.
  Picture Solid();

  const Asset<Material>& MaterialOf(int shelf) const {
    return pages_[static_cast<std::size_t>(shelves_[static_cast<std::size_t>(shelf)].page)].material;
  }
  void Use(int shelf) { shelves_[static_cast<std::size_t>(shelf)].used = clock.frameCount; }
  std::uint32_t epoch() const { return epoch_; }  // another one once pictures had to go: whoever holds some asks again
  std::size_t bytes() const { return pages_.size() * pageSize * pageSize; }

 private:
  struct Shelf {
    int page = 0, top = 0, height = 0;
    int filled = 0;         // from the left
    std::int64_t used = 0;  // the last frame
  };
  struct Page {
    Asset<Texture> texture;
    Asset<Material> material;
    int filled = 0;  // from the top
  };

  Picture Place(glm::ivec2 size);  // with its surroundings clear
  int ShelfFor(glm::ivec2 size);
  int GiveUp(int height);  // -1: all is in use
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
