#include "tests/support/workers.h"

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <iomanip>
#include <map>
#include <numeric>
#include <sstream>
#include <system_error>
#include <thread>

namespace play {

namespace {

/// A process ends with this status plus its `Outcome`. Not 0: a test that leaves by `exit(0)` has not passed.
constexpr int firstStatus = 80;
int StatusOf(Outcome outcome) { return firstStatus + static_cast<int>(outcome); }

using Times = std::map<std::string, double>;

Times ReadTimes(const std::filesystem::path& file) {
  Times times;
  std::ifstream stream(file);
  double seconds = 0;
  for (std::string name; stream >> seconds && std::getline(stream >> std::ws, name);) times[name] = seconds;
  return times;
}

void WriteTimes(const std::filesystem::path& file, const Times& times) {
  std::multimap<double, std::string, std::greater<>> longestFirst;
  for (const auto& [name, seconds] : times) longestFirst.emplace(seconds, name);
  std::ofstream stream(file);
  for (const auto& [seconds, name] : longestFirst)
    stream << std::fixed << std::setprecision(2) << seconds << ' ' << name << '\n';
}

/// Indices into `names`. A test that has never run may be long, so it comes before all others.
std::vector<std::size_t> LongestFirst(const std::vector<std::string>& names, const Times& times) {
  std::vector<std::size_t> order(names.size());
  std::iota(order.begin(), order.end(), 0);
  std::ranges::stable_sort(order, std::greater(), [&](std::size_t index) {
    const auto known = times.find(names[index]);
    return known == times.end() ? HUGE_VAL : known->second;
  });
  return order;
}

/// What each test will take. For one that has never run, that is the average of the others.
std::vector<double> ExpectedSeconds(const std::vector<std::string>& names, const Times& times) {
  double sum = 0;
  for (const auto& [name, seconds] : times) sum += seconds;
  std::vector<double> expected;
  for (const std::string& name : names) {
    const auto known = times.find(name);
    expected.push_back(known == times.end() ? sum / std::max<double>(times.size(), 1) : known->second);
  }
  return expected;
}

double CpuSeconds(const rusage& usage) {
  return static_cast<double>(usage.ru_utime.tv_sec + usage.ru_stime.tv_sec) +
         static_cast<double>(usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) / 1e6;
}

using Clock = std::chrono::steady_clock;
double SecondsSince(Clock::time_point moment) { return std::chrono::duration<double>(Clock::now() - moment).count(); }

/// A test that is running.
struct Job {
  std::size_t index;
  std::FILE* output;
  Clock::time_point begin = Clock::now();
};
using Jobs = std::map<pid_t, Job>;

/// Says on the error stream how far the tests are: on a terminal in one line that changes each second, elsewhere in a
/// new line each minute.
class Progress {
 public:
  explicit Progress(std::vector<double> expectedSeconds) : secondsLeft_(std::move(expectedSeconds)) {}

  void Count(const Job& ended, double cpuSeconds, Outcome outcome) {
    ++ended_;
    failed_ += outcome == Outcome::Failed;
    secondsLeft_[ended.index] = 0;
    seconds_ += SecondsSince(ended.begin);
    cpuSeconds_ += cpuSeconds;
  }

  void Show(const Jobs& running) {
    if (Clock::now() < next_) return;
    next_ = Clock::now() + interval_;
    std::ostringstream line;
    line << ended_ << " of " << secondsLeft_.size() << " tests done, " << failed_ << " failed";
    if (const int left = SecondsLeft(running); left > 0)
      line << ", about " << left / 60 << ':' << std::setw(2) << std::setfill('0') << left % 60 << " left";
    std::fprintf(stderr, onTerminal_ ? "\r%-78s" : "%s\n", line.str().c_str());
  }

  /// Makes room for other lines.
  void Hide() {
    if (!onTerminal_) return;
    std::fprintf(stderr, "\r%78s\r", "");
    next_ = {};
  }

 private:
  int SecondsLeft(const Jobs& running) const {
    const double pace = seconds_ / cpuSeconds_;
    double left = pace * std::accumulate(secondsLeft_.begin(), secondsLeft_.end(), 0.0);
    for (const auto& [process, job] : running)
      left -= std::min(SecondsSince(job.begin), pace * secondsLeft_[job.index]);
    return static_cast<int>(left / static_cast<double>(running.size()));
  }

  const bool onTerminal_ = isatty(STDERR_FILENO) != 0;
  const std::chrono::seconds interval_{onTerminal_ ? 1 : 60};
  Clock::time_point next_ = Clock::now() + interval_;
  std::size_t ended_ = 0, failed_ = 0;
  std::vector<double> secondsLeft_;      // of computing, for each test
  double seconds_ = 1, cpuSeconds_ = 1;  // that the ended tests took: on a busy machine, the first is the larger one
};

/// Lets a signal end this process, and each program that it starts, after this much CPU time.
void LimitWork(unsigned seconds) {
  rlimit limit{};
  getrlimit(RLIMIT_CPU, &limit);
  limit.rlim_cur = std::min<rlim_t>(seconds, limit.rlim_max);
  setrlimit(RLIMIT_CPU, &limit);
}

pid_t Begin(const std::function<Outcome()>& run, std::FILE* output, const Workers& limits) {
  std::fflush(nullptr);
  const pid_t process = output ? fork() : -1;
  if (process < 0) throw std::system_error(errno, std::generic_category(), "No process can be started for a test");
  if (process > 0) return process;
  dup2(fileno(output), STDOUT_FILENO);
  dup2(fileno(output), STDERR_FILENO);
  LimitWork(limits.maxCpuSeconds);
  alarm(limits.maxWallSeconds);
  std::exit(StatusOf(run()));
}

void Show(std::FILE* output) {
  std::rewind(output);
  for (int byte; (byte = std::fgetc(output)) != EOF;) std::putchar(byte);
}

/// Also prints the reason if the process ended before its test did.
Outcome OutcomeOf(int status, const std::string& name) {
  if (WIFSIGNALED(status)) {
    if (WTERMSIG(status) == SIGXCPU) std::printf("%s kept computing and was stopped\n", name.c_str());
    else if (WTERMSIG(status) == SIGALRM) std::printf("%s kept waiting and was stopped\n", name.c_str());
    else std::printf("%s crashed: %s\n", name.c_str(), strsignal(WTERMSIG(status)));
    return Outcome::Failed;
  }
  const auto outcome = static_cast<Outcome>(WEXITSTATUS(status) - firstStatus);
  if (outcome >= Outcome::Passed && outcome <= Outcome::Skipped) return outcome;
  std::printf("%s ended its process with status %d\n", name.c_str(), WEXITSTATUS(status));
  return Outcome::Failed;
}

}  // namespace

std::vector<Outcome> Workers::Run(const std::vector<std::string>& names,
                                  const std::function<Outcome(const std::string& name)>& run) const {
  Times times = ReadTimes(timesFile);
  std::vector<Outcome> outcomes(names.size(), Outcome::Failed);
  Jobs jobs;
  Progress progress(ExpectedSeconds(names, times));

  const auto finishOne = [&] {
    int status = 0;
    rusage usage{};
    pid_t process = 0;
    while ((process = wait4(-1, &status, WNOHANG, &usage)) == 0) {
      progress.Show(jobs);
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    const auto ended = jobs.extract(process);
    if (!ended) return;
    const Job& job = ended.mapped();
    if (!WIFEXITED(status) || WEXITSTATUS(status) != StatusOf(Outcome::Passed)) {
      progress.Hide();
      Show(job.output);
    }
    std::fclose(job.output);
    outcomes[job.index] = OutcomeOf(status, names[job.index]);
    times[names[job.index]] = CpuSeconds(usage);
    progress.Count(job, CpuSeconds(usage), outcomes[job.index]);
    std::fflush(stdout);
  };

  for (const std::size_t index : LongestFirst(names, times)) {
    while (std::ssize(jobs) >= std::max(count, 1)) finishOne();
    std::FILE* output = std::tmpfile();
    jobs[Begin([&] { return run(names[index]); }, output, *this)] = {index, output};
  }
  while (!jobs.empty()) finishOne();
  progress.Hide();
  WriteTimes(timesFile, times);
  return outcomes;
}

}  // namespace play
