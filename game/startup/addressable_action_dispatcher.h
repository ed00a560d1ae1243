#pragma once

#include <deque>
#include <functional>

#include "engine/core/component.h"

namespace play {

/// Runs queued actions in order, one in each frame, so that loading many models doesn't hold up the game.
class AddressableActionDispatcher : public Component {
 public:
  COMPONENT(AddressableActionDispatcher)
  static AddressableActionDispatcher& I();  // lives until the program ends

  void AddToQueue(std::function<void()> action) { queue_.push_back(std::move(action)); }
  bool IsFinished() const { return queue_.empty(); }
  void QueueClear() { queue_.clear(); }

  void Enabled() override { Start(Work()); }

 private:
  Routine Work();
  std::deque<std::function<void()>> queue_;
};

}  // namespace play
