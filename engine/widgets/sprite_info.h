#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/material.h"
#include "engine/draw/texture.h"

namespace play {

struct SpritePage;

/// What is known of a sprite: content/sprites/sprites.json has one list for all atlas pages.
struct SpriteInfo {
  std::string name;
  glm::vec2 size{0};     // in units, with its transparent margins
  glm::vec4 margins{0};  // left, top, right, bottom, in units: they are cut off on the page
  glm::vec4 borders{0};  // of its nine slices, from the edges of `size`; 0: it has none
  glm::ivec4 place{0};   // on the page: left, top, width, height in pixels, y from the top
  SpritePage* page = nullptr;

  const Asset<Texture>& texture() const;  // the page
  glm::ivec2 pageSize() const;
  const Asset<Material>& material() const;  // that shows the page

  bool sliced() const { return borders != glm::vec4(0); }

  static const SpriteInfo* Find(std::string_view name);  // null when there is none
  static std::vector<std::string_view> Names();
};

/// Loads them beside the frames. A screen that is the first to show a page would wait a tenth of a second for it.
void BeginAllSpritePages();

}  // namespace play
