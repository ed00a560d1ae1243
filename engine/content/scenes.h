#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/routine.h"

namespace play {

class Scene;

/// Loads "content/scenes/NAME" in addition to the scenes that are already loaded. Wait for it with `co_await request`,
/// or check done() in every frame. A scene that is requested with `held` doesn't become active before
/// AllowActivation().
///
/// Scenes become active in the order in which they were requested, one in each frame, even if AllowActivation() is
/// called in another order. If a scene can't be loaded, nothing of it remains, and the later scenes don't wait for it.
class SceneRequest {
 public:
  SceneRequest() = default;
  explicit SceneRequest(std::string name, bool held = false);

  void AllowActivation();  // of a held scene
  bool done() const;       // active or failed
  bool succeeded() const;
  const std::string& error() const;
  float progress() const;  // 0..1; stops at 0.9 while it is held
  Scene* scene() const;    // null until it is active

  struct State;

 private:
  std::shared_ptr<State> state_;
};
inline auto operator co_await(const SceneRequest& request) {
  return Until([request] { return request.done(); });
}

/// Loads a scene before it returns. Returns false if the scene can't be loaded; the log then has the reason.
bool LoadSceneNow(const std::string& name);
/// Switches everything in the scene off before it returns, and releases it at the end of the frame. If the scene is
/// still loading, this cancels it. Returns false if there is no scene of that name.
bool UnloadScene(std::string_view name);
Scene* FindScene(std::string_view name);

}  // namespace play
