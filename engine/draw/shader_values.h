#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/global.h"

namespace play {

class Texture;

/// The id of a value that shaders read, by its name ("_MainColor"). It stays the same while the program runs.
int ShaderValueId(std::string_view name);

/// Colours, numbers, vectors and textures, by the ids of their names. You can set values that no shader reads, and
/// read them back. A value that was never set reads as its default: white for most colours, 1 for factors, otherwise 0.
class ShaderValues {
 public:
  void SetColor(int id, const glm::vec4& color) { Set(id, color); }
  void SetVector(int id, const glm::vec4& vector) { Set(id, vector); }
  void SetNumber(int id, float number) { Set(id, glm::vec4(number, 0, 0, 0)); }
  void SetTexture(int id, Asset<Texture> texture);
  void SetTextureOffset(int id, const glm::vec2& offset);  // 1 is the size of the texture
  void SetTextureScale(int id, const glm::vec2& scale);

  glm::vec4 Color(int id) const { return Vector(id); }
  glm::vec4 Vector(int id) const;
  float Number(int id) const { return Vector(id).x; }
  Asset<Texture> TextureOf(int id) const;
  glm::vec2 TextureOffset(int id) const;
  glm::vec2 TextureScale(int id) const;
  bool Has(int id) const;                             // set here, not only in globalShaderValues
  std::uint32_t version() const { return version_; }  // grows whenever anything is set

 private:
  struct Entry {
    int id;
    glm::vec4 vector;
  };
  struct TextureEntry {
    int id;
    Asset<Texture> texture;
    glm::vec4 scaleAndOffset{1, 1, 0, 0};  // scale, offset
  };
  void Set(int id, const glm::vec4& vector);
  const Entry* Find(int id) const;
  const TextureEntry* FindTextureEntry(int id) const;
  TextureEntry& GetOrCreateTextureEntry(int id);

  std::vector<Entry> entries_;
  std::vector<TextureEntry> textures_;
  std::uint32_t version_ = 0;
};

/// Values for all materials. If a material has a value of its own, that one is used.
inline Global<ShaderValues> globalShaderValues;

}  // namespace play
