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

/// A vertex as the GPU stores it.
struct Vertex {
  glm::vec3 position{0};
  std::uint32_t normal = 0;  // PackNormal(normal)
  glm::u16vec2 uv{0};        // 65535 stands for 1
  glm::u8vec4 color{255};    // a tint; in some shaders, red is baked occlusion or the strength of a glow or shadow

  static std::uint32_t PackNormal(const glm::vec3& normal) {
    const glm::uvec3 steps(normal * 511.0f + 1024.5f);  // positive, so that truncation rounds
    return (steps.x & 1023) | (steps.y & 1023) << 10 | (steps.z & 1023) << 20;
  }
};
static_assert(sizeof(Vertex) == 24);

/// The bones that a vertex follows, up to four, as indexes in `Mesh::bones`.
struct BoneWeights {
  glm::u8vec4 bones{0};
  glm::u8vec4 weights{255, 0, 0, 0};  // their sum is 255
};

/// A shape made of triangles. The front of a triangle is the side from which its corners run clockwise.
class Mesh {
 public:
  static constexpr int maxBones = 75;
  static constexpr int maxVertices = 65536;

  struct Part {     // what is drawn with one material
    int first = 0;  // index in `indices`
    int count = 0;
  };
  struct Bone {
    std::string name;
    glm::mat4 inverseBindMatrix{1};  // from the mesh's space to the bone's, in the rest pose
    Bounds bounds;                   // the box around all vertices that follow it, in the bone's space
  };

  std::string name;
  std::vector<Vertex> vertices;
  std::vector<std::uint16_t> indices;  // three for each triangle
  std::vector<Part> parts;
  std::vector<BoneWeights> boneWeights;  // only in skins: one for each vertex
  std::vector<Bone> bones;
  std::string rootBone;
  Asset<Mesh> lod;  // a simpler mesh, drawn instead when this one is far away

  Mesh() = default;
  ~Mesh();
  Mesh(const Mesh&) = delete;

  /// Call this after filling or changing the lists above. It updates the bounds, and the next frame shows the change.
  void Apply();
  const Bounds& bounds() const { return bounds_; }
  int triangleCount() const { return static_cast<int>(indices.size() / 3); }

  /// Reads the named mesh of a model file, as in "models/start/house_1#chimney", or without a name the first one.
  static std::shared_ptr<Mesh> Read(const AssetSource& source);

  struct Allocation {  // where the mesh is in the shared buffers of the GPU
    int buffer = -1;
    int firstVertex = 0, vertexCount = 0;
    int firstIndex = 0, indexCount = 0;
    std::uint32_t context = 0;
  };
  mutable Allocation allocation;  // for engine/draw only

 private:
  Bounds bounds_;
};

}  // namespace play
