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

/// The size of a sprite and its area on an atlas page, as listed in content/sprites/sprites.json.
struct SpriteInfo {
  std::string name;
  glm::vec2 size{0};       // in units, including its transparent margins
  glm::vec4 margins{0};    // left, top, right, bottom, in units; the page doesn't contain them
  glm::vec4 borders{0};    // left, top, right, bottom: how wide its outer slices are, with the margins; 0: not sliced
  glm::ivec4 pageArea{0};  // on the page: left, top, width, height in pixels, counted from the top left
  SpritePage* page = nullptr;

  const Asset<Texture>& texture() const;  // the page
  glm::ivec2 pageSize() const;
  const Asset<Material>& material() const;  // shows the page

  bool sliced() const { return borders != glm::vec4(0); }

  static const SpriteInfo* Find(std::string_view name);  // null if there is none
  static std::vector<std::string_view> Names();
};

/// Loads all atlas pages in the background. Otherwise, the first screen that shows a page would have to wait a tenth of
/// a second for it.
void PreloadSpritePages();

}  // namespace play
