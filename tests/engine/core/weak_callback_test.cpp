#include "engine/core/weak_callback.h"

#include <gtest/gtest.h>

#include <memory>
#include <optional>

namespace play {
namespace {

struct Counter : RefTarget {
  void Add(int amount) { sum += amount; }
  int sum = 0;
};

TEST(WeakCallback, CallsOnlyWhileItsOwnerIsThere) {
  std::optional<Counter> counter(std::in_place);
  int received = 0;
  const std::function<void(int)> method = WeakCallback(&*counter, &Counter::Add);
  const std::function<void(std::unique_ptr<int>)> lambda =
      WeakCallback(&*counter, [&](std::unique_ptr<int> amount) { received += *amount; });
  method(2);
  lambda(std::make_unique<int>(3));
  EXPECT_EQ(counter->sum, 2);
  EXPECT_EQ(received, 3);

  counter.emplace();  // another counter, at the same address
  method(2);
  lambda(std::make_unique<int>(3));
  EXPECT_EQ(counter->sum, 0);
  EXPECT_EQ(received, 3);
}

}  // namespace
}  // namespace play
