#include "engine/core/frame.h"

#include "engine/core/clock.h"
#include "engine/core/steps.h"
#include "engine/core/tasks.h"

namespace play {

void Frame::Run(double realSeconds) {
  clock.Advance(realSeconds);
  begin();
  input();
  steps->RunStarted();
  physics();
  steps->RunStarted();
  steps->RunStep();
  tasks->Run();
  animation();
  steps->RunLateStep();
  particles();
  draw();
  tasks->RunEndOfFrame();
  steps->ReleaseDestroyed();
  over();
}

void EndProgram() {
  for (Scene* scene : std::vector<Scene*>(Scene::Loaded())) scene->Unload();
  steps->ReleaseDestroyed();
}

}  // namespace play
