/*
 * Turns a glTF file into meshes with materials, and these into trees of objects. ModelFile packs
 * the vertices, limits the bones, finds the materials and connects simpler meshes for the
 * distance. BuildModel then makes the objects in two passes, first all nodes and then their
 * renderers. The loader at the end gets ReadModel and BuildModel as its two steps, and models
 * built from one ModelFile share its meshes and materials.
 */
#include "engine/draw/model_file.h"

#include <stdexcept>

#include "engine/content/folder.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/draw/graphics.h"
#include "engine/draw/mesh_renderer.h"
#include "engine/draw/skin_renderer.h"
#include "engine/draw/texture.h"

namespace play {

namespace {

Vertex PackVertex(const Gltf::Primitive& from, std::size_t i) {
  Vertex vertex;
  vertex.position = from.positions[i];
  if (!from.normals.empty()) vertex.normal = Vertex::PackNormal(from.normals[i]);
  // Coordinates outside 0 to 1 are cut off, so a texture can't repeat. Adding 0.5 makes the
  // conversion round: 0.5 becomes 32768.
  if (!from.uvs.empty()) vertex.uv = glm::u16vec2(glm::clamp(from.uvs[i], 0.0f, 1.0f) * 65535.0f + 0.5f);
  if (!from.colors.empty()) vertex.color = glm::u8vec4(glm::clamp(from.colors[i], 0.0f, 1.0f) * 255.0f + 0.5f);
  return vertex;
}

/// Turns the weights into steps of 1/255. Their sum is exactly 1, however the file has rounded them.
BoneWeights PackBoneWeights(const Gltf::Primitive& from, std::size_t i, std::size_t bones) {
  BoneWeights result;
  const glm::vec4 weights = glm::max(from.weights[i], 0.0f);
  const float sum = weights.x + weights.y + weights.z + weights.w;
  // This form also catches NaN. The vertex then follows bone 0 alone, the default of BoneWeights.
  if (!(sum > 0)) return result;
  int remaining = 255, heaviest = 0;
  for (int slot = 0; slot < 4; ++slot) {
    if (weights[slot] > 0 && from.bones[i][slot] >= bones)
      throw std::runtime_error("a mesh follows a bone that its skin doesn't have");
    // Bones past the limit are replaced by bone 0, which takes over their weight.
    const bool follows = weights[slot] > 0 && from.bones[i][slot] < Mesh::maxBones;
    result.bones[slot] = static_cast<std::uint8_t>(follows ? from.bones[i][slot] : 0);
    result.weights[slot] = static_cast<std::uint8_t>(weights[slot] / sum * 255 + 0.5f);
    remaining -= result.weights[slot];
    if (weights[slot] > weights[heaviest]) heaviest = slot;
  }
  // Rounding can miss 255 by a little, and the difference matters least in the heaviest weight.
  // Two weights of 0.5 each become 128, `remaining` is -1, and the first is lowered to 127.
  result.weights[heaviest] = static_cast<std::uint8_t>(result.weights[heaviest] + remaining);
  return result;
}

std::shared_ptr<Mesh> PackMesh(const Gltf::Mesh& from, const Gltf::Skin* skin) {
  auto mesh = std::make_shared<Mesh>();
  mesh->name = from.name;
  for (const Gltf::Primitive& primitive : from.primitives) {
    const auto first = static_cast<std::uint32_t>(mesh->vertices.size());
    // Indices have 16 bits, so a larger mesh couldn't address its last vertices.
    if (first + primitive.positions.size() > Mesh::maxVertices)
      throw std::runtime_error("mesh \"" + from.name + "\" has more than 65536 vertices");
    mesh->vertices.reserve(first + primitive.positions.size());
    mesh->indices.reserve(mesh->indices.size() + primitive.indices.size());
    const bool follows = skin && !primitive.weights.empty() && !primitive.bones.empty();
    for (std::size_t i = 0; i < primitive.positions.size(); ++i) {
      mesh->vertices.push_back(PackVertex(primitive, i));
      // In a skin every vertex needs an entry, or the lists would no longer match. A primitive
      // without weights follows bone 0.
      if (skin)
        mesh->boneWeights.push_back(follows ? PackBoneWeights(primitive, i, skin->bones.size()) : BoneWeights());
    }
    mesh->parts.push_back({static_cast<int>(mesh->indices.size()), static_cast<int>(primitive.indices.size())});
    // The primitive counts its vertices from 0, but they were appended after those of the earlier
    // ones.
    for (const std::uint32_t index : primitive.indices)
      mesh->indices.push_back(static_cast<std::uint16_t>(first + index));
  }
  return mesh;
}

}  // namespace

ModelFile::ModelFile(const AssetSource& source) : file(source, Gltf::Meshes) {
  std::vector<const Gltf::Skin*> skins(file.meshes.size());
  // A mesh is packed for one skin. If several nodes show it with different skins, the last one
  // counts.
  for (const Gltf::Node& node : file.nodes)
    if (node.mesh >= 0 && node.skin >= 0) skins[node.mesh] = &file.skins[node.skin];

  // If there is a "train_far.glb" next to "train.glb", it has the mesh's `lod`.
  const std::string path = source.path.substr(0, source.path.find_last_of('.'));
  // A far file doesn't look for one of its own, so the search ends after one step.
  const std::string farPath =
      path.ends_with("_far") || FindContent(path + "_far", std::vector<std::string>{".glb"}).empty() ? ""
                                                                                                     : path + "_far";

  for (std::size_t i = 0; i < file.meshes.size(); ++i) {
    const Gltf::Mesh& from = file.meshes[i];
    const std::size_t bones = skins[i] ? std::min<std::size_t>(skins[i]->bones.size(), Mesh::maxBones) : 0;
    if (skins[i] && bones < skins[i]->bones.size())
      faults.push_back(source.path + ": mesh \"" + from.name + "\" has " + std::to_string(skins[i]->bones.size()) +
                       " bones; only the first " + std::to_string(bones) + " move it");
    Shape& shape = shapes.emplace_back(Shape{PackMesh(from, skins[i]), {}});
    if (skins[i]) {
      for (std::size_t bone = 0; bone < bones; ++bone)
        shape.mesh->bones.push_back({file.nodes[skins[i]->bones[bone]].name, skins[i]->inverseBindMatrices[bone], {}});
      const int root = skins[i]->root >= 0 ? skins[i]->root : skins[i]->bones.empty() ? -1 : skins[i]->bones[0];
      if (root >= 0) shape.mesh->rootBone = file.nodes.at(root).name;
    }
    // Apply measures the box of each bone, so `bones` and `boneWeights` must be complete.
    shape.mesh->Apply();
    for (const Gltf::Primitive& primitive : from.primitives) shape.materials.push_back(MaterialFor(primitive.material));
  }
  for (std::size_t i = 0; i < shapes.size(); ++i) {
    // Within one file, "house_far" becomes the lod of "house".
    for (const Shape& other : shapes)
      if (other.mesh->name == shapes[i].mesh->name + "_far") shapes[i].mesh->lod = other.mesh;
  }
  if (!farPath.empty()) {
    // For "models/train.glb", the mesh "train" gets "models/train_far#train_far". This replaces a
    // lod from the same file.
    const std::size_t slash = path.find_last_of('/') + 1;
    for (const Shape& shape : shapes)
      if (shape.mesh->name == path.substr(slash))
        shape.mesh->lod = Load<Mesh>(farPath + "#" + path.substr(slash) + "_far");
  }
  for (const Shape& shape : shapes) Graphics::UploadSoon(shape.mesh);
}

/// The material of this name in content/materials, or else a new one that shows the image inside the file.
Asset<Material> ModelFile::MaterialFor(const std::string& name) const {
  const std::string path = "materials/" + (name.empty() ? "solid" : name);
  const auto image = file.images.find(name);
  // An image inside the file is used unless a material file of that name exists. Without an image,
  // loading is always tried, and Plain is the fallback.
  if (image == file.images.end() || !FindContent(path, std::vector<std::string>{".json"}).empty())
    if (const Asset<Material> shared = Load<Material>(path)) return shared;
  auto own = std::make_shared<Material>(image == file.images.end() ? "Plain" : "World");
  if (image != file.images.end()) own->SetTexture(ShaderValueId("_MainTex"), Texture::FromBytes(image->second));
  return own;
}

namespace {

std::shared_ptr<void> ReadModel(const AssetSource& source) { return std::make_shared<ModelFile>(source); }

// Also notes each object under its node's index, because skins refer to bones by that index. Nodes
// that no root reaches stay null.
std::unique_ptr<Object> MakeNode(const ModelFile& model, int index, std::vector<Object*>& objects) {
  const Gltf::Node& node = model.file.nodes[index];
  std::unique_ptr<Object> object = Object::MakeDetached(node.name);
  objects[index] = object.get();
  object->SetLocalPosition(node.position);
  object->SetLocalRotation(node.rotation);
  object->SetLocalScale(node.scale);
  for (const int child : node.children) object->AdoptChild(MakeNode(model, child, objects));
  return object;
}

void AddRenderer(const ModelFile& model, const Gltf::Node& node, const std::vector<Object*>& objects, Object& object) {
  const ModelFile::Shape& shape = model.shapes[node.mesh];
  if (node.skin < 0) {
    auto* renderer = new MeshRenderer();
    renderer->SetMesh(shape.mesh);
    renderer->materials = shape.materials;
    object.Adopt(renderer);
    return;
  }
  auto* renderer = new SkinRenderer();
  renderer->SetMesh(shape.mesh);
  renderer->materials = shape.materials;
  const Gltf::Skin& skin = model.file.skins[node.skin];
  std::vector<Object*> bones;
  for (const int bone : skin.bones) bones.push_back(objects[bone]);
  renderer->SetBones(bones);
  renderer->SetRootBone(skin.root >= 0 ? objects[skin.root] : bones.empty() ? nullptr : bones.front());
  object.Adopt(renderer);
}

/// A single top node becomes the model itself. Several are put below an object with the file's name.
std::unique_ptr<Object> BuildModel(const std::shared_ptr<void>& modelFile, const AssetSource& source) {
  const ModelFile& model = *std::static_pointer_cast<ModelFile>(modelFile);
  for (const std::string& fault : model.faults) LogError(fault);
  std::vector<Object*> objects(model.file.nodes.size());
  std::unique_ptr<Object> top;
  if (model.file.roots.size() == 1) {
    top = MakeNode(model, model.file.roots[0], objects);
  } else {
    // The file's name without folder and ending: "models/train.glb" gives "train". Without a
    // slash, npos + 1 is 0, the start of the path.
    const std::size_t name = source.path.find_last_of('/') + 1;
    top = Object::MakeDetached(source.path.substr(name, source.path.find_last_of('.') - name));
    for (const int root : model.file.roots) top->AdoptChild(MakeNode(model, root, objects));
  }
  // A skin's bones can be anywhere in the tree, so renderers wait until all objects exist.
  for (std::size_t i = 0; i < objects.size(); ++i)
    if (objects[i] && model.file.nodes[i].mesh >= 0) AddRenderer(model, model.file.nodes[i], objects, *objects[i]);
  return top;
}

const TemplateLoader modelLoader({".glb"}, ReadModel, BuildModel);

}  // namespace

}  // namespace play
