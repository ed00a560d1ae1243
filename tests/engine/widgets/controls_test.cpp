/*
 * Operates a bar, toggles and a text field as a player does, with taps, drags and keys, and as
 * code does, by writing their values. Input goes to the screens or the keyboard and takes effect
 * when a frame runs; then the tests read the control's value, its widgets and the calls it made.
 * Changes through a method count at once, while a value written straight into a field is put right
 * and reported in the next frame.
 */
#include <gtest/gtest.h>

#include <functional>
#include <limits>

#include "engine/core/fields.h"
#include "engine/core/text.h"
#include "engine/device/application.h"
#include "engine/device/keyboard.h"
#include "engine/widgets/controls/bar.h"
#include "engine/widgets/controls/text_field.h"
#include "engine/widgets/controls/toggle.h"
#include "engine/widgets/panel.h"
#include "tests/engine/widgets/screens.h"

namespace play {

/// Records the arguments of each call.
class CallRecorder : public Component {
 public:
  COMPONENT(CallRecorder)
  ACTIONS(CallRecorder, Switch, Submit)
  std::string recorded;
  // Each call leaves a separator behind, so one string shows the number, the order and the
  // arguments of the calls.
  void Switch(bool on) { recorded += on ? "on " : "off "; }
  void Submit(std::string text) { recorded += text + "|"; }

  // Makes a list with a single call to this recorder, to be assigned to a control's event. The
  // name has to be one from ACTIONS; the argument comes from the control.
  ActionList Calling(const char* action) {
    ActionList actions;
    actions.calls.push_back({this, {}, componentType.FindAction(action), {}});
    return actions;
  }
};
DEFINE(CallRecorder)

namespace {

// ---- Bar

TEST(Bar, KeepsItsValueBetween0And1) {
  Screens screens;
  Bar& bar = screens.Put<Sprite>("bar", {0, 0}, {400, 32}).object().Add<Bar>();
  std::vector<float> reported;
  bar.changed.Add(&bar, std::function<void(float)>([&](float value) { reported.push_back(value); }));
  const float nothing = std::numeric_limits<float>::quiet_NaN(), endless = std::numeric_limits<float>::infinity();
  // NaN and infinity both become 0, unlike 1.11, which is cut to 1. The 0.25 stands between the
  // cases that end at 0, so that each of the seven is a change and gets reported.
  for (const auto& [input, expected] : {std::pair{0.5f, 0.5f},
                                        {1.11f, 1.0f},
                                        {-3.0f, 0.0f},
                                        {0.25f, 0.25f},
                                        {nothing, 0.0f},
                                        {0.25f, 0.25f},
                                        {endless, 0.0f}}) {
    bar.SetValue(input);
    EXPECT_EQ(bar.value, expected);
  }
  EXPECT_EQ(reported, (std::vector{0.5f, 1.0f, 0.0f, 0.25f, 0.0f, 0.25f, 0.0f}));
  bar.SetValue(0);
  EXPECT_EQ(reported.size(), 7u) << "only real changes";
  // Bypasses SetValue, so the wrong value stays until the next frame corrects it.
  bar.value = nothing;
  screens.stage.Frames(1);
  EXPECT_EQ(bar.value, 0);
}

TEST(Bar, AFingerMovesASlider) {
  Screens screens;
  Object& slider = screens.Put("slider", {100, 0}, {400, 60}).object();
  Widget& thumb = screens.Put("thumb", {0, 5}, {100, 50}, &slider);
  // Without a touch area of its own, the thumb lets the finger through to the slider, which
  // handles the whole drag.
  Destroy(thumb.Get<TouchArea>());
  Bar& bar = slider.Add<Bar>([&](Bar& made) {
    made.background = slider.Get<Widget>();
    made.thumb = &thumb;
  });
  const auto at = [&] { return thumb.object().localPosition(); };
  // The thumb is 100 wide in a background of 400, so its middle moves over 300, from -150 at value
  // 0 to 150 at value 1.
  EXPECT_EQ(at(), glm::vec3(-150, 5, 0)) << "within the background";
  screens.Down({100 + 100, 0});  // beside the thumb, which jumps to the finger
  // The finger is 100 right of the slider's middle, and (100 + 150) / 300 is the value.
  EXPECT_NEAR(bar.value, 250.0 / 300, 1e-3);
  EXPECT_NEAR(at().x, 100, 0.1);
  screens.Move({100 - 50, 0});
  EXPECT_NEAR(at().x, -50, 0.1);
  screens.Move({-1000, 0});
  EXPECT_EQ(bar.value, 0);
  screens.Up({-1000, 0});

  // The finger lands 40 right of the thumb's middle, within its half width of 50. That distance is
  // kept during the drag: a finger at -10 from the slider's middle puts the thumb at -50.
  screens.Down({100 - 150 + 40, 0});  // on the thumb, but off its middle: the thumb doesn't jump
  EXPECT_EQ(bar.value, 0);
  screens.Move({100 - 150 + 140, 0});
  EXPECT_NEAR(at().x, -50, 0.1);
  screens.Up({0, 0});
}

// ---- Toggle

TEST(Toggle, ReportsOnlyRealChanges) {
  Screens screens;
  Object& object = screens.Put("music", {0, 0}, {100, 100}).object();
  Widget& mark = screens.Put("mark", {0, 0}, {50, 50}, &object);
  mark.Get<TouchArea>()->SetEnabled(false);
  CallRecorder& recorder = object.Add<CallRecorder>();
  Toggle& toggle = object.Add<Toggle>([&](Toggle& made) {
    made.value = true;
    made.mark = &mark;
    made.changed = recorder.Calling("Switch");
  });
  EXPECT_TRUE(mark.object().active());
  // The value that a toggle is made with sets the mark, but isn't reported as a change.
  EXPECT_EQ(recorder.recorded, "");
  toggle.SetValue(true);
  screens.Tap({0, 0});
  EXPECT_FALSE(mark.object().active());
  toggle.SetValue(true);
  toggle.value = false;
  screens.stage.Frames(1);
  // The first SetValue changed nothing. The three entries are the tap, the second SetValue and the
  // value written directly, which is noticed in the next frame.
  EXPECT_EQ(recorder.recorded, "off on off ");
}

TEST(Toggle, OnlyOneOfAGroupIsOn) {
  Screens screens;
  Object& panel = MakeObject("popup", &screens.root);
  panel.Add<Panel>();
  std::vector<Toggle*> toggles;
  // The first two belong to the panel, the third doesn't, though all share the group's name. The
  // first and the third start switched on.
  for (int i = 0; i < 3; ++i)
    toggles.push_back(
        &screens.Put("tab", {100 * i, 0}, {90, 90}, i < 2 ? &panel : nullptr).object().Add<Toggle>([&](Toggle& toggle) {
          toggle.group = "tab";
          toggle.value = i != 1;
        }));
  const auto state = [&] { return Join(std::vector{toggles[0]->value, toggles[1]->value, toggles[2]->value}, " "); };
  screens.Tap({0, 0});
  EXPECT_EQ(state(), "True False True") << "the one that is on stays on";
  screens.Tap({100, 0});
  EXPECT_EQ(state(), "False True True") << "the third belongs to another panel";
}

// ---- TextField

struct Field : testing::Test {
  // The order of these members matters: each one is built from those above it, and the text field
  // needs the labels and the recorder.
  Screens screens;
  Object& object = screens.Put("name", {0, 0}, {400, 90}).object();
  Label& label = MakeObject("label", &object).Add<Label>();
  Label& hint = MakeObject("hintLabel", &object).Add<Label>();
  CallRecorder& recorder = object.Add<CallRecorder>();
  TextField& field = object.Add<TextField>([&](TextField& made) {
    made.label = &label;
    made.hintLabel = &hint;
    // A key, not the text itself: what the label shows is "Your name".
    made.hint = "GALLERY_NAME";
    made.maxLength = 12;
    made.submitted = recorder.Calling("Submit");
  });
  // Like Press and Compose, runs a frame so that the input has taken effect on return. Tests call
  // the keyboard directly when several events have to fall into the same frame.
  void Type(std::string_view text) {
    keyboard->Type(text);
    screens.stage.Frames(1);
  }
  void Press(Key key, bool shift = false) {
    keyboard->Press({key, false, shift});
    screens.stage.Frames(1);
  }
  void Compose(std::string_view text) {
    keyboard->Compose(text);
    screens.stage.Frames(1);
  }
};

TEST_F(Field, IsWrittenWithTheKeyboard) {
  EXPECT_TRUE(hint.object().active());
  EXPECT_EQ(hint.shownText(), "Your name");
  // The field isn't focused yet, so this text is lost.
  Type("nobody listens");
  EXPECT_EQ(field.text, "");
  screens.Tap({0, 0});
  EXPECT_TRUE(keyboard->open());
  Type("Zoë");
  EXPECT_EQ(label.text, "Zoë");
  EXPECT_FALSE(hint.object().active());
  // Puts the caret before the ë, so Backspace removes the o and the next text goes between Z and
  // ë.
  Press(Key::Left);
  Press(Key::Backspace);
  Type("[b]o");
  EXPECT_EQ(field.text, "Z[b]oë");
  EXPECT_EQ(label.shownText(), "Z[b]oë") << "brackets are the player's own";
  Press(Key::Home);
  Press(Key::Delete);
  Type("日本");
  EXPECT_EQ(field.text, "日本[b]oë");
  Press(Key::End);
  // Shift extends the selection over "oë", which the exclamation mark then replaces.
  Press(Key::Left, true);
  Press(Key::Left, true);
  Type("!");
  EXPECT_EQ(field.text, "日本[b]!");
  Press(Key::Enter);
  EXPECT_EQ(recorder.recorded, "日本[b]!|");
  EXPECT_FALSE(keyboard->open());
  EXPECT_FALSE(field.focused());
}

TEST_F(Field, CopiesAndPastes) {
  screens.Tap({0, 0});
  Type("one two");
  // A, X and V select everything, cut and paste. Twice "one two" would be 14 characters, so the
  // second paste loses its last two.
  Press(Key::A);
  Press(Key::X);
  EXPECT_EQ(field.text, "");
  EXPECT_TRUE(hint.object().active());
  Press(Key::V);
  Press(Key::V);
  EXPECT_EQ(field.text, "one twoone t") << "12 characters at most";
  Press(Key::A);
  // The line break becomes a space, the tab disappears, and the byte that isn't valid UTF-8 turns
  // into the replacement character U+FFFD.
  keyboard->SetClipboard("a\nb\tc\x80");
  Press(Key::V);
  EXPECT_EQ(field.text, "a bc\xEF\xBF\xBD") << "one line, valid, without control characters";
}

TEST_F(Field, ShowsWhatAnInputMethodComposes) {
  screens.Tap({0, 0});
  Type("김");
  for (const char* state : {"ㅁ", "미", "민"}) {
    // Each state takes the place of the one before it, so the syllable grows without leaving its
    // earlier forms in the text.
    Compose(state);
    EXPECT_EQ(field.text, std::string("김") + state);
  }
  // `true` marks the text as final. No frame runs in between, so the end of one syllable and the
  // start of the next arrive together.
  keyboard->Compose("민", true);
  Compose("ㅅ");
  Compose("");
  EXPECT_EQ(field.text, "김민") << "taken back with Backspace";
  Compose("수");
  screens.Tap({0, 400});
  EXPECT_EQ(field.text, "김민수") << "a tap on a button takes it along";
  screens.Tap({0, 0});
  Compose("日本");
  Press(Key::A);
  Compose("に");
  EXPECT_EQ(field.text, "に") << "in place of a selection";
}

/// Input methods report the final text after the key that ends the composing. Some report an empty text first.
TEST_F(Field, AKeyThatEndsTheComposingTakesEffectAfterIt) {
  const auto once = [] { keyboard->Compose("수", true); };
  const auto emptiedFirst = [] {
    keyboard->Compose("");
    keyboard->Compose("수", true);
    keyboard->Compose("");
  };
  for (const auto& end : {std::function<void()>(once), std::function<void()>(emptiedFirst)}) {
    field.SetText("");
    screens.Tap({0, 0});
    Compose("수");
    // The space comes before the final text but belongs behind it, so it has to wait: the result
    // is "수 ", not " 수".
    keyboard->Type(" ");
    end();
    Compose("ㅈ");
    EXPECT_EQ(field.text, "수 ㅈ");
    // Enter waits as well, or it would submit the text without its last letter.
    keyboard->Press({Key::Enter});
    keyboard->Compose("ㅈ", true);
    screens.stage.Frames(1);
    EXPECT_EQ(field.text, "수 ㅈ");

    field.SetText("");
    screens.Tap({0, 0});
    Compose("ㅅ");
    keyboard->Type("1");  // in one slow frame, the player has typed ㅜ and then 1
    keyboard->Compose("수");
    end();
    screens.stage.Frames(1);
    EXPECT_EQ(field.text, "수1");
    screens.Tap({0, 400});
  }
  // One entry for each way of ending; leaving the field with a tap submits nothing.
  EXPECT_EQ(recorder.recorded, "수 ㅈ|수 ㅈ|");
}

TEST_F(Field, ATapLeavesWhatIsBeingComposed) {
  screens.Tap({0, 0});
  Type("김");
  Compose("수");
  // A tap at the left edge moves the caret to the front. The syllable stays where it was composed,
  // its late repetition is dropped, and the new letter goes to the front.
  screens.Tap({label.contentRectangle().low.x, 0});
  keyboard->Compose("");
  keyboard->Compose("수", true);  // some input methods still send the text that they were told to drop
  Compose("ㅈ");
  EXPECT_EQ(field.text, "ㅈ김수");
}

/// Some input methods first report an empty text, and then the final one.
TEST_F(Field, KeepsWhatIsBeingComposedWhenTheGameIsLeft) {
  // Leaves the game, lets the input method deliver the given texts, one per frame, then begins a
  // letter that the field must ignore, and returns what the field holds afterwards.
  const auto whilePaused = [&](std::initializer_list<const char*> finished) {
    application->Suspend();
    screens.stage.Frames(1);
    for (const char* text : finished) {
      keyboard->Compose("");
      keyboard->Compose(text, true);
      screens.stage.Frames(1);
    }
    keyboard->Compose("ㅎ");
    application->Resume();
    screens.stage.Frames(1);
    return field.text;
  };
  screens.Tap({0, 0});
  Type("김");
  EXPECT_EQ(whilePaused({"호"}), "김") << "it is meant for the page over the game";
  Compose("미");
  // Only the first final text completes what was being composed when the game was left. The second
  // one has nothing to complete and is dropped.
  EXPECT_EQ(whilePaused({"민", "호"}), "김민");
  Compose("수");
  keyboard->Compose("");  // just before the game learns that the player has left it
  EXPECT_EQ(whilePaused({"수"}), "김민수");
  Compose("ㅈ");
  EXPECT_EQ(field.text, "김민수ㅈ");

  application->Suspend();
  screens.stage.Frames(1);
  // With no final text after the empty one, the letter is gone. Compare the case above, where "수"
  // follows and is kept.
  keyboard->Compose("");  // the input method has thrown it away
  application->Resume();
  screens.stage.Frames(1);
  EXPECT_EQ(field.text, "김민수");
}

TEST_F(Field, CountsLettersAsAReaderDoes) {
  struct {
    std::string input, expected;
  } cases[] = {
      {"श्रीकृष्ण क्षत्रिय", "श्रीकृष्ण क्षत्रिय"},
      {"Jo 🇩🇪🇫🇷🇯🇵🇧🇷🇹🇷🇮🇩🇪🇸🇵🇹🇷🇺🇨🇳", "Jo 🇩🇪🇫🇷🇯🇵🇧🇷🇹🇷🇮🇩🇪🇸🇵🇹🇷🇺"},
      {"e\u0301e\u0301e\u0301e\u0301 twelve letters", "e\u0301e\u0301e\u0301e\u0301 twelve "},
  };
  for (const auto& [input, expected] : cases) {
    field.SetText(input);
    EXPECT_EQ(field.text, expected);
  }
  std::string tower = "a";
  for (int i = 0; i < 1000; ++i) tower += "\u0301";
  // By the rule above, the a with its 1000 accents would be a single letter and fit. It is too
  // long for one and is left out as a whole.
  field.SetText("Jo" + tower);
  EXPECT_EQ(field.text, "Jo") << "no letter is endless";
  field.SetText("नि");
  screens.Tap({0, 0});
  Press(Key::End);
  Press(Key::Backspace);
  EXPECT_EQ(field.text, "न") << "only the sign that was typed last";
}

TEST_F(Field, AFingerPlacesTheCaretAndSelects) {
  field.SetText("wwwwwwwwww");
  screens.Tap({0, 0});
  const Rectangle textArea = label.contentRectangle();
  // Ten equal letters have equal widths, so a multiple of this lies exactly on the border between
  // two of them.
  const float letter = textArea.size().x / 10;
  screens.Tap({textArea.low.x + letter * 3, 0});
  Type("i");
  EXPECT_EQ(field.text, "wwwiwwwwwww");
  field.SetText("wwwwwwwwww");
  // Dragging from border 2 to border 6 selects four letters; the dash replaces them and leaves two
  // before it and four behind.
  screens.Down({textArea.low.x + letter * 2, 0});
  screens.Move({textArea.low.x + letter * 6, 0});
  screens.Up({textArea.low.x + letter * 6, 0});
  Type("-");
  EXPECT_EQ(field.text, "ww-wwww");
  screens.Tap({0, 400});
  EXPECT_FALSE(field.focused()) << "a press elsewhere ends the editing";
}

TEST_F(Field, ShowsWhatCodeWrites) {
  field.text = "Ann\xFF";
  screens.stage.Frames(1);
  EXPECT_EQ(field.text, "Ann\xEF\xBF\xBD");
  EXPECT_EQ(label.text, field.text);
  field.lines = 2;
  // 0 means no limit. With two lines, the first line break stays and the second becomes a space.
  field.maxLength = 0;
  field.SetText("a\nb\nc");
  EXPECT_EQ(field.text, "a\nb c");
  screens.Tap({0, 0});
  // Home goes to the start of the line and Up to the line above, so the x lands before the a.
  Press(Key::Home);
  Press(Key::Up);
  Type("x");
  EXPECT_EQ(field.text, "xa\nb c");
  // Switching the object off while it is edited must also close the keyboard.
  object.SetActive(false);
  EXPECT_FALSE(keyboard->open());
}

}  // namespace
}  // namespace play
