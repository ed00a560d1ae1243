#include "engine/draw/shader_values.h"

#include <algorithm>
#include <array>
#include <mutex>
#include <unordered_map>

#include "engine/draw/texture.h"

namespace play {

namespace {

/// The names and their numbers are never freed, because code keeps the numbers in static variables. Materials are read
/// on the worker thread, so names are added under a lock, and never move in memory.
struct Names {
  static constexpr int most = 1024;
  std::mutex adding;
  std::unordered_map<std::string_view, int> numbers;
  std::array<std::string, most> names;
  std::array<glm::vec4, most> rest;  // the defaults
};
Names& AllNames() {
  static Names& names = *new Names;
  return names;
}

glm::vec4 RestOf(std::string_view name) {
  for (const std::string_view one : {"_Factor", "_Gray", "_CharColor", "_WidthRate", "_HeightRate", "_Proportion"})
    if (name == one) return glm::vec4(1, 0, 0, 0);
  const bool color = name.find("Color") != std::string_view::npos && !name.starts_with("_Sky") &&
                     !name.starts_with("_Fog") && name != "_ShadowColor";
  return glm::vec4(color ? 1 : 0);
}

}  // namespace

int ShaderValue(std::string_view name) {
  Names& all = AllNames();
  const std::lock_guard lock(all.adding);
  const auto found = all.numbers.find(name);
  if (found != all.numbers.end()) return found->second;
  const std::size_t number = all.numbers.size();
  all.names.at(number) = name;
  all.rest[number] = RestOf(name);
  all.numbers.emplace(all.names[number], static_cast<int>(number));
  return static_cast<int>(number);
}

const std::string& ShaderValueName(int value) { return AllNames().names.at(value); }

const ShaderValues::Entry* ShaderValues::Find(int value) const {
  for (const Entry& entry : entries_)
    if (entry.value == value) return &entry;
  return nullptr;
}
const ShaderValues::TextureEntry* ShaderValues::FindTexture(int value) const {
  for (const TextureEntry& entry : textures_)
    if (entry.value == value) return &entry;
  return nullptr;
}

void ShaderValues::Set(int value, const glm::vec4& vector) {
  ++changes_;
  if (const Entry* entry = Find(value)) const_cast<Entry*>(entry)->vector = vector;
  else entries_.push_back({value, vector});
}

ShaderValues::TextureEntry& ShaderValues::MakeTexture(int value) {
  ++changes_;
  if (const TextureEntry* entry = FindTexture(value)) return const_cast<TextureEntry&>(*entry);
  return textures_.emplace_back(TextureEntry{value, {}});
}
void ShaderValues::SetTexture(int value, Asset<Texture> texture) { MakeTexture(value).texture = std::move(texture); }
void ShaderValues::SetTextureOffset(int value, const glm::vec2& offset) {
  glm::vec4& place = MakeTexture(value).place;
  place.z = offset.x;
  place.w = offset.y;
}
void ShaderValues::SetTextureScale(int value, const glm::vec2& scale) {
  glm::vec4& place = MakeTexture(value).place;
  place.x = scale.x;
  place.y = scale.y;
}

glm::vec4 ShaderValues::Vector(int value) const {
  if (const Entry* entry = Find(value)) return entry->vector;
  if (this != &*commonValues) return commonValues->Vector(value);
  return AllNames().rest.at(value);
}
Asset<Texture> ShaderValues::TextureOf(int value) const {
  if (const TextureEntry* entry = FindTexture(value); entry && entry->texture) return entry->texture;
  return this != &*commonValues ? commonValues->TextureOf(value) : Asset<Texture>();
}
glm::vec2 ShaderValues::TextureOffset(int value) const {
  const TextureEntry* entry = FindTexture(value);
  return entry ? glm::vec2(entry->place.z, entry->place.w) : glm::vec2(0);
}
glm::vec2 ShaderValues::TextureScale(int value) const {
  const TextureEntry* entry = FindTexture(value);
  return entry ? glm::vec2(entry->place.x, entry->place.y) : glm::vec2(1);
}
bool ShaderValues::Has(int value) const { return Find(value) || FindTexture(value); }

}  // namespace play
