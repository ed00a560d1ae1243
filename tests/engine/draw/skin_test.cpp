/*
 * Draws two red squares, each tied to one bone, and reads pixels back to see whether they went
 * where the bones went. Strip names its bones "left" and "right", Skeleton makes objects with the
 * same names, and Bind joins the two by looking up those names below a root. The tests then move,
 * swap or destroy bones and take a fresh picture for each place they look at.
 */
#include <gtest/gtest.h>

#include "engine/draw/skin_renderer.h"
#include "tests/engine/draw/test_scene.h"

namespace play {
namespace {

/// A strip of two squares. Each square follows the bone in its middle.
Asset<Mesh> Strip() {
  const Asset<Mesh> square = Square();
  auto mesh = std::make_shared<Mesh>();
  for (const int bone : {0, 1}) {
    const float middle = bone == 0 ? -2.0f : 2.0f;
    for (const Vertex& vertex : square->vertices) {
      mesh->vertices.push_back(vertex);
      mesh->vertices.back().position.x += middle;
      mesh->boneWeights.push_back({{bone, 0, 0, 0}, {255, 0, 0, 0}});
    }
    for (const int index : {0, 1, 2, 0, 2, 3}) mesh->indices.push_back(static_cast<std::uint16_t>(bone * 4 + index));
    glm::mat4 inverseBindMatrix(1);
    // Takes back the shift that the vertices got above, so that they are relative to their bone.
    // The right square's corner at x = 3 becomes 1, and a bone at x = 2 brings it to 3 again.
    inverseBindMatrix[3].x = -middle;
    mesh->bones.push_back({bone == 0 ? "left" : "right", inverseBindMatrix, {}});
  }
  mesh->rootBone = "root";
  mesh->Apply();
  return mesh;
}

Object& Skeleton(const std::string& name, const glm::vec3& position) {
  Object& root = MakeObject(name);
  root.SetPosition(position);
  MakeObject("left", &root).SetLocalPosition({-2, 0, 0});
  MakeObject("right", &root).SetLocalPosition({2, 0, 0});
  return root;
}

struct Skin : testing::Test {
  TestScene scene;
  Object& skeleton = Skeleton("root", {0, 0, 10});
  SkinRenderer& skin = MakeObject("skin").Add<SkinRenderer>([](SkinRenderer& made) {
    made.SetMesh(Strip());
    made.materials = {ColorMaterial(red)};
  });
  void Bind(Object& root) {
    std::vector<Object*> bones;
    for (const std::string& name : skin.boneNames()) bones.push_back(root.FindBelow(name));
    skin.SetRootBone(&root);
    skin.SetBones(bones);
  }
  bool IsVisibleAt(const glm::vec3& position) {
    return TestScene::At(window->Capture(), glm::vec2(scene.camera.ToScreen(position))) == redPixel;
  }
};

TEST_F(Skin, FollowsItsBonesAtOnce) {
  Bind(skeleton);
  EXPECT_TRUE(IsVisibleAt({-2, 0, 10}));
  EXPECT_TRUE(IsVisibleAt({2, 0, 10}));
  skeleton.Child("right")->SetLocalPosition({2, 3, 0});
  EXPECT_FALSE(IsVisibleAt({2, 0, 10}));
  EXPECT_TRUE(IsVisibleAt({2, 3, 10}));
  // The bounds span both squares: the raised one reaches 3 + 1 = 4, the other still begins at 0 -
  // 1 = -1.
  EXPECT_NEAR(skin.Bounds().high().y, 4, 0.01f);
  EXPECT_NEAR(skin.Bounds().low().y, -1, 0.01f);
}

TEST_F(Skin, MovesToAnotherSkeleton) {
  Bind(skeleton);
  Bind(Skeleton("other", {0, 4, 12}));
  EXPECT_TRUE(IsVisibleAt({2, 4, 12}));
  EXPECT_FALSE(IsVisibleAt({2, 0, 10}));
}

TEST_F(Skin, WhatMissesItsBoneStaysWithTheRoot) {
  Bind(skeleton);
  Destroy(skeleton.Child("right"));
  skeleton.SetPosition({0, 3, 10});
  EXPECT_TRUE(IsVisibleAt({-2, 3, 10}));
  EXPECT_TRUE(IsVisibleAt({0, 3, 10}));  // the right square now follows the root
  EXPECT_FALSE(IsVisibleAt({2, 3, 10}));
}

}  // namespace
}  // namespace play
