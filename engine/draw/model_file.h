#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/content/gltf.h"
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"

namespace play {

/// What is drawn of a model file. It stands wherever a template can: its nodes become objects with renderers, and what
/// is written beside it adds colliders and tags to them.
struct ModelFile {
  struct Shape {
    std::shared_ptr<Mesh> mesh;
    std::vector<Asset<Material>> materials;  // one for each of its parts
  };
  explicit ModelFile(const AssetSource& source);  // throws std::runtime_error

  Gltf file;
  std::vector<Shape> shapes;        // by the file's meshes
  std::vector<std::string> faults;  // what is wrong with it, though it can be shown

 private:
  Asset<Material> MaterialFor(const std::string& name) const;
};

}  // namespace play
