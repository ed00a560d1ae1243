#include "game/reserve/track_scene_manager.h"

#include "engine/content/scenes.h"

namespace play {

Routine TrackSceneManager::LoadSceneAsync(std::string sceneName, Callback update, Callback finish) {
  for (const SceneRequest request(sceneName); !request.done(); co_await NextFrame())
    if (update) update();
  if (finish) finish();
}

Routine TrackSceneManager::UnloadSceneAsync(std::string sceneName, Callback update, Callback finish) {
  if (UnloadScene(sceneName)) {
    if (update) update();
    co_await NextFrame();  // the scene is released at the end of the frame
  }
  if (finish) finish();
}

}  // namespace play
