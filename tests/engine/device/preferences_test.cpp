#include "engine/device/preferences.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/device/files.h"
#include "tests/support/allocations.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

/// The preferences as the next start of the program would read them.
struct NextStart : Preferences {
  NextStart() { Open(); }
};

TEST(Preferences, KeepTheTypeTheyWereWrittenWith) {
  Stage stage;
  preferences->Open();
  EXPECT_EQ(preferences->ReadInt("preCharacter", 3), 3);
  EXPECT_FALSE(preferences->Has("preCharacter")) << "reading doesn't create a key";

  preferences->Write("preCharacter", 7);
  preferences->Write("PreCharacter", "seven");
  preferences->Write("volume", 0.1f);
  preferences->Write("nothing", std::numeric_limits<float>::quiet_NaN());
  preferences->Write("", std::string_view("a\0b\n", 4));
  preferences->Write("Größe {}\n=", "yes");
  preferences->Write("gone", 1);
  preferences->Delete("gone");
  preferences->Save();

  NextStart next;
  for (Preferences* each : {&*preferences, static_cast<Preferences*>(&next)}) {
    EXPECT_EQ(each->ReadInt("preCharacter"), 7);
    EXPECT_EQ(each->ReadText("preCharacter", "default"), "default");
    EXPECT_EQ(each->ReadFloat("preCharacter", 0.5f), 0.5f);
    EXPECT_EQ(each->ReadText("PreCharacter"), "seven");
    EXPECT_EQ(each->ReadFloat("volume"), 0.1f);
    EXPECT_TRUE(std::isnan(each->ReadFloat("nothing")));
    EXPECT_EQ(each->ReadText(""), std::string("a\0b\n", 4));
    EXPECT_EQ(each->ReadText("Größe {}\n="), "yes");
    EXPECT_FALSE(each->Has("gone"));
  }
}

TEST(Preferences, AreReadWithoutAllocatingMemory) {
  Stage stage;
  preferences->Write("a key that is longer than a short text", 1);
  const std::size_t before = Allocations();
  EXPECT_EQ(preferences->ReadInt("a key that is longer than a short text"), 1);
  EXPECT_FALSE(preferences->Has("another key that is longer than a short text"));
  EXPECT_EQ(Allocations() - before, 0u);
}

/// Changes two values that belong together: in each frame, one early and the other later.
struct Trader : RefTarget {
  Trader() {
    frame->input.Add(this, &Trader::Pay);
    frame->animation.Add(this, &Trader::Receive);
    preferences->beforeSave.Add(this, &Trader::Count);
  }
  void Pay() { preferences->Write("coins", 100 - ++traded); }
  void Receive() { preferences->Write("goods", traded); }
  void Count() { preferences->Write("saved", ++saved); }
  int traded = 0, saved = 0;
};

TEST(Preferences, AreWrittenWithinASecondAsAFrameLeftThem) {
  Stage stage;
  preferences->Open();
  Trader trader;
  for (int second = 1; second <= 3; ++second) {
    stage.Seconds(1);
    const NextStart next;
    EXPECT_EQ(next.ReadInt("coins") + next.ReadInt("goods"), 100);
    EXPECT_GE(next.ReadInt("goods"), (second - 1) * 60 + 1);
    EXPECT_EQ(next.ReadInt("saved"), trader.saved) << "values written just before saving are saved, too";
  }
  EXPECT_LE(trader.saved, 6) << "not every frame";
}

TEST(Preferences, ADamagedFileIsSetAsideAndTheOneBeforeItUsed) {
  ExpectError("The file preferences is damaged");
  Stage stage;
  {
    NextStart first;
    first.Write("starts", 1);
    first.Save();
    first.Write("starts", 2);
    first.Save();
  }
  const std::string intact = *files->ReadText("preferences");
  for (const std::string& damaged : {intact.substr(0, intact.size() / 2), "X" + intact.substr(1), std::string()}) {
    files->Write("preferences", damaged);
    NextStart next;
    EXPECT_EQ(next.ReadInt("starts"), 1);
    EXPECT_FALSE(files->Exists("preferences"));
  }
  EXPECT_EQ(files->ReadText("preferences.damaged"), intact.substr(0, intact.size() / 2));
  EXPECT_EQ(files->ReadText("preferences.damaged3"), "");

  NextStart next;  // the file is missing, as after a kill between two steps of a save
  EXPECT_EQ(next.ReadInt("starts"), 1);
  next.Write("starts", 3);
  next.Save();
  EXPECT_EQ(NextStart().ReadInt("starts"), 3);
}

TEST(Preferences, AreTriedAgainAfterTheDiskWasFull) {
  Stage stage;
  preferences->Open();
  preferences->Write("coins", 1);
  preferences->Save();
  files->MakeFolder("preferences.new");  // the new version would first be written to this name
  preferences->Write("coins", 2);
  stage.Seconds(1);
  EXPECT_EQ(stage.Errors(), 1);
  EXPECT_EQ(NextStart().ReadInt("coins"), 1);
  files->Delete("preferences.new");
  stage.Seconds(1);
  EXPECT_EQ(NextStart().ReadInt("coins"), 2);
}

}  // namespace
}  // namespace play
