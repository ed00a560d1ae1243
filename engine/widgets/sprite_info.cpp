/*
 * Looks up sprites by name in a list that is read on first use and again whenever the content
 * version changes. Sprites on the same atlas page share one SpritePage, which keeps the load
 * request, the texture and the material, so that each is made once. A successful reading clears
 * all of it, so a SpriteInfo pointer must not be kept across a content change.
 */
#include "engine/widgets/sprite_info.h"

#include <array>
#include <unordered_map>

#include "engine/content/folder.h"
#include "engine/content/records.h"
#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/log.h"
#include "engine/device/window.h"
#include "engine/widgets/widget_shape.h"

namespace play {

namespace {

/// A sprite's entry in sprites.json, which art/interface/bake.py writes.
struct Entry {
  RECORD(Entry, page, size, margins, borders, place)
  std::string page;
  glm::vec2 size{0};
  glm::vec4 margins{0}, borders{0};
  glm::vec4 place{0};  // its area on the page: left, top, width, height
};

struct HashText {  // finds a name without making a std::string of it
  using is_transparent = void;
  std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

}  // namespace

struct SpritePage {
  std::string file;
  std::optional<AssetRequest<Texture>> request;
  Asset<Texture> texture;
  Asset<Material> material;  // shows `texture`

  void StartLoading() {
    // Find calls this at every lookup, so a request that exists must be kept.
    if (!request) request.emplace(file);
  }
};

namespace {

struct Sprites {
  int version = -1;
  std::unordered_map<std::string, SpriteInfo, HashText, std::equal_to<>> all;
  std::vector<std::string_view> names;
  // A map doesn't move its elements when others are added, so SpriteInfo::page stays valid while
  // the list is filled.
  std::map<std::string, SpritePage> pages;
};
Global<Sprites> sprites;

void ReadIfChanged() {
  if (sprites->version == ContentVersion()) return;
  // Stored before reading, so that a broken file is logged once per version and not at each
  // lookup. The previous sprites then stay in use, because they are cleared only after the new
  // list has been parsed.
  sprites->version = ContentVersion();
  const std::string file = FindContent("sprites/sprites", std::array<std::string, 1>{".json"});
  OrderedMap<std::string, Entry> entries;
  try {
    if (file.empty()) throw std::runtime_error("it is missing; art/interface/bake.py makes it");
    ReadJsonText(ReadContentText(file), entries);
  } catch (const std::exception& error) {
    LogError(std::string("sprites/sprites.json: ") + error.what());
    return;
  }
  sprites->all.clear();
  sprites->names.clear();
  sprites->pages.clear();
  for (const auto& [name, entry] : entries) {
    SpritePage& page = sprites->pages[entry.page];
    page.file = "sprites/" + entry.page;
    SpriteInfo info{name, entry.size, entry.margins, entry.borders, glm::ivec4(entry.place), &page};
    const auto [added, isNew] = sprites->all.insert_or_assign(name, std::move(info));
    // Views the key inside `all`, which stays in place even if the table grows.
    sprites->names.push_back(added->first);
  }
}

}  // namespace

const SpriteInfo* SpriteInfo::Find(std::string_view name) {
  ReadIfChanged();
  const auto found = sprites->all.find(name);
  if (found == sprites->all.end()) return nullptr;
  if (window->shown()) found->second.page->StartLoading();  // so that the first frame that shows it needn't wait
  return &found->second;
}

std::vector<std::string_view> SpriteInfo::Names() {
  ReadIfChanged();
  return sprites->names;
}

void PreloadSpritePages() {
  ReadIfChanged();
  for (auto& [name, page] : sprites->pages) page.StartLoading();
}

const Asset<Texture>& SpriteInfo::texture() const {
  if (!page->texture) {
    page->StartLoading();
    // Blocks until the page is loaded, unless the request has already finished.
    page->texture = page->request->Wait().result();
  }
  return page->texture;
}

// The size of 1 without a texture keeps divisions by the page's size finite.
glm::ivec2 SpriteInfo::pageSize() const { return texture() ? texture()->size() : glm::ivec2(1); }

const Asset<Material>& SpriteInfo::material() const {
  if (!page->material) page->material = MakeMaterial(texture(), true);
  return page->material;
}

}  // namespace play
