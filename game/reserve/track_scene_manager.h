#pragma once

#include <functional>
#include <string>

#include "engine/core/routine.h"

namespace play {

/// Loads a city's scene in addition to the present scenes, or unloads it. `update` is called in each frame until that
/// is done, and then `finish`, even if there is no such scene. Either may be empty.
struct TrackSceneManager {
  using Call = std::function<void()>;
  static Routine LoadSceneAsync(std::string sceneName, Call update, Call finish);
  static Routine UnloadSceneAsync(std::string sceneName, Call update, Call finish);
};

}  // namespace play
