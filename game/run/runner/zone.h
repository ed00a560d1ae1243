#pragma once

#include <algorithm>
#include <vector>

#include "engine/physics/collider.h"

namespace play {

/// The triggers of one kind that the runner is in.
class Zone {
 public:
  Zone() { triggers_.reserve(8); }
  bool inside() const { return !triggers_.empty(); }
  void Enter(Collider& trigger) {
    if (std::ranges::find(triggers_, &trigger) == triggers_.end()) triggers_.emplace_back(trigger);
  }
  bool Leave(Collider& trigger) { return std::erase(triggers_, &trigger) > 0; }  // false if the runner wasn't inside
  void Clear() { triggers_.clear(); }

 private:
  std::vector<Ref<Collider>> triggers_;
};

}  // namespace play
