#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

#include "bench/allocations.h"
#include "engine/core/global.h"

namespace play {

std::size_t allocations = 0;

}  // namespace play

// Counts the allocations, because a frame of a run should make none.
void* operator new(std::size_t size) {
  ++play::allocations;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
  benchmark::RunSpecifiedBenchmarks();
  play::GlobalBase::ResetAll();  // stops the worker threads
}
