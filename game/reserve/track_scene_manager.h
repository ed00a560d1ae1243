#pragma once

#include <functional>
#include <string>

#include "engine/core/routine.h"

namespace play {

/// Loads and unloads the scene of a city beside the others. `update` is called in each frame until that is done, and
/// `finish` then, also for a scene that doesn't exist. Either may be empty.
struct TrackSceneManager {
  using Call = std::function<void()>;
  static Routine LoadSceneAsync(std::string sceneName, Call update, Call finish);
  static Routine UnloadSceneAsync(std::string sceneName, Call update, Call finish);
};

}  // namespace play
