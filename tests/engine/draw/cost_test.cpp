#include <gtest/gtest.h>

#include "engine/core/frame.h"
#include "engine/draw/graphics.h"
#include "tests/engine/draw/street.h"
#include "tests/support/allocations.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// Counts the memory allocations between its two handlers.
struct AllocationCounter : RefTarget {
  void Before() { start = Allocations(); }
  void After() { allocated = Allocations() - start; }
  std::size_t start = 0, allocated = 0;
};

TEST(DrawingCost, AFrameOfTheRunStaysWithinItsBounds) {
  Stage stage;
  OpenScreen();
  AllocationCounter counter;
  frame->draw.Add(&counter, &AllocationCounter::Before);  // the world's drawing is added between the two
  Street street;
  frame->draw.Add(&counter, &AllocationCounter::After);
  street.FillForARun();
  for (int i = 0; i < 20; ++i) window->Capture();  // until all meshes are on the graphics card
  while (graphics->shaderPrograms().CompileNext()) {
  }
  window->Capture();
  const Graphics::Stats& stats = graphics->stats;
  EXPECT_LE(stats.drawCalls, 130);  // the limit for the world and the interface together is 150
  EXPECT_LE(stats.triangles, 150'000);
  EXPECT_LE(stats.shaderChanges, 15);
  EXPECT_LE(stats.bytes, 128u << 10);
  EXPECT_LE(graphics->meshes().bytes(), 24u << 20);
  EXPECT_EQ(counter.allocated, 0u);
}

}  // namespace
}  // namespace play
