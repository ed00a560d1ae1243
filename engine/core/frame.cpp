/*
 * Advances the clock and then fires the phases of a frame, with the lifecycle and routine passes
 * between them, in a fixed order.
 */
#include "engine/core/frame.h"

#include "engine/core/clock.h"
#include "engine/core/lifecycle.h"
#include "engine/core/routine_runner.h"

namespace play {

void Frame::Run(double realSeconds) {
  clock.Advance(realSeconds);
  begin();
  input();
  lifecycle->RunStarted();
  physics();
  lifecycle->RunStarted();
  lifecycle->RunStep();
  routineRunner->Run();
  animation();
  lifecycle->RunLateStep();
  beforeDraw();
  draw();
  routineRunner->RunEndOfFrame();
  lifecycle->ReleaseDestroyed();
  end();
}

void UnloadAllScenes() {
  // Walks a copy, so Unload may change the list of loaded scenes.
  for (Scene* scene : std::vector<Scene*>(Scene::Loaded())) scene->Unload();
  lifecycle->ReleaseDestroyed();
}

}  // namespace play
