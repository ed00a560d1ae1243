#pragma once

#include <glm/vec4.hpp>
#include <memory>
#include <span>
#include <string_view>

namespace play {

class Material;
class Texture;

/// What a material passes to its shader. The three vectors are sent with each instance, so that things whose materials
/// differ only in these vectors are still drawn with one call.
struct ShaderInputs {
  glm::vec4 color{1};
  glm::vec4 values{0};
  glm::vec4 values2{0};
  std::shared_ptr<Texture> texture;  // null: white
};

/// How a surface looks. All shaders share the code for vertices; each has code of its own for the colour of a pixel.
struct Shader {
  /// Premultiplied adds light where a colour is stronger than its alpha.
  enum class Blend { Opaque, Premultiplied, Multiply };
  enum class Placement { World, Ground, Straight };  // Ground: isn't hidden by grass and rails · Straight: doesn't bend

  std::string_view name;
  Blend blend = Blend::Opaque;
  int queue = 0;                  // when it is drawn, unless the material says otherwise
  bool backToFront = false;       // drawn from far to near, not grouped by mesh
  bool supportsSkinning = false;  // can draw meshes that follow bones
  Placement placement = Placement::World;
  void (*readInputs)(const Material& material, ShaderInputs& inputs) = nullptr;
  const char* fragmentCode = nullptr;  // GLSL code that defines vec4 FragmentColor()

  static const Shader* Find(std::string_view name);
  static std::span<const Shader> All();
};

/// Values for a material's `queue`, in the order of drawing. Figures are the last opaque things, so that no opaque
/// thing is drawn over them after their pixels have been marked.
namespace queues {
constexpr int opaque = 2000, figure = 2400, sky = 2500, horizon = 2600, shadow = 2700, transparent = 3000;
}

/// GLSL code that the shaders share, and the shaders that don't belong to a material.
namespace shading {
extern const char* const shared;  // the uniforms and functions that all shaders have
extern const char* const vertexShader;
extern const char* const fragmentPrelude;  // the code in front of each FragmentColor()
extern const char* const sky;
extern const char* const flatShadow;
extern const char* const vignette;
}  // namespace shading

}  // namespace play
