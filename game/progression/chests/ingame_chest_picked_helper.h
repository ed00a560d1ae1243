#pragma once

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// Shows the chests picked up in a run. Until that is built it only tells of them.
struct IngameChestPickedHelper {
  static void Show() { OnPickedChest()(); }
  static void Hide() {}
  static Event<>& OnPickedChest() { return *picked; }  // the runner is glad

 private:
  static inline Global<Event<>> picked;
};

}  // namespace play
