/*
 * Starts a run with its screens for a test. The constructor builds the screens, lets a frame pass
 * and only then starts the game. Both waits step frames until a screen shows, and throw after 5
 * seconds on their clock, so that a test fails instead of hanging.
 */
#include "tests/support/run_screens.h"

#include <stdexcept>

#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/data/strings.h"
#include "game/platform/tavro_sdk.h"
#include "game/startup/load_scene.h"
#include "game/ui/ui_base_screen.h"
#include "tests/game/ui/controller.h"

namespace play {

UIScreenController& MakeRunScreens() {
  Strings::SetLanguage("English");
  *Label::translate = [](const std::string& key) -> std::optional<std::string> { return Strings::Get(key); };
  TavroSdk::Instance().Init();
  *LoadScene::finished = true;
  UIScreenController& screens = MakeScreenController();
  Copy(*Load<Template>("Prefabs/SlideIns")->root, &screens.object());
  return screens;
}

RunScreens::RunScreens() : screens(MakeRunScreens()) {
  Frame();
  game().StartGame();
  for (const double latest = clock.gameTime + 5; !Sees("IngameUI/scoreLabel"); Frame())
    if (clock.gameTime > latest) throw std::runtime_error("the run doesn't begin");
}

void RunScreens::Crash() {
  Object& blocker = Put("blocker", 0, runner().z + 30);
  for (const double latest = clock.realTime + 5; screens.GetCurrentPopupName() != "SaveMePopup"; Frame())
    if (clock.realTime > latest) throw std::runtime_error("nothing is offered");
  // Gone before the caller goes on, so that a runner who continues doesn't meet it again.
  Destroy(&blocker);
}

std::string RunScreens::Read(std::string_view path) const {
  // Without a slash, the whole path names both the screen and the label, since `npos + 1` is 0.
  const std::size_t slash = path.find('/');
  const Object* screen = &screens.GetScreenFromCache(path.substr(0, slash))->object();
  for (Label* label : screen->GetAllBelow<Label>(true))
    if (label->object().name == path.substr(slash + 1)) return label->shownText();
  throw std::runtime_error("there is no label " + std::string(path));
}

}  // namespace play
