#include "engine/core/object.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/the_one.h"
#include "tests/support/logged_errors.h"

namespace play {
namespace {

/// Records each of its steps. Created and Step also call a function, if the test has set one.
class StepRecorder : public Component {
 public:
  COMPONENT(StepRecorder, label, other, others)
  ACTIONS(StepRecorder, Note, Add)
  std::string label;
  OptionalRef<StepRecorder> other;
  std::vector<Ref<Object>> others;
  std::function<void()> onCreated, onStep, onDisabled;

  static inline std::vector<std::string> steps;
  void Note(const std::string& what) { steps.push_back(label + " " + what); }
  void Add(int amount) { Note(std::to_string(amount)); }

  void Created() override {
    Note("created");
    if (onCreated) onCreated();
  }
  void Enabled() override { Note("enabled"); }
  void Started() override { Note("started"); }
  void Step() override {
    Note("step");
    if (onStep) onStep();
  }
  void LateStep() override { Note("late"); }
  void Disabled() override {
    Note("disabled");
    if (onDisabled) onDisabled();
  }
  void Destroyed() override { Note("destroyed"); }
};
DEFINE(StepRecorder)

class LabelledStepRecorder : public StepRecorder {
 public:
  COMPONENT(LabelledStepRecorder, size)
  int size = 3;
};
DEFINE(LabelledStepRecorder)

using Steps = std::vector<std::string>;

class ObjectTest : public testing::Test {
 protected:
  ObjectTest() {
    GlobalBase::ResetAll();
    clock = {};
    StepRecorder::steps.clear();
    SetLogQuiet(true);
  }
  static StepRecorder& Make(const std::string& name, Object* parent = nullptr) {
    return MakeObject(name, parent).Add<StepRecorder>([&](StepRecorder& recorder) { recorder.label = name; });
  }
  static Steps Taken() { return std::exchange(StepRecorder::steps, {}); }
  static void Run(int frames = 1) {
    for (int i = 0; i < frames; ++i) frame->Run(1.0 / 60);
  }
};

TEST_F(ObjectTest, StepsComeInTheirOrder) {
  StepRecorder& one = Make("a");
  Make("b", &one.object());
  EXPECT_EQ(Taken(), (Steps{"a created", "a enabled", "b created", "b enabled"}));
  Run();
  EXPECT_EQ(Taken(), (Steps{"a started", "b started", "a step", "b step", "a late", "b late"}));
  one.object().SetActive(false);
  EXPECT_EQ(Taken(), (Steps{"a disabled", "b disabled"}));
  Run();
  EXPECT_EQ(Taken(), Steps{});
  one.object().SetActive(true);
  EXPECT_EQ(Taken(), (Steps{"a enabled", "b enabled"}));
  Run();
  EXPECT_EQ(Taken(), (Steps{"a step", "b step", "a late", "b late"}));
  Destroy(&one.object());
  EXPECT_EQ(Taken(), (Steps{"a disabled", "b disabled"}));
  Run();
  EXPECT_EQ(Taken(), (Steps{"a destroyed", "b destroyed"}));
}

TEST_F(ObjectTest, WhatBecomesActiveTogetherIsCreatedFirstAndEnabledThen) {
  Object& top = MakeObject("top");
  top.SetActive(false);
  StepRecorder& one = Make("a", &top);
  StepRecorder& two = Make("b", &top);
  EXPECT_EQ(Taken(), Steps{});
  one.onCreated = [&] { two.object().SetActive(false); };
  top.SetActive(true);
  EXPECT_EQ(Taken(), (Steps{"a created", "a enabled"}));  // b was switched off before its turn
  two.object().SetActive(true);
  EXPECT_EQ(Taken(), (Steps{"b created", "b enabled"}));
}

TEST_F(ObjectTest, SwitchedOffInCreatedIsEnabledLater) {
  Object& top = MakeObject("top");
  top.SetActive(false);
  StepRecorder& one = Make("a", &top);
  one.onCreated = [&] { one.SetEnabled(false); };
  top.SetActive(true);
  Run();
  EXPECT_EQ(Taken(), (Steps{"a created"}));
  one.SetEnabled(true);
  Run();
  EXPECT_EQ(Taken(), (Steps{"a enabled", "a started", "a step", "a late"}));
}

TEST_F(ObjectTest, AddingAComponentLeavesTheOthersInTheirTurn) {
  Object& top = MakeObject("top");
  top.SetActive(false);
  StepRecorder& one = Make("a", &top);
  Make("b", &one.object());
  one.onCreated = [&] {
    one.object().Add<StepRecorder>([](StepRecorder& added) { added.label = "c"; });
    one.Note("ready");
  };
  top.SetActive(true);
  EXPECT_EQ(Taken(), (Steps{"a created", "c created", "c enabled", "a ready", "b created", "a enabled", "b enabled"}));
}

TEST_F(ObjectTest, WhatIsMadeDuringAStepStartsInTheNextFrame) {
  StepRecorder& one = Make("a");
  one.onStep = [&] {
    one.onStep = nullptr;
    Make("b");
  };
  Run();
  Taken();
  Run();
  EXPECT_EQ(Taken(), (Steps{"b started", "a step", "b step", "a late", "b late"}));
}

TEST_F(ObjectTest, DestroyedReadsAsNoneAtOnceAndTheCallRunsOn) {
  StepRecorder& one = Make("a");
  StepRecorder& child = Make("b", &one.object());
  const Ref<StepRecorder> reference = child;
  bool ranOn = false;
  one.onStep = [&] {
    Destroy(&one.object());
    ranOn = !reference && one.object().children().size() == 1;
    EXPECT_EQ(FindObject("a"), nullptr);
  };
  Run();
  EXPECT_TRUE(ranOn);
  EXPECT_THROW(reference->Note("gone"), MissingReference);
  EXPECT_TRUE(Scene::Persistent().roots().empty());
}

TEST_F(ObjectTest, CannotBeSwitchedOnWhileItIsDestroyed) {
  StepRecorder& one = Make("a");
  Run();
  one.onDisabled = [&] { one.object().SetActive(true); };
  Taken();
  Destroy(&one.object());
  Run(2);
  EXPECT_EQ(Taken(), (Steps{"a disabled", "a destroyed"}));
}

TEST_F(ObjectTest, DestroyAllChildrenAndAddTenLeavesTen) {
  Object& top = MakeObject("top");
  for (int i = 0; i < 5; ++i) MakeObject("old", &top);
  for (Object* child : std::vector<Object*>(top.children().begin(), top.children().end())) Destroy(child);
  for (int i = 0; i < 10; ++i) MakeObject("new", &top);
  EXPECT_EQ(top.children().size(), 10u);
  Run();
  EXPECT_EQ(top.children().size(), 10u);
}

TEST_F(ObjectTest, DestroyedLaterByGameTime) {
  Object& object = MakeObject("a");
  Destroy(&object, 0.05f);
  const Ref<Object> reference = object;
  Run(2);
  EXPECT_TRUE(reference);
  Run(2);
  EXPECT_FALSE(reference);
}

TEST_F(ObjectTest, ACopyHasTheFieldsAndItsReferencesPointIntoIt) {
  LabelledStepRecorder& original = MakeObject("a").Add<LabelledStepRecorder>();
  StepRecorder& inside = Make("inside", &original.object());
  StepRecorder& outside = Make("outside");
  original.size = 7;
  original.label = "copied";
  original.other = inside;
  original.others = {inside.object(), outside.object()};
  original.onStep = [] {};
  LabelledStepRecorder& copy = Copy(original);
  EXPECT_EQ(copy.size, 7);
  EXPECT_EQ(copy.label, "copied");
  EXPECT_EQ(copy.object().name, "a");
  EXPECT_EQ(copy.other->object().parent(), &copy.object());
  EXPECT_EQ(copy.others.at(0)->parent(), &copy.object());
  EXPECT_EQ(copy.others.at(1), &outside.object());
  EXPECT_FALSE(copy.onStep);
  EXPECT_EQ(original.other, &inside);
}

TEST_F(ObjectTest, PosesAreSeenAtOnceAndKeptWhenAsked) {
  Object& top = MakeObject("top");
  Object& child = MakeObject("child", &top);
  child.SetLocalPosition({0, 0, 10});
  EXPECT_EQ(child.position(), glm::vec3(0, 0, 10));
  top.SetLocalPosition({5, 0, 0});
  top.SetLocalAngles({0, 90, 0});
  EXPECT_NEAR(child.position().x, 15, 1e-4);  // `top` has turned to the right, so its z axis is now the world's x axis
  child.SetParent(nullptr, true);
  EXPECT_NEAR(child.localPosition().x, 15, 1e-4);
  child.SetParent(&top);
  EXPECT_NEAR(child.localPosition().x, 15, 1e-4);
  child.SetPosition({1, 2, 3});
  EXPECT_NEAR(child.position().y, 2, 1e-4);
}

TEST_F(ObjectTest, LooksUpDepthFirst) {
  Object& top = MakeObject("top");
  Object& a = MakeObject("a", &top);
  StepRecorder& deep = Make("deep", &a);
  Make("b", &top);
  EXPECT_EQ(top.GetBelow<StepRecorder>(), &deep);
  EXPECT_EQ(top.GetAllBelow<StepRecorder>().size(), 2u);
  a.SetActive(false);
  EXPECT_EQ(top.GetBelow<StepRecorder>()->label, "b");
  EXPECT_EQ(top.GetBelow<StepRecorder>(true), &deep);
  EXPECT_EQ(top.Child("a/deep"), &deep.object());
  EXPECT_EQ(top.FindBelow("deep")->Path(), "/top/a/deep");
  EXPECT_EQ(deep.GetAbove<StepRecorder>(true), &deep);
  EXPECT_EQ(FindOne<StepRecorder>()->label, "b");
  EXPECT_EQ(FindOne<LabelledStepRecorder>(), nullptr);
  EXPECT_EQ(LogLines().back().text, "Could not find object of type " + TypeName<LabelledStepRecorder>() + ".");
}

TEST_F(ObjectTest, TheSearchForTheOneEndsWithTheFirstSceneThatHasIt) {
  StepRecorder& one = Make("one");
  Scene city("city");
  city.AddRoot(Object::MakeDetached("other"));
  city.roots()[0]->Add<StepRecorder>();
  city.Activate();
  EXPECT_EQ(TheOne<StepRecorder>(), &one);
  EXPECT_TRUE(LogLines().empty());  // it would warn of two
  city.Unload();
}

TEST_F(ObjectTest, AnExceptionEndsTheStepAndNotTheFrame) {
  ExpectError("Step: broken");
  StepRecorder& one = Make("a");
  Make("b");
  one.onStep = [] { throw std::runtime_error("broken"); };
  Run(2);
  EXPECT_EQ(std::count(StepRecorder::steps.begin(), StepRecorder::steps.end(), "b step"), 2);
  EXPECT_EQ(LogLines().back().text, "Step: broken");
  EXPECT_EQ(LogLines().back().path, "/a");
  EXPECT_EQ(LogLines().back().count, 2);
}

TEST_F(ObjectTest, ActionsAreCalledByName) {
  StepRecorder& one = Make("a");
  Taken();
  EXPECT_TRUE(CallAction(one, "Note", std::string("hello")));
  EXPECT_TRUE(CallAction(one, "Add", 5.0));
  EXPECT_FALSE(CallAction(one, "Unknown"));
  EXPECT_THROW(CallAction(one, "Add", true), std::invalid_argument);
  EXPECT_EQ(Taken(), (Steps{"a hello", "a 5"}));
}

/// Content names components without their namespace, so the second class would replace the first.
TEST_F(ObjectTest, TwoClassesOfOneNameEndTheProgram) {
  EXPECT_DEATH(ComponentType("StepRecorder", typeid(int), nullptr, nullptr, {}, 0, nullptr),
               "Two classes of components are called StepRecorder");
}

}  // namespace
}  // namespace play
