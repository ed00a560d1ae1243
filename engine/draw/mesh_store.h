#pragma once

#include <vector>

#include "engine/draw/mesh.h"

namespace play {

/// The locations of the attributes, the same in every vertex shader.
namespace attributes {
constexpr unsigned place = 0, normal = 1, paint = 2, color = 3, instance = 4, bones = 10, weights = 11;
}

/// Keeps many meshes in one buffer, so that drawing them needs no change of buffers.
class MeshStore {
 public:
  /// Sends the mesh to the GPU, unless it is already there.
  const Mesh::Place& Place(const Mesh& mesh);
  void Remove(const Mesh::Place& place);
  void Bind(int buffer);      // binds the buffer's vertex array
  std::size_t bytes() const;  // reserved on the GPU

 private:
  /// The free space of a buffer. Take uses the first gap that is large enough.
  class Room {
   public:
    explicit Room(int size) : gaps_{{0, size}} {}
    int Take(int size);  // -1: no gap is large enough
    void Give(int first, int size);

   private:
    struct Gap {
      int first, size;
    };
    std::vector<Gap> gaps_;
  };
  struct Buffer {
    explicit Buffer(bool skins);
    bool skins;
    unsigned array = 0, vertices = 0, grips = 0, corners = 0;
    Room vertexRoom{Mesh::mostVertices}, cornerRoom{mostCorners};
  };
  static constexpr int mostCorners = Mesh::mostVertices * 4;

  bool TakeRoom(const Mesh& mesh);
  std::vector<Buffer> buffers_;
  std::vector<std::uint16_t> moved_;  // the corners being sent, counted from the start of the buffer
};

}  // namespace play
