/*
 * Replaces the global operators new and delete with malloc and free plus a counter. With the
 * address sanitizer, the operators aren't replaced and the count is 0.
 */
#include "tests/support/allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

#if !defined(__SANITIZE_ADDRESS__) && !__has_feature(address_sanitizer)

namespace {

std::atomic<std::size_t> count = 0;  // by all threads

}  // namespace

void* operator new(std::size_t size) {
  count.fetch_add(1, std::memory_order_relaxed);
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

std::size_t play::Allocations() { return count; }

#else

std::size_t play::Allocations() { return 0; }

#endif
