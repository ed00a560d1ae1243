/*
 * Loads scenes over several frames and keeps track of the active ones. A request shares its State
 * with the loader, whose Step builds objects from the loaded plan at the start of each frame, then
 * activates the scene at the front of the queue. LoadSceneNow does the same work in one blocking
 * call, without the queue.
 */
#include "engine/content/scenes.h"

#include "engine/content/builder.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"

namespace play {

// Owned jointly by the request and the loader's queue, so the result stays readable after the
// loader has dropped it.
struct SceneRequest::State {
  std::string name;
  bool held = false;
  AnyAssetRequest planRequest;
  std::unique_ptr<Builder> builder;
  std::unique_ptr<Scene> built;  // until it becomes active
  bool done = false;
  std::string error;

  State(const std::string& name, bool held) : name(name), held(held), planRequest("scenes/" + name, typeid(Plan)) {}
  bool Build(int maxObjects);  // returns true once the scene is built or has failed
};

namespace {

constexpr int objectsPerFrame = 1600;

const AssetLoader planLoader("scene", typeid(Plan), {".json"}, [](const AssetSource& source) -> std::shared_ptr<void> {
  return Plan::OfScene(
      Document::Parse(source.path, {reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()}));
});

/// The scenes that are loaded or still loading.
class SceneLoader {
 public:
  SceneLoader();
  void Step();  // called at the beginning of each frame
  void Activate(SceneRequest::State& state);
  bool Unload(std::string_view name);

  std::vector<std::shared_ptr<SceneRequest::State>> loading;  // in the order of the requests
  // Unloaded scenes stay alive here until the next Step.
  std::vector<std::unique_ptr<Scene>> active, unloaded;
};
Global<SceneLoader> loader;

SceneLoader::SceneLoader() {
  frame->begin.Add(+[] { loader->Step(); });
}

void SceneLoader::Step() {
  unloaded.clear();
  if (loading.empty()) return;
  int remaining = objectsPerFrame;
  // Iterates over a copy, which stays valid even if the queue changes during a build.
  for (const auto& state : std::vector(loading)) {
    if (remaining == 0 || !state->planRequest.done() || state->built) continue;
    if (state->Build(remaining)) continue;
    // An unfinished build has used up this frame's objects, so later requests wait. If its builder
    // isn't ready yet, the next request gets the chance instead.
    if (state->builder->Ready()) remaining = 0;
  }
  // Failed requests go first, or one at the front would block those behind it.
  std::erase_if(loading, [](const auto& state) { return state->done; });
  // Only the front can become active, at most one per frame. A held scene therefore also holds
  // back the finished ones behind it.
  if (loading.empty() || !loading.front()->built || loading.front()->held) return;
  const std::shared_ptr<SceneRequest::State> next = loading.front();
  loading.erase(loading.begin());
  Activate(*next);
}

void SceneLoader::Activate(SceneRequest::State& state) {
  // The scene is listed and the request marked done before activation, so code that runs during it
  // can already find the scene.
  active.push_back(std::move(state.built));
  state.done = true;
  active.back()->Activate();
}

bool SceneLoader::Unload(std::string_view name) {
  for (std::size_t i = 0; i < active.size(); ++i) {
    if (active[i]->name != name) continue;
    // Moved out of `active` first, so FindScene no longer returns it while it unloads.
    unloaded.push_back(std::move(active[i]));  // its objects are released at the end of the frame
    active.erase(active.begin() + static_cast<std::ptrdiff_t>(i));
    unloaded.back()->Unload();
    return true;
  }
  for (std::size_t i = 0; i < loading.size(); ++i) {
    if (loading[i]->name != name) continue;
    // The error makes a cancelled request count as done but not succeeded.
    loading[i]->error = "the scene was unloaded before it became active";
    loading[i]->done = true;
    loading[i]->built.reset();
    loading.erase(loading.begin() + static_cast<std::ptrdiff_t>(i));
    return true;
  }
  return false;
}

}  // namespace

// Needs a finished plan request. False means that it must be called again; the builder keeps its
// progress in between. A negative maxObjects waits for the builder first.
bool SceneRequest::State::Build(int maxObjects) {
  if (!planRequest.succeeded()) {
    error = planRequest.error();
    done = true;
    return true;
  }
  if (!builder) builder = std::make_unique<Builder>(std::static_pointer_cast<const Plan>(planRequest.result()));
  if (maxObjects < 0) builder->Wait();
  if (!builder->Ready() || !builder->Build(maxObjects)) return false;
  builder->LogFaults();
  built = std::make_unique<Scene>(name);
  for (std::unique_ptr<Object>& root : builder->TakeRoots()) built->AddRoot(std::move(root));
  builder.reset();
  planRequest.Release();
  return true;
}

SceneRequest::SceneRequest(std::string name, bool held) : state_(std::make_shared<State>(name, held)) {
  loader->loading.push_back(state_);
}

void SceneRequest::AllowActivation() {
  if (state_) state_->held = false;
}
bool SceneRequest::done() const { return !state_ || state_->done; }
bool SceneRequest::succeeded() const { return state_ && state_->done && state_->error.empty(); }
const std::string& SceneRequest::error() const {
  static const std::string none;
  return state_ ? state_->error : none;
}

float SceneRequest::progress() const {
  constexpr float ready = 0.90000004f;  // at least 0.9 even when compared with a double
  if (done()) return 1;
  if (state_->built) return ready;
  // A loaded plan gives 0.3 and a complete builder 0.55 more, so 0.85 comes before the 0.9 of a
  // built scene.
  return 0.3f * state_->planRequest.progress() + (state_->builder ? 0.55f * state_->builder->progress() : 0);
}

// Looked up by name each time, so this becomes null once no active scene has the name.
Scene* SceneRequest::scene() const { return succeeded() ? FindScene(state_->name) : nullptr; }

bool LoadSceneNow(const std::string& name) {
  // This state never enters the queue, so the scene overtakes all waiting requests, even a held
  // one.
  SceneRequest::State state(name, false);
  state.planRequest.Wait();
  state.Build(-1);
  if (state.built) loader->Activate(state);
  else LogError(state.error);
  return state.error.empty();
}

bool UnloadScene(std::string_view name) { return loader->Unload(name); }

Scene* FindScene(std::string_view name) {
  // If several active scenes share a name, the one activated first is found, and Unload picks the
  // same one.
  for (const std::unique_ptr<Scene>& scene : loader->active)
    if (scene->name == name) return scene.get();
  return nullptr;
}

}  // namespace play
