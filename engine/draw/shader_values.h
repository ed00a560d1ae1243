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

/// Colours, numbers, vectors and textures by the numbers of their names. Setting one that no shader reads is silent,
/// and it can be read back. What was never set reads as its default: white for colours, 1 for factors, else 0.
class ShaderValues {
 public:
  void SetColor(int value, const glm::vec4& color) { Set(value, color); }
  void SetVector(int value, const glm::vec4& vector) { Set(value, vector); }
  void SetNumber(int value, float number) { Set(value, glm::vec4(number, 0, 0, 0)); }
  void SetTexture(int value, Asset<Texture> texture);
  void SetTextureOffset(int value, const glm::vec2& offset);  // in sizes of the texture
  void SetTextureScale(int value, const glm::vec2& scale);

  glm::vec4 Color(int value) const { return Vector(value); }
  glm::vec4 Vector(int value) const;
  float Number(int value) const { return Vector(value).x; }
  Asset<Texture> TextureOf(int value) const;
  glm::vec2 TextureOffset(int value) const;
  glm::vec2 TextureScale(int value) const;
  bool Has(int value) const;                          // set here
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

/// The values for all materials; one that a material sets itself wins there.
inline Global<ShaderValues> commonValues;

}  // namespace play
