#include "engine/draw/graphics.h"

#include <gtest/gtest.h>

#include <memory>

#include "engine/draw/mesh.h"

namespace play {
namespace {

TEST(Graphics, AMeshThatWasNeverDrawnIsForgotten) {
  const auto witness = std::make_shared<int>();  // the mesh holds a copy of this until it is destroyed
  Graphics::UploadSoon(std::shared_ptr<const Mesh>(new Mesh, [witness](const Mesh* mesh) { delete mesh; }));
  Graphics::UploadSoon(std::make_shared<const Mesh>());
  EXPECT_EQ(witness.use_count(), 1);
}

}  // namespace
}  // namespace play
