#pragma once

#include <glm/vec4.hpp>
#include <memory>
#include <span>
#include <string_view>

namespace play {

class Material;
class Texture;

/// What a material hands to its shader. It travels with each thing that is drawn, so that things whose materials
/// differ only in these are still drawn with one call.
struct ShaderInputs {
  glm::vec4 color{1};
  glm::vec4 values{0};
  glm::vec4 more{0};
  std::shared_ptr<Texture> texture;  // null: white
};

/// How a surface looks. All of them share what is done with places; each adds how its pixels are coloured.
struct Shader {
  enum class Blend { Solid, Cover, Multiply };   // Cover also adds: where the colour is stronger than its alpha
  enum class Stand { World, Ground, Straight };  // Ground: isn't hidden by grass and rails · Straight: doesn't bend

  std::string_view name;
  Blend blend = Blend::Solid;
  int queue = 0;         // when it is drawn, unless the material says otherwise
  bool ordered = false;  // one by one, from far to near
  bool skins = false;    // also for meshes that follow bones
  Stand stand = Stand::World;
  void (*read)(const Material& material, ShaderInputs& inputs) = nullptr;
  const char* pixels = nullptr;  // GLSL: vec4 Look()

  static const Shader* Find(std::string_view name);
  static std::span<const Shader> All();
};

/// Orders in which things are drawn, as a material's `queue` names them. Figures come last of what is solid, so that
/// nothing of that is drawn over them any more.
namespace queues {
constexpr int solid = 2000, figure = 2400, sky = 2500, horizon = 2600, shadow = 2700, blended = 3000;
}

/// The common part of all shaders, and those that draw no material.
namespace shading {
extern const char* const shared;   // the values of one picture
extern const char* const corners;  // the vertex shader
extern const char* const pixels;   // what stands before each Look()
extern const char* const sky;
extern const char* const flatShadow;
extern const char* const vignette;
}  // namespace shading

}  // namespace play
