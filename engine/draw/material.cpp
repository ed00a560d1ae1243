/*
 * Holds a shader with its values and prepares them for drawing. Inputs() caches the result and
 * renews it when this material's or the global values change. Read builds a material from JSON,
 * sorting values by their key and type.
 */
#include "engine/draw/material.h"

#include <nlohmann/json.hpp>

#include "engine/content/records.h"
#include "engine/core/log.h"
#include "engine/draw/shader.h"
#include "engine/draw/texture.h"

namespace play {

Material::Material(std::string_view shader) { SetShader(shader); }
Material::~Material() = default;

Asset<Material> Material::Copy() const {
  auto copy = std::make_shared<Material>(shaderName());
  // Copies just the values. The cached inputs stay behind, and the copy makes its own when first
  // asked.
  copy->ShaderValues::operator=(*this);
  copy->name = name;
  copy->queue = queue;
  return copy;
}

const std::string& Material::shaderName() const { return shaderName_; }

void Material::SetShader(std::string_view shader) {
  shaderName_ = shader;
  shader_ = Shader::Find(shader);
  if (!shader_) {
    // shaderName_ keeps the name that was asked for, so a copy looks for it again and reports it
    // again.
    LogError("there is no shader \"" + shaderName_ + "\"; Plain stands in for it");
    shader_ = Shader::Find("Plain");
  }
  // The cache was filled by the former shader, and its version alone wouldn't show that.
  inputs_.reset();
}

const ShaderInputs& Material::Inputs() const {
  // The global version is in the upper half and the material's own in the lower, so a change of
  // either gives a different number.
  const std::uint64_t versions = static_cast<std::uint64_t>(globalShaderValues->version()) << 32 | version();
  if (inputs_ && inputsVersion_ == versions) return *inputs_;
  static const int mainTexture = ShaderValueId("_MainTex");
  if (!inputs_) inputs_ = std::make_unique<ShaderInputs>();
  shader_->readInputs(*this, *inputs_);
  inputs_->texture = TextureOf(mainTexture).shared();
  // Set after readInputs, so whatever the shader puts into values2.w is replaced by this flag.
  inputs_->values2.w = inputs_->texture && inputs_->texture->premultiplied() ? 1.0f : 0.0f;
  inputsVersion_ = versions;
  return *inputs_;
}

namespace {

/// "models/palette" or {"texture": "models/palette", "offset": [0.1, 0], "scale": [1, 1]}
void ReadTexture(Material& material, int id, const Json& json) {
  const Json* file = json.is_object() ? &RequiredMember(json, "texture") : &json;
  material.SetTexture(id, Load<Texture>(String(*file)));
  glm::vec2 value;
  if (const Json* offset = Member(json, "offset")) {
    ReadJson(*offset, value);
    material.SetTextureOffset(id, value);
  }
  if (const Json* scale = Member(json, "scale")) {
    ReadJson(*scale, value);
    material.SetTextureScale(id, value);
  }
}

}  // namespace

std::shared_ptr<Material> Material::Read(const AssetSource& source) {
  const Json json =
      ParseJson(std::string_view(reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()));
  const std::string shader = String(RequiredMember(json, "shader"));
  // Stricter than SetShader: a file with an unknown shader fails to load instead of showing Plain.
  if (!Shader::Find(shader)) throw std::runtime_error("there is no shader \"" + shader + "\"");
  auto material = std::make_shared<Material>(shader);
  // "models/palette.json" becomes "palette". Without a slash, find_last_of gives npos, and adding
  // 1 wraps round to 0, the start of the path.
  const std::size_t name = source.path.find_last_of('/') + 1;
  material->name = source.path.substr(name, source.path.find_last_of('.') - name);
  // The order of the tests matters: "shader" and "queue" have no underscore and must be handled
  // before the test that rejects such keys. After that, a name ending in Tex is a texture, a
  // number is a single value, and the rest must be readable as a vector.
  for (const auto& [key, value] : json.items()) {
    if (key == "shader") continue;
    if (key == "queue") material->queue = Int(value);
    else if (!key.starts_with('_'))
      throw std::runtime_error("a material has no \"" + key + "\"; the names of values begin with _");
    else if (key.ends_with("Tex")) ReadTexture(*material, ShaderValueId(key), value);
    else if (value.is_number()) material->SetNumber(ShaderValueId(key), static_cast<float>(play::Number(value)));
    else {
      glm::vec4 vector;
      ReadJson(value, vector);
      material->SetVector(ShaderValueId(key), vector);
    }
  }
  return material;
}

DEFINE_ASSET(Material, ".json")

}  // namespace play
