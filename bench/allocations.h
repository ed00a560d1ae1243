#pragma once

#include <benchmark/benchmark.h>

#include <cstddef>

namespace play {

/// How many times the program has allocated memory.
extern std::size_t allocations;

/// Reports how many allocations one iteration of a benchmark makes, on average.
class AllocationCounter {
 public:
  explicit AllocationCounter(benchmark::State& state) : state_(state), before_(allocations) {}
  ~AllocationCounter() {
    state_.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before_), benchmark::Counter::kAvgIterations);
  }

 private:
  benchmark::State& state_;
  std::size_t before_;
};

}  // namespace play
