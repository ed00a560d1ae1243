/*
 * Runs story commands for typing and preferences on a stage and checks their effect on the
 * engine's objects; an empty result means that the story succeeded.
 */
#include <gtest/gtest.h>

#include "engine/device/keyboard.h"
#include "engine/device/preferences.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(StoryCommands, TypeReachesWhoeverEdits) {
  Stage stage;
  RefTarget field;
  std::string typed;
  keyboard->typed.Add(&field, [&](std::string_view text) { typed += text; });
  // Typing fails while the keyboard is closed. Once it is open, the bare 42 arrives as text too.
  EXPECT_NE(stage.Play("type early"), "");
  keyboard->Open();
  EXPECT_EQ(stage.Play(R"(type "Grüß dich"; type 42)"), "");
  EXPECT_EQ(typed, "Grüß dich42");
}

TEST(StoryCommands, PreferencesKeepTheirType) {
  Stage stage;
  EXPECT_EQ(stage.Play(R"(preference runs 3; preference volume 0.5; preference name Ada; preference code "7")"), "");
  EXPECT_EQ(preferences->ReadInt("runs"), 3);
  EXPECT_EQ(preferences->ReadFloat("volume"), 0.5f);
  EXPECT_EQ(preferences->ReadText("name"), "Ada");
  // The quotes make 7 a text. That is why "code 7" fails below, and "absent 0" shows that a
  // missing preference doesn't count as 0.
  EXPECT_EQ(preferences->ReadText("code"), "7");
  for (const std::string holds : {"runs 3", "volume 0.5", "name Ada", "code \"7\""})
    EXPECT_EQ(stage.Play("expect preference " + holds), "");
  for (const std::string fails : {"runs 4", "volume 0.25", "name Bo", "code 7", "absent 0"})
    EXPECT_NE(stage.Play("expect preference " + fails), "") << fails;
}

}  // namespace
}  // namespace play
