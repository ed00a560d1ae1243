/*
 * Turns a binary glTF file into the lists of a Gltf: always nodes, and by flag meshes with skins
 * and images, or animations. tinygltf parses the file, and an AccessorReader then takes numbers
 * out of its buffers after checking their bounds. The model is mirrored at x = 0 on the way:
 * points, rotations, matrices, animation values and the order of triangle corners. These changes
 * belong together; leaving one out would pull meshes and bones apart or turn surfaces inside out.
 * Lookups with at() throw std::out_of_range, which the constructor turns into std::runtime_error.
 */
#include "engine/content/gltf.h"

#include <cstring>
#include <fstream>
#include <glm/gtc/type_ptr.hpp>
#include <nlohmann/json.hpp>
#include <stdexcept>

// The library only reads models. The code that draws a model decodes the images inside it.
#define TINYGLTF_IMPLEMENTATION
#define TINYGLTF_NO_STB_IMAGE
#define TINYGLTF_NO_STB_IMAGE_WRITE
#define TINYGLTF_NO_EXTERNAL_IMAGE
#define TINYGLTF_NO_INCLUDE_JSON
#define TINYGLTF_NO_INCLUDE_STB_IMAGE
#define TINYGLTF_NO_INCLUDE_STB_IMAGE_WRITE
#define TINYGLTF_NO_FS
#include <tiny_gltf.h>

namespace play {

namespace {

glm::vec3 Mirrored(const glm::vec3& point) { return {-point.x, point.y, point.z}; }
// A mirror at x = 0 keeps turns about x and reverses those about y and z, so 90 degrees about y
// become -90. The constructor takes w first.
glm::quat Mirrored(const glm::quat& rotation) { return {rotation.w, rotation.x, -rotation.y, -rotation.z}; }
glm::mat4 Mirrored(glm::mat4 matrix) {
  // With S as the mirror, this is S * M * S: negating x in each column mirrors the result, and
  // negating the first column mirrors the input. Products of such matrices stay right because S *
  // S is the identity. A shift by (2, 0, 0) becomes (-2, 0, 0).
  for (int column = 0; column < 4; ++column) matrix[column].x *= -1;
  matrix[0] *= -1;
  return matrix;
}

/// Reads the numbers of an accessor. The constructor checks that the file contains all of them.
class AccessorReader {
 public:
  AccessorReader(const tinygltf::Model& model, int index) {
    // A negative index stands for numbers that the file doesn't have. The reader then has no
    // items, and the lists made from it are empty.
    if (index < 0) return;
    const tinygltf::Accessor& accessor = model.accessors.at(index);
    if (accessor.sparse.isSparse || accessor.bufferView < 0) throw std::runtime_error("sparse numbers are not read");
    const tinygltf::BufferView& view = model.bufferViews.at(accessor.bufferView);
    const std::vector<unsigned char>& bytes = model.buffers.at(view.buffer).data;
    const int size = tinygltf::GetComponentSizeInBytes(accessor.componentType);
    componentCount_ = tinygltf::GetNumComponentsInType(accessor.type);
    const int stride = accessor.ByteStride(view);
    if (size <= 0 || componentCount_ <= 0 || stride < size * componentCount_)
      throw std::runtime_error("numbers of an unknown form");
    count_ = accessor.count;
    const std::size_t begin = view.byteOffset + accessor.byteOffset;
    const std::size_t itemSize = static_cast<std::size_t>(size) * componentCount_;
    // The last item needs only its own size, not a full stride. Three items of 12 bytes with a
    // stride of 16 need 2 * 16 + 12 = 44 bytes: (44 - 12) / 16 is 2, which is enough for count -
    // 1, but with 43 bytes it is 1. Dividing keeps a huge count from overflowing a product.
    if (begin > bytes.size() ||
        (count_ > 0 && (bytes.size() - begin < itemSize || (count_ - 1) > (bytes.size() - begin - itemSize) / stride)))
      throw std::runtime_error("the file ends too early");
    start_ = bytes.data() + begin;
    stride_ = stride;
    type_ = accessor.componentType;
    normalized_ = accessor.normalized;
  }
  std::size_t count() const { return count_; }
  int componentCount() const { return componentCount_; }

  // Neither this nor IntegerAt checks its arguments, so callers must stay below count() and
  // componentCount(). Normalized numbers are scaled: an unsigned byte of 255 gives 1.
  float At(std::size_t item, int component) const {
    const unsigned char* data = start_ + item * stride_;
    switch (type_) {
      case TINYGLTF_COMPONENT_TYPE_FLOAT: return Read<float>(data, component);
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
        return static_cast<float>(data[component]) / (normalized_ ? 255.0f : 1.0f);
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
        return static_cast<float>(Read<std::uint16_t>(data, component)) / (normalized_ ? 65535.0f : 1.0f);
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: return static_cast<float>(Read<std::uint32_t>(data, component));
      case TINYGLTF_COMPONENT_TYPE_BYTE:
        // Signed types reach one step further below zero: -128 / 127 is about -1.008, which is
        // raised to -1. Without normalization, -128 is the lowest value anyway.
        return std::max(static_cast<float>(Read<std::int8_t>(data, component)) / (normalized_ ? 127.0f : 1.0f),
                        normalized_ ? -1.0f : -128.0f);
      case TINYGLTF_COMPONENT_TYPE_SHORT:
        return std::max(static_cast<float>(Read<std::int16_t>(data, component)) / (normalized_ ? 32767.0f : 1.0f),
                        normalized_ ? -1.0f : -32768.0f);
      default: throw std::runtime_error("numbers of an unknown form");
    }
  }
  // Indices don't go through At, because a float holds every whole number only up to 16777216.
  std::uint32_t IntegerAt(std::size_t item, int component = 0) const {
    const unsigned char* data = start_ + item * stride_;
    switch (type_) {
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: return data[component];
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: return Read<std::uint16_t>(data, component);
      case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: return Read<std::uint32_t>(data, component);
      default: throw std::runtime_error("whole numbers are needed here");
    }
  }
  std::vector<std::uint32_t> Integers() const {
    std::vector<std::uint32_t> numbers(count_);
    for (std::size_t i = 0; i < count_; ++i) numbers[i] = IntegerAt(i);
    return numbers;
  }
  /// All numbers as vectors. If the file's vectors have fewer components than V, the others come from `defaultValue`.
  template <class V> std::vector<V> Vectors(V defaultValue = V(0)) const {
    std::vector<V> vectors(count_, defaultValue);
    const int available = std::min(componentCount_, static_cast<int>(V::length()));
    if (type_ == TINYGLTF_COMPONENT_TYPE_FLOAT) {
      // Complete vectors are copied in one piece, which needs a V made of tightly packed floats.
      const bool all = available == V::length();
      for (std::size_t item = 0; item < count_; ++item)
        if (all) std::memcpy(&vectors[item], start_ + item * stride_, sizeof(V));
        else
          for (int i = 0; i < available; ++i) vectors[item][i] = Read<float>(start_ + item * stride_, i);
      return vectors;
    }
    for (std::size_t item = 0; item < count_; ++item)
      for (int i = 0; i < available; ++i) vectors[item][i] = At(item, i);
    return vectors;
  }

 private:
  // memcpy works at any address, while a cast pointer would need an aligned one, which the offsets
  // in a file don't promise.
  template <class T> static T Read(const unsigned char* data, int component) {
    T value;
    std::memcpy(&value, data + component * sizeof value, sizeof value);
    return value;
  }
  const unsigned char* start_ = nullptr;
  std::size_t count_ = 0, stride_ = 0;
  int componentCount_ = 0, type_ = 0;
  bool normalized_ = false;
};

std::vector<glm::vec3> ReadPoints(const AccessorReader& numbers) {
  std::vector<glm::vec3> points = numbers.Vectors<glm::vec3>();
  for (glm::vec3& point : points) point = Mirrored(point);
  return points;
}

Gltf::Primitive ReadPrimitive(const tinygltf::Model& model, const tinygltf::Primitive& from) {
  if (from.mode != TINYGLTF_MODE_TRIANGLES && from.mode != -1) throw std::runtime_error("only triangles are drawn");
  const auto attribute = [&](const char* name) {
    const auto found = from.attributes.find(name);
    return AccessorReader(model, found == from.attributes.end() ? -1 : found->second);
  };
  Gltf::Primitive primitive;
  if (from.material >= 0) primitive.material = model.materials.at(from.material).name;
  primitive.positions = ReadPoints(attribute("POSITION"));
  primitive.normals = ReadPoints(attribute("NORMAL"));
  primitive.uvs = attribute("TEXCOORD_0").Vectors<glm::vec2>();
  // With this default, colors that have only red, green and blue get an alpha of 1 instead of 0.
  primitive.colors = attribute("COLOR_0").Vectors<glm::vec4>(glm::vec4(1));
  const AccessorReader bones = attribute("JOINTS_0");
  primitive.bones.resize(bones.count());
  for (std::size_t i = 0; i < bones.count(); ++i)
    for (int component = 0; component < std::min(bones.componentCount(), 4); ++component)
      primitive.bones[i][component] = static_cast<std::uint16_t>(bones.IntegerAt(i, component));
  primitive.weights = attribute("WEIGHTS_0").Vectors<glm::vec4>();

  // The positions decide how many corners there are. Another list may be missing, but otherwise
  // needs one entry for each corner. Without positions, any index is refused below.
  const std::size_t count = primitive.positions.size();
  const auto fits = [&](const auto& list) { return list.empty() || list.size() == count; };
  if (!fits(primitive.normals) || !fits(primitive.uvs) || !fits(primitive.colors) || !fits(primitive.bones) ||
      !fits(primitive.weights))
    throw std::runtime_error("a mesh has lists of different lengths");

  if (from.indices >= 0) {
    const AccessorReader indices(model, from.indices);
    primitive.indices = indices.Integers();
    // Drops an incomplete last triangle, so that the swap below stays inside the list: 8 indices
    // become 6.
    primitive.indices.resize(indices.count() / 3 * 3);
  } else {
    primitive.indices.resize(count / 3 * 3);
    for (std::size_t i = 0; i < primitive.indices.size(); ++i) primitive.indices[i] = static_cast<std::uint32_t>(i);
  }
  // Mirroring reverses the direction in which corners run, so 0, 1, 2 becomes 0, 2, 1 to keep the
  // front side in front.
  for (std::size_t i = 0; i < primitive.indices.size(); i += 3)
    std::swap(primitive.indices[i + 1], primitive.indices[i + 2]);
  for (const std::uint32_t index : primitive.indices)
    if (index >= count) throw std::runtime_error("a triangle has a corner that is not there");
  return primitive;
}

Gltf::Node ReadNode(const tinygltf::Node& from) {
  Gltf::Node node;
  node.name = from.name;
  node.children = from.children;
  node.mesh = from.mesh;
  node.skin = from.skin;
  if (from.matrix.size() == 16) {
    // The matrix is mirrored first and then split, with the length of each column as the scale of
    // its axis. This needs a matrix without shear, which position, rotation and scale can't
    // express.
    const glm::mat4 matrix = Mirrored(glm::mat4(glm::make_mat4(from.matrix.data())));
    node.position = glm::vec3(matrix[3]);
    for (int axis = 0; axis < 3; ++axis) node.scale[axis] = glm::length(glm::vec3(matrix[axis]));
    // Lengths are never negative, so a reflection shows only in the determinant. It goes into the
    // scale of x, because a quaternion can't hold it. A matrix with -2, 1, 1 on its diagonal gets
    // the scale (-2, 1, 1), and dividing by that leaves the identity as rotation.
    if (glm::determinant(glm::mat3(matrix)) < 0) node.scale.x *= -1;
    glm::mat3 rotation(matrix);
    for (int axis = 0; axis < 3; ++axis)
      if (node.scale[axis] != 0) rotation[axis] /= node.scale[axis];
    node.rotation = glm::normalize(glm::quat_cast(rotation));
    return node;
  }
  if (from.translation.size() == 3) node.position = Mirrored(glm::vec3(glm::make_vec3(from.translation.data())));
  if (from.rotation.size() == 4) {
    const glm::vec4 rotation(glm::make_vec4(from.rotation.data()));
    node.rotation = Mirrored(glm::quat(rotation.w, rotation.x, rotation.y, rotation.z));
  }
  // The scale acts along the axes, so a mirror at x = 0 leaves it the same.
  if (from.scale.size() == 3) node.scale = glm::vec3(glm::make_vec3(from.scale.data()));
  return node;
}

Gltf::Skin ReadSkin(const tinygltf::Model& model, const tinygltf::Skin& from) {
  Gltf::Skin skin;
  skin.bones = from.joints;
  skin.root = from.skeleton;
  // glTF lets a skin omit its matrices, which then count as identity. Spare matrices are accepted,
  // but too few are not.
  skin.inverseBindMatrices.assign(skin.bones.size(), glm::mat4(1));
  const AccessorReader matrices(model, from.inverseBindMatrices);
  if (matrices.count() > 0 && (matrices.count() < skin.bones.size() || matrices.componentCount() != 16))
    throw std::runtime_error("a skin lacks matrices");
  for (std::size_t bone = 0; matrices.count() > 0 && bone < skin.bones.size(); ++bone) {
    glm::mat4 matrix;
    // The numbers come column by column: i = 13 is column 3, row 1.
    for (int i = 0; i < 16; ++i) matrix[i / 4][i % 4] = matrices.At(bone, i);
    skin.inverseBindMatrices[bone] = Mirrored(matrix);
  }
  return skin;
}

Gltf::Animation ReadAnimation(const tinygltf::Model& model, const tinygltf::Animation& from) {
  Gltf::Animation animation;
  animation.name = from.name;
  animation.extras = from.extras_json_string;
  for (const tinygltf::AnimationChannel& channel : from.channels) {
    const tinygltf::AnimationSampler& sampler = from.samplers.at(channel.sampler);
    Gltf::Track track;
    track.node = channel.target_node;
    // Channels with another target, such as the weights of morph targets, are left out.
    if (channel.target_path == "translation") track.property = Gltf::Property::Position;
    else if (channel.target_path == "rotation") track.property = Gltf::Property::Rotation;
    else if (channel.target_path == "scale") track.property = Gltf::Property::Scale;
    else continue;
    track.interpolation = sampler.interpolation == "STEP"          ? Gltf::Interpolation::Step
                          : sampler.interpolation == "CUBICSPLINE" ? Gltf::Interpolation::Cubic
                                                                   : Gltf::Interpolation::Linear;
    const AccessorReader times(model, sampler.input);
    for (std::size_t i = 0; i < times.count(); ++i) track.times.push_back(times.At(i, 0));
    track.values = AccessorReader(model, sampler.output).Vectors<glm::vec4>();
    // A cubic track has three values for each key: incoming tangent, value and outgoing tangent.
    // Four keys need 12 values.
    if (track.values.size() != track.times.size() * (track.interpolation == Gltf::Interpolation::Cubic ? 3 : 1))
      throw std::runtime_error("animation \"" + from.name + "\" has too few values for its keys");
    // Tangents are mirrored just like values. Rotations still have the file's order here: x, y, z,
    // w.
    for (glm::vec4& value : track.values) {
      if (track.property == Gltf::Property::Position) value.x *= -1;
      if (track.property == Gltf::Property::Rotation) value = {value.x, -value.y, -value.z, value.w};
    }
    animation.tracks.push_back(std::move(track));
  }
  return animation;
}

}  // namespace

namespace {

/// Keeps the bytes of an image file as they are. The code that draws the model decodes them.
bool KeepImage(tinygltf::Image* image, int, std::string*, std::string*, int, int, const unsigned char* bytes, int size,
               void*) {
  image->image.assign(bytes, bytes + size);
  return true;
}

}  // namespace

Gltf::Gltf(const AssetSource& source, LoadFlags flags) {
  tinygltf::TinyGLTF reader;
  reader.SetImageLoader(KeepImage, nullptr);
  // ReadAnimation takes the extras as JSON text, which the library keeps only with this setting.
  reader.SetStoreOriginalJSONForExtrasAndExtensions(true);
  tinygltf::Model model;
  std::string error, warning;
  const auto* bytes = reinterpret_cast<const unsigned char*>(source.bytes.data());
  const bool read =
      reader.LoadBinaryFromMemory(&model, &error, &warning, bytes, static_cast<unsigned>(source.bytes.size()));
  if (!read)
    throw std::runtime_error(error.empty() ? "this isn't a glTF binary"
                                           : error.substr(0, error.find_last_not_of('\n') + 1));

  try {
    // Nodes are read whatever the flags are, because bones and animation tracks refer to them by
    // index.
    for (const tinygltf::Node& node : model.nodes) nodes.push_back(ReadNode(node));
    for (int parent = 0; parent < static_cast<int>(nodes.size()); ++parent)
      for (const int child : nodes[parent].children) {
        // at() also refuses a negative child, which turns into a huge unsigned number. A child
        // that is listed twice counts as having two parents.
        if (nodes.at(child).parent >= 0 || child == parent) throw std::runtime_error("a node has two parents");
        nodes[child].parent = parent;
      }
    // The way up from a node takes fewer steps than there are nodes, unless it runs in a ring,
    // where the loop would never end. PathOf relies on this check.
    for (int node = 0; node < static_cast<int>(nodes.size()); ++node) {
      int top = node;
      for (std::size_t steps = 0; nodes[top].parent >= 0; top = nodes[top].parent)
        if (++steps > nodes.size()) throw std::runtime_error("nodes hang below each other in a ring");
      if (top == node) roots.push_back(node);
    }
    if (flags & Meshes) {
      for (const tinygltf::Mesh& from : model.meshes) {
        Mesh& mesh = meshes.emplace_back();
        mesh.name = from.name;
        for (const tinygltf::Primitive& primitive : from.primitives)
          mesh.primitives.push_back(ReadPrimitive(model, primitive));
      }
      // Images are stored under the name of the material, which is also what a primitive keeps. Of
      // two materials with the same name, the later image replaces the earlier one. Materials
      // without a base color image get no entry.
      for (const tinygltf::Material& material : model.materials)
        if (const int texture = material.pbrMetallicRoughness.baseColorTexture.index;
            texture >= 0 && model.textures.at(texture).source >= 0) {
          const std::vector<unsigned char>& image = model.images.at(model.textures[texture].source).image;
          const auto* begin = reinterpret_cast<const std::byte*>(image.data());
          images[material.name].assign(begin, begin + image.size());
        }
      for (const tinygltf::Skin& skin : model.skins) skins.push_back(ReadSkin(model, skin));
      // A negative index means none and passes here, so bones are tested for it separately. The
      // checks belong inside this branch: without Meshes the lists are empty, and any node with a
      // mesh would fail.
      const auto exists = [](int index, const auto& list) { return index < static_cast<int>(list.size()); };
      for (const Node& node : nodes)
        if (!exists(node.mesh, meshes) || !exists(node.skin, skins))
          throw std::runtime_error("node \"" + node.name + "\" lacks its mesh or skin");
      for (const Skin& skin : skins)
        for (const int bone : skin.bones)
          if (bone < 0 || !exists(bone, nodes)) throw std::runtime_error("a skin lacks its bone");
    }
    if (flags & Animations)
      for (const tinygltf::Animation& animation : model.animations)
        animations.push_back(ReadAnimation(model, animation));
  } catch (const std::out_of_range&) {
    throw std::runtime_error("it names parts that are not there");
  }
}

// Climbs from the node to its root and puts each name in front, as in "Hips/Spine/Head". A
// negative node gives an empty path.
std::string Gltf::PathOf(int node) const {
  std::string path;
  for (; node >= 0; node = nodes[node].parent) path = nodes[node].name + (path.empty() ? "" : "/") + path;
  return path;
}

}  // namespace play
