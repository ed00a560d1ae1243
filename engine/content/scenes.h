#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/routine.h"

namespace play {

class Scene;

/// Loads "content/scenes/NAME" beside the scenes that are there: `co_await request`, or ask it.
/// Scenes become active in the order in which their loading began, one a frame, also when released in another order.
/// One that can't be loaded is done and failed; nothing of it stays and later ones don't wait for it.
class SceneRequest {
 public:
  SceneRequest() = default;
  explicit SceneRequest(std::string name, bool held = false);

  void Release();     // lets a held one become active
  bool done() const;  // active or failed
  bool succeeded() const;
  const std::string& error() const;
  float progress() const;  // 0..1; stops at 0.9 while it is held
  Scene* scene() const;    // once it is active

  struct State;

 private:
  std::shared_ptr<State> state_;
};
inline auto operator co_await(const SceneRequest& request) {
  return Until([request] { return request.done(); });
}

/// Loads it at once; false when it can't be loaded, with the reason in the log.
bool LoadSceneNow(const std::string& name);
/// Switches all of it off inside the call and releases it with the frame. False when there is none of that name.
bool UnloadScene(std::string_view name);
Scene* FindScene(std::string_view name);

}  // namespace play
