/*
 * Checks sequences of steps, called points. A PointList picks the step that follows by the groups
 * of the steps, and a PointsManager runs the current one: it starts it, updates it, ends it, and
 * tells the steps when the whole sequence is over. The tests call the manager's OnUpdate
 * themselves, so they decide when a sequence advances. The first ones use points that write down
 * their events; the later ones use real points that move, create or animate a figure, and compare
 * poses of its bones.
 */
#include "game/track/waypoints/points.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/runner/animation_points.h"
#include "game/track/waypoints/point_animation_ctrl.h"
#include "game/track/waypoints/points_manager.h"
#include "tests/game/ui/recorder.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// Writes its events into `log`, and ends when `over` is set.
class RecordedPoint : public Point {
 public:
  COMPONENT(RecordedPoint)
  std::string* log = nullptr;
  // Stays set, so a step that comes round again in a loop ends at its next update, too.
  bool over = false;
  void OnStart(PointsManager&) override { Record("start"); }
  bool OnUpdate(PointsManager& manager) override {
    // Called from within the step's own update, so the manager has to cope with a change of the
    // current step at this moment.
    if (over) manager.GoToNextPoint();
    return false;
  }
  void OnEnd(PointsManager&) override { Record("end"); }
  void OnImility(PointsManager&) override { Record("skip"); }
  void OnWholeEnd(PointsManager&) override { Record("over"); }

 private:
  // One entry reads "0 start, ". `log` is used without a check, so it has to be set before the
  // sequence starts.
  void Record(std::string_view what) const { *log += object().name + " " + std::string(what) + ", "; }
};
DEFINE(RecordedPoint)

PointsManager& ManagerOf(Object& list) {
  // Callers make the steps below `list` first and call this afterwards.
  PointList& points = list.Add<PointList>();
  return MakeObject("manager").Add<PointsManager>([&](PointsManager& made) {
    made.list = points;
    // The manager's own object is the actor, so a test can read from it where a move has led.
    made.trans = made.object();
  });
}

class PointsTest : public testing::Test {
 protected:
  Stage stage;
  Object& list = MakeObject("list");
  std::string log;

  RecordedPoint& Step(int group) {
    RecordedPoint& step =
        MakeObject(std::to_string(list.children().size()), &list).Add<RecordedPoint>([&](RecordedPoint& made) {
          made.group = group;
        });
    step.log = &log;
    return step;
  }
  PointsManager& Manager() { return ManagerOf(list); }
  // Empties the log as well, so each check sees just what has happened since the one before.
  std::string TakeLog() { return std::exchange(log, {}); }
};

TEST_F(PointsTest, TheGroupDecidesWhatFollows) {
  struct Case {
    std::vector<int> groups;
    std::vector<int> order;  // the first steps in the order in which they come; -1: the end
  };
  // After group 0 comes the next step in the list, whatever its group. Any other group here leads
  // to the next step of the same group: in {1, 0, 1, 0}, step 0 is followed by 2, and then it is
  // over. Group 2 starts again at its first step instead, so {0, 2, 0, 2, 0} gives 0, 1, 3, 1, 3,
  // 1 and never reaches step 4.
  for (const Case& each :
       {Case{{0, 0, 0}, {0, 1, 2, -1}}, Case{{0, 2, 0, 2, 0}, {0, 1, 3, 1, 3, 1}}, Case{{0, 2, 0}, {0, 1, 1, 1}},
        Case{{1, 0, 1, 0}, {0, 2, -1}}, Case{{-1, 0, -1, 0}, {0, 2, -1}}}) {
    Object& steps = MakeObject("steps");
    for (int group : each.groups)
      MakeObject("step", &steps).Add<RecordedPoint>([&](RecordedPoint& made) { made.group = group; });
    PointList& points = steps.Add<PointList>();
    points.Play();
    // Play already stands at step 0, and Next returns only what follows, so the first entry is
    // written by hand.
    std::vector<int> order{0};
    while (order.size() < each.order.size()) order.push_back(points.Next());
    EXPECT_EQ(order, each.order);
  }
}

TEST_F(PointsTest, BreakingALoopGoesOnWithWhatFollowsIt) {
  Step(0).over = true;
  Step(2).over = true;
  Step(2).over = true;
  Step(-1).over = true;
  PointsManager& manager = Manager();
  bool stopped = false;
  manager.onStop.Add(&manager, std::function<void()>([&] { stopped = true; }));

  manager.Play();
  // Each update ends one step and starts another: 0 to 1, 1 to 2, back to 1, and to 2 again.
  for (int i = 0; i < 4; ++i) manager.OnUpdate();
  EXPECT_EQ(TakeLog(), "0 start, 0 end, 1 start, 1 end, 2 start, 2 end, 1 start, 1 end, 2 start, ");
  // Ends the running step at once, without an update, and passes over the return to step 1.
  manager.BreakLoop();
  EXPECT_EQ(TakeLog(), "2 end, 3 start, ");
  EXPECT_FALSE(stopped);
  // No other step has group -1, so the sequence ends here, and every step hears of it, in the
  // order of the list.
  manager.OnUpdate();
  EXPECT_EQ(TakeLog(), "3 end, 0 over, 1 over, 2 over, 3 over, ");
  EXPECT_TRUE(stopped);
  manager.OnUpdate();  // nothing happens any more
  EXPECT_EQ(TakeLog(), "");
}

TEST_F(PointsTest, AWaitIsEndedOrReachedFromOutside) {
  Step(0);
  Step(0);
  // This is step 2. It writes nothing to the log, so the step behind it appears as 3.
  MakeObject("rest", &list).Add<points::Wait>();
  Step(0);
  PointsManager& manager = Manager();
  manager.Play();
  TakeLog();
  manager.SetWait(false);  // the wait isn't reached yet: everything before it is skipped
  // Skipped steps get their own event instead of an end, even step 0, which was already running.
  EXPECT_EQ(TakeLog(), "0 skip, 1 skip, 3 start, ");

  manager.Play();
  // Two steps forward lead from 0 over 1 to the wait, where five updates then change nothing.
  manager.GoToNextPoint();
  manager.GoToNextPoint();
  TakeLog();
  for (int i = 0; i < 5; ++i) manager.OnUpdate();
  EXPECT_TRUE(manager.Wait());
  manager.SetWait(false);
  EXPECT_EQ(TakeLog(), "3 start, ");
}

/// However far the last frame would move the figure, it stops exactly at its target.
TEST_F(PointsTest, TheActorArrives) {
  // The first point puts the actor at its own position, 80 units before the next one, which lies
  // at the origin.
  MakeObject("0", &list).SetPosition({3, 2, -80});
  list.children().front()->Add<points::MoveTo>();
  Object& far = MakeObject("1", &list);
  points::VariableMove& run = far.Add<points::VariableMove>();
  run.acc = 60;  // from a standstill
  run.maxSpeed = 110;
  run.animClip = std::make_shared<Clip>();
  MakeObject("2", &list).Add<points::MoveTo>();
  PointsManager& manager = Manager();
  ClipPlayer& figure = manager.object().Add<ClipPlayer>();
  manager.targetAnim = manager.object().Add<PointAnimationCtrl>();
  manager.targetAnim->anim = figure;
  manager.Play();
  int frames = 0;
  // The bound of 600 frames, or 10 s, keeps a figure that never arrives from hanging the test.
  for (bool over = false; !over && frames < 600; ++frames) {
    manager.onStop.Set(&manager, std::function<void()>([&] { over = true; }));
    stage.Frames(1);
    manager.OnUpdate();
  }
  // From a standstill, 80 units at an acceleration of 60 take sqrt(2 * 80 / 60) = 1.63 s. The
  // speed is then about 98, so the limit of 110 plays no part.
  EXPECT_NEAR(frames / 60.0, std::sqrt(2 * 80 / 60.0), 0.1);
  EXPECT_EQ(manager.object().position(), glm::vec3(0));
  EXPECT_EQ(stage.Errors(), 0);  // for example about a clip without a speed
}

TEST_F(PointsTest, AModelAppearsPosesPlaysAndGoesWithTheSequence) {
  const Asset<Clip> wave = Load<Clip>("models/clips/menu#hello");
  points::Create& appear = MakeObject("0", &list).Add<points::Create>();
  // Equal ends make the wait exactly half a second, so nothing may be there after 0.4 s.
  appear.minInterval = appear.maxInterval = 0.5f;
  points::Sample& pose = MakeObject("1", &list).Add<points::Sample>();
  pose.idelClip = Load<Clip>("models/clips/menu#yawn");
  pose.frame = 10;
  MakeObject("2", &list).Add<points::MoveRandomAnimation>().clipNames = {wave};
  PointsManager& manager = Manager();
  manager.model = Load<Template>("figures/Sample");
  manager.targetAnim = manager.object().Add<PointAnimationCtrl>();
  const auto play = [&](double seconds) {
    // The stage and the manager advance together, one frame at a time. Parts of a frame round up,
    // so play(0.01) is a single frame.
    for (int frame = 0; frame < seconds * 60; ++frame) stage.Frames(), manager.OnUpdate();
  };
  manager.Play();
  play(0.4);
  EXPECT_FALSE(manager.thing);
  while (!manager.thing) play(0.01);
  // Kept apart from the manager, this reference turns false when the figure is destroyed, which
  // the last check relies on.
  const Ref<Object> figure = manager.thing;
  // The pose is a fixed frame of the clip, so its time is 10 divided by the frame rate.
  EXPECT_FLOAT_EQ(manager.targetAnim->Item("yawn")->time(), 10 / pose.idelClip->frameRate);
  play(0.5);
  EXPECT_TRUE(manager.targetAnim->IsEnable("hello"));
  play(wave->length);
  EXPECT_FALSE(figure);
}

/// The clip of the old pose is removed at the same moment, as when the runner stops idling and leaves the menu.
TEST_F(PointsTest, AFigureStartsToMoveFromItsCurrentPose) {
  points::MoveAnimation& leave = MakeObject("0", &list).Add<points::MoveAnimation>();
  leave.clip = Load<Clip>("models/clips/menu#leave");
  PointsManager& manager = Manager();
  manager.targetAnim = manager.object().Add<PointAnimationCtrl>();
  Object& figure = Copy(*Load<Template>("figures/Sample")->root, &manager.object());
  manager.targetAnim->anim = figure.GetBelow<ClipPlayer>(true);
  const Asset<Clip> wave = Load<Clip>("models/clips/menu#hello");
  for (const Asset<Clip>& clip : {wave, leave.clip}) manager.targetAnim->AddClip(clip);
  manager.targetAnim->Play(wave->name);
  stage.Seconds(wave->length / 2);

  std::vector<std::pair<Object*, glm::vec3>> before;
  // A std::function, because the lambda has to call itself for the children.
  const std::function<void(Object&)> remember = [&](Object& part) {
    before.emplace_back(&part, part.position());
    for (Object* child : part.children()) remember(*child);
  };
  remember(figure);
  // The removal comes before the start, so the old clip can't be faded out any more. The movement
  // has to blend from where the bones are now.
  manager.targetAnim->RemoveClip(wave);
  leave.OnStart(manager);
  stage.Frames(2);
  for (const auto& [part, position] : before) EXPECT_LT(glm::distance(part->position(), position), 1) << part->name;
}

/// There is hardly any fade between them, so any difference would be a jump.
TEST_F(PointsTest, LeapsEndAsTheRunContinues) {
  const Object& figure = Copy(*Load<Template>("figures/Sample")->root);
  ClipPlayer& player = *figure.GetBelow<ClipPlayer>(true);
  const auto place = [&](const char* bone, const char* file, float time) {
    const Asset<Clip> clip = Load<Clip>(file);
    if (!player.Has(clip->name)) player.Add(clip);
    player.Play(clip->name);
    player.State(clip->name)->SetNormalizedTime(time);
    // Applies the pose at once, so that the bones can be read without a frame in between.
    player.Sample();
    // Taken relative to the hips, so that the distance a leap covers doesn't count as a
    // difference.
    return figure.FindBelow(bone)->position() - figure.FindBelow("hips")->position();
  };
  // The number is the point of the run cycle at which the run goes on: its start, or its middle
  // after a dodge to the right.
  for (const auto& [leap, entry] : {std::pair("models/clips/menu#leave", 0.0f),
                                    {"models/clips/run#dodgeLeft", 0},
                                    {"models/clips/run#dodgeRight", 0.5f}})
    for (const char* bone : {"trail3", "hair2", "tail2", "hand.L", "foot.R"}) {
      // Both poses are put on the same figure, one after the other. `place` returns a copy, so the
      // second pose doesn't change the first result.
      const glm::vec3 end = place(bone, leap, 1), start = place(bone, "models/clips/run#run", entry);
      EXPECT_LT(glm::distance(end, start), 0.01) << bone << " after " << leap;
    }
}

TEST(Points, OneWaitsForTheMenuWithNothingInFrontOfIt) {
  ScreensStage stage;
  Object& list = MakeObject("list");
  MakeObject("0", &list).Add<points::WaitUntil>();
  PointsManager& manager = ManagerOf(list);
  manager.Play();
  stage.screens.PushScreen("FrontUI");
  stage.screens.QueuePopup("B");
  manager.OnUpdate();
  // The popup still covers the menu, so the update leaves the sequence running. Once it is closed,
  // the next update ends the only step, and the manager switches itself off.
  EXPECT_TRUE(manager.enabled());
  stage.screens.ClosePopup();
  manager.OnUpdate();
  EXPECT_FALSE(manager.enabled());
}

TEST_F(PointsTest, AShadowStaysOnTheGroundBelowItsMaster) {
  Object &master = MakeObject("master"), &shadow = MakeObject("shadow");
  shadow.Add<PointConstraint>([&](PointConstraint& made) { made.master = master; });
  master.SetPosition({3, 20, 7});
  // The shadow follows during a frame, not at the moment its master moves. It takes over x and z,
  // while the height of 20 becomes 0.
  stage.Frames();
  EXPECT_EQ(shadow.position(), glm::vec3(3, 0, 7));
}

}  // namespace
}  // namespace play
