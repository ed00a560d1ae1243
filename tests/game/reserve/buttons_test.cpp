/*
 * Checks what buttons do when they are tapped: the popups they open or close, the actions they
 * call, and the colors, marks and settings they change. Most are built in code with just the parts
 * they need, and some come from small templates written as JSON. The tests call the button's own
 * functions, or tap the screen in the last one, let frames run where an animation is involved and
 * then look at the result.
 */
#include <gtest/gtest.h>

#include "engine/core/action_list.h"
#include "engine/device/preferences.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/sprite.h"
#include "engine/widgets/text/label.h"
#include "game/reserve/helmet_theme_button.h"
#include "game/reserve/my_ani_button.h"
#include "game/reserve/sound_button.h"
#include "game/reserve/tutorial_button.h"
#include "game/reserve/ui_button_overlay_off.h"
#include "game/reserve/ui_pre_brag_popup_helper.h"
#include "tests/engine/widgets/screens.h"
#include "tests/game/ui/recorder.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

TEST(UIPreBragPopupHelper, OpensTheNextPopupAfterThoseThatAlreadyWait) {
  ScreensStage stage({}, {{"popups/Ask", R"({ "UIPreBragPopupHelper": {} })"}, {"popups/BragPopup", "{}"}});
  stage.screens.QueuePopup("Ask");
  stage.screens.GetScreen<UIPreBragPopupHelper>("Ask")->CloseClicked();
  EXPECT_TRUE(stage.screens.IsNoPop());
  for (const char* popup : {"Ask", "A"}) stage.screens.QueuePopup(popup);
  // Closes "Ask", so that "A" has its turn, and puts the new popup at the end of the queue instead
  // of on top.
  stage.screens.GetScreen<UIPreBragPopupHelper>("Ask")->BragClicked();
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "A");
  stage.screens.ClosePopup();
  EXPECT_EQ(stage.screens.GetCurrentPopupName(), "BragPopup");
}

TEST(UIButtonSendCount, ComplainsOfATapOnlyWithoutIds) {
  TestContent content;
  content.Write("Usual.json", R"({ "UIButtonSendCount": {} })");
  content.Write("Empty.json", R"({ "UIButtonSendCount": { "IdString": [] } })");
  // "Usual" leaves the list at its default, while "Empty" replaces it with an empty one. The
  // silent case comes first, so its check can't find the complaint of the other.
  for (const auto& [button, complains] : {std::pair{"Usual", false}, {"Empty", true}}) {
    Copy(*Load<Template>(button)->root).Get<Component>()->Clicked();
    EXPECT_EQ(content.Errors().find("Idstring is null!!") != std::string::npos, complains);
  }
}

// Counts the calls it gets. Count is listed under ACTIONS so that the test below can find it by
// name and put it into a button's action lists.
class Counter : public Component {
 public:
  COMPONENT(Counter)
  ACTIONS(Counter, Count)
  int count = 0;
  void Count() { ++count; }
};
DEFINE(Counter)

TEST(MyAniButton, ActsOnceAfterItsAnimationHoweverOftenItIsTapped) {
  ScreensStage buttons;
  Object& object = MakeObject("button");
  object.Add<Widget>();
  Counter& counter = object.Add<Counter>();
  MyAniButton& button = object.Add<MyAniButton>([&](MyAniButton& made) {
    // The same action goes into both lists, so one complete tap counts 2.
    for (ActionList* actions : {&made.onClick, &made.onClickAfter})
      actions->calls.push_back({counter, {}, Counter::componentType.FindAction("Count"), {}});
    made.changeScreenOrPopup = true;
    made.screenChangeType = ScreenChangeType::PushPopup;
    made.ScreenNameToOpen = "A";
  });
  button.Clicked();
  buttons.stage().Frames(3);
  // The button is still shrunk here, so the second tap falls into the animation.
  EXPECT_LT(object.localScale().x, 1);
  button.Clicked();
  // Neither list is called before the animation ends, not even onClick.
  EXPECT_EQ(counter.count, 0);
  buttons.stage().Seconds(0.5);
  // One call from each list. A second tap that counted as well would make it 4.
  EXPECT_EQ(counter.count, 2);
  EXPECT_EQ(object.localScale().x, 1);
  // Closing one popup leaves none, so it was opened only once.
  buttons.screens.ClosePopup();
  EXPECT_TRUE(buttons.screens.IsNoPop());
}

TEST(UIButtonOverlayOff, FillsDarkenUnderTheFinger) {
  ScreensStage buttons;
  Object& object = MakeObject("button");
  Sprite& fill = object.Add<Sprite>();
  TouchArea& area = object.Add<TouchArea>();
  UIButtonOverlayOff& button = object.Add<UIButtonOverlayOff>([&](UIButtonOverlayOff& made) {
    made.fillSprite = fill;
    made.buttonType = ButtonType::Primary;
  });
  // Turns the channels from the range 0 to 1 into whole numbers up to 255, so that rounding errors
  // don't matter.
  const auto color = [&] { return glm::ivec3(glm::round(glm::vec3(fill.color) * 255.0f)); };
  EXPECT_EQ(color(), glm::ivec3(70, 157, 43));
  button.Pressed(true);
  buttons.stage().Seconds(0.2);
  // Each channel is 30 lower than at rest: 70 becomes 40, 157 becomes 127 and 43 becomes 13.
  EXPECT_EQ(color(), glm::ivec3(40, 127, 13));
  button.Pressed(false);
  buttons.stage().Seconds(0.2);
  EXPECT_EQ(color(), glm::ivec3(70, 157, 43));

  button.GoToNotAvailableState();
  EXPECT_EQ(color(), glm::ivec3(118, 118, 118));
  EXPECT_FALSE(area.enabled());
  // The lock outlasts the return to the normal state, so the area still takes no touches.
  button.LockState(true);
  button.GoToNormalState();
  EXPECT_FALSE(area.enabled());
}

TEST(SoundButton, ShowsAndStoresWhetherThereIsSound) {
  RunScreens run;
  Object& root = MakeObject("switch");
  // The object stays inactive until its labels and looks are set, so the button has them when it
  // becomes active.
  root.SetActive(false);
  SoundButton& button = root.Add<SoundButton>();
  for (Ref<Label>* label : {&button.musicLbl, &button.onLbl, &button.offLbl}) *label = MakeObject("label").Add<Label>();
  for (Ref<Object>* look : {&button.on, &button.off}) *look = MakeObject("look", &root);
  root.SetActive(true);
  EXPECT_TRUE(button.on->active() && !button.off->active());

  button.ClickOFF();
  EXPECT_TRUE(!button.on->active() && button.off->active());
  EXPECT_EQ(preferences->ReadInt("OPTION_SOUND"), 0);
  button.ClickON();
  EXPECT_EQ(preferences->ReadInt("OPTION_SOUND"), 1);
}

TEST(TutorialButton, OpensTheFeatureAndClosesItsPopup) {
  using enum TutorialPopupType;
  // An empty name in next means that no popup is left: "A" is closed and nothing takes its place.
  // Only Ok on the helmets gives boards, and Cancel gives none.
  const struct {
    TutorialButtonAction action;
    TutorialPopupType type;
    const char* next;
    int boards;
  } cases[] = {{TutorialButtonAction::Ok, Tasks2, "Task_popup", 0},
               {TutorialButtonAction::Ok, Helmets, "HelmetPopup", 3},
               {TutorialButtonAction::Cancel, Helmets, "", 0},
               {TutorialButtonAction::Ok, ChangeLog, "", 0}};
  for (const auto& [action, type, next, boards] : cases) {
    ScreensStage stage;
    stage.screens.PushPopup("A");
    // The boards are compared with the number held before, so the test doesn't depend on what a
    // new player starts with.
    const int before = stage.stage().player().GetUpgradeAmount(PropType::helmet);
    TutorialButton& button = MakeObject("button").Add<TutorialButton>();
    button.buttonAction = action;
    button.tutorialType = type;
    button.OnClick();
    EXPECT_EQ(stage.screens.GetCurrentPopupName(), next);
    EXPECT_EQ(stage.stage().player().GetUpgradeAmount(PropType::helmet) - before, boards);
  }
}

TEST(HelmetThemeButton, ShowsOneMarkAndReportsItsIndex) {
  Screens screens;
  Sprite& face = screens.Put<Sprite>("theme", {0, 0}, {100, 100});
  auto& button = face.object().Add<HelmetThemeButton>([&](HelmetThemeButton& made) {
    made.background = made.icon = face;
    made.ownedSprite = MakeObject("owned");
    made.selectedSprite = MakeObject("selected");
  });
  // No button has the index -1, so it shows if the tap never arrives.
  int pressed = -1;
  button.OnPress.Add(&button, [&](int index) { pressed = index; });
  button.InitButton("", glm::vec4(1), glm::vec4(1), 2);
  button.SetButtonState(HelmetThemeButton::State::Selected);
  // The two marks exclude each other: a selected theme doesn't show the one for owned themes.
  EXPECT_TRUE(button.selectedSprite->active() && !button.ownedSprite->active());
  screens.stage.Frames(1);
  // Hits the middle of the button, which then reports the index 2 that it got from InitButton.
  screens.Tap({0, 0});
  EXPECT_EQ(pressed, 2);
}

}  // namespace
}  // namespace play
