/*
 * Plays short stories, scripts of commands divided by line breaks or semicolons, and compares the
 * message they return: empty for success, otherwise the line, the command and the reason. Signs
 * stand in for the game's screens: they register as screen inspectors, tell the player where they
 * are and what they say, and count the touches that reach them. Mistakes in the writing are found
 * before any frame runs, the others while the commands are carried out.
 */
#include "engine/stories/story_player.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/touches.h"
#include "engine/stories/object_path.h"
#include "engine/stories/screen_inspector.h"
#include "engine/stories/story_player.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// A sign on the screen. It knows its position, its text and how often it was touched.
struct Sign : Component, ScreenInspector {
  // Paths such as Sign/neighbour and Sign/others[0] reach other objects through the fields that
  // are listed here.
  COMPONENT(Sign, neighbour, others)
  OptionalRef<Sign> neighbour;
  std::vector<OptionalRef<Sign>> others;
  glm::vec2 position{100, 200};
  // `says` is the label's text, but the word "throw" makes Step throw. `cover` names what lies
  // over the sign; while it is empty, a finger can reach it.
  std::string says, cover;
  int touched = 0;

  void Created() override { screenInspectors->push_back(this); }
  void Step() override {
    // Counts a touch in the frame in which it ends, and only at exactly this spot. Touches measure
    // their height from the opposite edge of the 1280 high screen, so a sign at 100, 200 waits for
    // 100, 1080.
    for (const Touch& touch : touches->all())
      touched += touch.phase == TouchPhase::Ended && touch.position == glm::vec2(position.x, 1280 - position.y);
    if (says == "throw") throw std::runtime_error("the sign fell down");
  }
  std::optional<std::string> Front() override { return "Signs"; }
  std::optional<Area> AreaOf(const Object& object) override {
    // Answers for its own object only, so that with several signs each one speaks for itself.
    return &object == &this->object() ? std::optional(Area{position, {0, 0}}) : std::nullopt;
  }
  std::optional<std::string> TextOf(const Object& object) override {
    return &object == &this->object() ? std::optional(says) : std::nullopt;
  }
  std::string CoverOf(const Object&, glm::vec2) override { return cover; }
};
DEFINE(Sign)

Sign& MakeSign(const std::string& name, Object* parent = nullptr) { return MakeObject(name, parent).Add<Sign>(); }

TEST(StoryPlayer, ReportsEveryMistakeBeforeTheFirstFrame) {
  Stage stage;
  const std::string faults = stage.Play(R"(wait 1
jump
tap
swipe north # a comment; tap
expect label Sign "no end
clock tomorrow
device shoe 42
expect screen A B
shot a.png; sdk answer hasNotch = maybe; focus
sdk answer fly = 1
wait screen A within soon)");
  const std::vector<std::string> lines = Split(faults, '\n');
  const char* expected[] = {"story:2: jump: there is no command \"jump\"",
                            "story:3: tap: a place is missing",
                            "story:4: swipe north: up, down",
                            "story:5: expect label Sign \"no end: a quote is missing",
                            "story:6: clock tomorrow: a time is written",
                            "story:7: device shoe 42: the device has no such fact",
                            "story:8: expect screen A B: \"B\" is one word too many",
                            "story:9: sdk answer hasNotch = maybe: hasNotch can't answer \"maybe\"",
                            "story:10: sdk answer fly = 1: the SDK has no method \"fly\"",
                            "story:11: wait screen A within soon: a number is missing"};
  // Stops here if the number differs, since the loop reads both lists with the same index.
  ASSERT_EQ(lines.size(), std::size(expected)) << faults;
  for (std::size_t i = 0; i < lines.size(); ++i) EXPECT_TRUE(lines[i].starts_with(expected[i])) << lines[i];
  // Even the correct "wait 1" hasn't begun.
  EXPECT_EQ(clock.frameCount, 0);
}

TEST(StoryPlayer, RefusesNumbersOutOfRange) {
  const char* faults[] = {"coins 1e99",
                          "coins -1",
                          "coins 1.5",
                          "seed -1",
                          "score nan",
                          "wait 1e99",
                          "wait screen A within 1e99",
                          "tap 1e99 1",
                          "clock +99999999999999d",
                          "server clock +99999999999999d"};
  for (const std::string fault : faults) try {
      // Reading the story is enough to throw, so no stage is needed. The harmless first line shows
      // that the message counts lines.
      StoryPlayer("story", "wait 1\n" + fault);
      ADD_FAILURE() << fault;
    } catch (const StoryError& error) {
      EXPECT_TRUE(std::string(error.what()).starts_with("story:2: " + fault + ": ")) << error.what();
    }
  Stage stage;
  // 26 characters are just the part that names the line and the command, which leaves the reason
  // open. The shift is more than 27,000 years.
  EXPECT_EQ(stage.Play("clock +9999999d").substr(0, 26), "story:1: clock +9999999d: ");
}

TEST(StoryPlayer, WaitsInRealSecondsEvenWhileTheGameIsPaused) {
  Stage stage;
  EXPECT_EQ(stage.Play("wait 2; pause; wait 3; resume"), "");
  // 2 and 3 seconds have passed in real time, but only the first 2 for the game. The failed wait
  // below adds its limit of 0.5.
  EXPECT_NEAR(clock.realTime, 5, 0.05);
  EXPECT_NEAR(clock.gameTime, 2, 0.05);
  EXPECT_EQ(stage.Play("wait active Nobody within 0.5"),
            "story:1: wait active Nobody within 0.5: after 0.5 seconds there is no Nobody");
  EXPECT_NEAR(clock.realTime, 5.5, 0.05);
}

TEST(StoryPlayer, AsksForWhatAPlayerSees) {
  Stage stage;
  Sign& sign = MakeSign("score 1");
  sign.says = "1,200 coins";
  // An asterisk stands for any characters: 1*co*s fits "1,200 coins", while 1*x* doesn't, as there
  // is no x.
  EXPECT_EQ(stage.Play(R"(expect screen Signs; expect label "score 1" "1,200 coins"; expect label "score 1" 1*co*s)"),
            "");
  EXPECT_EQ(stage.Play(R"(expect not label "score 1" 1*x*; expect not screen PauseUI)"), "");
  // A negative question about an unknown name would be true forever and hide a typing mistake, so
  // it is refused.
  EXPECT_EQ(stage.Play("wait not screen Typo"),
            "story:1: wait not screen Typo: \"Typo\" has no layout, and the story has not seen it in front");
  EXPECT_EQ(stage.Play("expect not active Nobody"), "story:1: expect not active Nobody: no layout or scene has Nobody");
  EXPECT_EQ(stage.Play("\nexpect label \"score 1\" 3"), "story:2: expect label \"score 1\" 3: it says \"1,200 coins\"");
}

TEST(StoryPlayer, TapsOnlyWhatAFingerCanReach) {
  Stage stage;
  Sign& sign = MakeSign("Sign");
  EXPECT_EQ(stage.Play("tap Sign; tap 100 200; hold Sign 0.5"), "");
  // By name, by the sign's coordinates and as a hold of half a second: each gesture ends once.
  EXPECT_EQ(sign.touched, 3);
  EXPECT_EQ(touches->all().at(0).phase, TouchPhase::Ended) << "a gesture is over before the next command begins";

  sign.cover = "/Popup/close";
  EXPECT_EQ(stage.Play("tap Sign"), "story:1: tap Sign: it is covered by /Popup/close");
  // The cover is still set, but the place is checked first, so the message speaks of the screen's
  // edge.
  sign.position = {100, 1300};
  EXPECT_EQ(stage.Play("tap Sign"), "story:1: tap Sign: it is outside the screen, at 100 1300");
  Object& dark = MakeObject("Dark");
  dark.SetActive(false);
  sign.object().SetParent(&dark);
  EXPECT_EQ(stage.Play("tap Sign"), "story:1: tap Sign: there is no Sign");
  // The width is 720, so 720 itself is already outside.
  EXPECT_EQ(stage.Play("tap 720 5"), "story:1: tap 720 5: the place is outside the screen, which is 720x1280");
}

TEST(StoryPlayer, FindsObjectsByNameFieldAndIndex) {
  Stage stage;
  Sign& sign = MakeSign("Sign");
  Object& cellar = MakeObject("Cellar", &sign.object());
  cellar.SetActive(false);
  Sign &one = MakeSign("Shelf", &cellar), &other = MakeSign("Shelf", &cellar);
  sign.neighbour = &other;
  sign.others = {&one, &other};

  // The shelves lie below the cellar, yet Sign/Shelf[1] finds one: a name is looked for at any
  // depth, not just among the direct children.
  EXPECT_EQ(FindByPath("Sign/Cellar"), &cellar) << "Only the first name needs an active object.";
  EXPECT_EQ(FindByPath("Shelf"), nullptr) << "the first is an active one";
  EXPECT_EQ(FindByPath("Sign/neighbour"), &other.object());
  EXPECT_EQ(FindByPath("Sign/others[0]"), &one.object());
  EXPECT_EQ(FindByPath("Sign/Shelf[1]"), &other.object());
  EXPECT_EQ(FindByPath("Sign/Shelf[1]/Box"), nullptr);
  // Two shelves without an index, a list without an index, and an index past the end: these paths
  // are wrong or ambiguous and throw, whereas a name that just isn't there gives null.
  for (const char* path : {"Sign/Shelf", "Sign/others", "Sign/Shelf[2]"})
    EXPECT_THROW(FindByPath(path), PathError) << path;
  EXPECT_EQ(stage.Play("expect not active Sign/Shelf[0]"), "");
}

TEST(StoryPlayer, AnExceptionThatTheEngineCaughtFailsTheStoryUnlessALaterLineAsksForIt) {
  ExpectError("the sign fell down");
  for (const bool asked : {false, true}) {
    Stage stage;
    MakeSign("Sign").says = "throw";
    // Only "expect log" on a later line accepts the error; "expect not log" doesn't. The failure
    // names the command during which the error came, not the one after it.
    const std::string failure =
        stage.Play(asked ? "wait 1\nexpect log \"fell down\"\nwait 1" : "wait 1\nexpect not log \"fell down\"");
    if (asked) EXPECT_EQ(failure, "");
    else
      EXPECT_EQ(
          failure,
          "story:1: wait 1: the game logged an error that no later line asks for: /Sign: Step: the sign fell down");
  }
}

TEST(StoryPlayer, AnErrorInTheLogFailsTheStoryEvenAtItsLastCommand) {
  // Making the object adds the command for the player to find by its name. Being static, it stays
  // alive after the test.
  static const StoryCommand grumble("grumble", [](Words&) -> StoryCommand::Effect {
    return {StoryCommand::Once([] { LogError("the paint is peeling"); })};
  });
  ExpectError("peeling");
  EXPECT_EQ(Stage().Play("grumble; expect log peeling"), "");
  // Nothing follows the command here, so the log must also be examined at the end of the story.
  EXPECT_NE(Stage().Play("grumble").find("no later line asks for"), std::string::npos);
}

TEST(StoryPlayer, MovesTheWallClockOnly) {
  Stage stage;
  EXPECT_EQ(stage.Play("clock 2031-05-06T07:08:09+02:00; clock +26h"), "");
  // 07:08:09 at +02:00 is 05:08:09 in UTC, and 26 hours later it is 07:08:09 on the next day. The
  // local time keeps the two hours of the offset.
  EXPECT_EQ(ToString(clock.utc()), "05/07/2031 07:08:09");
  EXPECT_EQ(ToString(clock.local()), "05/07/2031 09:08:09");
  EXPECT_EQ(clock.realTime, 0);
}

}  // namespace
}  // namespace play
