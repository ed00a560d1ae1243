/*
 * Checks that the camera's conversions between world and screen agree with each other and with
 * what is really drawn. Positions go to pixels and back under several views, and marks put into a
 * scene must appear at the computed pixel. The other tests cover clipping at the screen's edge,
 * the choice by layer and distance, and which camera counts as the main one.
 */
#include <gtest/gtest.h>

#include "engine/core/maths.h"
#include "tests/engine/draw/test_scene.h"

namespace play {
namespace {

TEST(Camera, ConvertsPositionsToTheScreenAndBack) {
  TestScene scene(300, 400);
  globalShaderValues->SetVector(ShaderValueId("_Distort"), {5, -8, 20, 0});
  struct View {
    glm::vec3 position, angles;
    float orthographicHeight;
    glm::vec4 viewport;
  };
  // The views include one at 110'000, where neighbouring floats are about 0.008 apart, and one
  // that is orthographic and reaches beyond the left edge.
  for (const View& view :
       {View{{0, 0, 0}, {0, 0, 0}, 0, {0, 0, 1, 1}}, View{{3, 36, 110'000}, {17, 0, 0}, 0, {0, 0, 1, 1}},
        View{{1, 2, 3}, {10, 200, 30}, 0, {0.25f, 0.5f, 0.5f, 0.5f}},
        View{{1, 2, 3}, {-20, 90, 0}, 60, {-0.5f, 0, 1, 1}}}) {
    scene.camera.object().SetPosition(view.position);
    scene.camera.object().SetAngles(view.angles);
    scene.camera.orthographicHeight = view.orthographicHeight;
    scene.camera.viewport = view.viewport;
    for (const glm::vec3& relative : {glm::vec3(0, 0, 10), glm::vec3(4, -3, 40), glm::vec3(-30, 20, 90)}) {
      const glm::vec3 position = view.position + scene.camera.object().rotation() * relative;
      const glm::vec3 pixel = scene.camera.ToScreen(position);
      // The third number of ToScreen's result has to be passed on, as a pixel alone only
      // determines a ray.
      EXPECT_LT(glm::distance(scene.camera.ToWorld(glm::vec2(pixel), pixel.z), position), 0.05f);
      const Ray ray = scene.camera.RayThrough(glm::vec2(pixel));
      if (relative.z < 20)
        EXPECT_LT(glm::length(glm::cross(ray.direction, position - ray.origin)),
                  0.05f);  // the world isn't bent there yet
    }
  }
}

TEST(Camera, DrawsWhereToScreenSays) {
  TestScene scene;
  globalShaderValues->SetVector(ShaderValueId("_Distort"), {20, -30, 10, 0});
  scene.camera.object().SetAngles({10, 0, 0});
  for (const glm::vec3& position : {glm::vec3(0, 0, 8), glm::vec3(3, 2, 60), glm::vec3(-20, 10, 110)}) {
    // The size grows with the distance (0.2 at 8, 2.75 at 110), so the mark looks equally small
    // everywhere and a wrong pixel misses it.
    MeshRenderer& mark = scene.Put(position, ColorMaterial(red), glm::vec3(position.z / 40));
    const glm::vec2 pixel(scene.camera.ToScreen(position));
    EXPECT_EQ(TestScene::At(window->Capture(), pixel), redPixel) << position.z;
    Destroy(&mark.object());
  }
}

TEST(Camera, ClipsWhatReachesBeyondTheScreen) {
  TestScene scene;
  scene.Put({0, 0, 10}, ColorMaterial(red));
  scene.camera.viewport = {-0.5f, 0, 1, 1};  // its middle is at the left edge of the screen
  const Image picture = window->Capture();
  EXPECT_EQ(TestScene::At(picture, {2, 100}), redPixel);
  // Without the shifted viewport, the square would be here.
  EXPECT_EQ(TestScene::At(picture, {100, 100}), blackPixel);
}

TEST(Camera, SeesItsLayersUpToTheirDistances) {
  TestScene scene;
  MeshRenderer& thing = scene.Put({0, 0, 50}, ColorMaterial(red), glm::vec3(10));
  const auto isVisible = [&] { return TestScene::At(window->Capture(), {100, 100}) == redPixel; };
  thing.object().layer = 1;
  EXPECT_TRUE(isVisible());
  scene.camera.layerDistances[1] = 40;
  EXPECT_FALSE(isVisible());
  scene.camera.layerDistances[1] = 60;
  EXPECT_TRUE(isVisible());
  // A mask with one bit for each layer: 1 leaves only layer 0, and the thing is on layer 1.
  scene.camera.layers = 1;
  EXPECT_FALSE(isVisible());
}

TEST(Camera, TheMainOneIsTaggedAndOn) {
  Stage stage;
  EXPECT_EQ(Camera::Main(), nullptr);
  MakeObject("other").Add<Camera>();
  Camera& camera = MakeObject("main").Add<Camera>();
  EXPECT_EQ(Camera::Main(), nullptr);
  camera.object().tag = "MainCamera";
  EXPECT_EQ(Camera::Main(), &camera);
  camera.SetEnabled(false);
  EXPECT_EQ(Camera::Main(), nullptr);
}

}  // namespace
}  // namespace play
