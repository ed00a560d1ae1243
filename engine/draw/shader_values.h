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

/// The number of a value that shaders read, by its name ("_MainColor"). It stays the same while the program runs.
int ShaderValue(std::string_view name);
const std::string& ShaderValueName(int value);

/// Colours, numbers, vectors and textures, by the numbers of their names. You can set values that no shader reads, and
/// read them back. A value that was never set reads as its default: white for most colours, 1 for factors, otherwise 0.
class ShaderValues {
 public:
  void SetColor(int value, const glm::vec4& color) { Set(value, color); }
  void SetVector(int value, const glm::vec4& vector) { Set(value, vector); }
  void SetNumber(int value, float number) { Set(value, glm::vec4(number, 0, 0, 0)); }
  void SetTexture(int value, Asset<Texture> texture);
  void SetTextureOffset(int value, const glm::vec2& offset);  // 1 is the size of the texture
  void SetTextureScale(int value, const glm::vec2& scale);

  glm::vec4 Color(int value) const { return Vector(value); }
  glm::vec4 Vector(int value) const;
  float Number(int value) const { return Vector(value).x; }
  Asset<Texture> TextureOf(int value) const;
  glm::vec2 TextureOffset(int value) const;
  glm::vec2 TextureScale(int value) const;
  bool Has(int value) const;                          // set here, not only in commonValues
  std::uint32_t changes() const { return changes_; }  // how often anything was set

 private:
  struct Entry {
    int value;
    glm::vec4 vector;
  };
  struct TextureEntry {
    int value;
    Asset<Texture> texture;
    glm::vec4 place{1, 1, 0, 0};  // scale, offset
  };
  void Set(int value, const glm::vec4& vector);
  const Entry* Find(int value) const;
  const TextureEntry* FindTexture(int value) const;
  TextureEntry& MakeTexture(int value);

  std::vector<Entry> entries_;
  std::vector<TextureEntry> textures_;
  std::uint32_t changes_ = 0;
};

/// Values for all materials. If a material has a value of its own, that one is used.
inline Global<ShaderValues> commonValues;

}  // namespace play
