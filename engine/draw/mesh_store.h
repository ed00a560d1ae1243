#pragma once

#include <vector>

#include "engine/draw/mesh.h"

namespace play {

/// The locations of the attributes, the same in every vertex shader.
namespace attributes {
constexpr unsigned position = 0, normal = 1, uv = 2, color = 3, instance = 4, bones = 10, weights = 11;
}

/// Keeps many meshes in one buffer, so that drawing them needs no change of buffers.
class MeshStore {
 public:
  /// Sends the mesh to the GPU, unless it is already there.
  const Mesh::Allocation& Upload(const Mesh& mesh);
  void Remove(const Mesh::Allocation& allocation);
  void Bind(int buffer);      // binds the buffer's vertex array
  std::size_t bytes() const;  // reserved on the GPU

 private:
  /// The free space of a buffer. Allocate uses the first gap that is large enough.
  class FreeList {
   public:
    explicit FreeList(int size) : gaps_{{0, size}} {}
    int Allocate(int size);  // -1: no gap is large enough
    void Free(int first, int size);

   private:
    struct Gap {
      int first, size;
    };
    std::vector<Gap> gaps_;
  };
  struct Buffer {
    explicit Buffer(bool skinned);
    bool skinned;                                                          // its meshes follow bones
    unsigned vertexArray = 0, vertices = 0, boneWeights = 0, indices = 0;  // ids in OpenGL
    FreeList freeVertices{Mesh::maxVertices}, freeIndices{maxIndices};
  };
  static constexpr int maxIndices = Mesh::maxVertices * 4;

  bool Allocate(const Mesh& mesh);
  std::vector<Buffer> buffers_;
  std::vector<std::uint16_t> rebasedIndices_;  // being uploaded; counted from the start of the buffer
};

}  // namespace play
