/*
 * Packs the vertices and indices of many meshes into a few large GPU buffers. Upload looks for
 * room with Allocate, which asks the free lists of the matching buffers, and adds a buffer if none
 * has room. The place is kept in the mesh's own allocation, and Remove gives it back to the free
 * lists. A place counts only in the OpenGL context in which it was made, so both compare context
 * ids.
 */
#include "engine/draw/mesh_store.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>
#include <cstring>

#include "engine/draw/graphics.h"

namespace play {

// Gaps are kept in order of `first` and never have size 0, so this takes the suitable place
// nearest to the start. With gaps {0, 10} and {50, 100}, a size of 30 gets 50 and leaves {80, 70}.
int MeshStore::FreeList::Allocate(int size) {
  for (auto gap = gaps_.begin(); gap != gaps_.end(); ++gap) {
    if (gap->size < size) continue;
    const int first = gap->first;
    gap->first += size;
    gap->size -= size;
    if (gap->size == 0) gaps_.erase(gap);
    return first;
  }
  return -1;
}

// Inserts the range in order and joins it with the gaps that touch it, so that free space doesn't
// stay split. With {0, 10} and {30, 5}, freeing 20 from 10 first joins the later gap to {10, 25},
// then the earlier one to {0, 35}.
void MeshStore::FreeList::Free(int first, int size) {
  if (size == 0) return;
  auto next = std::find_if(gaps_.begin(), gaps_.end(), [&](const Gap& gap) { return gap.first > first; });
  next = gaps_.insert(next, {first, size});
  if (next + 1 != gaps_.end() && next->first + next->size == (next + 1)->first) {
    next->size += (next + 1)->size;
    gaps_.erase(next + 1);
  }
  if (next != gaps_.begin() && (next - 1)->first + (next - 1)->size == next->first) {
    (next - 1)->size += next->size;
    gaps_.erase(next);
  }
}

MeshStore::Buffer::Buffer(bool skinned) : skinned(skinned) {
  glGenVertexArrays(1, &vertexArray);
  glBindVertexArray(vertexArray);
  const auto make = [](unsigned& buffer, GLenum target, std::size_t size) {
    glGenBuffers(1, &buffer);
    glBindBuffer(target, buffer);
    glBufferData(target, static_cast<GLsizeiptr>(size), nullptr, GL_STATIC_DRAW);
  };
  const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };

  make(vertices, GL_ARRAY_BUFFER, Mesh::maxVertices * sizeof(Vertex));
  glVertexAttribPointer(attributes::position, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, position)));
  glVertexAttribPointer(attributes::normal, 4, GL_INT_2_10_10_10_REV, GL_TRUE, sizeof(Vertex),
                        at(offsetof(Vertex, normal)));
  glVertexAttribPointer(attributes::uv, 2, GL_UNSIGNED_SHORT, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, uv)));
  glVertexAttribPointer(attributes::color, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
  for (const unsigned attribute : {attributes::position, attributes::normal, attributes::uv, attributes::color})
    glEnableVertexAttribArray(attribute);
  if (skinned) {
    make(boneWeights, GL_ARRAY_BUFFER, Mesh::maxVertices * sizeof(BoneWeights));
    // The integer form of the call keeps the bone numbers whole for use as indexes, while the
    // weights are scaled so that 255 becomes 1.
    glVertexAttribIPointer(attributes::bones, 4, GL_UNSIGNED_BYTE, sizeof(BoneWeights),
                           at(offsetof(BoneWeights, bones)));
    glVertexAttribPointer(attributes::weights, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(BoneWeights),
                          at(offsetof(BoneWeights, weights)));
    glEnableVertexAttribArray(attributes::bones);
    glEnableVertexAttribArray(attributes::weights);
  }
  // Six vectors that advance once for each instance, not for each vertex. Painter::Draw sets where
  // they are, since that changes with each call.
  for (unsigned i = 0; i < 6; ++i) {
    glEnableVertexAttribArray(attributes::instance + i);
    glVertexAttribDivisor(attributes::instance + i, 1);
  }
  // The vertex array remembers the index buffer, so it must still be bound here.
  make(indices, GL_ELEMENT_ARRAY_BUFFER, maxIndices * sizeof(std::uint16_t));
}

bool MeshStore::Allocate(const Mesh& mesh) {
  Mesh::Allocation& allocation = mesh.allocation;
  allocation.vertexCount = static_cast<int>(mesh.vertices.size());
  allocation.indexCount = static_cast<int>(mesh.indices.size());
  for (std::size_t i = 0; i < buffers_.size(); ++i) {
    Buffer& buffer = buffers_[i];
    // Equal means the wrong kind: a skinned buffer for a mesh without weights, or the reverse.
    if (buffer.skinned == mesh.boneWeights.empty()) continue;
    allocation.firstVertex = buffer.freeVertices.Allocate(allocation.vertexCount);
    if (allocation.firstVertex < 0) continue;
    allocation.firstIndex = buffer.freeIndices.Allocate(allocation.indexCount);
    if (allocation.firstIndex >= 0) {
      allocation.buffer = static_cast<int>(i);
      allocation.context = graphics->contextId();
      return true;
    }
    // Vertices and indices must be in the same buffer, so without room for the indices the
    // vertices' place is given back.
    buffer.freeVertices.Free(allocation.firstVertex, allocation.vertexCount);
  }
  return false;
}

const Mesh::Allocation& MeshStore::Upload(const Mesh& mesh) {
  Mesh::Allocation& allocation = mesh.allocation;
  if (allocation.buffer >= 0 && allocation.context == graphics->contextId()) return allocation;
  if (mesh.vertices.empty()) return allocation;
  if (!Allocate(mesh)) {
    buffers_.emplace_back(!mesh.boneWeights.empty());
    if (!Allocate(mesh)) return allocation;  // too large for any buffer; Mesh::Apply refuses such a mesh
  }
  const Buffer& buffer = buffers_[allocation.buffer];
  // The GPU is usually still drawing other meshes from this buffer, but nothing from this place. So there is no need to
  // wait for it. glBufferSubData would wait, or copy the whole buffer.
  const auto upload = [](GLenum target, unsigned id, int first, const auto& list) {
    const std::size_t size = sizeof(list[0]), bytes = list.size() * size;
    if (bytes == 0) return;
    glBindBuffer(target, id);
    void* const place = glMapBufferRange(target, static_cast<GLintptr>(first * size), static_cast<GLsizeiptr>(bytes),
                                         GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_RANGE_BIT | GL_MAP_UNSYNCHRONIZED_BIT);
    if (!place) return;  // the context is lost
    std::memcpy(place, list.data(), bytes);
    glUnmapBuffer(target);
    graphics->stats.bytes += bytes;
  };
  // Binding an index buffer changes the vertex array that is bound, so this one comes first;
  // otherwise the upload would alter another one.
  glBindVertexArray(buffer.vertexArray);
  upload(GL_ARRAY_BUFFER, buffer.vertices, allocation.firstVertex, mesh.vertices);
  if (buffer.skinned) upload(GL_ARRAY_BUFFER, buffer.boneWeights, allocation.firstVertex, mesh.boneWeights);
  // Painter::Draw passes no base vertex, so the indices must count from the start of the buffer.
  // For a mesh placed at vertex 1000, index 5 becomes 1005. A buffer has 65536 vertices, so the
  // sum fits into 16 bits.
  rebasedIndices_.assign(mesh.indices.begin(), mesh.indices.end());
  for (std::uint16_t& index : rebasedIndices_) index = static_cast<std::uint16_t>(index + allocation.firstVertex);
  upload(GL_ELEMENT_ARRAY_BUFFER, buffer.indices, allocation.firstIndex, rebasedIndices_);
  return allocation;
}

void MeshStore::Remove(const Mesh::Allocation& allocation) {
  if (allocation.buffer < 0 || allocation.context != graphics->contextId()) return;
  buffers_[allocation.buffer].freeVertices.Free(allocation.firstVertex, allocation.vertexCount);
  buffers_[allocation.buffer].freeIndices.Free(allocation.firstIndex, allocation.indexCount);
}

void MeshStore::Bind(int buffer) { glBindVertexArray(buffers_[buffer].vertexArray); }

std::size_t MeshStore::bytes() const {
  std::size_t sum = 0;
  for (const Buffer& buffer : buffers_)
    sum += Mesh::maxVertices * (sizeof(Vertex) + (buffer.skinned ? sizeof(BoneWeights) : 0)) +
           maxIndices * sizeof(std::uint16_t);
  return sum;
}

}  // namespace play
