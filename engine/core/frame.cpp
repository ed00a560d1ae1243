#include "engine/core/frame.h"

#include "engine/core/clock.h"
#include "engine/core/routine_runner.h"
#include "engine/core/steps.h"

namespace play {

void Frame::Run(double realSeconds) {
  clock.Advance(realSeconds);
  begin();
  input();
  steps->RunStarted();
  physics();
  steps->RunStarted();
  steps->RunStep();
  routineRunner->Run();
  animation();
  steps->RunLateStep();
  particles();
  draw();
  routineRunner->RunEndOfFrame();
  steps->ReleaseDestroyed();
  over();
}

void EndProgram() {
  for (Scene* scene : std::vector<Scene*>(Scene::Loaded())) scene->Unload();
  steps->ReleaseDestroyed();
}

}  // namespace play
