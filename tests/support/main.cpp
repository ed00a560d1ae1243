#include <gtest/gtest.h>

#include <cstdio>

#include "engine/core/log.h"

namespace {

/// The log is shown only where a test has failed.
class ShowLog : public testing::EmptyTestEventListener {
  void OnTestPartResult(const testing::TestPartResult& result) override {
    if (!result.failed()) return;
    for (const play::LogLine& line : play::LogLines())
      std::printf("log: %s: %s\n", line.path.c_str(), line.text.c_str());
  }
};

}  // namespace

/// The last line is what machines read: how many passed, failed and were skipped.
int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  play::SetLogQuiet(true);
  testing::UnitTest& all = *testing::UnitTest::GetInstance();
  all.listeners().Append(new ShowLog);
  const int status = RUN_ALL_TESTS();
  const int passed = all.successful_test_count(), failed = all.failed_test_count(), skipped = all.skipped_test_count();
  std::fflush(stderr);
  std::printf("%d passed, %d failed", passed, failed);
  if (skipped > 0) std::printf(", %d skipped", skipped);
  std::printf("\n");
  return status != 0 || passed + failed == 0 ? 1 : 0;
}
