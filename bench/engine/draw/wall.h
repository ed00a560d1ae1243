#pragma once

#include "engine/draw/mesh.h"

namespace play {

/// A wall that fills the picture.
inline Asset<Mesh> WallMesh() {
  auto mesh = std::make_shared<Mesh>();
  for (const auto& [x, y] : {std::pair{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}) {
    Vertex vertex;
    vertex.position = {x * 1000, y * 1000, 0};
    vertex.normal = Vertex::PackNormal({0, 0, -1});
    mesh->vertices.push_back(vertex);
  }
  mesh->indices = {0, 1, 2, 0, 2, 3};
  mesh->Apply();
  return mesh;
}

}  // namespace play
