#include "engine/core/event.h"
#include "tests/support/logged_errors.h"

#include <gtest/gtest.h>

namespace play {
namespace {

struct Hearer : RefTarget {
  Event<int>* event = nullptr;
  std::vector<int>* heard = nullptr;
  int number = 0;
  std::function<void()> also;
  Hearer(Event<int>& event, std::vector<int>& heard, int number) : event(&event), heard(&heard), number(number) {}
  void Hear(int) {
    heard->push_back(number);
    if (also) also();
  }
};

TEST(EventTest, CallsInOrderAsOftenAsAdded) {
  Event<int> event;
  std::vector<int> heard;
  Hearer one(event, heard, 1), two(event, heard, 2);
  event.Add(&one, &Hearer::Hear);
  event.Add(&two, &Hearer::Hear);
  event.Add(&one, &Hearer::Hear);
  event(0);
  EXPECT_EQ(heard, (std::vector<int>{1, 2, 1}));
  event.Remove(&one, &Hearer::Hear);  // removes the later of its two handlers
  event.Remove(&two, &Hearer::Hear);
  event.Remove(&two, &Hearer::Hear);
  heard.clear();
  event(0);
  EXPECT_EQ(heard, (std::vector<int>{1}));
}

TEST(EventTest, HandlersMayChangeTheListWhileItIsRaised) {
  Event<int> event;
  std::vector<int> heard;
  Hearer one(event, heard, 1), two(event, heard, 2), late(event, heard, 4);
  auto three = std::make_unique<Hearer>(event, heard, 3);
  event.Add(&one, &Hearer::Hear);
  event.Add(&two, &Hearer::Hear);
  event.Add(three.get(), &Hearer::Hear);
  one.also = [&] {
    event.Remove(&one, &Hearer::Hear);
    event.Remove(&two, &Hearer::Hear);  // is still called this time
    event.Add(&late, &Hearer::Hear);    // is called from the next time on
    three.reset();                      // isn't called any more
  };
  event(0);
  EXPECT_EQ(heard, (std::vector<int>{1, 2}));
  heard.clear();
  event(0);
  EXPECT_EQ(heard, (std::vector<int>{4}));
}

TEST(EventTest, OnceIsRemovedBeforeItsCall) {
  Event<int> event;
  std::vector<int> heard;
  Hearer one(event, heard, 1);
  event.Once(&one, &Hearer::Hear);
  event.Once(&one, &Hearer::Hear);
  one.also = [&] { event.Once(&one, &Hearer::Hear); };
  event(0);
  EXPECT_EQ(heard.size(), 1u);
  event(0);
  EXPECT_EQ(heard.size(), 2u);
}

TEST(EventTest, OneExceptionDoesNotKeepTheOthersFromBeingCalled) {
  ExpectError("event handler: broken");
  SetLogQuiet(true);
  Event<int> event;
  std::vector<int> heard;
  Hearer one(event, heard, 1), two(event, heard, 2);
  event.Set(&one, &Hearer::Hear);
  event.Add(&two, &Hearer::Hear);
  one.also = [] { throw std::runtime_error("broken"); };
  event(0);
  EXPECT_EQ(heard, (std::vector<int>{1, 2}));
}

}  // namespace
}  // namespace play
