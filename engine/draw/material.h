#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/shader_values.h"

namespace play {

struct Shader;
struct ShaderInputs;

/// A shader and the values that it reads. Renderers share materials: writing to one changes all who use it.
///   {"shader": "Glow", "_MainColor": "FFC820", "_MainTex": "models/palette", "queue": 3100}
class Material : public ShaderValues {
 public:
  std::string name;
  int queue = -1;  // lower ones are drawn earlier; -1: as its shader says

  explicit Material(std::string_view shader = "World");
  ~Material();
  Asset<Material> Copy() const;  // one that nobody shares

  const std::string& shader() const;      // its name
  void SetShader(std::string_view name);  // an unknown one is an error, and Plain stands in for it

  static std::shared_ptr<Material> Read(const AssetSource& source);

  // For drawing
  const Shader& GetShader() const { return *shader_; }
  const ShaderInputs& Inputs() const;  // what travels with each thing that is drawn with it

 private:
  const Shader* shader_ = nullptr;
  std::string shaderName_;
  mutable std::unique_ptr<ShaderInputs> inputs_;
  mutable std::uint64_t inputsChanges_ = 0;
};

}  // namespace play
