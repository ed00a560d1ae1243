#include "engine/draw/mesh_store.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <cstddef>

#include "engine/draw/graphics.h"

namespace play {

int MeshStore::Room::Take(int size) {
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

void MeshStore::Room::Give(int first, int size) {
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

MeshStore::Buffer::Buffer(bool skins) : skins(skins) {
  glGenVertexArrays(1, &array);
  glBindVertexArray(array);
  const auto make = [](unsigned& buffer, GLenum target, std::size_t size) {
    glGenBuffers(1, &buffer);
    glBindBuffer(target, buffer);
    glBufferData(target, static_cast<GLsizeiptr>(size), nullptr, GL_STATIC_DRAW);
  };
  const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };

  make(vertices, GL_ARRAY_BUFFER, Mesh::mostVertices * sizeof(Vertex));
  glVertexAttribPointer(attributes::place, 3, GL_FLOAT, GL_FALSE, sizeof(Vertex), at(offsetof(Vertex, place)));
  glVertexAttribPointer(attributes::normal, 4, GL_INT_2_10_10_10_REV, GL_TRUE, sizeof(Vertex),
                        at(offsetof(Vertex, normal)));
  glVertexAttribPointer(attributes::paint, 2, GL_UNSIGNED_SHORT, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, paint)));
  glVertexAttribPointer(attributes::color, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), at(offsetof(Vertex, color)));
  for (const unsigned attribute : {attributes::place, attributes::normal, attributes::paint, attributes::color})
    glEnableVertexAttribArray(attribute);
  if (skins) {
    make(grips, GL_ARRAY_BUFFER, Mesh::mostVertices * sizeof(Grip));
    glVertexAttribIPointer(attributes::bones, 4, GL_UNSIGNED_BYTE, sizeof(Grip), at(offsetof(Grip, bones)));
    glVertexAttribPointer(attributes::weights, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Grip), at(offsetof(Grip, weights)));
    glEnableVertexAttribArray(attributes::bones);
    glEnableVertexAttribArray(attributes::weights);
  }
  for (unsigned i = 0; i < 6; ++i) {
    glEnableVertexAttribArray(attributes::instance + i);
    glVertexAttribDivisor(attributes::instance + i, 1);
  }
  make(corners, GL_ELEMENT_ARRAY_BUFFER, mostCorners * sizeof(std::uint16_t));
}

bool MeshStore::TakeRoom(const Mesh& mesh) {
  Mesh::Place& place = mesh.place;
  place.vertexCount = static_cast<int>(mesh.vertices.size());
  place.cornerCount = static_cast<int>(mesh.corners.size());
  for (std::size_t i = 0; i < buffers_.size(); ++i) {
    Buffer& buffer = buffers_[i];
    if (buffer.skins == mesh.grips.empty()) continue;
    place.firstVertex = buffer.vertexRoom.Take(place.vertexCount);
    if (place.firstVertex < 0) continue;
    place.firstCorner = buffer.cornerRoom.Take(place.cornerCount);
    if (place.firstCorner >= 0) {
      place.buffer = static_cast<int>(i);
      place.context = graphics->context();
      return true;
    }
    buffer.vertexRoom.Give(place.firstVertex, place.vertexCount);
  }
  return false;
}

const Mesh::Place& MeshStore::Place(const Mesh& mesh) {
  Mesh::Place& place = mesh.place;
  if (place.buffer >= 0 && place.context == graphics->context()) return place;
  if (mesh.vertices.empty()) return place;
  if (!TakeRoom(mesh)) {
    buffers_.emplace_back(!mesh.grips.empty());
    if (!TakeRoom(mesh)) return place;  // too large for any buffer; Mesh::Apply refuses such a mesh
  }
  const Buffer& buffer = buffers_[place.buffer];
  const auto send = [](GLenum target, unsigned name, int first, const auto& list) {
    const std::size_t size = sizeof(list[0]);
    glBindBuffer(target, name);
    glBufferSubData(target, static_cast<GLintptr>(first * size), static_cast<GLsizeiptr>(list.size() * size),
                    list.data());
    graphics->cost.bytes += list.size() * size;
  };
  glBindVertexArray(buffer.array);
  send(GL_ARRAY_BUFFER, buffer.vertices, place.firstVertex, mesh.vertices);
  if (buffer.skins) send(GL_ARRAY_BUFFER, buffer.grips, place.firstVertex, mesh.grips);
  moved_.assign(mesh.corners.begin(), mesh.corners.end());
  for (std::uint16_t& corner : moved_) corner = static_cast<std::uint16_t>(corner + place.firstVertex);
  send(GL_ELEMENT_ARRAY_BUFFER, buffer.corners, place.firstCorner, moved_);
  return place;
}

void MeshStore::Remove(const Mesh::Place& place) {
  if (place.buffer < 0 || place.context != graphics->context()) return;
  buffers_[place.buffer].vertexRoom.Give(place.firstVertex, place.vertexCount);
  buffers_[place.buffer].cornerRoom.Give(place.firstCorner, place.cornerCount);
}

void MeshStore::Bind(int buffer) { glBindVertexArray(buffers_[buffer].array); }

std::size_t MeshStore::bytes() const {
  std::size_t sum = 0;
  for (const Buffer& buffer : buffers_)
    sum +=
        Mesh::mostVertices * (sizeof(Vertex) + (buffer.skins ? sizeof(Grip) : 0)) + mostCorners * sizeof(std::uint16_t);
  return sum;
}

}  // namespace play
