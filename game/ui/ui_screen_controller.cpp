/*
 * Decides what the player sees: which screen is open, what lies behind it and which popups cover
 * it. Navigation is passed to stack_, loading to loaded_ and popups to popups_, while ShowScreen
 * joins them by setting the background, locking touches for a moment and giving the focus to the
 * screen or leaving it with the popup. Many decisions depend on the name at the top of the stack.
 * The controller also settles a run on the way to the menu or the result, opens celebrations for
 * new rewards, and saves, halts or pauses when the player leaves the application and comes back.
 */
#include "game/ui/ui_screen_controller.h"

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/device/application.h"
#include "engine/device/system_info.h"
#include "engine/draw/camera.h"
#include "engine/motion/state_machine.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/widget_camera.h"
#include "game/presentation/models/character_model.h"
#include "game/profile/player_info.h"
#include "game/progression/bonds/characters_entanglement_controller.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/run/game.h"
#include "game/run/run_settlement.h"
#include "game/run/tutorial/tutorial_panel.h"
#include "game/run/world.h"
#include "game/startup/load_scene.h"
#include "game/ui/screen_traits.h"
#include "game/ui/shop_background_screen.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/widgets/floating_text.h"
#include "game/ui/widgets/screen_fitting.h"

namespace play {

DEFINE(UIScreenController)

namespace {

Global<Ref<UIScreenController>> instance;

/// Takes the calls while no scene has a controller.
struct NullController {
  std::unique_ptr<Object> object = Object::MakeDetached("null controller");
  UIScreenController* controller = new UIScreenController;
  NullController() { object->Adopt(controller); }
};
Global<NullController> nullController;

}  // namespace

// The result is always a usable object, so callers needn't check it. Code that must know whether a
// scene really has a controller asks isInstanced.
UIScreenController& UIScreenController::Instance() { return *instance ? **instance : *nullController->controller; }
bool UIScreenController::isInstanced() { return static_cast<bool>(*instance); }

// ---- from the first frame to the menu

void UIScreenController::Created() {
  *instance = this;
  newScreenLock_ = object().Add<TouchLock>();
  newScreenLock_->SetEnabled(false);
  application->pauseChanged.Add(this, &UIScreenController::OnPauseChanged);
  application->focusChanged.Add(this, &UIScreenController::OnFocusChanged);
  PlayerInfo::Instance().SetNewVersionLevel();
  for (const ScreenTraits& each : ScreenTraits::All())
    if (each.preloadedPopup) PreloadUI(each.name, true);
  for (const ScreenTraits& each : ScreenTraits::All())
    if (each.preloadedScreen) PreloadUI(each.name, false);
}

void UIScreenController::Started() {
  screenInspectors->push_back(this);  // added after the widgets' own ScreenInspector, so stories ask this one first
  if (LoadMenuOnStart) ShowMainMenu();
  UpdateTouchThresholds();
}

// Hide is called directly instead of TryHide, so the loaded screen disappears without a closing
// animation. A name that can't be loaded is skipped.
void UIScreenController::PreloadUI(std::string_view name, bool isPopup) {
  if (UIBaseScreen* screen = loaded_.Load(name, isPopup ? LoadedScreens::Kind::Popup : LoadedScreens::Kind::Screen))
    screen->Hide();
}

void UIScreenController::ShowMainMenu() { Start(MainMenuAfterLoading()); }

Routine UIScreenController::MainMenuAfterLoading() {
  // ShowMainMenu may return before the menu is open, because this waits for the loading scene to
  // finish.
  co_await Until([] { return *LoadScene::finished; });
  ActivateScreen(ScreenName::menu);
}

void UIScreenController::GoToMainMenuFromGame() { Start(LeaveRun()); }

Routine UIScreenController::LeaveRun() {
  // Without a Game there is no run to settle, and only the screen changes.
  if (Game* game = Game::Instance()) {
    RunSettlement::Settle();
    game->StartTopMenu();
    game->TriggerPause(false);
  }
  // The menu opens two frames later, so a caller of GoToMainMenuFromGame mustn't expect it at the
  // top of the stack on return.
  co_await Frames(2);
  ActivateScreen(ScreenName::menu);
}

void UIScreenController::GameOverTriggered() {
  // Once the result is at the top, another call neither settles the run again nor opens the result
  // twice.
  if (GetTopScreenName() == ScreenName::result) return;
  RunSettlement::Settle();
  PlayerInfo& player = PlayerInfo::Instance();
  // The exchange uses up the flag, so one level-up leads to the popup once, and the next call goes
  // straight to the result.
  if (std::exchange(player.hadLevelup, false)) {
    player.isGameOverToUpLevel = true;  // this popup then leads to the result
    PushPopup(ScreenName::levelUp);
  } else {
    ActivateScreen(ScreenName::result);
  }
}

void UIScreenController::DimUntilGameOver() {
  // The dimming lasts until ShowScreen has shown the next screen and calls KeepDim(false).
  if (GetTopScreenName() == ScreenName::run) popups_.KeepDim(true);
}

// ---- screens

void UIScreenController::PushScreen(std::string_view screenName) {
  const Game* game = Game::Instance();
  // The pause screen needs a Game that isn't dead. These checks belong to PushScreen alone;
  // SwitchScreen goes straight to ActivateScreen.
  if (screenName.empty() || (screenName == ScreenName::pause && (!game || game->isDead))) return;
  if (screenName == ScreenName::run && GetTopScreenName() == ScreenName::pause) return;
  ActivateScreen(screenName);
}
void UIScreenController::SwitchScreen(std::string_view screenName) { ActivateScreen(screenName); }
UIBaseScreen* UIScreenController::ActivateScreen(std::string_view screenName) {
  // The stack then holds the name of the mode's menu, so a comparison with ScreenName::menu fails.
  // ActivateScreenOver and AddScreenStack take the name as it is.
  if (screenName == ScreenName::menu && InSpecialMode()) screenName = ScreenName::modeMenu;
  return stack_.Activate(std::string(screenName));
}
UIBaseScreen* UIScreenController::ActivateScreenOver(std::string_view screenName) {
  return stack_.ActivateOver(std::string(screenName));
}
void UIScreenController::BackToPrevious() { stack_.Back(); }
void UIScreenController::AddScreenStack(std::string_view screenName) { stack_.Add(screenName); }
std::string UIScreenController::GetTopScreenName() const { return stack_.top(); }
UIBaseScreen* UIScreenController::GetScreenFromCache(std::string_view name) const { return loaded_.Find(name); }

bool UIScreenController::IsinGameOver() const {
  const std::vector<std::string>& names = stack_.names();
  // Goes from the newest name down to index 1. With FrontUI, IngameUI, GameoverUI, CoinsUI_shop it
  // passes the shop at index 3 and finds the result at index 2. An empty stack or a single name
  // ends the loop at once.
  for (std::size_t i = names.size(); i-- > 1;) {  // the first screen is the menu
    if (names[i].find(ScreenName::result) != std::string::npos) return true;
    // A menu above an older result means that the result has been left. The search is for a part
    // of the name, so FrontUI_CrazyRunner counts as a menu, too.
    if (names[i].find(ScreenName::menu) != std::string::npos) return false;
  }
  return false;
}

// The name must already be at the top of the stack, because UpdateWorldVisibility and LockTouches
// look there and not at the argument.
void UIScreenController::ShowScreen(const std::string& name, UIBaseScreen& screen) {
  if (!ScreenTraits::Of(name).shop) *leavetoEventScreen = false;  // the player may have left the shop through a popup
  SetBackground(name);
  LockTouches();
  screen.Show();
  popups_.KeepDim(false);
  const UIBaseScreen* popup = loaded_.Find(GetCurrentPopupName());
  // Show has just given the screen the focus and unlocked it. If a popup is open in front, the
  // screen has to lose the focus again, or it would take touches below that popup.
  if (popup && popup->isActive()) screen.LooseFocus();
  OnChangedScreen(name);
  ScreenDidChange(name);
}

void UIScreenController::SetBackground(std::string_view screenName) {
  const ScreenTraits& traits = ScreenTraits::Of(screenName);
  if (traits.showsWorld) {
    // The world is switched on before the panel starts to close, so that it is there to be seen
    // while the panel fades.
    UpdateWorldVisibility();
    if (UIBaseScreen* panel = loaded_.Find(ScreenName::background); panel && panel->isActive()) panel->TryHide();
    return;
  }
  using Look = ShopBackgroundScreen::Look;
  *ShopBackgroundScreen::look = traits.shopBackground ? Look::Shop : Look::Usual;
  UIBaseScreen* panel = loaded_.Load(ScreenName::background, LoadedScreens::Kind::Background);
  if (!panel) return;
  // Show reads the look, so the look must be set first. The world's camera isn't touched here: the
  // panel's AfterShow switches it off once the panel covers everything.
  panel->Show();
  // After a run, the menu's stage has already replaced the street. It mustn't be visible through a fading background.
  const UIBaseScreen* screen = loaded_.Find(screenName);
  if (StateMachine* fading = panel->Get<StateMachine>(); fading && screen && screen->showsBackgroundAtOnce())
    fading->Advance(1);
}

void UIScreenController::UpdateWorldVisibility() {
  // The camera is looked up until one is found, and then kept. Without a camera, nothing changes.
  if (!mainCamera) mainCamera = Camera::Main();
  if (mainCamera) mainCamera->SetEnabled(ScreenTraits::Of(GetTopScreenName()).showsWorld);
}

void UIScreenController::ScreenDidChange(std::string_view screenName) {
  const UIBaseScreen* screen = loaded_.Find(screenName);
  // The hints are also hidden if the screen isn't loaded.
  if (!screen || !screen->keepsRunHints()) hideRunHints();
}

// ---- the second tap of a double tap

void UIScreenController::LockTouches() {
  if (!newScreenLock_ || !Running()) return;  // the end of the program closes popups, too
  // The run itself is never locked, because the player has to be able to steer at once. Going back
  // to it also ends a lock that is still on.
  const bool inRun = !isShowingPopup() && GetTopScreenName() == ScreenName::run;
  // An older timer must not end a newer lock. If screens open at 0 and at 0.2 seconds, touches
  // come back at 0.5 and not at 0.3.
  Stop(unlockRoutine_);
  newScreenLock_->SetEnabled(!inRun);
  if (!inRun) unlockRoutine_ = Start(UnlockTouches());
}

Routine UIScreenController::UnlockTouches() {
  constexpr double timeToSee = 0.3;  // no double tap takes longer
  // The wait is in real time, since clock.timeScale may be 0 while a screen opens.
  co_await RealSeconds(timeToSee);
  newScreenLock_->SetEnabled(false);
}

bool UIScreenController::IsTooNew() { return newScreenLock_ && newScreenLock_->enabled(); }

/// The screen or popup for which stories wait. A popup that is closing still covers the screen.
std::optional<std::string> UIScreenController::Front() {
  // The order is from front to back: the current popup, the one that is closing, then the screen.
  // A name whose screen isn't loaded or active is passed over, and if none is left, the result is
  // empty.
  for (const std::string& name : {GetCurrentPopupName(), popups_.closing(), GetTopScreenName()}) {
    const UIBaseScreen* screen = loaded_.Find(name);
    if (screen && screen->isActive()) return name;
  }
  return {};
}

// ---- popups

void UIScreenController::PushPopup(std::string_view name, std::any arguments, std::function<void()> onClosed) {
  popups_.Push({std::string(name), std::move(arguments), std::move(onClosed)});
}
void UIScreenController::QueuePopup(std::string_view name, std::any arguments, std::function<void()> onClosed) {
  popups_.Queue({std::string(name), std::move(arguments), std::move(onClosed)});
}
// The popup gets no arguments and no callback, so its Arguments() returns a default value.
void UIScreenController::QueuePopupRightAfterCurrentActivePopup(std::string_view name) {
  popups_.QueueNext({std::string(name)});
}
// The name isn't used: whichever popup is in front closes. ClosePopupplus closes the one that is
// named.
void UIScreenController::ClosePopup(std::string_view) { popups_.Close(popups_.front()); }
void UIScreenController::ClosePopupplus(std::string_view name) { popups_.Close(std::string(name)); }
void UIScreenController::CloseShownPopup(std::string_view name) { popups_.CloseShown(std::string(name)); }
void UIScreenController::CloseAllPopups() { CloseAllPopupsEX({}); }
void UIScreenController::CloseAllPopupsEX(std::string_view except) {
  // The loop works on a copy, because closing a popup can change the list. With A, B, C and except
  // = B, it closes C and then A.
  const std::vector<std::string> names = popups_.names();
  for (std::size_t i = names.size(); i-- > 0;)
    if (names[i] != except) popups_.Close(names[i]);
}
void UIScreenController::CloseActivePopups(std::string_view last) {
  // Without this check, a name that isn't in the list would never stop the loop, and every active
  // popup would close.
  if (!popups_.Contains(last)) return;
  const std::vector<std::string> names = popups_.names();
  for (const std::string& name : names) {
    const UIBaseScreen* popup = loaded_.Find(name);
    // Popups that aren't open are left in the list. With A, B, C, of which only A and C are
    // active, and last = C, this closes A, skips B, closes C and stops.
    if (!popup || !popup->isActive()) continue;
    popups_.Close(name);
    if (name == last) return;
  }
}
void UIScreenController::SaveAndDelayPopups() { popups_.DelayAll(); }
void UIScreenController::DelayWaitingPopups() { popups_.DelayWaiting(); }
void UIScreenController::RequeueDelayedPopups() { popups_.RequeueDelayed(); }
std::string UIScreenController::GetCurrentPopupName() const { return popups_.front(); }
bool UIScreenController::IsPopupAlreadyQueued(std::string_view name) const { return popups_.Contains(name); }
bool UIScreenController::isShowingPopup() const { return !popups_.empty(); }
bool UIScreenController::IsMenuClear() const { return GetTopScreenName() == ScreenName::menu && !isShowingPopup(); }

void UIScreenController::ActivateAnchors(bool active, bool isLevelupPopup) {
  anchorsActivated(active, isLevelupPopup);
  // Listeners are told in any case; only the figures need MenuElements3D.
  if (!MenuElements3D) return;
  const UIBaseScreen* screen = loaded_.Find(GetTopScreenName());
  const bool standStill = screen && screen->modelsStandStill();
  for (CharacterModel* model : MenuElements3D->GetAllBelow<CharacterModel>(true)) {
    // Stopping applies on every screen, but on a screen with modelsStandStill the figures aren't
    // started again.
    if (!active) model->StopIdleAnimations();
    else if (!standStill) model->StartIdleAnimations();
  }
}

// ---- celebrations

void UIScreenController::QueueChest(bool queue) {
  // The reward has to be added to RewardManager before this call, or there is nothing to celebrate
  // and no popup opens. If the celebration is already in front, no second one is opened.
  if (RewardManager::GetNextCelebration().empty() || GetCurrentPopupName() == ScreenName::celebration) return;
  if (queue) QueuePopup(ScreenName::celebration);
  else PushPopup(ScreenName::celebration);
}

void UIScreenController::ShowUnlockAnimationForCharacter(CharacterType type, int themeIndex, bool popup,
                                                         bool queueChest) {
  CelebrateCharacter({.origin = CelebrationRewardOrigin::CharacterUnlock,
                      .rewardType = CelebrationRewardType::character,
                      .characterType = type,
                      .characterThemeIndex = themeIndex},
                     popup, queueChest);
}

void UIScreenController::ShowUnlockAnimationForCharacterAndHelmet(CharacterType type, int themeIndex, HelmType helmType,
                                                                  bool popup, bool queueChest) {
  CelebrateCharacter({.origin = CelebrationRewardOrigin::CharacterAndHelmetUnlock,
                      .rewardType = CelebrationRewardType::characterHelm,
                      .characterType = type,
                      .characterThemeIndex = themeIndex,
                      .helmType = helmType},
                     popup, queueChest);
}

/// The character may complete a bond, which is announced after the celebration.
void UIScreenController::CelebrateCharacter(const CelebrationReward& reward, bool popup, bool queueChest) {
  RewardManager::AddRewardToUnlock(reward);
  // If popup is false, the reward is only recorded and queueChest has no effect.
  if (popup) QueueChest(queueChest);
  // The level at which bonds unlock is included. The check runs even if no popup was wanted.
  if (PlayerInfo::Instance().amountOfLevel() >= CharactersEntanglementController::unlocklevel)
    CharactersEntanglementController::SetEntanglement();
}

void UIScreenController::ShowUnlockAnimationForHelmet(HelmType type) {
  RewardManager::AddRewardToUnlock({.origin = CelebrationRewardOrigin::HelmetUnlock,
                                    .rewardType = CelebrationRewardType::specialHelm,
                                    .helmType = type});
  // The celebration is pushed, not queued.
  QueueChest(false);
}

// Only records a trial reward and opens no popup. The origin is the same as for a real unlock, so
// rewardType is what tells the two apart.
void UIScreenController::AddUnlockForCharacterToReward(CharacterType type, int themeIndex) {
  RewardManager::AddRewardToUnlock({.origin = CelebrationRewardOrigin::CharacterUnlock,
                                    .rewardType = CelebrationRewardType::trialCharacter,
                                    .characterType = type,
                                    .characterThemeIndex = themeIndex});
}

// Like the trial character: the helmet is recorded with its own rewardType, and no celebration
// opens here.
void UIScreenController::AddUnlockForHelmetToReward(HelmType type) {
  RewardManager::AddRewardToUnlock({.origin = CelebrationRewardOrigin::HelmetUnlock,
                                    .rewardType = CelebrationRewardType::trialHelm,
                                    .helmType = type});
}

// ---- the application

/// Saves when the player leaves the game, so that nothing is lost if the system then ends it.
void UIScreenController::OnAwayChanged(bool away) {
  // Both the pause and the focus event end up here. Coming back only sets a flag, so if both
  // arrive before the next LateStep, the return is handled once.
  if (away) PlayerInfo::Instance().SaveIfDirty();
  else isApplicationResuming_ = true;
}

void UIScreenController::OnPauseChanged(bool paused) {
  LogInfo(paused ? "the application pauses" : "the application goes on");
  OnAwayChanged(paused);
}

void UIScreenController::OnFocusChanged(bool focus) {
  gameIsFocused_ = focus;
  const Game* game = Game::Instance();
  const bool isHalted = game && (game->isDead || game->isPaused());  // isPaused() is also true during the countdown
  // A scale that is already stored must not be replaced: after a second loss of focus in a row it
  // would be 0, and the run would stay frozen. A run that is dead or paused keeps its own time
  // scale.
  if (!focus && !scaleBeforeFocusLoss_ && GetTopScreenName() == ScreenName::run && !isHalted) {
    scaleBeforeFocusLoss_ = std::exchange(clock.timeScale, 0.0f);
    RunSettlement::SaveEarnings();
  }
  OnAwayChanged(!focus);
  if (focus) {
    // The stored scale is cleared even if it isn't used, so that the next loss of focus can store
    // a new one. Normally a scale of 1 becomes 0 on leaving and 1 again here.
    const std::optional<float> before = std::exchange(scaleBeforeFocusLoss_, std::nullopt);
    if (before && !(game && game->isPaused()))
      clock.timeScale = *before;  // the pause screen may have opened before the focus came back
  }
}

void UIScreenController::LateStep() {
  // The flag is taken back at once, so each return is handled in a single step. The pause screen
  // is requested before the listeners of OnApplicationResumed are called.
  if (!std::exchange(isApplicationResuming_, false)) return;
  PopPauseInGame();
  (*OnApplicationResumed)();
}

void UIScreenController::PopPauseInGame() {
  const Game* game = Game::Instance();
  // Without a Game this is true, but PushScreen then refuses the pause screen.
  const bool running = !game || (!game->isDead && game->IsIntroEnd() && !*isGetBtnPressed);
  if (running && GetTopScreenName() == ScreenName::run && !isShowingPopup()) PushScreen(ScreenName::pause);
}

// Converts 66 units, at 160 to the inch, into pixels: a density of 320 gives 320 / 160 * 66 = 132.
float UIScreenController::bannerHeight() {
  constexpr float units = 66, unitsPerInch = 160;
  return systemInfo->density / unitsPerInch * units;
}

void UIScreenController::UpdateTouchThresholds() {
  // A finger may move a tenth of an inch before a tap becomes a drag: 40 pixels at a density of
  // 400. If the density is unknown, 30 pixels are used.
  CameraOverlay2d->clickThreshold = CameraOverlay2d->dragThreshold =
      systemInfo->density > 0 ? systemInfo->density * 0.1f : 30;
}

// Does nothing if the camera is null or has no UICameraScreenClipping.
void UIScreenController::RecalculateViewportRectForClipCamera(Camera* camera, bool popupSizedClip) {
  if (UICameraScreenClipping* clipping = camera ? camera->Get<UICameraScreenClipping>() : nullptr)
    clipping->CalculateClipping(popupSizedClip);
}

// ---- in front of the screens

void UIScreenController::ReadyTutorial() {
  // Loading comes first, because GetScreen only finds what is loaded. ShowTutorial and
  // HideTutorial don't load the panel, so they have no effect until it is there.
  loaded_.Load(ScreenName::tutorial, LoadedScreens::Kind::Background);
  TutorialPanel* panel = GetScreen<TutorialPanel>(ScreenName::tutorial);
  if (!panel) return;
  panel->Show();
  panel->Ready();
}
void UIScreenController::ShowTutorial(Object& object, const glm::vec3& offset, float angle) {
  if (TutorialPanel* panel = GetScreen<TutorialPanel>(ScreenName::tutorial)) panel->Show(object, offset, angle);
}
void UIScreenController::HideTutorial() {
  // Hide makes the panel disappear at once, without the closing steps of TryHide.
  if (UIBaseScreen* panel = loaded_.Find(ScreenName::tutorial)) panel->Hide();
}

void UIScreenController::SpawnCollectText(const glm::vec3& startPosition, std::string_view text) {
  // Without an anchor to hold it, the text is dropped.
  if (superPopupAnchor) SpawnFloatingText(*superPopupAnchor, startPosition, text);
}

}  // namespace play
