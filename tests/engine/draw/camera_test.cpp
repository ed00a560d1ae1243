#include <gtest/gtest.h>

#include "engine/core/maths.h"
#include "tests/engine/draw/drawn.h"

namespace play {
namespace {

TEST(Camera, FindsPlacesOnTheScreenAndBack) {
  Drawn drawn(300, 400);
  commonValues->SetVector(ShaderValue("_Distort"), {5, -8, 20, 0});
  struct View {
    glm::vec3 place, angles;
    float orthographicHeight;
    glm::vec4 viewport;
  };
  for (const View& view :
       {View{{0, 0, 0}, {0, 0, 0}, 0, {0, 0, 1, 1}}, View{{3, 36, 110'000}, {17, 0, 0}, 0, {0, 0, 1, 1}},
        View{{1, 2, 3}, {10, 200, 30}, 0, {0.25f, 0.5f, 0.5f, 0.5f}},
        View{{1, 2, 3}, {-20, 90, 0}, 60, {-0.5f, 0, 1, 1}}}) {
    drawn.camera.object().SetPosition(view.place);
    drawn.camera.object().SetAngles(view.angles);
    drawn.camera.orthographicHeight = view.orthographicHeight;
    drawn.camera.viewport = view.viewport;
    for (const glm::vec3& seen : {glm::vec3(0, 0, 10), glm::vec3(4, -3, 40), glm::vec3(-30, 20, 90)}) {
      const glm::vec3 place = view.place + drawn.camera.object().rotation() * seen;
      const glm::vec3 pixel = drawn.camera.ToScreen(place);
      EXPECT_LT(glm::distance(drawn.camera.ToWorld(glm::vec2(pixel), pixel.z), place), 0.05f);
      const Ray ray = drawn.camera.RayThrough(glm::vec2(pixel));
      if (seen.z < 20)
        EXPECT_LT(glm::length(glm::cross(ray.direction, place - ray.from)), 0.05f);  // the world isn't bent there yet
    }
  }
}

TEST(Camera, DrawsWhereToScreenSays) {
  Drawn drawn;
  commonValues->SetVector(ShaderValue("_Distort"), {20, -30, 10, 0});
  drawn.camera.object().SetAngles({10, 0, 0});
  for (const glm::vec3& place : {glm::vec3(0, 0, 8), glm::vec3(3, 2, 60), glm::vec3(-20, 10, 110)}) {
    MeshRenderer& mark = drawn.Put(place, Paint(red), glm::vec3(place.z / 40));
    const glm::vec2 pixel(drawn.camera.ToScreen(place));
    EXPECT_EQ(Drawn::At(window->Shoot(), pixel), redPixel) << place.z;
    Destroy(&mark.object());
  }
}

TEST(Camera, CutsOffWhatReachesBeyondTheScreen) {
  Drawn drawn;
  drawn.Put({0, 0, 10}, Paint(red));
  drawn.camera.viewport = {-0.5f, 0, 1, 1};  // its middle is at the left edge of the screen
  const Snapshot picture = window->Shoot();
  EXPECT_EQ(Drawn::At(picture, {2, 100}), redPixel);
  EXPECT_EQ(Drawn::At(picture, {100, 100}), blackPixel);
}

TEST(Camera, SeesItsLayersUpToTheirDistances) {
  Drawn drawn;
  MeshRenderer& thing = drawn.Put({0, 0, 50}, Paint(red), glm::vec3(10));
  const auto seen = [&] { return Drawn::At(window->Shoot(), {100, 100}) == redPixel; };
  thing.object().layer = 1;
  EXPECT_TRUE(seen());
  drawn.camera.layerDistances[1] = 40;
  EXPECT_FALSE(seen());
  drawn.camera.layerDistances[1] = 60;
  EXPECT_TRUE(seen());
  drawn.camera.layers = 1;
  EXPECT_FALSE(seen());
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
