#pragma once

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/bounds.h"

namespace play {

/// One corner as it lies in the GPU's memory.
struct Vertex {
  glm::vec3 place{0};
  std::uint32_t normal = 0;  // Packed(normal)
  glm::u16vec2 paint{0};     // place in the texture, 65535 for 1
  glm::u8vec4 color{255};    // red: baked occlusion, or the strength of what fades

  static std::uint32_t Packed(const glm::vec3& normal) {
    const glm::uvec3 steps(normal * 511.0f + 1024.5f);  // positive, so that cutting rounds
    return (steps.x & 1023) | (steps.y & 1023) << 10 | (steps.z & 1023) << 20;
  }
};
static_assert(sizeof(Vertex) == 24);

/// Up to four bones that a corner follows, by their places in the mesh's list.
struct Grip {
  glm::u8vec4 bones{0};
  glm::u8vec4 weights{255, 0, 0, 0};  // 255 together
};

/// A shape of triangles. Front faces are those whose corners run clockwise as one looks at them.
class Mesh {
 public:
  static constexpr int mostBones = 75;
  static constexpr int mostVertices = 65536;

  struct Part {     // what is drawn with one material
    int first = 0;  // in `corners`
    int count = 0;
  };
  struct Bone {
    std::string name;
    glm::mat4 toBone{1};  // from the mesh's space to that of the bone at rest
    Bounds reach;         // of what follows it, in the bone's space
  };

  std::string name;
  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> corners;  // three for each triangle
  std::vector<Part> parts;
  std::vector<Grip> grips;  // of a skin: as many as vertices
  std::vector<Bone> bones;
  std::string rootBone;
  Asset<Mesh> coarse;  // drawn instead of this one when it is far away

  Mesh() = default;
  ~Mesh();
  Mesh(const Mesh&) = delete;

  /// Says that the lists above have been filled or changed: finds the bounds, and the next picture shows it.
  void Apply();
  const Bounds& bounds() const { return bounds_; }
  int triangles() const { return static_cast<int>(corners.size() / 3); }

  /// A named mesh of a model file, "models/start/house_1#chimney", else its first.
  static std::shared_ptr<Mesh> Read(const AssetSource& source);

  struct Place {  // in the shared buffers of the GPU
    int buffer = -1;
    int firstVertex = 0, vertexCount = 0;
    int firstCorner = 0, cornerCount = 0;
    std::uint32_t context = 0;
  };
  mutable Place place;  // engine/draw keeps it

 private:
  Bounds bounds_;
};

}  // namespace play
