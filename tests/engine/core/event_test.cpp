/*
 * Checks whom an Event calls, in which order, and what happens if handlers change the list or
 * throw. Listeners append their numbers to a shared vector, which is then compared with the
 * expected calls.
 */
#include "engine/core/event.h"
#include "tests/support/logged_errors.h"

#include <gtest/gtest.h>

namespace play {
namespace {

// Records its number before it runs `then`, so a call counts even if `then` throws or changes the
// event.
struct Listener : RefTarget {
  Event<int>* event = nullptr;
  std::vector<int>* calls = nullptr;
  int number = 0;
  std::function<void()> then;
  Listener(Event<int>& event, std::vector<int>& calls, int number) : event(&event), calls(&calls), number(number) {}
  void OnEvent(int) {
    calls->push_back(number);
    if (then) then();
  }
};

TEST(EventTest, CallsInOrderAsOftenAsAdded) {
  Event<int> event;
  std::vector<int> calls;
  Listener one(event, calls, 1), two(event, calls, 2);
  event.Add(&one, &Listener::OnEvent);
  event.Add(&two, &Listener::OnEvent);
  event.Add(&one, &Listener::OnEvent);
  event(0);
  EXPECT_EQ(calls, (std::vector<int>{1, 2, 1}));
  event.Remove(&one, &Listener::OnEvent);  // removes the later of its two handlers
  event.Remove(&two, &Listener::OnEvent);
  // The handler is already gone, and removing it again does nothing.
  event.Remove(&two, &Listener::OnEvent);
  calls.clear();
  event(0);
  EXPECT_EQ(calls, (std::vector<int>{1}));
}

TEST(EventTest, HandlersMayChangeTheListWhileItIsRaised) {
  Event<int> event;
  std::vector<int> calls;
  Listener one(event, calls, 1), two(event, calls, 2), late(event, calls, 4);
  // This one lives on the heap so that it can be destroyed while the event is being raised.
  auto three = std::make_unique<Listener>(event, calls, 3);
  event.Add(&one, &Listener::OnEvent);
  event.Add(&two, &Listener::OnEvent);
  event.Add(three.get(), &Listener::OnEvent);
  one.then = [&] {
    event.Remove(&one, &Listener::OnEvent);
    event.Remove(&two, &Listener::OnEvent);  // is still called this time
    event.Add(&late, &Listener::OnEvent);    // is only called the next time
    three.reset();                           // isn't called any more
  };
  event(0);
  EXPECT_EQ(calls, (std::vector<int>{1, 2}));
  calls.clear();
  event(0);
  // One and two were removed and three is destroyed, which leaves only the late one.
  EXPECT_EQ(calls, (std::vector<int>{4}));
}

TEST(EventTest, OnceIsRemovedBeforeItsCall) {
  Event<int> event;
  std::vector<int> calls;
  Listener one(event, calls, 1);
  event.Once(&one, &Listener::OnEvent);
  // The same handler is still called only once per raise.
  event.Once(&one, &Listener::OnEvent);
  // Adds itself again from within its call. If it were removed only after the call, the new entry
  // could be lost with the old one, and the second raise would call nobody.
  one.then = [&] { event.Once(&one, &Listener::OnEvent); };
  event(0);
  EXPECT_EQ(calls.size(), 1u);
  event(0);
  EXPECT_EQ(calls.size(), 2u);
}

TEST(EventTest, OneExceptionDoesNotKeepTheOthersFromBeingCalled) {
  // The exception doesn't reach the code that raises the event; it is logged as this error, which
  // would otherwise fail the test.
  ExpectError("event handler: broken");
  SetLogQuiet(true);
  Event<int> event;
  std::vector<int> calls;
  Listener one(event, calls, 1), two(event, calls, 2);
  event.Set(&one, &Listener::OnEvent);
  event.Add(&two, &Listener::OnEvent);
  one.then = [] { throw std::runtime_error("broken"); };
  event(0);
  // One had recorded its call before it threw, and two was still called.
  EXPECT_EQ(calls, (std::vector<int>{1, 2}));
}

}  // namespace
}  // namespace play
