/*
 * Checks how long the graphics code holds on to meshes and to their space.
 */
#include "engine/draw/graphics.h"

#include <gtest/gtest.h>

#include <memory>

#include "engine/draw/mesh.h"
#include "tests/engine/draw/test_scene.h"

namespace play {
namespace {

TEST(Graphics, AMeshThatWasNeverDrawnIsForgotten) {
  const auto witness = std::make_shared<int>();  // the mesh holds a copy of this until it is destroyed
  Graphics::UploadSoon(std::shared_ptr<const Mesh>(new Mesh, [witness](const Mesh* mesh) { delete mesh; }));
  Graphics::UploadSoon(std::make_shared<const Mesh>());
  // Only the local pointer is left, so the waiting list didn't keep the mesh alive.
  EXPECT_EQ(witness.use_count(), 1);
}

TEST(Graphics, TheSpaceOfAMeshRestsWhileTheGpuMayStillDrawIt) {
  const TestScene scene;
  graphics->BeginFrame();
  // The square is gone after this statement, yet its space is only given out again five frames
  // later.
  const auto uploadAndDrop = [] { return graphics->meshes().Upload(*Square()).firstVertex; };
  const int first = uploadAndDrop();
  for (int frames = 0; frames < 4; ++frames) {
    graphics->BeginFrame();
    EXPECT_NE(uploadAndDrop(), first);
  }
  graphics->BeginFrame();
  EXPECT_EQ(uploadAndDrop(), first);
}

}  // namespace
}  // namespace play
