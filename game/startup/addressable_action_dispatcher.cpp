/*
 * Creates the dispatcher on first use and runs a routine that takes one action from the queue,
 * calls it and waits for the next frame.
 */
#include "game/startup/addressable_action_dispatcher.h"

#include "engine/core/fields.h"
#include "engine/core/global.h"
#include "engine/core/log.h"

namespace play {

DEFINE(AddressableActionDispatcher)

namespace {

Global<Ref<AddressableActionDispatcher>> dispatcher;

}  // namespace

AddressableActionDispatcher& AddressableActionDispatcher::I() {
  if (!*dispatcher)
    *dispatcher = &MakeObject("Orvel.AddressableActionDispatcher_holder").Add<AddressableActionDispatcher>();
  return **dispatcher;
}

Routine AddressableActionDispatcher::Work() {
  while (true) {
    co_await Until([this] { return !queue_.empty(); });
    // The action leaves the queue before it runs, so it may itself add actions or clear the queue,
    // and one that throws isn't repeated.
    const std::function<void()> action = std::move(queue_.front());
    queue_.pop_front();
    try {
      action();
    } catch (...) {
      LogCurrentException(this, "a queued load");
    }
    co_await NextFrame();
  }
}

}  // namespace play
