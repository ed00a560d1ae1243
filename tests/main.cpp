#include <gtest/gtest.h>

#include <cstdio>

/// The last line is what machines read: how many passed, failed and were skipped.
int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  const int status = RUN_ALL_TESTS();
  const testing::UnitTest& all = *testing::UnitTest::GetInstance();
  const int passed = all.successful_test_count(), failed = all.failed_test_count(), skipped = all.skipped_test_count();
  std::printf("%d passed, %d failed", passed, failed);
  if (skipped > 0) std::printf(", %d skipped", skipped);
  std::printf("\n");
  return status != 0 || passed + failed == 0 ? 1 : 0;
}
