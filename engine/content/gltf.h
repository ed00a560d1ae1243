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

/// A model file as plain numbers. glTF is right-handed with its front along z; here, and nowhere else, all of it is
/// turned into the engine's axes: x is negated for points, turns and matrices, and triangles run the other way round.
/// Reading throws std::runtime_error with the reason.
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

  /// What is drawn with one material. Lists are empty where the file has none, else as long as `points`.
  struct Primitive {
    std::string material;
    std::vector<glm::vec3> points, normals;
    std::vector<glm::vec2> paint;  // place in the texture
    std::vector<glm::vec4> colors;
    std::vector<glm::u16vec4> bones;  // by their places in the skin
    std::vector<glm::vec4> weights;
    std::vector<std::uint32_t> corners;  // three for each triangle
  };
  struct Mesh {
    std::string name;
    std::vector<Primitive> primitives;
  };
  struct Skin {
    std::vector<int> bones;         // nodes
    std::vector<glm::mat4> toBone;  // from the mesh's space to that of the bone at rest
    int root = -1;                  // node, or none
  };

  enum class Part { Position, Rotation, Scale };  // of a node
  enum class Between {
    Step,
    Linear,
    Cubic
  };  // keys; cubic ones have three values each: tangent in, value, tangent out
  struct Track {
    int node = -1;
    Part part = Part::Position;
    Between between = Between::Linear;
    std::vector<float> times;       // seconds
    std::vector<glm::vec4> values;  // turns as x, y, z, w
  };
  struct Animation {
    std::string name;
    std::vector<Track> tracks;
    std::string extras;  // what its author has written with it, as JSON
  };

  enum Wanted { Shapes = 1, Animations = 2, All = 3 };
  explicit Gltf(const AssetSource& source, Wanted wanted = All);

  std::vector<Node> nodes;
  std::vector<int> roots;
  std::vector<Mesh> meshes;
  std::map<std::string, Bytes> pictures;  // PNG or JPEG files inside it, by the materials that show them
  std::vector<Skin> skins;
  std::vector<Animation> animations;

  std::string PathOf(int node) const;  // "figure/root/hips", from the root that it hangs below
};

}  // namespace play
