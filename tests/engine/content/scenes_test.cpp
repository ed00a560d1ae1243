/*
 * Checks how scenes are requested, activated, built and unloaded, and how the settings define
 * layers. The scenes' objects carry a SceneStepRecorder, which writes each creation, switching off
 * and destruction into the shared list steps, so the tests can compare the order of events. The
 * fixture empties that list, writes the small scenes A, B and C and makes loading synchronous;
 * after that the tests advance by running frames.
 */
#include "engine/content/scenes.h"

#include <gtest/gtest.h>

#include "engine/content/assets.h"
#include "engine/content/settings.h"
#include "engine/core/fields.h"
#include "tests/engine/content/test_content.h"

namespace play {
namespace {

// Shared by all recorders, so it must be cleared before a test compares it.
std::vector<std::string> steps;

class SceneStepRecorder : public Component {
 public:
  COMPONENT(SceneStepRecorder, other)
  OptionalRef<Object> other;
  void Created() override { steps.push_back(object().name); }
  void Disabled() override { steps.push_back(object().name + " off"); }
  void Destroyed() override { steps.push_back(object().name + " gone"); }
};
DEFINE(SceneStepRecorder)

class Scenes : public testing::Test {
 protected:
  Scenes() {
    steps.clear();
    // Without a worker thread's timing, the number of frames a scene takes can be tested.
    SetSynchronousLoading(true);
    for (const char* name : {"A", "B", "C"})
      content.Write(std::string("scenes/") + name + ".json",
                    std::string(R"({"objects": {")") + name + R"(": {"SceneStepRecorder": {}}}})");
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) frame->Run(1 / 60.0);
  }
  TestContent content;
};

TEST_F(Scenes, BecomeActiveInTheOrderOfLoadingOneAFrame) {
  // The second argument holds a scene back until AllowActivation. C isn't held, but it was
  // requested last and has to wait for A and B.
  SceneRequest a("A", true), b("B", true), c("C");
  Frames(5);
  for (const SceneRequest* request : {&a, &b, &c}) {
    // The float nearest to 0.9 is slightly smaller than the double 0.9, so the progress must lie a
    // little above it.
    EXPECT_GE(request->progress(), 0.9);  // even when it is compared as a double
    EXPECT_LT(request->progress(), 0.91);
    EXPECT_FALSE(request->done());
  }
  // B is allowed first and still waits. Once A is allowed too, one scene becomes active in each of
  // the next three frames.
  b.AllowActivation();
  Frames(3);
  EXPECT_TRUE(steps.empty());  // B waits for A
  a.AllowActivation();
  Frames(1);
  EXPECT_EQ(steps, std::vector<std::string>{"A"});
  Frames(1);
  EXPECT_EQ(steps.size(), 2u);
  Frames(1);
  EXPECT_EQ(steps, (std::vector<std::string>{"A", "B", "C"}));
  EXPECT_EQ(c.progress(), 1);
  EXPECT_EQ(c.scene()->roots()[0]->name, "C");
}

TEST_F(Scenes, OneThatFailsHoldsNobodyUp) {
  content.Write("scenes/Bad.json", "{\"objects\": {");
  // The first has no file and the second has a broken one. Neither may block A behind them, even
  // though the broken one was also to be held back.
  SceneRequest missing("D"), bad("Bad", true), a("A");
  Frames(4);
  EXPECT_TRUE(missing.done() && bad.done() && a.succeeded());
  EXPECT_EQ(bad.progress(), 1);
  EXPECT_NE(bad.error().find("scenes/Bad.json"), std::string::npos) << bad.error();
  EXPECT_NE(missing.error().find("there is no scene \"scenes/D\""), std::string::npos) << missing.error();
  EXPECT_FALSE(missing.succeeded());
}

TEST_F(Scenes, MakeWhatIsNamedFirstBeforeTheRest) {
  // Lift is written before Board, but "first" brings Board and its child Rope forward. Lift can
  // still refer to Rope by its path from the root.
  content.Write(
      "scenes/A.json",
      R"({"first": ["Board"], "objects": {"Lift": {"SceneStepRecorder": {"other": "/Board/Rope"}}, "Board": {"SceneStepRecorder": {}, "children": {"Rope": {"SceneStepRecorder": {"other": ".."}}}}}})");
  ASSERT_TRUE(LoadSceneNow("A"));
  EXPECT_EQ(content.Errors(), "");
  EXPECT_EQ(steps, (std::vector<std::string>{"Board", "Rope", "Lift"}));
  EXPECT_EQ(FindObject("Lift")->Get<SceneStepRecorder>()->other->name, "Rope");
}

TEST_F(Scenes, AreUnloadedByName) {
  LoadSceneNow("A");
  LoadSceneNow("B");
  steps.clear();
  // Unloading switches the objects off at once and destroys them in the next frame. From the first
  // call on, the name no longer counts as loaded, so the second call returns false.
  EXPECT_TRUE(UnloadScene("A"));
  EXPECT_EQ(steps, std::vector<std::string>{"A off"});
  Frames(1);
  EXPECT_EQ(steps, (std::vector<std::string>{"A off", "A gone"}));
  EXPECT_FALSE(UnloadScene("A"));
  EXPECT_TRUE(FindScene("B"));
  EXPECT_TRUE(LoadSceneNow("A"));
  // This scene is loaded but held back. Unloading it finishes the request as failed, so nobody
  // waits for it any longer.
  SceneRequest dropped("C", true);
  Frames(2);
  EXPECT_TRUE(UnloadScene("C"));
  EXPECT_TRUE(dropped.done());
  EXPECT_FALSE(dropped.succeeded());
}

TEST_F(Scenes, LargeOnesAreBuiltOverSeveralFrames) {
  std::string text = R"({"objects": {)";
  for (int i = 0; i < 9000; ++i) text += (i ? ",\"o" : "\"o") + std::to_string(i) + "\": {\"SceneStepRecorder\": {}}";
  content.Write("scenes/Large.json", text + "}}");
  SceneRequest request("Large");
  int frames = 0;
  // The limit of 100 frames ends the loop if the request never gets done. Progress may stand still
  // but must not fall.
  for (float before = 0; !request.done() && frames < 100; ++frames) {
    Frames(1);
    EXPECT_GE(request.progress(), before);
    before = request.progress();
  }
  EXPECT_GT(frames, 4);
  EXPECT_EQ(steps.size(), 9000u);
}

TEST(Settings, NameLayersAndWhichOfThemCollide) {
  TestContent content;
  // A layer listed under "meets" collides only with those named there, and one entry works in both
  // directions. Pairs without a listed layer collide: 9 with 10, 0 with itself, and even 20 with
  // 21, which have no names. Figure, 8, doesn't name itself, and Air, 11, meets nothing.
  content.Write("settings.json",
                R"({"firstScene": "Gate", "layers": {"Default": 0, "Figure": 8, "Wall": 9, "Coin": 10, "Air": 11},
    "meets": {"Figure": ["Wall", "Coin"], "Air": []}})");
  EXPECT_EQ(FirstScene(), "Gate");
  EXPECT_EQ(LayerNumber("Wall"), 9);
  EXPECT_EQ(LayerName(8), "Figure");
  EXPECT_EQ(content.Errors(), "");
  EXPECT_EQ(LayerNumber("Wal"), -1);
  EXPECT_EQ(content.Errors(), "Could not find layer 'Wal'.\n");
  struct Pair {
    int one, other;
    bool collide;
  };
  for (const Pair& pair : {Pair{8, 9, true},
                           {8, 10, true},
                           {8, 0, false},
                           {8, 8, false},
                           {9, 10, true},
                           {0, 0, true},
                           {11, 0, false},
                           {20, 21, true},
                           {20, 8, false}}) {
    EXPECT_EQ(LayersCollide(pair.one, pair.other), pair.collide) << pair.one << " " << pair.other;
    EXPECT_EQ(LayersCollide(pair.other, pair.one), pair.collide) << pair.one << " " << pair.other;
  }
}

}  // namespace
}  // namespace play
