#include "engine/draw/mesh.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/gltf.h"
#include "engine/core/log.h"
#include "engine/draw/graphics.h"
#include "engine/draw/model_file.h"

namespace play {

Mesh::~Mesh() {
  if (place.buffer >= 0) Graphics::Release(place);
}

void Mesh::Apply() {
  if (place.buffer >= 0) Graphics::Release(place);
  place = {};
  if (vertices.size() > mostVertices || corners.size() > mostVertices * 4) {
    LogError("mesh \"" + name + "\" has more than " + std::to_string(mostVertices) + " vertices and isn't drawn");
    vertices.clear();
    corners.clear();
    parts.clear();
  }
  if (parts.empty() && !corners.empty()) parts = {{0, static_cast<int>(corners.size())}};
  bounds_ = {};
  if (!vertices.empty()) {
    glm::vec3 low = vertices[0].place, high = low;
    for (const Vertex& vertex : vertices) {
      low = glm::min(low, vertex.place);
      high = glm::max(high, vertex.place);
    }
    bounds_ = Bounds::Between(low, high);
  }
  for (Bone& bone : bones) bone.reach = {};
  for (std::size_t i = 0; i < grips.size(); ++i)
    for (int grip = 0; grip < 4; ++grip)
      if (grips[i].weights[grip] > 0) {
        Bone& bone = bones[grips[i].bones[grip]];
        bone.reach.Grow(glm::vec3(bone.toBone * glm::vec4(vertices[i].place, 1)));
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
