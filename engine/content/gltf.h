#pragma once

#include <cstdint>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"

namespace play {

/// A model file as plain numbers. glTF is right-handed, with its front along z. Only this class has to know that: it
/// converts everything to the engine's axes. It mirrors points, rotations and matrices in x, and reverses the corners
/// of each triangle. The constructor throws std::runtime_error with the reason if it can't read the file.
class Gltf {
 public:
  struct Node {
    std::string name;
    int parent = -1;
    std::vector<int> children;
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
    int mesh = -1;
    int skin = -1;
  };

  /// The part of a mesh that has one material. Each list except `indices` is either as long as `positions`, or empty
  /// because the file doesn't have it.
  struct Primitive {
    std::string material;
    std::vector<glm::vec3> positions, normals;
    std::vector<glm::vec2> uvs;
    std::vector<glm::vec4> colors;
    std::vector<glm::u16vec4> bones;  // indices into Skin::bones
    std::vector<glm::vec4> weights;
    std::vector<std::uint32_t> indices;  // three indices into `positions` for each triangle
  };
  struct Mesh {
    std::string name;
    std::vector<Primitive> primitives;
  };
  struct Skin {
    std::vector<int> bones;                      // indices into `nodes`
    std::vector<glm::mat4> inverseBindMatrices;  // from the mesh's space to the bone's space, in the rest pose
    int root = -1;                               // an index into `nodes`; -1: none
  };

  enum class Property { Position, Rotation, Scale };  // of a node, which a track moves
  /// How to interpolate between two keys. A cubic key has three values: tangent in, value, tangent out.
  enum class Interpolation { Step, Linear, Cubic };
  struct Track {
    int node = -1;
    Property property = Property::Position;
    Interpolation interpolation = Interpolation::Linear;
    std::vector<float> times;       // seconds
    std::vector<glm::vec4> values;  // rotations as x, y, z, w
  };
  struct Animation {
    std::string name;
    std::vector<Track> tracks;
    std::string extras;  // the author's own data about the animation, as JSON
  };

  enum LoadFlags { Meshes = 1, Animations = 2, All = 3 };  // Meshes: with their images and skins
  explicit Gltf(const AssetSource& source, LoadFlags flags = All);

  std::vector<Node> nodes;
  std::vector<int> roots;
  std::vector<Mesh> meshes;
  std::map<std::string, Bytes> images;  // the PNG and JPEG files inside the model, by the names of their materials
  std::vector<Skin> skins;
  std::vector<Animation> animations;

  std::string PathOf(int node) const;  // from its root node: "figure/root/hips"
};

}  // namespace play
