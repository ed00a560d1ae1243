#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/shader_values.h"

namespace play {

struct Shader;
struct ShaderInputs;

/// A shader and the values that it reads. Renderers share materials, so a change shows on all that use the material.
///   {"shader": "Glow", "_MainColor": "FFC820", "_MainTex": "models/palette", "queue": 3100}
class Material : public ShaderValues {
 public:
  std::string name;
  int queue = -1;  // materials with a lower number are drawn first; -1: the shader's own number

  explicit Material(std::string_view shader = "World");
  ~Material();
  Asset<Material> Copy() const;  // not shared with anyone yet

  const std::string& shaderName() const;
  void SetShader(std::string_view shader);  // an unknown name logs an error and selects Plain

  static std::shared_ptr<Material> Read(const AssetSource& source);

  // For drawing
  const Shader& GetShader() const { return *shader_; }
  const ShaderInputs& Inputs() const;  // what the shader gets with each instance

 private:
  const Shader* shader_ = nullptr;
  std::string shaderName_;
  mutable std::unique_ptr<ShaderInputs> inputs_;
  mutable std::uint64_t inputsVersion_ = 0;  // version() here and in globalShaderValues when `inputs_` was read
};

}  // namespace play
