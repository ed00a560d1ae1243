/*
 * Gives the process runner tests that each go wrong in their own way, then checks which logged
 * errors count as faults.
 */
#include "tests/support/workers.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "tests/support/logged_errors.h"
#include "tests/support/stage.h"

namespace play {
namespace {

TEST(Workers, ATestThatCrashesHangsOrLeavesFailsAlone) {
  using enum Outcome;
  const Stage stage;
  Workers workers{.count = 3, .maxCpuSeconds = 2, .timesFile = stage.folder / "times.txt"};
  const auto run = [](const std::string& name) {
    if (name == "waits") pause();
    // `volatile` keeps the compiler from dropping the endless loop, so it runs until the limit of
    // 2 CPU seconds.
    for (volatile int rounds = 0; name == "computes";) rounds = rounds + 1;
    if (name == "idles") sleep(3);  // as on a busy machine: longer than its limit of CPU time
    if (name == "crashes") std::raise(SIGKILL);
    // Status 0 lies outside 80 to 82, the statuses that stand for an outcome, so this counts as
    // failed.
    if (name == "leaves") _exit(0);
    return name == "fails" ? Failed : name == "skips" ? Skipped : Passed;
  };
  testing::internal::CaptureStdout();
  EXPECT_EQ(workers.Run({"computes", "idles", "crashes", "leaves", "passes", "fails", "skips"}, run),
            std::vector({Failed, Passed, Failed, Failed, Passed, Failed, Skipped}));
  // Set only now, because a limit of 1 second by the clock would also stop "idles", which sleeps
  // for 3.
  workers.maxWallSeconds = 1;
  EXPECT_EQ(workers.Run({"waits"}, run), std::vector({Failed}));
  const std::string said = testing::internal::GetCapturedStdout();
  EXPECT_NE(said.find("computes kept computing"), said.npos) << said;
  EXPECT_NE(said.find("waits kept waiting"), said.npos) << said;
}

TEST(LoggedErrors, AreFaultsUnlessTheTestAsksForThem) {
  Stage stage;
  ExpectError("asked");
  ExpectError("never");
  LogError("asked for");
  LogError("looked at");
  LogError("by accident");
  LogWarning("no error");
  EXPECT_TRUE(stage.Logged("looked"));
  GlobalBase::ResetAll();  // as at a restart of the game
  // "asked for" matches an expectation and "looked at" was queried through `Logged`, so neither is
  // listed; the reset in between doesn't lose the rest.
  EXPECT_EQ(TakeErrorFaults(),
            (std::vector<std::string>{"No error was logged that says: never", "Unexpected error: by accident"}));
}

}  // namespace
}  // namespace play
