/*
 * Prepares the lists of a mesh for drawing and reads meshes from model files. Apply gives back the
 * old place in the shared GPU buffers, checks the size and measures the bounds; a new place is
 * taken when MeshStore::Upload next sees the mesh.
 */
#include "engine/draw/mesh.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/gltf.h"
#include "engine/core/log.h"
#include "engine/draw/graphics.h"
#include "engine/draw/model_file.h"

namespace play {

Mesh::~Mesh() {
  if (allocation.buffer >= 0) Graphics::Release(allocation);
}

void Mesh::Apply() {
  if (allocation.buffer >= 0) Graphics::Release(allocation);
  allocation = {};
  // Both limits are the capacity of one buffer in MeshStore, so a mesh that passes fits into an
  // empty buffer.
  if (vertices.size() > maxVertices || indices.size() > maxVertices * 4) {
    LogError("mesh \"" + name + "\" has more than " + std::to_string(maxVertices) + " vertices and isn't drawn");
    vertices.clear();
    indices.clear();
    parts.clear();
  }
  if (parts.empty() && !indices.empty()) parts = {{0, static_cast<int>(indices.size())}};
  bounds_ = {};
  if (!vertices.empty()) {
    glm::vec3 low = vertices[0].position, high = low;
    for (const Vertex& vertex : vertices) {
      low = glm::min(low, vertex.position);
      high = glm::max(high, vertex.position);
    }
    bounds_ = Bounds::Between(low, high);
  }
  for (Bone& bone : bones) bone.bounds = {};
  // Weights are matched to vertices by index. A vertex grows the box of each bone that moves it;
  // unused slots have the weight 0 and are left out.
  for (std::size_t i = 0; i < boneWeights.size(); ++i)
    for (int slot = 0; slot < 4; ++slot)
      if (boneWeights[i].weights[slot] > 0) {
        Bone& bone = bones[boneWeights[i].bones[slot]];
        bone.bounds.Grow(glm::vec3(bone.inverseBindMatrix * glm::vec4(vertices[i].position, 1)));
      }
}

std::shared_ptr<Mesh> Mesh::Read(const AssetSource& source) {
  const ModelFile model(source);
  for (const ModelFile::Shape& shape : model.shapes)
    if (source.part.empty() || shape.mesh->name == source.part) return shape.mesh;
  throw std::runtime_error(source.part.empty() ? "it has no mesh" : "it has no mesh \"" + source.part + "\"");
}

DEFINE_ASSET(Mesh, ".glb")

}  // namespace play
