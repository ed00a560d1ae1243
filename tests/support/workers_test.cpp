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
  const Workers workers{.count = 2, .secondsForEach = 3, .timesFile = stage.folder / "times.txt"};
  testing::internal::CaptureStdout();
  const std::vector<Outcome> outcomes =
      workers.Run({"hangs", "crashes", "leaves", "passes", "fails", "skips"}, [](const std::string& name) {
        if (name == "hangs") pause();
        if (name == "crashes") std::raise(SIGKILL);
        if (name == "leaves") _exit(0);
        return name == "fails" ? Failed : name == "skips" ? Skipped : Passed;
      });
  EXPECT_NE(testing::internal::GetCapturedStdout().find("hangs hangs"), std::string::npos);
  EXPECT_EQ(outcomes, std::vector({Failed, Failed, Failed, Passed, Failed, Skipped}));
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
  EXPECT_EQ(TakeErrorFaults(),
            (std::vector<std::string>{"No error was logged that says: never", "Unexpected error: by accident"}));
}

}  // namespace
}  // namespace play
