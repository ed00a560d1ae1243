#include "engine/core/fields.h"
#include "engine/widgets/text/label.h"
#include "game/modes/crazy/crazy_runner.h"
#include "game/modes/worlds/crazy_runner_loading.h"
#include "game/modes/worlds/special_mode.h"
#include "game/season/events/event_screen.h"
#include "game/ui/kit/countdown.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

/// "CrazyRunnerStartPopup" and "TeamWorkStartPopup" invite the player to a mode. The menu opens them, and they lead to
/// the mode's card in the events hub.
class ModeStartPopup : public UIBaseScreen {
 public:
  COMPONENT(ModeStartPopup, world, time, desc)
  ACTIONS(ModeStartPopup, OnClick)
  World world = World::CrazyRunner;
  Ref<Countdown> time;
  Ref<Label> desc;

  void Show() override {
    UIBaseScreen::Show();
    if (world == World::CrazyRunner) desc->SetText(CrazyRunner::Rules());
    time->Run(SpecialMode::Of(world).timeLeft);
  }

  void OnClick() {
    Close();
    if (!SpecialMode::IsOpen()) return;
    *EventScreen::locatedNum = SpecialMode::Of(world).positionInHub;
    *EventScreen::mode = world;
    UIScreenController::Instance().PushScreen(ScreenName::events);
  }
};
DEFINE(ModeStartPopup)

/// "CrazyRunnerEndPopup" and "TeamWorkEndPopup" say that there is nothing left to win. The player may still run.
class ModeEndPopup : public UIBaseScreen {
 public:
  COMPONENT(ModeEndPopup, world)
  ACTIONS(ModeEndPopup, OnStartClick)
  World world = World::CrazyRunner;

  void OnStartClick() {
    if (world == World::CrazyRunner) return CrazyRunnerLoading::GoTo(world);
    Close();
    SpecialMode::Of(world).OpenBeforeRun();
  }
};
DEFINE(ModeEndPopup)

}  // namespace play
