/*
 * Loads the street scene, lets it run for 1200 frames in an offscreen window and prints drawing
 * costs after each 30. Then it lists the meshes by name, to show what the triangles are spent on.
 * Only the loading of the scene is asserted; the rest is output to read.
 */
#include <gtest/gtest.h>
#include <dlfcn.h>

#include "engine/content/scenes.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/device/window.h"
#include "engine/draw/graphics.h"
#include "engine/draw/meshrenderer.h"
#include "engine/draw/skinrenderer.h"
#include "game/startup/streetrunner.h"
#include "tests/allocations.h"
#include "tests/stage.h"

namespace play {
namespace {

TEST(Street, Trace) {
  Stage stage;
  window->OpenOffscreen({720, 1280});
  ASSERT_TRUE(LoadSceneNow("Street"));
  for (int i = 0; i < 40; ++i) {
      stage.Frames(30);
      window->Shoot();
      const Graphics::Cost& c = graphics->cost;
      printf("%g: %d calls %d triangles %d shaders %zu KB\n", clock.gameTime, c.calls, c.triangles, c.shaderChanges, c.bytes / 1024);
  }
  std::map<std::string, std::pair<int, int>> by;
  // The count adds up, but the triangles are those of one mesh, so 3 renderers of a 200-triangle
  // mesh print as x3: 200.
  for (MeshRenderer* r : FindAll<MeshRenderer>()) { auto& e = by[r->mesh()->name]; e.first++; e.second = r->mesh()->triangles(); }
  for (SkinRenderer* r : FindAll<SkinRenderer>()) { auto& e = by[r->mesh()->name]; e.first++; e.second = r->mesh()->triangles(); }
  for (auto& [n, e] : by) printf("%s x%d: %d\n", n.c_str(), e.first, e.second);
}

}  // namespace
}  // namespace play
