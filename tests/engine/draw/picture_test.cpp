/*
 * Draws small scenes offscreen and checks pixels, or the numbers of draw calls, triangles and
 * uploaded bytes. A test usually puts coloured squares before the camera, captures the window and
 * compares single pixels with colours worked out by hand. Each capture draws anew, so scenes can
 * be changed between two of them, and the statistics are read right after a capture. The last
 * tests draw through a second camera over the world, as widgets do.
 */
#include <gtest/gtest.h>

#include "engine/core/maths.h"
#include "engine/draw/graphics.h"
#include "engine/draw/light.h"
#include "engine/draw/quads.h"
#include "engine/draw/render_system.h"
#include "engine/draw/texture.h"
#include "tests/engine/draw/street.h"
#include "tests/engine/draw/test_scene.h"

namespace play {
namespace {

/// The average difference between the colour values of two pictures, which go from 0 to 255.
double Difference(const Image& one, const Image& other) {
  // Both pictures must have the same size, because the index runs over the first one's values.
  // Alpha is included in the average.
  double sum = 0;
  for (std::size_t i = 0; i < one.pixels.size(); ++i) sum += std::abs(one.pixels[i] - other.pixels[i]);
  return sum / static_cast<double>(one.pixels.size());
}

// Each picture gets a stage of its own, so nothing carries over from the one before.
Image StreetAt(float z) {
  Stage stage;
  window->OpenOffscreen({360, 640});
  Street street("start", z);
  street.Lay(-40, 200);
  Pose(street.Put("figures/courier", 0, 0, 0.3f), "run", "run", 0.12f);
  return window->Capture();
}

// At 110'000, floats are about 0.008 apart, so careless rounding of positions would show as a
// difference.
TEST(Picture, IsTheSameFarAlongTheTrack) { EXPECT_LT(Difference(StreetAt(0), StreetAt(110'000)), 0.2); }

TEST(Picture, IsTheSameInANewContext) {
  TestScene scene;
  scene.Put({-1, 0, 8}, ColorMaterial(red));
  const Asset<Texture> texture = Texture::Make(1, 1);
  texture->pixels()[0] = {0, 0, 255, 255};
  texture->Apply();
  const Asset<Material> pictured = ColorMaterial(white, "Plain");
  pictured->SetTexture(ShaderValueId("_MainTex"), texture);
  scene.Put({1.5f, 0, 8}, pictured);
  scene.Put({0, 3, 8}, Load<Material>("materials/solid"));  // with a texture from a file
  const Image before = window->Capture();
  EXPECT_EQ(TestScene::At(before, {130, 100}), bluePixel);
  // Opening again replaces the context while the scene stays, so meshes, textures and shaders all
  // have to reach the new one.
  window->OpenOffscreen({200, 200});
  EXPECT_EQ(window->Capture().pixels, before.pixels);
}

TEST(Picture, ShowsMirroredThingsAndNoBacks) {
  TestScene scene;
  // The negative scale reverses the order in which the corners appear, which must not be taken for
  // a back. The green square is really turned around, so it isn't drawn.
  scene.Put({-2, 0, 10}, ColorMaterial(red), {-1, 1, 1});
  scene.Put({2, 0, 10}, ColorMaterial(green)).object().SetAngles({0, 180, 0});
  const Image picture = window->Capture();
  EXPECT_EQ(TestScene::At(picture, glm::vec2(scene.camera.ToScreen({-2, 0, 10}))), redPixel);
  EXPECT_EQ(TestScene::At(picture, glm::vec2(scene.camera.ToScreen({2, 0, 10}))), blackPixel);
}

TEST(Picture, BlendsFromFarToNear) {
  TestScene scene;
  // The nearer square is added first, so drawing in the order of creation would give another
  // colour. From far to near, green 255 becomes 128 red and 128 green, and then 64, 64 and 128
  // blue.
  scene.Put({0, 0, 10}, ColorMaterial({0, 0, 1, 0.5f}, "Plain"));
  scene.Put({0, 0, 20}, ColorMaterial({1, 0, 0, 0.5f}, "Plain"), glm::vec3(3));
  scene.Put({0, 0, 30}, ColorMaterial(green), glm::vec3(5));
  const glm::ivec3 color = TestScene::At(window->Capture(), {100, 100});
  EXPECT_NEAR(color.r, 64, 2);
  EXPECT_NEAR(color.g, 64, 2);
  EXPECT_NEAR(color.b, 128, 2);
}

TEST(Picture, DifferentColoursOfOneMeshNeedOnlyOneDrawCall) {
  TestScene scene;
  const Asset<Mesh> mesh = Square();
  const Asset<Material> shared = ColorMaterial(red);
  for (int i = 0; i < 20; ++i) {
    MeshRenderer& renderer = scene.Put({i - 10, 0, 30}, shared);
    renderer.SetMesh(mesh);
    // Each renderer gets its own copy here, so there are 20 materials that differ at most in their
    // colour.
    renderer.OwnMaterials()[0]->SetColor(ShaderValueId("_MainColor"), i < 10 ? red : green);
  }
  const Image picture = window->Capture();
  EXPECT_EQ(graphics->stats.drawCalls, 1);
  EXPECT_EQ(TestScene::At(picture, {80, 100}), redPixel);
  EXPECT_EQ(TestScene::At(picture, {120, 100}), greenPixel);
}

TEST(Picture, FarMeshesAreDrawnWithTheirLod) {
  TestScene scene;
  MeshRenderer& train = scene.Put({0, 0, 200}, Load<Material>("materials/solid"));
  train.SetMesh(Load<Mesh>("models/things/train#train"));
  const auto triangles = [&] {
    window->Capture();
    return graphics->stats.triangles;
  };
  const int full = triangles();
  // At this distance the mesh is still drawn in full; the simpler one is expected at 330.
  EXPECT_EQ(full, train.mesh()->triangleCount());
  train.object().SetPosition({0, 0, 330});
  EXPECT_LT(triangles(), full * 3 / 4);
  // Guards against a train that isn't drawn at all, which would pass the check above.
  EXPECT_GT(triangles(), 100);
}

TEST(Picture, FlattenedShadowsDarkenOnce) {
  TestScene scene;
  scene.camera.object().SetPosition({0, 20, 0});
  scene.camera.object().SetAngles({60, 0, 0});
  globalShaderValues->SetVector(ShaderValueId("_LightDir"), {1, 1, 0, 0});
  globalShaderValues->SetColor(ShaderValueId("_ShadowColor"), {0, 0, 0, 0.5f});
  Object& ground = scene.Put({0, 0, 10}, ColorMaterial(white), glm::vec3(30)).object();
  ground.SetAngles({90, 0, 0});
  // Three figures so close together that their shadows overlap. One shadow of half strength leaves
  // 128 of 255, while three on top of each other would leave about 32.
  for (const float z : {10.0f, 10.2f, 10.4f})
    scene.Put({0, 5, z}, ColorMaterial(white, "Figure")).object().SetAngles({90, 0, 0});
  // The light falls at 45 degrees along x, so a figure at a height of 5 has its shadow shifted by
  // 5 to the left.
  const glm::vec2 under(scene.camera.ToScreen({-5, 0, 10}));
  EXPECT_NEAR(TestScene::At(window->Capture(), under).r, 128, 2);
  Object& board = scene.Put({-5, 0.3f, 10}, ColorMaterial(white, "Figure")).object();
  board.SetAngles({90, 0, 0});
  EXPECT_EQ(TestScene::At(window->Capture(), under).r, 255) << "a shadow doesn't fall on the figure that casts it";
  Destroy(&board);
  ground.SetPosition({0, -20, 10});
  // Larger, so that the lowered ground still fills the pixel.
  ground.SetLocalScale(100);
  EXPECT_EQ(TestScene::At(window->Capture(), under).r, 255) << "next to a roof, a shadow doesn't hang in the air";
  ground.SetPosition({0, 0, 10});
  // Without a direction of the light there are no shadows.
  globalShaderValues->SetVector(ShaderValueId("_LightDir"), glm::vec4(0));
  EXPECT_EQ(TestScene::At(window->Capture(), under).r, 255);
}

TEST(Picture, FogTakesTheColourOfTheSkyBehind) {
  TestScene scene;
  scene.camera.clear = Clear::Sky;
  // Fog is complete from 100 on, so the wall at 150 has the sky's colour. At 9, before the fog
  // starts, it is plain green.
  scene.camera.object().Add<Light>().fog = {10, 100};
  globalShaderValues->SetColor(ShaderValueId("_SkyGradientBottomColor"), {1, 0.5f, 0, 0});
  globalShaderValues->SetColor(ShaderValueId("_SkyGradientTopColor"), {0, 0, 1, 0});
  MeshRenderer& wall = scene.Put({0, 0, 150}, ColorMaterial(green), glm::vec3(20, 200, 1));
  const Image picture = window->Capture();
  for (const float y : {40.0f, 110.0f, 125.0f, 190.0f}) {
    // Compares a pixel on the wall with one beside it at the same height, since the sky's colour
    // changes with the height.
    const glm::ivec3 difference = TestScene::At(picture, {100, y}) - TestScene::At(picture, {10, y});
    EXPECT_LE(glm::length(glm::vec3(difference)), 3) << y;
  }
  wall.object().SetPosition({0, 0, 9});
  wall.object().SetLocalScale(1);
  EXPECT_EQ(TestScene::At(window->Capture(), {100, 110}), greenPixel);
}

TEST(Picture, UploadsLoadedDataInSlicesButDrawnDataAtOnce) {
  TestScene scene;
  window->Capture();
  // With four bytes for each pixel, these hold 2 MB and 1 MB.
  const auto loaded = std::make_shared<Texture>(1024, 512), drawn = std::make_shared<Texture>(512, 512);
  std::fill(drawn->pixels().begin(), drawn->pixels().end(), Texture::Pixel(0, 0, 255, 255));
  for (const auto& each : {drawn, loaded}) Graphics::UploadSoon(each);
  // Four frames of at most 160 KB make up 640 KB, so the smaller texture can't be complete yet
  // when it is first drawn below. That frame has to upload the rest at once.
  for (int i = 0; i < 4; ++i) {
    window->Capture();
    EXPECT_LE(graphics->stats.bytes, 160u << 10);
  }
  const Asset<Material> material = ColorMaterial(white, "Plain");
  material->SetTexture(ShaderValueId("_MainTex"), drawn);
  scene.Put({0, 0, 8}, material);
  EXPECT_EQ(TestScene::At(window->Capture(), {100, 100}), bluePixel);
  // The 2 MB of the other texture need at least 13 frames at 160 KB each.
  for (int i = 0; i < 20; ++i) window->Capture();
  EXPECT_LE(graphics->stats.bytes, 8u << 10);  // everything has been uploaded
}

TEST(Picture, LargerSlicesAreUploadedWhileTheWorldIsHidden) {
  TestScene scene;
  window->Capture();
  const auto page = std::make_shared<Texture>(1024, 512);
  Graphics::UploadSoon(page);
  renderSystem->worldHidden = true;
  window->Capture();
  // More than six times the limit for a frame that shows the world.
  EXPECT_GE(graphics->stats.bytes, 1u << 20);
}

// ---- for widgets

/// Draws over the world, as widgets do.
struct Overlay {
  // The higher order makes this camera draw after the scene's. The function is kept and called in
  // each capture, so whatever it refers to must live until the last one.
  explicit Overlay(std::function<void()> draw) {
    Camera& camera = MakeObject("overlay").Add<Camera>();
    camera.order = 10;
    camera.drawOverride = std::move(draw);
  }
};

TEST(Picture, QuadsAreClippedWithSoftEdges) {
  TestScene scene;
  const Asset<Material> plain = ColorMaterial(white, "Plain");
  const std::vector<QuadVertex> quad{{{0, 0}, {0, 0}, {255, 0, 0, 255}},
                                     {{0, 200}, {0, 0}, {255, 0, 0, 255}},
                                     {{200, 200}, {0, 0}, {255, 0, 0, 255}},
                                     {{200, 0}, {0, 0}, {255, 0, 0, 255}}};
  // The clip has soft edges of 20 pixels at the sides and hard ones at the top and bottom. At x =
  // 60, halfway through the soft edge from 50 to 70, red is about 128.
  Overlay overlay([&] { DrawQuads(quad, *plain, {{50, 20}, {150, 180}, {20, 0}}); });
  const Image picture = window->Capture();
  EXPECT_EQ(TestScene::At(picture, {100, 100}), redPixel);
  EXPECT_EQ(TestScene::At(picture, {100, 21}), redPixel);
  EXPECT_EQ(TestScene::At(picture, {100, 18}), blackPixel);
  EXPECT_EQ(TestScene::At(picture, {48, 100}), blackPixel);
  EXPECT_NEAR(TestScene::At(picture, {60, 100}).r, 128, 10);
}

TEST(Picture, ModelsStandInFrontAndAreClipped) {
  TestScene scene;
  globalShaderValues->SetVector(ShaderValueId("_Distort"), {0, -500, 0, 0});
  // Nearer than the model and filling the view, so the model can only show if the world's depth
  // doesn't hide it.
  scene.Put({0, 0, 2}, ColorMaterial(blue), glm::vec3(5));
  MeshRenderer& model = scene.Put({0, 0, 40}, ColorMaterial(red), glm::vec3(60));
  model.object().layer = 5;
  // Keeps the model on layer 5 out of the scene's own picture, so red pixels can only come from
  // DrawModels.
  scene.camera.layers = 1;
  Camera& eye = MakeObject("eye").Add<Camera>();
  // Switched off, the camera draws nothing itself and only lends its view to DrawModels.
  eye.SetEnabled(false);
  Renderer* const models[] = {&model};
  Overlay overlay([&] { DrawModels(eye, models, {{0, 0}, {100, 200}, {20, 0}}); });
  const Image picture = window->Capture();
  EXPECT_EQ(TestScene::At(picture, {50, 100}), redPixel);
  // The clip ends at 100 with a soft edge of 20, so 90 is halfway and half of the blue shows
  // through.
  EXPECT_NEAR(TestScene::At(picture, {90, 100}).b, 128, 10) << "the soft edge shows what lies behind";
  EXPECT_EQ(TestScene::At(picture, {150, 100}), bluePixel);
}

}  // namespace
}  // namespace play
