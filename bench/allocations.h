#pragma once

#include <benchmark/benchmark.h>

#include <cstddef>

namespace play {

/// How often the program has asked for memory.
extern std::size_t allocations;

/// Reports the allocations of each round of a measurement.
class CountAllocations {
 public:
  explicit CountAllocations(benchmark::State& state) : state_(state), before_(allocations) {}
  ~CountAllocations() {
    state_.counters["allocations"] =
        benchmark::Counter(static_cast<double>(allocations - before_), benchmark::Counter::kAvgIterations);
  }

 private:
  benchmark::State& state_;
  std::size_t before_;
};

}  // namespace play
