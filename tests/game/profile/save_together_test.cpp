#include "game/profile/save_together.h"

#include <gtest/gtest.h>

#include "dev/stories/belongings.h"
#include "engine/core/text.h"
#include "engine/device/files.h"
#include "game/run/game.h"
#include "tests/game/profile/on_disk.h"
#include "tests/game/profile/player.h"
#include "tests/support/logged_errors.h"
#include "tests/support/run_screens.h"

namespace play {
namespace {

constexpr Preference claim{"claim"};

/// Claims and pays 100 event tokens.
void Pay(std::function<void()> onceWritten = {}) {
  claim.Set(1);
  SetBalance(Currency::EventTokens, 100);
  SaveTogether(std::move(onceWritten));
}

std::string Found() {
  const OnDisk found;
  return Format("claim {0}, goods {1}", found.preferences.ReadInt("claim"), found.player.amountOfDaibi());
}
constexpr std::string_view neither = "claim 0, goods 0", both = "claim 1, goods 100";

TEST(SaveTogether, WaitsForAMovingRunToHalt) {
  const std::function<void(RunScreens&)> halts[] = {[](RunScreens& run) { run.game().TriggerPause(true); },
                                                    [](RunScreens& run) { run.Crash(); },
                                                    [](RunScreens&) { preferences->Save(); }};
  for (const auto& halt : halts) {
    RunScreens run;
    preferences->Open();
    std::string whenCalled;
    Pay([&] { whenCalled += Found(); });
    run.Seconds(2);  // longer than the preferences' own timer waits
    EXPECT_EQ(Found(), neither);
    EXPECT_EQ(whenCalled, "");
    halt(run);
    run.Frames(2);
    EXPECT_EQ(whenCalled, both);
  }
}

TEST(SaveTogether, WritesTheKeysOfAReviveThoughTheRunGoesOn) {
  RunScreens run;
  preferences->Open();
  const int keys = run.player().amountOfKeys();
  run.Crash();
  ASSERT_EQ(run.Play("wait 1.1; tap SaveMePopup/UseKeysBtn"), "");
  run.Frames();
  EXPECT_LT(run.player().amountOfKeys(), keys);
  EXPECT_EQ(OnDisk().player.amountOfKeys(), run.player().amountOfKeys());
}

TEST(SaveTogether, HappensWithoutACall) {
  for (const bool moving : {true, false}) {
    RunScreens run;
    preferences->Open();
    if (!moving) run.game().TriggerPause(true);
    claim.Set(1);
    SetStock(PropType::helmet, 9);
    SetBalance(Currency::EventTokens, 100);
    run.Seconds(4);
    EXPECT_EQ(Found(), moving ? neither : both);
  }
}

TEST(SaveTogether, KeepsTheClaimBackWhileTheGoodsCannotBeWritten) {
  PlayerStage stage;
  stage.RestartGame(true);
  for (int slot = 0; slot < 5; ++slot) files->MakeFolder(Format("playerdata.{0}.new", slot));
  bool called = false;
  Pay([&] { called = true; });
  stage.Seconds(2);
  preferences->Save();
  EXPECT_TRUE(stage.Logged("Error saving player info"));
  EXPECT_GT(stage.Errors(), 0);
  EXPECT_EQ(Found(), neither);
  EXPECT_FALSE(called);

  for (int slot = 0; slot < 5; ++slot) files->Delete(Format("playerdata.{0}.new", slot));
  stage.Seconds(1.1);
  EXPECT_EQ(Found(), both);
  EXPECT_TRUE(called);
}

TEST(SaveTogether, AnswersATapWithinThreeSecondsOrNever) {
  RunScreens run;
  preferences->Open();
  const auto tap = [](std::string& answers) {  // saves even if nothing has changed
    TrySaveTogether([&](bool written) { answers += written ? "yes " : "no "; });
  };
  std::string moving, halted, full;
  tap(moving);  // just before the run began
  run.Seconds(2.9f);
  EXPECT_EQ(moving, "");
  run.Seconds(0.2f);
  EXPECT_EQ(moving, "no ");

  run.game().TriggerPause(true);
  run.Seconds(2);
  tap(halted);
  run.Frames(2);
  EXPECT_EQ(halted, "yes ");

  ExpectError("No space left");
  EXPECT_EQ(run.Play("disk full"), "");
  int notices = 0;
  struct : RefTarget {
  } listener;
  cannotSave->Add(&listener, [&] { ++notices; });
  for (int taps = 0; taps < 2; ++taps) {
    tap(full);
    run.Seconds(1.2f);
  }
  EXPECT_EQ(full, "no no ");
  EXPECT_EQ(notices, 2) << "each is the answer to a tap";
  EXPECT_EQ(run.Play("disk free; wait 2"), "");
  EXPECT_EQ(full, "no no ");
}

TEST(Preference, FormsTheKeysOfAFamily) {
  Stage stage;
  constexpr Preference name{"Name", "nobody"};
  constexpr Preference share{"Day{0}Share", 0.5f};
  name.For("_fox").Set("Fox");
  share.For(3).Add(0.25f);
  EXPECT_EQ(preferences->ReadText("Name_fox"), "Fox");
  EXPECT_EQ(name.For("_owl")(), "nobody");
  EXPECT_EQ(preferences->ReadFloat("Day3Share"), 0.75f);
}

}  // namespace
}  // namespace play
