#include "tests/support/workers.h"

#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <fstream>
#include <iomanip>
#include <map>
#include <numeric>
#include <system_error>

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

double CpuSeconds(const rusage& usage) {
  return static_cast<double>(usage.ru_utime.tv_sec + usage.ru_stime.tv_sec) +
         static_cast<double>(usage.ru_utime.tv_usec + usage.ru_stime.tv_usec) / 1e6;
}

/// A test that is running.
struct Job {
  std::size_t index;
  std::FILE* output;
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
  LimitWork(limits.secondsOfWork);
  alarm(limits.secondsByClock);
  std::exit(StatusOf(run()));
}

void Show(std::FILE* output) {
  std::rewind(output);
  for (int byte; (byte = std::fgetc(output)) != EOF;) std::putchar(byte);
}

/// Also prints the reason if the process ended before its test did.
Outcome OutcomeOf(int status, const std::string& name) {
  if (WIFSIGNALED(status)) {
    if (WTERMSIG(status) == SIGXCPU) std::printf("%s computes without an end and was ended\n", name.c_str());
    else if (WTERMSIG(status) == SIGALRM) std::printf("%s waits without an end and was ended\n", name.c_str());
    else std::printf("%s crashed: %s\n", name.c_str(), strsignal(WTERMSIG(status)));
    return Outcome::Failed;
  }
  const auto told = static_cast<Outcome>(WEXITSTATUS(status) - firstStatus);
  if (told >= Outcome::Passed && told <= Outcome::Skipped) return told;
  std::printf("%s ended its process with status %d\n", name.c_str(), WEXITSTATUS(status));
  return Outcome::Failed;
}

}  // namespace

std::vector<Outcome> Workers::Run(const std::vector<std::string>& names,
                                  const std::function<Outcome(const std::string& name)>& run) const {
  Times times = ReadTimes(timesFile);
  std::vector<Outcome> outcomes(names.size(), Outcome::Failed);
  std::map<pid_t, Job> jobs;

  const auto finishOne = [&] {
    int status = 0;
    rusage usage{};
    const auto ended = jobs.extract(wait4(-1, &status, 0, &usage));
    if (!ended) return;
    const Job& job = ended.mapped();
    if (!WIFEXITED(status) || WEXITSTATUS(status) != StatusOf(Outcome::Passed)) Show(job.output);
    std::fclose(job.output);
    outcomes[job.index] = OutcomeOf(status, names[job.index]);
    times[names[job.index]] = CpuSeconds(usage);
    std::fflush(stdout);
  };

  for (const std::size_t index : LongestFirst(names, times)) {
    while (std::ssize(jobs) >= std::max(count, 1)) finishOne();
    std::FILE* output = std::tmpfile();
    jobs[Begin([&] { return run(names[index]); }, output, *this)] = {index, output};
  }
  while (!jobs.empty()) finishOne();
  WriteTimes(timesFile, times);
  return outcomes;
}

}  // namespace play
