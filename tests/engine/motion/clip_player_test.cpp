/*
 * Plays small clips on a figure with an arm and a hand, and checks where these end up after frames
 * of known length. Most tests read the arm's x, which tells by its value which clips are at work
 * and how they are mixed. A recorder component on the same figure collects the events that clips
 * call, serves as a target for animated fields, and lets a test step in while a frame is running.
 * Clips are added to the player first and then played, queued or faded by name.
 */
#include "engine/motion/clip_player.h"

#include <gtest/gtest.h>

#include <functional>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "tests/engine/motion/clips.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// Records the events of clips, and has fields that clips can animate.
class ClipEvents : public Component {
 public:
  // Clips reach these members by name, as in "ClipEvents.size" for a field or "Record" for an
  // action, so renaming one means changing the clips in the tests too.
  COMPONENT(ClipEvents, size, tint, open)
  ACTIONS(ClipEvents, Record, Speed)
  float size = 1;
  glm::vec4 tint{1};
  bool open = false;
  std::vector<std::string> recorded;
  // Hooks with which a test calls the player from within a frame, where a clip may be halfway
  // through its events.
  std::function<void()> onRecord, onStep;
  void Step() override {
    if (onStep) onStep();
  }
  void Record(const std::string& what) {
    recorded.push_back(what);
    if (onRecord) onRecord();
  }
  void Speed(ClipState* state) { state->SetSpeed(2); }
  // Leaves the list empty, so that the next check sees just the events that came since.
  std::vector<std::string> TakeRecorded() { return std::exchange(recorded, {}); }
};
DEFINE(ClipEvents)

class ClipPlayerTest : public testing::Test {
 protected:
  // Members are made in this order, and each object needs its parent to exist already.
  Stage stage;
  Object& figure = MakeObject("Figure");
  Object& arm = MakeObject("arm", &figure);
  Object& hand = MakeObject("hand", &arm);
  ClipEvents& recorder = figure.Add<ClipEvents>();
  ClipPlayer& player = figure.Add<ClipPlayer>();

  float ArmX() const { return arm.localPosition().x; }
  // Gives a piece of JSON that ends with a comma, because MakeClip puts it in front of further
  // members of the clip.
  static std::string Events(const std::string& moments, const std::string& wrap = "Once") {
    return R"("wrap": ")" + wrap + R"(", "events": [)" + moments + "], ";
  }
  static std::string EventAt(float time, const std::string& what) {
    return R"({"time": )" + std::to_string(time) + R"(, "action": "Record", "argument": ")" + what + "\"}";
  }
};

TEST_F(ClipPlayerTest, PlaysOnceAndRewinds) {
  player.Add(MakeClip("jump", 0, 10, 0.5f));
  player.Play("no such clip");
  player.Play("jump");
  ClipState& jump = *player.State("jump");
  stage.Frame(0.1);
  stage.Frame(0.1);
  EXPECT_NEAR(ArmX(), 4, 1e-4);
  recorder.onStep = [&] { player.Play("jump"); };  // a clip that is already playing goes on
  stage.Frame(0.1);
  recorder.onStep = nullptr;
  EXPECT_NEAR(jump.time(), 0.3, 1e-4);
  // These four frames lead from 0.3 to 0.7 seconds, past the end at 0.5. The clip must stop
  // exactly on its last pose and switch itself off.
  for (int i = 0; i < 4; ++i) stage.Frame(0.1);
  EXPECT_EQ(ArmX(), 10);
  EXPECT_FALSE(jump.enabled());
  EXPECT_EQ(jump.normalizedTime(), 1);
  arm.SetLocalPosition({3, 0, 0});  // no clip moves it any more
  stage.Frames();
  EXPECT_EQ(ArmX(), 3);

  player.Play("jump");
  EXPECT_EQ(jump.time(), 0);
  jump.SetNormalizedTime(1);  // a clip that is set to its end and played shows its last pose
  player.Play("jump");
  stage.Frames(3);
  EXPECT_EQ(ArmX(), 10);
  // Stopping rewinds the clip but leaves the arm where the last pose put it.
  player.Stop();
  EXPECT_EQ(jump.time(), 0);
  EXPECT_EQ(ArmX(), 10);
}

TEST_F(ClipPlayerTest, QueuedCopiesFollowEachOther) {
  player.Add(MakeClip("jump", 0, 10, 0.5f));
  player.Add(MakeClip("land", 20, 30, 0.25f));
  player.Add(MakeClip("run", 40, 50, 1, R"("wrap": "Loop", )"));
  player.Play("jump");
  player.QueuePlay("land");
  player.QueueCrossFade("run", 0.2f);
  player.QueueCrossFade("run", 0.1f);  // replaces the one above
  // Three clips that were added, one queued copy of "land" and one of "run".
  ASSERT_EQ(player.States().size(), 5u);
  EXPECT_FALSE(player.State("land - Queued Clone")->enabled());
  stage.Frame(0);
  // Time that stands still must not use up any of the clip or start what is queued behind it.
  clock.timeScale = 0;
  stage.Seconds(1);
  clock.timeScale = 1;
  EXPECT_EQ(player.State("jump")->time(), 0);
  // After 0.6 seconds "jump" has taken 0.5, so "land" is 0.1 into its 0.25 seconds: 20 + 10 * 0.4
  // = 24.
  for (int i = 0; i < 6; ++i) stage.Frame(0.1);
  EXPECT_NEAR(ArmX(), 24, 1e-3);  // "land" has used the rest of the frame in which "jump" ended
  // At 0.8 seconds "run" has played for 0.05 since "land" ended at 0.75. It stands at 40.5 and has
  // done half of its fade of 0.1.
  stage.Frame(0.1);
  stage.Frame(0.1);
  EXPECT_NEAR(ArmX(), (30 + 40.5f) / 2, 1e-2);  // half faded, from the last pose of "land"
  stage.Frame(0.1);
  EXPECT_NEAR(ArmX(), 41.5f, 1e-3);
  player.QueuePlay("land");
  stage.Seconds(5);
  EXPECT_GT(ArmX(), 40);  // a clip that is queued after a loop waits forever
  // A direct command drops whatever is still waiting in the queue.
  player.CrossFade("jump");
  EXPECT_EQ(player.State("land - Queued Clone"), nullptr);
}

TEST_F(ClipPlayerTest, FadesOfFadesNeitherJumpNorPileUp) {
  player.Add(MakeClip("run", 0, 1, 0.4f, R"("wrap": "PingPong", )"));
  player.Add(MakeClip("left", -8, -10, 0.4f));
  player.Add(MakeClip("right", 8, 10, 0.4f));
  player.Play("run");
  stage.Frames(3);
  float last = ArmX();
  for (int i = 0; i < 600; ++i) {  // a lane change every 50 ms, often twice to the same side
    if (i % 6 == 0) {
      // Goes three times to the left and then twice to the right, so that fades start while others
      // are still under way.
      const std::string dodge = i / 6 % 5 < 3 ? "left" : "right";
      player.State(dodge)->SetTime(0);
      player.CrossFade(dodge, 0.1f);
      player.QueueCrossFade("run", 0.1f);
    }
    stage.Frame(1.0 / 120);
    // The poses are at most 20 apart, and a frame of 1/120 second is 1/12 of a fade of 0.1, which
    // allows a step of about 1.67. The 0.2 leaves room for the clips' own movement.
    ASSERT_LT(std::abs(ArmX() - last), 20 * (1.0f / 12) + 0.2f) << i;  // no faster than the fade
    last = ArmX();
    // The three clips and at most three copies. Without the limit, copies that never get finished
    // could add up over the 600 frames.
    ASSERT_LE(player.States().size(), 6u);
  }
}

TEST_F(ClipPlayerTest, LayersTakeTheirShare) {
  ExpectError("a value that isn't a finite number");
  const auto both = [](const std::string& name, int arm, int hand) {
    // A single key holds its value for the whole clip, so the results depend on the weights alone.
    return ParseClip(name, R"({"wrap": "Loop", "length": 1, "tracks": {"arm": {"position.x": [[0, )" +
                               std::to_string(arm) + R"(]]}, "arm/hand": {"position.x": [[0, )" + std::to_string(hand) +
                               "]]}}}");
  };
  player.Add(both("run", 10, 10));
  player.Add(both("wave", 100, 100));
  player.Play("run");
  ClipState& wave = *player.State("wave");
  wave.layer = 2;
  // The clip moves the arm to 100 as well, but the restriction leaves it only the hand, and the
  // arm stays at the 10 of "run".
  wave.RestrictTo(hand);
  wave.SetWeight(0.25f);
  wave.SetEnabled(true);
  stage.Frames();
  EXPECT_FLOAT_EQ(ArmX(), 10);
  // The upper layer takes its weight first and leaves the rest to the layer below: 25 + 7.5 =
  // 32.5.
  EXPECT_FLOAT_EQ(hand.localPosition().x, 0.25f * 100 + 0.75f * 10);
  wave.SetWeight(3);  // counts as 1
  player.Sample();
  EXPECT_FLOAT_EQ(hand.localPosition().x, 100);
  wave.SetWeight(std::nanf(""));
  // NaN is refused and the old weight stays. It reads as 3, since the limit of 1 applies to the
  // mixing and not to the stored number.
  EXPECT_EQ(wave.weight(), 3);
  wave.SetEnabled(false);
  stage.Frames();
  EXPECT_FLOAT_EQ(hand.localPosition().x, 10);

  player.Add(MakeClip("lean", 30, 30, 0.05f));  // shares the layer with "run" until it ends
  player.State("lean")->SetEnabled(true);
  stage.Frames();
  // Two clips of full weight on one layer share it equally: (10 + 30) / 2 = 20.
  EXPECT_FLOAT_EQ(ArmX(), 20);
  stage.Frames(5);
  EXPECT_FLOAT_EQ(ArmX(), 10);
}

TEST_F(ClipPlayerTest, AnUpperLayerFadesToTheLowerOne) {
  player.Add(MakeClip("run", 10, 10, 1, R"("wrap": "Loop", )"));
  player.Add(MakeClip("nod", 30, 30, 1));
  ClipState& nod = *player.State("nod");
  nod.layer = 2;
  nod.fadeOut = 0.5f;
  player.Play("run");
  player.Play("nod");
  // A frame lasts 1/60 second here, so this is the moment at which the fade of the last half
  // second begins. After 15 more frames it is half done, and the arm is at 20, between 30 and 10.
  stage.Frames(30);
  EXPECT_NEAR(ArmX(), 30, 0.1f);
  stage.Frames(15);
  EXPECT_NEAR(ArmX(), 20, 0.1f);
  stage.Frames(16);
  EXPECT_NEAR(ArmX(), 10, 0.1f);

  player.Play("nod");
  stage.Frames();
  // The first argument is the layer. A clip that has faded out completely is also switched off.
  player.FadeOut(2, 0.5f);
  stage.Frames(15);
  EXPECT_NEAR(ArmX(), 20, 0.1f);
  stage.Frames(15);
  EXPECT_FALSE(nod.enabled());
}

TEST_F(ClipPlayerTest, EventsComeOnce) {
  struct Case {
    const char* wrap;
    double frame;
    int frames;
    std::vector<std::string> recorded;
  };
  using Names = std::vector<std::string>;
  // The clip lasts 0.05 seconds, or three short frames. Seven of them make two rounds of the loop
  // and begin a third, hence the last "a". A frame of 0.1 covers two rounds at once but calls each
  // event once. The PingPong clip turns at "c", which comes once, and passes "b" again on its way
  // back.
  for (const Case& each :
       {Case{"Once", 1.0 / 60, 60, {"a", "b", "c"}}, Case{"Once", 0.1, 2, {"a", "b", "c"}},
        Case{"Loop", 1.0 / 60, 7, {"a", "b", "c", "a", "b", "c", "a"}}, Case{"Loop", 0.1, 1, {"a", "b", "c"}},
        Case{"Hold", 1.0 / 60, 60, {"a", "b", "c"}}, Case{"PingPong", 1.0 / 60, 6, {"a", "b", "c", "b", "a"}}}) {
    player.Add(MakeClip("step", 0, 10, 0.05f,
                        Events(EventAt(0, "a") + "," + EventAt(0.025f, "b") + "," + EventAt(0.05f, "c"), each.wrap)));
    player.Play("step");
    stage.Frame(0);
    for (int i = 0; i < each.frames; ++i) stage.Frame(each.frame);
    EXPECT_EQ(recorder.TakeRecorded(), each.recorded) << each.wrap << " " << each.frame;
    // The next case adds a clip with the same name.
    player.Remove("step");
  }

  player.Add(MakeClip("step", 0, 10, 0.05f, Events(EventAt(0.05f, "end"))));
  player.Play("step");
  player.QueuePlay("step");  // begins in the frame in which the first one ends
  // The first clip ends after 0.05 seconds and its copy gets the other 0.03. The second frame
  // takes the copy past its end too, so neither event is lost or doubled.
  stage.Frame(0.08);
  stage.Frame(0.08);
  EXPECT_EQ(recorder.TakeRecorded(), (Names{"end", "end"}));

  player.Add(MakeClip("long", 0, 10, 1,
                      Events(EventAt(0.02f, "first") + "," + EventAt(0.04f, "cut off") + "," + EventAt(1, "end"))));
  player.Add(MakeClip("other", 0, 10, 1));
  // The event at 0.02 switches clips in the middle of a frame of 0.1, so the one at 0.04 must not
  // come any more, though the frame covers it.
  recorder.onRecord = [&] { player.Play("other"); };
  player.Play("long");
  stage.Frame(0);
  stage.Frame(0.1);
  EXPECT_EQ(recorder.TakeRecorded(), Names{"first"});
  recorder.onRecord = nullptr;
  player.State("long")->SetTime(0.9f);  // calls no events
  player.Play("long");
  stage.Frame(0);
  stage.Frame(0.05);
  EXPECT_EQ(recorder.TakeRecorded(), Names{});
  // Events may be added while the clip plays. This action receives the clip's state, and the next
  // one has no receiver, which is logged while "end" still comes.
  player.State("long")->clip()->AddEvent(0.96f, "Speed");
  player.State("long")->clip()->AddEvent(0.96f, "Nobody");
  stage.Frame(0.1);
  EXPECT_EQ(recorder.TakeRecorded(), Names{"end"});
  EXPECT_EQ(player.State("long")->speed(), 2);
  EXPECT_TRUE(stage.Logged("Nobody"));
}

TEST_F(ClipPlayerTest, SkinsMayAppearLateAndBeReplaced) {
  const Asset<Clip> nod =
      ParseClip("nod", R"({"wrap": "Loop", "length": 1, "tracks": {"neck/head": {"position.y": [[0, 5]]}}})");
  // For two frames there is no neck to move, and the last line of the test expects that this isn't
  // an error.
  player.Add(nod);
  player.Play("nod");
  stage.Frames(2);
  Object& skin = MakeObject("Skin", &figure);
  Object& head = MakeObject("head", &MakeObject("neck", &skin));
  stage.Frames(1);
  EXPECT_EQ(head.localPosition().y, 5);
  // The old skin lives on outside the figure. Its head must keep the 1 that it gets below, so the
  // player has to look its targets up again.
  skin.SetParent(nullptr);
  Object& next = MakeObject("head", &MakeObject("neck", &figure));
  head.SetLocalPosition({0, 1, 0});
  stage.Frames(1);
  EXPECT_EQ(next.localPosition().y, 5);
  EXPECT_EQ(head.localPosition().y, 1);
  EXPECT_EQ(stage.Errors(), 0);
}

TEST_F(ClipPlayerTest, ReadsTheClipsOfModels) {
  ExpectError("which isn't there");  // this figure has only two of the bones
  // The part after # names the animation within the file.
  const Asset<Clip> run = Load<Clip>("models/clips/run#run");
  ASSERT_TRUE(run);
  EXPECT_EQ(run->name, "run");
  EXPECT_EQ(run->wrap, Wrap::Loop);
  EXPECT_EQ(run->frameRate, 50);
  Object& hips = MakeObject("hips", &MakeObject("root", &figure));
  player.Add(run);
  player.Play("run");
  stage.Frames(2);
  EXPECT_NE(hips.localPosition(), glm::vec3(0));
  EXPECT_TRUE(stage.Logged("root/hips/spine"));  // which this figure lacks
  EXPECT_FALSE(Load<Clip>("models/clips/run#walk"));
  EXPECT_TRUE(stage.Logged("has no animation \"walk\""));
}

TEST_F(ClipPlayerTest, AnimatesFieldsOfComponents) {
  player.clip = ParseClip("glow", R"({"tracks": {
      "": {"ClipEvents.size": [[0, 1], [1, 3]], "ClipEvents.tint": [[0, "FFFFFF"], [1, "000000"]],
           "ClipEvents.open": [[0, false], [0.5, true]], "ClipEvents.nose": [[0, 0]]},
      "arm": {"angles.z": [[0, 0], [1, 90]]}}})");
  // The clip goes by real time and therefore runs on with a time scale of 0. After 30 frames, half
  // a second, the numbers are halfway between their keys, and the flag has just switched at its
  // key at 0.5.
  player.realTime = true;
  player.Play();
  clock.timeScale = 0;
  stage.Frames(30);
  EXPECT_NEAR(recorder.size, 2, 1e-4);
  EXPECT_NEAR(recorder.tint.r, 0.5f, 1e-4);
  EXPECT_TRUE(recorder.open);
  EXPECT_NEAR(arm.localAngles().z, 45, 1e-3);
  EXPECT_TRUE(stage.Logged("ClipEvents.nose"));

  player.Add(
      ParseClip("shut", R"({"wrap": "Loop", "length": 1, "tracks": {"": {"ClipEvents.enabled": [[0, false]]}}})"));
  player.Play("shut");
  stage.Frames(2);
  EXPECT_FALSE(recorder.enabled());
  const int caught = CaughtExceptionCount();
  // The clip still writes to this component in each frame, so the player has to notice that it is
  // gone instead of running into an exception.
  Destroy(&recorder);
  stage.Frames(2);
  EXPECT_EQ(CaughtExceptionCount(), caught);
}

TEST_F(ClipPlayerTest, ALidOpensBeyondARightAngleAndShutsAgain) {
  player.Add(
      ParseClip("open", R"({"tracks": {"arm": {"angles.x": [[0, 0], [1, 120]], "angles.y": [[0, 0], [1, 30]]}}})"));
  player.Add(ParseClip("shut", R"({"tracks": {"arm": {"angles.x": [[0, 0]]}}})"));
  player.Play("open");
  for (int frame = 1; frame <= 60; ++frame) {
    stage.Frames();
    // The lid turns by 2 degrees a frame. Its up direction is compared and not its angles, since
    // beyond 90 degrees the same rotation can be written with different angles. The turn around y
    // doesn't change this height.
    EXPECT_NEAR(arm.up().y, std::cos(glm::radians(2.0f * static_cast<float>(frame))), 1e-3) << frame;
  }
  player.CrossFade("shut", 0.5f);
  // Each pass must bring the lid closer to upright. If one doesn't, the assertion leaves the test,
  // so the loop can't run forever.
  for (float last = arm.up().y; last < 0.99f; last = arm.up().y) {
    stage.Frames(5);
    ASSERT_GT(arm.up().y, last);
  }
}

TEST_F(ClipPlayerTest, CanBePausedAndResumed) {
  player.Add(MakeClip("jump", 0, 10, 0.5f));
  player.Add(MakeClip("run", 40, 50, 1));
  player.Play("jump");
  player.QueuePlay("run");
  stage.Frames(4);
  ClipState& jump = *player.State("jump");
  const float time = jump.time();
  // The queued "run" must wait as well. It would put the arm at 40 or beyond, which the check for
  // less than 10 would notice.
  jump.SetEnabled(false);  // pauses the clip while time goes on
  player.Sample();
  stage.Seconds(2);
  EXPECT_EQ(jump.time(), time);
  EXPECT_LT(ArmX(), 10);
  jump.SetEnabled(true);
  stage.Seconds(1);
  EXPECT_GT(ArmX(), 40);

  // By now "run" has played for about 0.57 seconds: the one second above less the 0.43 that "jump"
  // still needed. A player on an inactive figure must not add to that.
  figure.SetActive(false);
  stage.Seconds(1);
  EXPECT_LT(player.State("run - Queued Clone")->time(), 0.7f);
}

}  // namespace
}  // namespace play
