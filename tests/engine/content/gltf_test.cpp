/*
 * Checks the reading of glTF models on two files of the game: that positions and triangles come
 * out in the engine's axes, and that damaged bytes end in an exception with a message and not in a
 * crash.
 */
#include <gtest/gtest.h>

#include "engine/content/folder.h"
#include "engine/content/gltf.h"
#include "engine/core/random.h"

namespace play {
namespace {

AssetSource Model(const std::string& file) { return {file, "", ReadContent(file)}; }

TEST(Gltf, IsConvertedToOurAxes) {
  const Gltf courier(Model("models/figures/courier.glb"));
  const auto positionOf = [&](std::string_view name) {
    for (int node = 0; node < static_cast<int>(courier.nodes.size()); ++node)
      if (courier.nodes[node].name == name) {
        glm::vec3 sum(0);
        // Adds up the positions from the node to its root, whose parent is negative; the parents'
        // rotation and scale don't enter.
        for (int each = node; each >= 0; each = courier.nodes[each].parent) sum += courier.nodes[each].position;
        return sum;
      }
    // Every comparison with NAN is false, so a missing name fails the expectations below.
    return glm::vec3(NAN);
  };
  EXPECT_GT(positionOf("hand.R").x, 1);  // the figure looks along z, so its right hand is at a positive x
  EXPECT_LT(positionOf("hand.L").x, -1);
  EXPECT_GT(positionOf("head").y, 7);

  // A normal points to the side from which the triangle's corners run clockwise.
  int right = 0, wrong = 0;
  for (const Gltf::Mesh& mesh : courier.meshes)
    for (const Gltf::Primitive& primitive : mesh.primitives)
      for (std::size_t i = 0; i < primitive.indices.size(); i += 3) {
        const glm::vec3 a = primitive.positions[primitive.indices[i]],
                        b = primitive.positions[primitive.indices[i + 1]],
                        c = primitive.positions[primitive.indices[i + 2]];
        (glm::dot(glm::cross(b - a, c - a), primitive.normals[primitive.indices[i]]) >= 0 ? right : wrong) += 1;
      }
  // Only the normal at the first corner is compared, so one triangle in fifty or so may disagree.
  EXPECT_GT(right, wrong * 50);
}

TEST(Gltf, NeverTrustsADamagedFile) {
  const AssetSource intact = Model("models/things/coin.glb");
  // The fixed seed gives the same damage in each run.
  Random chance(3);
  int refused = 0;
  for (int round = 0; round < 400; ++round) {
    AssetSource damaged = intact;
    // Odd rounds cut the file short, even ones overwrite four bytes, which may leave it readable.
    if (round % 2) damaged.bytes.resize(chance.Below(static_cast<int>(intact.bytes.size())));
    else
      for (int i = 0; i < 4; ++i)
        damaged.bytes[chance.From(20).Below(3000)] = static_cast<std::byte>(chance.Below(256));
    try {
      const Gltf read(damaged);
    } catch (const std::runtime_error& error) {
      EXPECT_STRNE(error.what(), "");
      ++refused;
    }
  }
  // There are 200 shortened files, so even if all of them are refused, some overwritten ones must
  // be too.
  EXPECT_GT(refused, 200);
}

}  // namespace
}  // namespace play
