/*
 * Compares the culler with a plain search over all renderers while a large tree of objects changes
 * at random. Each round makes some changes, runs a frame, turns the camera and then collects the
 * visible renderers in both ways. A second test follows the reports a renderer raises when it
 * comes into view of the cameras or leaves it.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/random.h"
#include "engine/draw/culler.h"
#include "tests/engine/draw/test_scene.h"

namespace play {
namespace {

/// Objects are moved, put under other parents, switched on and off, given another mesh or destroyed. The culler has to
/// find the same renderers as a search that checks each of them.
TEST(Culler, FindsTheSameAsCheckingEachRenderer) {
  Stage stage;
  Camera& camera = MakeObject("camera").Add<Camera>();
  const Asset<Mesh> mesh = Square();
  std::vector<Ref<Object>> objects{MakeObject("street"), MakeObject("yard")};
  // The fixed seed gives the same changes in each run, so a failing round can be repeated.
  Random chance(5);
  // Picks a living object with an index from `from` up to, but without, `end`. Destroyed objects
  // stay in the list as empty references and are skipped by trying again, so the range must hold
  // at least one living object.
  const auto any = [&](int from, int end) {
    for (;;)
      if (Object* object = objects[chance.From(from).Below(std::min(end, static_cast<int>(objects.size())))].get())
        return object;
  };
  for (int i = 0; i < 1500; ++i) {
    Object& object = MakeObject("thing", any(0, 60));
    object.Add<MeshRenderer>([&](MeshRenderer& renderer) { renderer.SetMesh(mesh); });
    objects.push_back(object);
  }
  const auto randomPosition = [&] { return chance.InsideUnitSphere() * 40.0f; };
  std::size_t visibleCount = 0;
  for (int round = 0; round < 200; ++round) {
    for (int i = 0; i < 8; ++i) {
      Object* object = any(2, 2000);
      MeshRenderer* renderer = object->Get<MeshRenderer>();
      switch (chance.Below(8)) {
        case 0:
        case 1: object->SetLocalPosition(randomPosition()); break;
        // The first objects are the likely parents, so this moves whole branches at once.
        case 2: any(0, 20)->SetLocalPosition(randomPosition()); break;
        case 3: object->SetActive(!object->active()); break;
        case 4: renderer->SetEnabled(!renderer->enabled()); break;
        case 5:
          // A parent from below the object would close a loop in the tree.
          if (Object* parent = any(0, 60); !parent->IsBelow(*object)) object->SetParent(parent);
          break;
        case 6: renderer->SetMesh(renderer->mesh() ? nullptr : mesh); break;
        case 7:
          // Only objects without children are destroyed, so no other entry of the list goes with
          // them.
          if (object->children().empty()) Destroy(object);
          break;
      }
    }
    Object& passing = MakeObject("passing");  // exists only for a few frames
    passing.Add<MeshRenderer>().SetMesh(mesh);
    Destroy(&passing, 0.05f);
    stage.Frames();
    camera.object().SetAngles(randomPosition() * 9.0f);
    const Frustum frustum(camera);
    std::vector<const Renderer*> visible, expected;
    culler->Update();
    culler->Collect(frustum, visible);
    for (const MeshRenderer* each : FindAll<MeshRenderer>())
      if (each->Running() && frustum.Sees(each->Bounds())) expected.push_back(each);
    // The two searches may find things in different orders. Sorted lists also show a renderer that
    // was collected twice.
    std::sort(visible.begin(), visible.end());
    std::sort(expected.begin(), expected.end());
    ASSERT_TRUE(visible == expected) << visible.size() << " instead of " << expected.size() << " in round " << round;
    visibleCount += expected.size();
  }
  // Ensures that the rounds compared something: more than 10 visible renderers on average.
  EXPECT_GT(visibleCount, 2000u);
}

TEST(Culler, ReportsWhenTheFirstCameraSeesAThingAndTheLastNoLongerDoes) {
  Stage stage;  // nothing is drawn here
  Camera& one = MakeObject("one").Add<Camera>();
  Camera& other = MakeObject("other").Add<Camera>();
  Object& thing = MakeObject("thing");
  thing.SetPosition({0, 0, 20});
  MeshRenderer& renderer = thing.Add<MeshRenderer>([](MeshRenderer& made) { made.SetMesh(Square()); });
  std::string raised;
  renderer.visibleChanged().Add(&renderer,
                                std::function<void(bool)>([&](bool visible) { raised += visible ? "+" : "-"; }));
  // Makes one change, runs two frames and returns what was reported meanwhile: a plus for visible,
  // a minus for no longer visible.
  const auto after = [&](const auto& change) {
    raised.clear();
    change();
    stage.Frames(2);
    return raised;
  };
  EXPECT_EQ(after([] {}), "+");
  // The other camera still sees the thing, so nothing is reported.
  EXPECT_EQ(after([&] { one.object().SetAngles({0, 180, 0}); }), "");
  EXPECT_EQ(after([&] { other.SetEnabled(false); }), "-");
  // Behind the origin, the thing is in view of the first camera, which was turned by 180 degrees
  // above.
  EXPECT_EQ(after([&] { thing.SetPosition({0, 0, -20}); }), "+");
  EXPECT_EQ(after([&] { renderer.SetEnabled(false); }), "-");
}

}  // namespace
}  // namespace play
