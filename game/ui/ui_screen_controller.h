#pragma once

#include <any>
#include <functional>
#include <glm/vec3.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/announcement.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/global.h"
#include "engine/stories/sight.h"
#include "game/data/character_type.h"
#include "game/data/helm_type.h"
#include "game/ui/loaded_screens.h"
#include "game/ui/popup_queue.h"
#include "game/ui/screen_stack.h"

namespace play {

class Camera;
class TouchLock;
class WidgetCamera;
struct CelebrationReward;

/// Opens and closes every screen and popup of the game. They are known by name alone: "FrontUI" is
/// content/Prefabs/screens/FrontUI.json, "ExitPopup" content/Prefabs/popups/ExitPopup.json. One screen is on show, the
/// top of a stack; popups stand in a queue over it.
///
/// Changes happen inside the call unless something leaves with an animation: then they end frames later.
class UIScreenController : public Component, public Sight {
 public:
  COMPONENT(UIScreenController, backgroundAnchor, screenAnchor, popupAnchor, superPopupAnchor, CameraOverlay2d,
            MenuElements3D, mainCamera, LoadMenuOnStart, doSaveAndDelayRemainingPopups, ignoreLastPopupClosed)
  Ref<Object> backgroundAnchor, screenAnchor, popupAnchor, superPopupAnchor;  // hold what is loaded, from back to front
  Ref<WidgetCamera> CameraOverlay2d;                                          // sees all of them
  OptionalRef<Object> MenuElements3D;  // the menu's stage, whose models stand still under popups
  OptionalRef<Camera> mainCamera;      // of the world; by default the one tagged so
  bool LoadMenuOnStart = false;
  bool doSaveAndDelayRemainingPopups = false;  // at the next close
  bool ignoreLastPopupClosed = false;          // OnLastPopupClosed is left out, once

  /// That of the scene. Without one, names are kept as usual but nothing is shown.
  static UIScreenController& Instance();
  static bool isInstanced();  // a scene has one

  // ---- screens
  void PushScreen(std::string_view screenName);  // not "PauseUI" outside a run, nor "IngameUI" over "PauseUI"
  void SwitchScreen(std::string_view screenName);
  /// Switches, too, and returns the new screen: null when that is only loaded once the present one has left.
  UIBaseScreen* ActivateScreen(std::string_view screenName);
  /// Over the present screen, which stays visible.
  UIBaseScreen* ActivateScreenOver(std::string_view screenName);
  void BackToPrevious();
  void AddScreenStack(std::string_view screenName);
  std::string GetTopScreenName() const;                           // empty when there is none
  UIBaseScreen* GetScreenFromCache(std::string_view name) const;  // also of popups; null before they are loaded
  template <class T> T* GetScreen(std::string_view name) const { return dynamic_cast<T*>(GetScreenFromCache(name)); }
  bool IsinGameOver() const;  // at the result of a run, or at a screen opened from there
  void PreloadUI(std::string_view name, bool isPopup);
  void DrawWorld();  // or not, where a background covers it

  void ShowMainMenu();  // as soon as everything is loaded
  void GoToMainMenuFromGame();
  void GameOverTriggered();  // the run is over
  void DimUntilGameOver();   // the street stays as dark as a popup has made it, and the result needn't flash up

  Event<const std::string&> OnChangedScreen;

  // ---- popups; the first of the queue is on show
  // Each opening owns its `arguments`, which the popup reads with Arguments<T>(), and its `closed`, which runs once
  // when that opening is over, also if it is closed before its turn. Such openings of one popup are shown in order.
  //   PushPopup("GiftPopup", GiftPopup::Gift{.coins = 20}, [] { … });
  /// In front of all, at once.
  void PushPopup(std::string_view name, std::any arguments = {}, std::function<void()> closed = {});
  /// When those before it have closed.
  void QueuePopup(std::string_view name, std::any arguments = {}, std::function<void()> closed = {});
  void QueuePopupRightAfterCurrentActivePopup(std::string_view name);
  void ClosePopup(std::string_view = {});       // the one on show, whatever name is given
  void ClosePopupplus(std::string_view name);   // this one
  void CloseShownPopup(std::string_view name);  // the same, but never an opening that waits: UIBaseScreen::Close
  void CloseAllPopups();
  void CloseAllPopupsEX(std::string_view except);
  void CloseActivePopups(std::string_view last);  // those on show, from the front to this one
  void SaveAndDelayPopups();                      // all are put aside …
  void DelayWaitingPopups();                      // … or those that nobody has seen yet, for a run …
  void RequeueDelayedPopups();                    // … and come back: with the main menu
  std::string GetCurrentPopupName() const;        // empty when there is none
  bool IsPopupAlreadyQueued(std::string_view name) const;
  bool PopupContains(std::string_view name) const { return IsPopupAlreadyQueued(name); }
  bool isShowingPopup() const;
  bool IsPopupQueueEmpty() const { return !isShowingPopup(); }
  bool IsNoPop() const { return !isShowingPopup(); }
  bool IsMenuClear() const;  // the main menu is on show, and no popup over it

  // When one closes they come in this order: closed, then the next one shown or the last one closed.
  Event<const std::string&> OnPopupClosed;
  Event<const std::string&> OnPopupShown;  // also when one comes to the front again
  Event<> OnLastPopupClosed;

  // ---- what other subjects hear, before anything else comes of it
  static constinit inline Announcement<std::string_view, std::string_view> screenLeaves;  // it, and the one that comes
  static constinit inline Announcement<std::string_view> popupLeaves;  // it has begun to, and the next may be queued
  static constinit inline Announcement<> runHintsEnd;  // another screen or popup comes, so what hints at a run must go
  static constinit inline Announcement<bool, bool> anchorsActivated;  // as ActivateAnchors was asked

  /// Celebrates what waits for it, unless that is under way: behind the other popups or at once.
  void QueueChest(bool queue);

  // Queue the celebration of what was unlocked, which the caller has given.
  void ShowUnlockAnimationForCharacter(CharacterType type, int themeIndex, bool popup, bool queueChest);
  void ShowUnlockAnimationForCharacterAndHelmet(CharacterType type, int themeIndex, HelmType helmType, bool popup,
                                                bool queueChest);
  void ShowUnlockAnimationForHelmet(HelmType type);
  // The same for what is lent for a trial; they open nothing.
  void AddUnlockForCharacterToReward(CharacterType type, int themeIndex);
  void AddUnlockForHelmetToReward(HelmType type);

  /// The models that stand between the screens are hidden under popups.
  void ActivateAnchors(bool active, bool isLevelupPopup);

  // ---- the application
  bool GameIsFocused() const { return gameIsFocused_; }
  void PopPauseInGame();  // the pause screen, if a run is under way and nothing lies over it
  static inline Global<Event<>> OnApplicationResumed;  // after the pause screen was opened
  /// From a run's intro to its first step, which no pause may interrupt.
  static inline Global<bool> isGetBtnPressed;
  static inline Global<bool> leavetoEventScreen;  // the shop's way back leads to "EventScreen"

  static float bannerHeight();  // of an advertisement, in pixels of the screen
  static constexpr bool IphoneXshowBanner = true;
  void UpdateTouchThresholds();
  static void RecalculateViewportRectForClipCamera(Camera* camera, bool popupSizedClip);

  // ---- what lies over the screens
  void ReadyTutorial();  // loads the pointing finger and shows it
  void ShowTutorial(Object& object, const glm::vec3& offset, float angle);
  void HideTutorial();
  void SpawnCollectText(const glm::vec3& startPosition, std::string_view text);

  int gameOverBoxOpenCount = 0;  // runs of this process whose result ended with a chest

  void Created() override;
  void Started() override;
  void LateStep() override;
  std::optional<std::string> Front() override;
  bool IsTooNew() override;

 private:
  friend class ScreenStack;
  friend class PopupQueue;

  Camera* MainCamera();
  void ShowScreen(const std::string& name, UIBaseScreen& screen);
  void SetBackground(std::string_view screenName);
  void ScreenDidChange(std::string_view screenName);
  /// What has come to the front is drawn at once, but takes touches only when the player can have seen it: the second
  /// tap of a double tap was meant for what has left. A run takes them from its first frame.
  void HoldTouches();
  Routine LetGoOfTouches();
  void ChangePause(bool paused);
  void ChangeFocus(bool focus);
  void PauseApplication(bool paused);
  void CelebrateCharacter(const CelebrationReward& reward, bool popup, bool queueChest);
  Routine MainMenuAfterLoading();
  Routine LeaveRun();

  LoadedScreens loaded_{*this};
  ScreenStack stack_{*this};
  PopupQueue popups_{*this};
  Ref<TouchLock> untilSeen_;  // on all screens and popups
  RoutineHandle letGo_;
  bool gameIsFocused_ = true;
  bool isApplicationResuming_ = false;
  std::optional<float> scaleBeforeFocusLoss_;  // of time; none unless that has stopped it
};

}  // namespace play
