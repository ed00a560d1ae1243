#include "engine/draw/graphics.h"

#include <gtest/gtest.h>

#include <memory>

#include "engine/draw/mesh.h"

namespace play {
namespace {

TEST(Graphics, AMeshThatWasNeverDrawnIsForgotten) {
  const auto witness = std::make_shared<int>();  // its copy lives as long as anything points to the mesh
  Graphics::SendSoon(std::shared_ptr<const Mesh>(new Mesh, [witness](const Mesh* mesh) { delete mesh; }));
  Graphics::SendSoon(std::make_shared<const Mesh>());
  EXPECT_EQ(witness.use_count(), 1);
}

}  // namespace
}  // namespace play
