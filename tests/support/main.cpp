// tests [WORD…]       runs all tests, or those whose names contain one of the words. They run in parallel, one on each
//                     processor, or as many as the variable JOBS says
// tests --gtest_…     runs them one after the other in this process, for a debugger
// tests --drive FILE  plays a story as the game does, with the game's options, and checks the rules of tests/rules/
#include <fnmatch.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <thread>

#include "engine/core/log.h"
#include "tests/rules/watched_story.h"
#include "tests/support/logged_errors.h"
#include "tests/support/workers.h"

namespace play {
namespace {

testing::UnitTest& AllTests() { return *testing::UnitTest::GetInstance(); }
std::string NameOf(const testing::TestInfo& test) { return std::string(test.test_suite_name()) + "." + test.name(); }

/// Prints nothing about a test that passes. If a test fails, prints the log and the failures.
class Report : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { logShown_ = 0; }
  void OnTestPartResult(const testing::TestPartResult& result) override {
    if (!result.failed()) return;
    for (; logShown_ < LogLines().size(); ++logShown_)
      std::printf("log: %s: %s\n", LogLines()[logShown_].path.c_str(), LogLines()[logShown_].text.c_str());
    if (result.file_name()) std::printf("%s:%d: ", result.file_name(), result.line_number());
    std::printf("%s\n", result.message());
    std::fflush(stdout);  // a crash may follow
  }
  void OnTestEnd(const testing::TestInfo& test) override {
    if (test.result()->Failed()) std::printf("[  FAILED  ] %s\n\n", NameOf(test).c_str());
  }

  std::size_t logShown_ = 0;
};

class FailOnErrors : public testing::EmptyTestEventListener {
  void OnTestEnd(const testing::TestInfo& test) override {
    for (const std::string& fault : TakeErrorFaults())
      ADD_FAILURE_AT(test.file(), test.line())
          << fault << "\nA test asks for an error with ExpectError(\"…\") of tests/support/logged_errors.h.";
  }
};

/// Prints the last line, which scripts read. Returns the program's exit status.
int Close(long passed, long failed, long skipped) {
  std::fflush(stderr);
  std::printf("%ld passed, %ld failed", passed, failed);
  if (skipped > 0) std::printf(", %ld skipped", skipped);
  std::printf("\n");
  return failed > 0 || passed == 0 ? 1 : 0;
}

int RunInThisProcess() {
  const int status = RUN_ALL_TESTS();
  return Close(AllTests().successful_test_count(), AllTests().failed_test_count(), AllTests().skipped_test_count()) |
         status;
}

std::vector<std::string> NamesWith(const std::vector<std::string>& words) {
  std::vector<std::string> names;
  for (int i = 0; i < AllTests().total_test_suite_count(); ++i) {
    const testing::TestSuite& suite = *AllTests().GetTestSuite(i);
    for (int j = 0; j < suite.total_test_count(); ++j) {
      const std::string name = NameOf(*suite.GetTestInfo(j));
      const auto fits = [&](const std::string& word) {
        return fnmatch(("*" + word + "*").c_str(), name.c_str(), 0) == 0;
      };
      if (words.empty() || std::ranges::any_of(words, fits)) names.push_back(name);
    }
  }
  return names;
}

Outcome RunOne(const std::string& name) {
  GTEST_FLAG_SET(filter, name);
  if (RUN_ALL_TESTS() != 0) return Outcome::Failed;
  return AllTests().successful_test_count() > 0 ? Outcome::Passed : Outcome::Skipped;
}

int RunInParallel(const std::vector<std::string>& words) {
  const char* jobs = std::getenv("JOBS");
  const Workers workers{.count = jobs ? std::atoi(jobs) : static_cast<int>(std::thread::hardware_concurrency()),
                        .timesFile = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "test_times.txt"};
  const std::vector<std::string> names = NamesWith(words);
  const std::vector<Outcome> outcomes = workers.Run(names, RunOne);
  for (std::size_t i = 0; i < names.size(); ++i)
    if (outcomes[i] == Outcome::Failed) std::printf("failed: %s\n", names[i].c_str());
  const auto count = [&](Outcome outcome) { return std::ranges::count(outcomes, outcome); };
  return Close(count(Outcome::Passed), count(Outcome::Failed), count(Outcome::Skipped));
}

}  // namespace
}  // namespace play

int main(int count, char** arguments) {
  const std::vector<std::string> words(arguments + 1, arguments + count);
  if (std::ranges::count(words, "--drive") > 0)
    return play::PlayWatchedStory({arguments, static_cast<std::size_t>(count)});
  testing::InitGoogleTest(&count, arguments);
  play::SetLogQuiet(true);
  // Software drawing must not start threads of its own, because the other tests need the processors.
  setenv("LP_NUM_THREADS", "0", 0);

  testing::TestEventListeners& listeners = play::AllTests().listeners();
  delete listeners.Release(listeners.default_result_printer());
  listeners.Append(new play::Report);
  listeners.Append(new play::FailOnErrors);  // when a test ends, the last listener is called first

  const bool hasOptions = std::ranges::any_of(words, [](const std::string& word) { return word.starts_with('-'); });
  return hasOptions ? play::RunInThisProcess() : play::RunInParallel(words);
}
