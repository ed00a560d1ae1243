/*
 * Checks how things look, partly by pixels and partly by whole scenes meant for the eye. The first
 * tests put single squares or materials before a camera and compare colours. The scene tests lay a
 * street, fill it, take a screenshot and then require that no errors were logged, so they don't
 * judge the picture itself. The last test compiles all shaders that are waiting, with the same
 * demand.
 */
#include <gtest/gtest.h>

#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "engine/draw/light.h"
#include "engine/draw/particles.h"
#include "engine/draw/shader_values.h"
#include "engine/draw/texture.h"
#include "engine/draw/trail.h"
#include "tests/engine/draw/street.h"
#include "tests/engine/draw/test_scene.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Look, ThingsAreShadedByTheLightsRamp) {
  TestScene scene;
  Light& light = scene.camera.object().Add<Light>();
  light.direction = {0, 0, -1};
  light.ramp = {glm::vec4(0.25f), glm::vec4(0.5f), glm::vec4(0.75f), glm::vec4(1)};
  light.crease = {1, 0, 0, 1};
  // The fog begins far behind the square at 10, so it doesn't change the colours.
  light.fog = {500, 600};
  struct Case {
    glm::vec3 normal;
    std::uint8_t red, alpha;  // `red`: 0 in a crease. `alpha`: how strongly light and shade change the texture
    glm::ivec3 color;
  };
  // A normal along the light's direction gets the ramp's last entry, 1, and the opposite one gets
  // the first, 0.25: 200, 100, 50 become 50, 25, 12. In the crease, the texture is multiplied by
  // the crease colour, which leaves only red. With alpha 0 neither has an effect, so the texture's
  // own colour remains.
  for (const Case& each : {Case{{0, 0, -1}, 255, 255, {200, 100, 50}}, Case{{0, 0, 1}, 255, 255, {50, 25, 12}},
                           Case{{0, 0, -1}, 0, 255, {200, 0, 0}}, Case{{0, 0, 1}, 0, 0, {200, 100, 50}}}) {
    const Asset<Texture> texture = Texture::Make(1, 1);
    texture->pixels()[0] = {200, 100, 50, each.alpha};
    texture->Apply();
    const Asset<Material> material = ColorMaterial(white);
    material->SetTexture(ShaderValueId("_MainTex"), texture);
    const Asset<Mesh> square = Square();
    for (Vertex& vertex : square->vertices) {
      vertex.normal = Vertex::PackNormal(each.normal);
      vertex.color = glm::u8vec4(each.red, 0, 0, 255);
    }
    square->Apply();
    MeshRenderer& thing = scene.Put({0, 0, 10}, material);
    thing.SetMesh(square);
    const glm::ivec3 color = TestScene::At(window->Capture(), {100, 100});
    EXPECT_LE(glm::length(glm::vec3(color - each.color)), 2) << color.r << " " << color.g << " " << color.b;
    // The next case puts its square in the same place, so this one has to go first.
    Destroy(&thing.object());
  }
}

TEST(Look, WhatSpansTheStreetIsGoneNearTheCamera) {
  TestScene scene;
  // The empty scene gives the colour to expect once the thing is gone.
  const glm::ivec3 behind = TestScene::At(window->Capture(), {100, 100});
  MeshRenderer& thing = scene.Put({0, 0, 70}, Load<Material>("materials/overhead"));
  thing.object().SetLocalScale(20);
  EXPECT_NE(TestScene::At(window->Capture(), {100, 100}), behind);
  thing.object().SetPosition({0, 0, 40});
  EXPECT_EQ(TestScene::At(window->Capture(), {100, 100}), behind);
}

// The next tests draw whole scenes from the game's content. To judge how they look, run the tests with
// PICTURES=FOLDER, which saves the pictures there.

TEST(Look, TheRun) {
  // Declared before the street and so destroyed after it, since the street's objects need the
  // stage. The other scenes keep the same order.
  Stage stage;
  OpenScreen();
  Street street;
  street.FillForARun();
  Screenshot("run");
  // Asked after the screenshot, so that errors logged while drawing count too.
  EXPECT_EQ(stage.Errors(), 0);
}

TEST(Look, TheMine) {
  Stage stage;
  OpenScreen();
  Street street("mine");
  street.Lay();
  for (const float ahead : {74.0f, 98.0f}) street.Put("things/cart", 20, ahead);
  street.Put("things/gate", 0, 92);
  street.Put("things/hurdle", -20, 70);
  street.Put("things/key", 20, 34, 0, -10);
  street.Coins(-20, 30, 8, 17);
  street.Coins(0, 30, 5);
  Pose(street.Put("figures/baker", 0, 0, 0.3f), "run", "run", 0.12f);
  street.Horizon();
  Screenshot("mine");
  EXPECT_EQ(stage.Errors(), 0);
}

TEST(Look, TheWater) {
  Stage stage;
  OpenScreen();
  Street street("water");
  street.Lay();
  street.Put("things/blocker", -20, 84);
  street.Put("things/flower_bed", 0, 80);
  street.Put("things/gate", 20, 110);
  street.Put("things/crocodile", -33.5f, 40, -1.5f, 6);
  street.Coins(0, 40, 8, 17);
  street.Coins(20, 4, 9);
  Pose(street.Put("figures/diver", 0, 0, 0.3f), "run", "run", 0.12f);
  street.Horizon();
  Screenshot("water");
  EXPECT_EQ(stage.Errors(), 0);
}

TEST(Look, TheMenu) {
  Stage stage;
  OpenScreen();
  Street street;
  // The camera below stands at 37 and looks back towards 0, so most of the street has to lie on
  // the negative side.
  street.Lay(-620, 60);
  street.root.Get<Light>()->direction = {0.52f, 0.61f, 0.60f};
  street.Put("stage/turntable", 0, 0, 0.4f);
  Pose(street.Put("figures/courier", 0, 0, 2.75f, -8), "menu", "hello", 0.4f);
  street.Put("things/train", 20, -96, 0, 180);
  street.Put("stage/pigeon", 5.4f, 4.2f, 2.4f, 220);
  street.Horizon();
  // The first three numbers repeat the direction given to the light above. Change both together,
  // or the shader value and the light disagree.
  globalShaderValues->SetVector(ShaderValueId("_LightDir"), {0.52f, 0.61f, 0.60f, 2.85f});
  street.LookFrom({0, 13, 37}, {0, 9.6f, 0}, 50);
  Screenshot("menu");
  EXPECT_EQ(stage.Errors(), 0);
}

TEST(Look, ParticlesAndTrails) {
  Stage stage;
  OpenScreen();
  Street street;
  street.Lay(-80, 200);
  const Asset<Texture> disc = Texture::Make(64, 64);
  for (int y = 0; y < 64; ++y)
    for (int x = 0; x < 64; ++x) {
      // The middle of 64 pixels lies at 31.5, between the two central ones. The result is near 0
      // there and reaches 1 shortly before the corners.
      const float radius = glm::length(glm::vec2(x - 31.5f, y - 31.5f)) / 32;
      // The edges of smoothstep are given in falling order, so the disc is opaque up to a radius
      // of 0.2 and fades to nothing at 1. At 0.6 the alpha is about 127.
      disc->pixels()[y * 64 + x] = {255, 255, 255,
                                    static_cast<std::uint8_t>(255 * glm::smoothstep(1.0f, 0.2f, radius))};
    }
  disc->Apply();
  // All these materials share the disc and differ only in `_Added`: 0 for the smoke and the trail,
  // 1 for the sparks.
  const auto material = [&](float added) {
    auto made = std::make_shared<Material>("Particle");
    made->SetTexture(ShaderValueId("_MainTex"), disc);
    made->SetNumber(ShaderValueId("_Added"), added);
    return Asset<Material>(made);
  };
  const auto add = [&](const glm::vec3& position, auto set) {
    Object& object = MakeObject("effect", &street.root);
    object.SetLocalPosition(position);
    object.SetLocalAngles({-90, 0, 0});
    object.Add<Particles>(set);
  };
  add({-20, 1, 30}, [&](Particles& smoke) {
    smoke.materials = {material(0)};
    // Sizes at birth lie between 3 and 5, and the curve multiplies them over the life: a particle
    // of 4 grows from 2 to 4.
    smoke.size = {3, 5, {{0, 0.5f}, {1, 1}}};
    smoke.lifetime = {1, 2, {}};
    smoke.speed = {8, 14, {}};
    // Alpha falls to 0 at the end of the life, so the smoke fades instead of vanishing suddenly.
    smoke.color.life.keys = {{0, {1, 0.95f, 0.8f, 0.8f}}, {1, {1, 0.95f, 0.8f, 0}}};
    smoke.rate = 30;
  });
  add({0, 1, 30}, [&](Particles& sparks) {
    sparks.materials = {material(1)};
    sparks.look = ParticleLook::Stretched;
    sparks.size = {0.5f, 1, {}};
    sparks.speed = {30, 40, {}};
    sparks.gravity = 60;
    sparks.stretch = 0.08f;
    // With equal ends, the range leaves only one colour for all sparks.
    sparks.color.low = sparks.color.high = {1, 0.7f, 0.2f, 1};
    sparks.rate = 80;
  });
  add({20, 1, 30}, [&](Particles& coins) {
    coins.look = ParticleLook::Mesh;
    coins.mesh = Load<Mesh>("models/things/coin#coin");
    coins.materials = {Load<Material>("materials/solid")};
    coins.speed = {20, 30, {}};
    coins.gravity = 30;
    coins.size = {0.5f, 0.7f, {}};
    coins.spin = {200, 400, {}};
    coins.rate = 12;
  });
  Object& comet = MakeObject("comet", &street.root);
  comet.SetLocalPosition({-30, 8, 10});
  comet.Add<Trail>([&](Trail& trail) {
    trail.materials = {material(0)};
    trail.time = 0.8f;
    trail.width = {{0, 4}, {1, 0}};
    trail.colors.keys = {{0, {0.95f, 0.2f, 0.65f, 1}}, {1, {0.95f, 0.2f, 0.65f, 0}}};
  });
  // Two seconds in steps of a sixtieth. The comet has to move between the frames to leave a trail;
  // it goes from -30 to nearly 30 while it swings up and down. The time also matches the longest
  // life of the smoke.
  for (int i = 0; i < 120; ++i) {
    const float time = static_cast<float>(i) / 60;
    comet.SetLocalPosition({-30 + 30 * time, 8 + 6 * std::sin(time * 6), 10});
    stage.Frames();
  }
  Screenshot("particles");
  EXPECT_EQ(stage.Errors(), 0);
}

TEST(Look, EveryShaderCompiles) {
  TestScene scene;
  graphics->BeginFrame();
  // Each call handles one program and returns false when none is left, so the loop needs no body.
  while (graphics->shaderPrograms().CompileNext()) {
  }
  EXPECT_EQ(scene.stage.Errors(), 0);
}

}  // namespace
}  // namespace play
