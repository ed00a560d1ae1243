/*
 * Lets a box fall onto the menu's stage and takes it away again, driven by screen names and one
 * countdown. Step runs time_ down to the removal if removalPending_ is set, otherwise to the fall.
 * OnScreenChanged chooses between them and sets the time, while Drop and Remove do the work. The
 * shared hasLanded, isPressed and MainScreen::VideoBoxPos connect the box with the button that
 * takes its taps.
 */
#include "game/shop/videos/free_view_box.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/draw/particles.h"
#include "engine/motion/clip_player.h"
#include "game/presentation/audio/audio_player.h"
#include "game/profile/player_info.h"
#include "game/run/game.h"
#include "game/run/tutorial/tutorial_controller.h"
#include "game/screens/menu/main/main_screen.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

DEFINE(FreeViewBox)

namespace {

constexpr std::string_view shopAndSelectionScreens[] = {"CoinsUI_shop", "UpgradesUI_shop", "CharacterScreen",
                                                        "HelmScreen"};
constexpr glm::vec3 pressedScale{1.04f, 0.85f, 1.04f};

UIScreenController& Screens() { return UIScreenController::Instance(); }

bool MenuIsClear() {
  const Game* game = Game::Instance();
  return game && game->IsInTopMenu() && Screens().IsMenuClear();
}

}  // namespace

void FreeViewBox::Started() {
  *MainScreen::VideoBoxPos = object().position() + glm::vec3(0, 5, -3);
  Screens().OnChangedScreen.Add(this, &FreeViewBox::OnScreenChanged);
  Screens().OnPopupShown.Add(this, &FreeViewBox::OnScreenChanged);
  if (Game* game = Game::Instance()) game->OnIntroRun.Add(this, &FreeViewBox::Remove);
  Remove();
}

void FreeViewBox::OnScreenChanged(const std::string& name) {
  const bool leavesTheCities = name == "FrontUI_CrazyRunner" || name == "CrazyRunnerLoading";
  if (leavesTheCities || std::ranges::count(shopAndSelectionScreens, name) > 0) {
    removalPending_ = true;
    // With 0, the next Step removes the box. With an interval of 10, a player who is back on the
    // menu after 4 seconds finds the same box still there; after 12 seconds it has gone, and a new
    // one falls.
    time_ = leavesTheCities ? 0 : interval;
  } else if (name == ScreenName::menu) {
    removalPending_ = false;
    time_ = 0;
  }
}

void FreeViewBox::Step() {
  if (isShown_) object().SetLocalScale(*isPressed ? pressedScale : glm::vec3(1));
  const PlayerInfo& player = PlayerInfo::Instance();
  const bool hasPresents = player.watchFreeVideoTime() > 0;
  const auto timeIsUp = [this] { return (time_ -= clock.frameTime) <= 0; };
  if (removalPending_) {
    if (timeIsUp()) Remove();
  } else if (!isShown_) {
    // timeIsUp has to come last: it lowers time_ when called, so the countdown stands still until
    // the other conditions hold.
    if (hasPresents && player.tutorialStep() >= TutorialStep::AfterShopClick && MenuIsClear() && timeIsUp()) Drop();
  } else if (!hasPresents) {
    Remove();  // until the next day
  }
}

// hasLanded stays false until the clip calls PlayParticleSystem, so the box can't be tapped while
// it falls.
void FreeViewBox::Drop() {
  isShown_ = true;
  box->SetActive(true);
  anim->Play("Box_fall");
  anim->Sample();
  anim->QueuePlay("Prop_box_Alert");
}

void FreeViewBox::Remove() {
  // Clearing hasLanded also switches off the touch area in VideoBoxButton, and clearing isPressed
  // keeps the next box from appearing squashed.
  isShown_ = removalPending_ = *hasLanded = *isPressed = false;
  time_ = wait;
  anim->Stop();
  box->SetActive(false);
  StopParticleSystem();
}

void FreeViewBox::PlayParticleSystem() {
  *hasLanded = true;
  ps->Play();
  AudioPlayer::Instance().PlaySound("prop_box_fall_sfx", true);
}

void FreeViewBox::StopParticleSystem() { ps->Stop(); }

Routine FreeViewBox::ShowWatchVideoPopup() {
  co_await Until([] { return !Screens().isShowingPopup(); });
  Screens().PushPopup("WatchVideoPopup");
}

}  // namespace play
