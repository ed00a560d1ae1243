#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/content/gltf.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"

namespace play {

/// The meshes and materials of a model file. Content can use a model wherever it can use a template: the file's nodes
/// become objects with renderers, to which content can add colliders and tags.
struct ModelFile {
  struct Shape {
    std::shared_ptr<Mesh> mesh;
    std::vector<Asset<Material>> materials;  // one for each part of the mesh
  };
  explicit ModelFile(const AssetSource& source);  // throws std::runtime_error

  Gltf file;
  std::vector<Shape> shapes;        // one for each mesh of the file, in its order
  std::vector<std::string> faults;  // what is wrong with the file, although the model can be shown

 private:
  Asset<Material> MaterialFor(const std::string& name) const;
};

}  // namespace play
