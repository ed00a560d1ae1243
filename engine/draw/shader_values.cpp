/*
 * Stores shader values by small integer ids and finds defaults for those that were never set.
 * ShaderValueId hands out the ids in the order in which names are first asked for. A ShaderValues
 * object searches its own short lists, then globalShaderValues, and for vectors at last the
 * default that was chosen from the name. Only the table of names has a lock; the value lists have
 * none.
 */
#include "engine/draw/shader_values.h"

#include <algorithm>
#include <array>
#include <mutex>
#include <unordered_map>

#include "engine/draw/texture.h"

namespace play {

namespace {

/// The names and their ids are never freed, because code keeps the ids in static variables. Materials are read
/// on the worker thread, so names are added under a lock, and never move in memory.
struct Names {
  // The keys of `ids` are views of the strings in `names`, so these must neither move nor change.
  // That is why the arrays have a fixed size.
  static constexpr int maxNames = 1024;
  std::mutex adding;
  std::unordered_map<std::string_view, int> ids;
  std::array<std::string, maxNames> names;
  std::array<glm::vec4, maxNames> defaults;
};
Names& AllNames() {
  static Names& names = *new Names;
  return names;
}

// The listed names come first because _CharColor also contains "Color": it gets (1, 0, 0, 0),
// while _MainColor gets four ones and _SkyColor four zeros.
glm::vec4 DefaultOf(std::string_view name) {
  for (const std::string_view one : {"_Factor", "_Gray", "_CharColor", "_WidthRate", "_HeightRate", "_Proportion"})
    if (name == one) return glm::vec4(1, 0, 0, 0);
  const bool color = name.find("Color") != std::string_view::npos && !name.starts_with("_Sky") &&
                     !name.starts_with("_Fog") && name != "_ShadowColor";
  return glm::vec4(color ? 1 : 0);
}

}  // namespace

int ShaderValueId(std::string_view name) {
  Names& all = AllNames();
  const std::lock_guard lock(all.adding);
  const auto found = all.ids.find(name);
  if (found != all.ids.end()) return found->second;
  const std::size_t id = all.ids.size();
  // When the table is full, at() throws before anything has been changed.
  all.names.at(id) = name;
  // The default is written before the id is returned and then stays the same, so Vector can read
  // it without the lock.
  all.defaults[id] = DefaultOf(name);
  all.ids.emplace(all.names[id], static_cast<int>(id));
  return static_cast<int>(id);
}

const ShaderValues::Entry* ShaderValues::Find(int id) const {
  for (const Entry& entry : entries_)
    if (entry.id == id) return &entry;
  return nullptr;
}
const ShaderValues::TextureEntry* ShaderValues::FindTextureEntry(int id) const {
  for (const TextureEntry& entry : textures_)
    if (entry.id == id) return &entry;
  return nullptr;
}

void ShaderValues::Set(int id, const glm::vec4& vector) {
  ++version_;
  if (const Entry* entry = Find(id)) const_cast<Entry*>(entry)->vector = vector;
  else entries_.push_back({id, vector});
}

// The reference is valid only until another entry is added. A new entry has scale 1, offset 0 and
// no texture.
ShaderValues::TextureEntry& ShaderValues::GetOrCreateTextureEntry(int id) {
  ++version_;
  if (const TextureEntry* entry = FindTextureEntry(id)) return const_cast<TextureEntry&>(*entry);
  return textures_.emplace_back(TextureEntry{id, {}});
}
void ShaderValues::SetTexture(int id, Asset<Texture> texture) {
  GetOrCreateTextureEntry(id).texture = std::move(texture);
}
void ShaderValues::SetTextureOffset(int id, const glm::vec2& offset) {
  glm::vec4& scaleAndOffset = GetOrCreateTextureEntry(id).scaleAndOffset;
  scaleAndOffset.z = offset.x;
  scaleAndOffset.w = offset.y;
}
void ShaderValues::SetTextureScale(int id, const glm::vec2& scale) {
  glm::vec4& scaleAndOffset = GetOrCreateTextureEntry(id).scaleAndOffset;
  scaleAndOffset.x = scale.x;
  scaleAndOffset.y = scale.y;
}

// The global object must not ask itself again, so the comparison ends the recursion there.
glm::vec4 ShaderValues::Vector(int id) const {
  if (const Entry* entry = Find(id)) return entry->vector;
  if (this != &*globalShaderValues) return globalShaderValues->Vector(id);
  return AllNames().defaults.at(id);
}
Asset<Texture> ShaderValues::TextureOf(int id) const {
  // An entry may hold just a scale or an offset. Its texture is then null, and the global one is
  // used.
  if (const TextureEntry* entry = FindTextureEntry(id); entry && entry->texture) return entry->texture;
  return this != &*globalShaderValues ? globalShaderValues->TextureOf(id) : Asset<Texture>();
}
// Unlike the texture itself, the offset and scale aren't looked up in globalShaderValues.
glm::vec2 ShaderValues::TextureOffset(int id) const {
  const TextureEntry* entry = FindTextureEntry(id);
  return entry ? glm::vec2(entry->scaleAndOffset.z, entry->scaleAndOffset.w) : glm::vec2(0);
}
glm::vec2 ShaderValues::TextureScale(int id) const {
  const TextureEntry* entry = FindTextureEntry(id);
  return entry ? glm::vec2(entry->scaleAndOffset.x, entry->scaleAndOffset.y) : glm::vec2(1);
}
bool ShaderValues::Has(int id) const { return Find(id) || FindTextureEntry(id); }

}  // namespace play
