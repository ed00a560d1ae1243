/*
 * Checks which object a touch reaches and which steps it then hears of. Screens sends the touches
 * at positions in units, and a recorder on the touched object writes down each step as a word, so
 * a test compares a whole gesture with one string. Taking the string empties it, and the next
 * gesture starts afresh. Selection outlasts a gesture, so the expected words also depend on what
 * was pressed before.
 */
#include <gtest/gtest.h>

#include "engine/core/fields.h"
#include "engine/physics/box_collider.h"
#include "engine/widgets/controls/button.h"
#include "engine/widgets/controls/pointer.h"
#include "engine/widgets/panel.h"
#include "tests/engine/widgets/screens.h"

namespace play {

/// Records the pointer steps that reach it.
class PointerRecorder : public Component {
 public:
  COMPONENT(PointerRecorder)
  std::string recorded;
  // Runs inside the step that was just recorded, so a test can throw, hide or destroy things in
  // the middle of a gesture.
  std::function<void(const std::string& step)> then;

  void Hovered(bool over) override { Record(over ? "over" : "off"); }
  void Pressed(bool down) override { Record(down ? "down" : "up"); }
  void DragStarted() override { Record("drag"); }
  // Keeps the horizontal part alone, rounded to whole pixels, so the strings don't depend on
  // rounding errors.
  void Dragged(glm::vec2 pixels) override { Record(std::to_string(std::lround(pixels.x))); }
  void DragEnded() override { Record("end"); }
  void Clicked() override { Record("click"); }
  void Selected(bool yes) override { Record(yes ? "selected" : "left"); }

  std::string Take() { return std::exchange(recorded, {}); }

 private:
  void Record(const std::string& step) {
    recorded += (recorded.empty() ? "" : " ") + step;
    // Comes last, because the handler may destroy the object that this recorder belongs to.
    if (then) then(step);
  }
};
DEFINE(PointerRecorder)

namespace {

std::string Touched(const Screens& screens, glm::vec2 position) {
  Object* object = pointerInput->TargetAt(screens.Pixel(position)).object.get();
  return object ? object->name : "nothing";
}

TEST(Touch, TheZOrderDecidesWhatIsTouched) {
  Screens screens;
  Widget& one = screens.Put("one", {0, 0}, {100, 100});
  Widget& two = screens.Put("two", {0, 0}, {100, 100});
  // Of two siblings, the later one lies in front.
  EXPECT_EQ(Touched(screens, {0, 0}), "two");
  EXPECT_EQ(Touched(screens, {60, 0}), "nothing");
  screens.Put("child", {0, 0}, {50, 50}, &one.object());
  // The child is in front of its parent but still behind two, since the whole branch of one comes
  // earlier.
  EXPECT_EQ(Touched(screens, {0, 0}), "two");
  one.depth = 1;
  EXPECT_EQ(Touched(screens, {0, 0}), "one") << "a depth holds for its widget alone";
  one.depth = 0;
  one.object().SetSiblingIndex(5);
  EXPECT_EQ(Touched(screens, {0, 0}), "child");

  // A panel's depth goes before the order of the objects: 3 brings two to the front, and -3 puts
  // it behind the whole branch of one.
  Panel& panel = two.object().Add<Panel>([](Panel& made) { made.depth = 3; });
  EXPECT_EQ(Touched(screens, {0, 0}), "two");
  panel.depth = -3;
  EXPECT_EQ(Touched(screens, {0, 0}), "child");
  one.object().SetActive(false);
  EXPECT_EQ(Touched(screens, {0, 0}), "two");
  two.Get<TouchArea>()->SetEnabled(false);
  EXPECT_EQ(Touched(screens, {0, 0}), "nothing");
}

TEST(Touch, WhatAPanelClipsCantBeTouched) {
  Screens screens;
  Object& list = MakeObject("list", &screens.root);
  list.Add<Panel>([](Panel& panel) { panel.clip = {0, 0, 100, 100}; });
  // The row reaches from 20 to 80 in height, but the clip ends at 50 on each side. So 45 hits it,
  // while 55 misses it, as does 60 to the side.
  screens.Put("row", {0, 50}, {300, 60}, &list);
  EXPECT_EQ(Touched(screens, {0, 45}), "row");
  EXPECT_EQ(Touched(screens, {0, 55}), "nothing");
  EXPECT_EQ(Touched(screens, {60, 45}), "nothing");
  const std::vector<TouchArea*> all = TouchAreasAt(*WidgetCamera::For(0), screens.Pixel({0, 45}));
  ASSERT_EQ(all.size(), 1u);
  EXPECT_EQ(all[0]->object().name, "row");
}

TEST(Touch, AClickIsAPressThatStays) {
  Screens screens;
  PointerRecorder& recorder = screens.Put("button", {0, 0}, {200, 100}).object().Add<PointerRecorder>();
  screens.Tap({10, 0});
  EXPECT_EQ(recorder.Take(), "over down selected up click off");

  screens.Down({0, 0});
  screens.Move({20, 0});
  screens.Up({20, 0});
  // The button is still selected from the first tap, so the word selected doesn't come again.
  EXPECT_EQ(recorder.Take(), "over down up click off") << "within the threshold";

  screens.Down({0, 0});
  screens.Move({20, 0});
  screens.Move({40, 0});
  screens.Move({45, 0});
  screens.Up({45, 0});
  // The move to 20 stays within the threshold. The move to 40 starts the drag and reports its own
  // 20 pixels, not the whole 40. A drag ends before the release and leaves no click.
  EXPECT_EQ(recorder.Take(), "over down drag 20 5 end up off");

  screens.Tap({300, 300});
  EXPECT_EQ(recorder.Take(), "left") << "a press on nothing ends the selection";
}

TEST(Touch, TheTouchedObjectKeepsItsTouch) {
  Screens screens;
  Widget& button = screens.Put("button", {0, 0}, {200, 100});
  PointerRecorder& recorder = button.object().Add<PointerRecorder>();

  screens.Down({0, 0});
  // The popup covers the button while the finger is down. The release still belongs to the button,
  // because the target is settled at the press.
  Widget& popup = screens.Put("popup", {0, 0}, {720, 1280});
  PointerRecorder& over = popup.object().Add<PointerRecorder>();
  screens.Up({0, 0});
  EXPECT_EQ(recorder.Take(), "over down selected up click off");
  EXPECT_EQ(over.Take(), "");
  Destroy(&popup.object());

  screens.Down({0, 0});
  button.Get<TouchArea>()->SetEnabled(false);
  screens.Move({5, 0});
  screens.Up({5, 0});
  // The press still ends properly with up and off, so that nothing keeps looking pressed, but it
  // no longer makes a click.
  EXPECT_EQ(recorder.Take(), "over down up off") << "disabled under the finger";
  button.Get<TouchArea>()->SetEnabled(true);
  screens.Down({0, 0});
  screens.Move({40, 0});
  button.Get<TouchArea>()->SetEnabled(false);
  screens.Move({50, 0});
  screens.Up({50, 0});
  // The move to 50 comes after the area was disabled and isn't reported.
  EXPECT_EQ(recorder.Take(), "over down drag 40 end up off") << "a drag that has begun ends, too";
  button.Get<TouchArea>()->SetEnabled(true);

  screens.Down({0, 0});
  touches->ChangeReceiver();  // the player leaves the game and returns
  touches->ChangeReceiver();
  screens.stage.Frames(1);
  // Changing the receiver ends the touch without a click, although the finger didn't move.
  EXPECT_EQ(recorder.Take(), "over down up off");
}

TEST(Touch, AHandlerMayChangeEverything) {
  Screens screens;
  Object& closing = screens.Put("closing", {0, 0}, {200, 100}).object();
  PointerRecorder& first = closing.Add<PointerRecorder>();
  PointerRecorder& second = closing.Add<PointerRecorder>();
  second.SetEnabled(false);
  first.then = [&](const std::string& step) {
    // Hiding the object in the middle of a step cuts the gesture short: the second recorder
    // doesn't get the up, and neither of them gets the click.
    if (step == "up") closing.SetActive(false);
  };
  screens.Tap({0, 0});
  EXPECT_EQ(first.Take(), "over down selected up");
  EXPECT_EQ(second.Take(), "over down selected") << "disabled components, too, as long as the object is there";

  closing.SetActive(true);
  first.then = [&](const std::string& step) {
    // An exception in one handler is logged and must not stop the gesture, which goes on to the up
    // that destroys the object.
    if (step == "down") throw std::runtime_error("broken");
    if (step == "up") Destroy(&closing);
  };
  screens.Tap({0, 0});
  EXPECT_TRUE(screens.stage.Logged("broken"));
}

TEST(Touch, EachFingerIsFollowedSeparately) {
  Screens screens;
  PointerRecorder& left = screens.Put("left", {-100, 0}, {100, 100}).object().Add<PointerRecorder>();
  PointerRecorder& right = screens.Put("right", {100, 0}, {100, 100}).object().Add<PointerRecorder>();
  int id = 0;
  right.then = [&](const std::string& step) {
    // The current pointer has to be the one whose step is being delivered, even though another
    // finger is down, too.
    if (step == "down") id = Pointer::Current().id;
  };
  screens.Down({-100, 0}, 4);
  screens.Down({100, 0}, 9);
  EXPECT_EQ(id, 9);
  screens.Up({-100, 0}, 4);
  screens.Up({100, 0}, 9);
  // There is one selection for all fingers, so the second press takes it from the first button.
  // Both buttons still get their own click.
  EXPECT_EQ(left.Take(), "over down selected left up click off");
  EXPECT_EQ(right.Take(), "over down selected up click off");
}

TEST(Touch, CollidersLieBehindTheWidgetsOfTheirCamera) {
  Screens screens;
  Object& eye = MakeObject("world");
  eye.SetPosition({0, 0, -100});
  eye.Add<Camera>([](Camera& camera) {
    camera.order = -5;
    // The camera sees layer 3 alone. The box on layer 4 is nearest to it but has to be passed
    // over.
    camera.layers = 1 << 3;
  });
  eye.Add<TouchCamera>([](TouchCamera& camera) { camera.clickThreshold = 5; });
  const auto put = [](const std::string& name, float z, int layer) -> Object& {
    Object& box = MakeObject(name);
    box.layer = layer;
    box.SetPosition({0, 0, z});
    box.Add<BoxCollider>([](BoxCollider& collider) { collider.SetSize(glm::vec3(20)); });
    return box;
  };
  put("far", 50, 3);
  Object& chest = put("chest", 0, 3);
  put("unseen", -50, 4);
  PointerRecorder& recorder = chest.Add<PointerRecorder>();
  Widget& button = screens.Put("button", {0, 0}, {100, 100});
  screens.stage.Frames(1);
  EXPECT_EQ(Touched(screens, {0, 0}), "button");
  button.Get<TouchArea>()->SetEnabled(false);
  EXPECT_EQ(Touched(screens, {0, 0}), "chest") << "the nearest of those that the camera sees";
  screens.Tap({0, 0});
  EXPECT_EQ(recorder.Take(), "over down selected up click off");
  // A move of 8 is beyond this camera's click threshold of 5, so there is no click. It is too
  // short for a drag, which has a threshold of its own.
  screens.Down({0, 0});
  screens.Move({8, 0});
  screens.Up({8, 0});
  EXPECT_EQ(recorder.Take(), "over down up off") << "each camera has its own thresholds";
}

TEST(Button, ShowsThePressAndCallsWhatIsBound) {
  Screens screens;
  Sprite& face = screens.Put<Sprite>("button", {0, 0}, {200, 112});
  face.sprite = "button_go";
  Button& button = face.object().Add<Button>();
  int clicks = 0;
  face.Get<TouchArea>()->clicked.Add(&face, std::function<void(Object&)>([&](Object&) { ++clicks; }));
  screens.Down({0, 0});
  EXPECT_TRUE(button.down());
  EXPECT_EQ(face.pressedLook.sunk, 7);
  screens.Up({0, 0});
  EXPECT_EQ(face.pressedLook.sunk, 0);
  // After the release the button swells for a moment, and 0.2 s later it has to be back at exactly
  // 1.
  screens.stage.Frames(2);
  EXPECT_GT(face.pressedLook.scale, 1);
  screens.stage.Seconds(0.2);
  EXPECT_EQ(face.pressedLook.scale, 1);
  EXPECT_EQ(clicks, 1);
  screens.Down({0, 0});
  // Resets the look while the finger is still down, without waiting for the release.
  button.SetNormal();
  EXPECT_EQ(face.pressedLook.sunk, 0);
  screens.Up({0, 0});
  screens.Down({0, 0});
  screens.Move({60, 0});
  EXPECT_EQ(face.pressedLook.sunk, 0) << "a drag isn't a press";
}

}  // namespace
}  // namespace play
