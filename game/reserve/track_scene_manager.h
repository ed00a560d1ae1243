#pragma once

#include <functional>
#include <string>

#include "engine/core/routine.h"

namespace play {

/// Loads a city's scene in addition to the scenes that are already there, or unloads it. `update` is called in each
/// frame until that is done, and then `finish`, even if there is no such scene. Either may be empty.
struct TrackSceneManager {
  using Callback = std::function<void()>;
  static Routine LoadSceneAsync(std::string sceneName, Callback update, Callback finish);
  static Routine UnloadSceneAsync(std::string sceneName, Callback update, Callback finish);
};

}  // namespace play
