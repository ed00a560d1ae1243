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
#include "engine/stories/screen_inspector.h"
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

/// Opens and closes every screen and popup of the game, by its name: "FrontUI" is content/Prefabs/screens/FrontUI.json,
/// "ExitPopup" is content/Prefabs/popups/ExitPopup.json. Screens form a stack, whose top is the current screen. Popups
/// form a queue in front of it.
///
/// A change is complete when the call returns, unless something closes with an animation: then it takes some more
/// frames.
class UIScreenController : public Component, public ScreenInspector {
 public:
  COMPONENT(UIScreenController, backgroundAnchor, screenAnchor, popupAnchor, superPopupAnchor, CameraOverlay2d,
            MenuElements3D, mainCamera, LoadMenuOnStart, doSaveAndDelayRemainingPopups, ignoreLastPopupClosed)
  Ref<Object> backgroundAnchor, screenAnchor, popupAnchor, superPopupAnchor;  // hold the layouts, from back to front
  Ref<WidgetCamera> CameraOverlay2d;                                          // draws all of them
  OptionalRef<Object> MenuElements3D;  // the menu's stage; its figures don't idle under popups
  OptionalRef<Camera> mainCamera;      // the camera of the world; by default Camera::Main()
  bool LoadMenuOnStart = false;
  bool doSaveAndDelayRemainingPopups = false;  // when the next popup closes, puts all others aside
  bool ignoreLastPopupClosed = false;          // skips the next OnLastPopupClosed

  /// The controller of the loaded scene. In a scene without one, a null controller keeps track of the names as usual,
  /// but shows nothing.
  static UIScreenController& Instance();
  static bool isInstanced();  // whether a loaded scene has a controller

  // ---- screens
  void PushScreen(std::string_view screenName);  // ignores "PauseUI" after a crash, and "IngameUI" over "PauseUI"
  void SwitchScreen(std::string_view screenName);
  /// The same as SwitchScreen, but returns the new screen. Returns null if the new screen will only be loaded when the
  /// current one has closed.
  UIBaseScreen* ActivateScreen(std::string_view screenName);
  /// Opens a screen over the current one, which doesn't close.
  UIBaseScreen* ActivateScreenOver(std::string_view screenName);
  void BackToPrevious();
  void AddScreenStack(std::string_view screenName);               // only adds the name: nothing opens or closes
  std::string GetTopScreenName() const;                           // empty when there is none
  UIBaseScreen* GetScreenFromCache(std::string_view name) const;  // a screen or popup; null if it isn't loaded yet
  template <class T> T* GetScreen(std::string_view name) const { return dynamic_cast<T*>(GetScreenFromCache(name)); }
  bool IsinGameOver() const;  // at the result of a run, or at a screen opened from there
  void PreloadUI(std::string_view name, bool isPopup);
  void UpdateWorldVisibility();  // the world is drawn unless the current screen has a background

  void ShowMainMenu();  // as soon as everything is loaded
  void GoToMainMenuFromGame();
  void GameOverTriggered();  // settles the run, and opens its result, or first the popup for a new level
  void DimUntilGameOver();   // keeps the street dim between the last popup and the result, so that it doesn't flash up

  Event<const std::string&> OnChangedScreen;

  // ---- popups; the first one in the queue is in front
  // Each opening has its own `arguments`, which the popup reads with Arguments<T>(). It also has its own `onClosed`,
  // which is called once when this opening is over, even if it was closed before its turn. If a popup has several
  // openings with arguments or `onClosed`, it shows them one after another.
  //   PushPopup("GiftPopup", GiftPopup::Gift{.coins = 20}, [] { … });
  /// Opens the popup at once, in front of all others.
  void PushPopup(std::string_view name, std::any arguments = {}, std::function<void()> onClosed = {});
  /// Opens the popup when all popups before it in the queue have closed.
  void QueuePopup(std::string_view name, std::any arguments = {}, std::function<void()> onClosed = {});
  void QueuePopupRightAfterCurrentActivePopup(std::string_view name);
  void ClosePopup(std::string_view = {});       // closes the popup in front, whatever name is given
  void ClosePopupplus(std::string_view name);   // closes the popup of this name
  void CloseShownPopup(std::string_view name);  // the same, but only if the popup is open, not if it waits for its turn
  void CloseAllPopups();
  void CloseAllPopupsEX(std::string_view except);
  void CloseActivePopups(std::string_view last);  // closes the open popups from the front to this one
  void SaveAndDelayPopups();                      // puts all popups aside
  void DelayWaitingPopups();                      // when a run begins: puts aside the popups that haven't opened yet
  void RequeueDelayedPopups();                    // in the main menu: queues all of them again
  std::string GetCurrentPopupName() const;        // empty when there is none
  bool IsPopupAlreadyQueued(std::string_view name) const;
  bool PopupContains(std::string_view name) const { return IsPopupAlreadyQueued(name); }
  bool isShowingPopup() const;
  bool isPopupClosing() const { return !popups_.closing().empty(); }
  bool IsPopupQueueEmpty() const { return !isShowingPopup(); }
  bool IsNoPop() const { return !isShowingPopup(); }
  bool HidesFigures() const { return popups_.hidesModels(); }  // a popup covers the 3D figures on screens
  bool IsMenuClear() const;                                    // the main menu is open, without any popup

  // When a popup closes, OnPopupClosed is raised first, and then OnPopupShown for the next popup, or else
  // OnLastPopupClosed.
  Event<const std::string&> OnPopupClosed;
  Event<const std::string&> OnPopupShown;  // raised even when a popup comes back to the front
  Event<> OnLastPopupClosed;

  // ---- announcements to other subjects
  static constinit inline Announcement<std::string_view, std::string_view> screenClosing;  // the old and the new screen
  static constinit inline Announcement<std::string_view> popupClosing;  // listeners may queue the next popup
  static constinit inline Announcement<> hideRunHints;  // the screen or popup in front changes, so hide the run's hints
  static constinit inline Announcement<bool, bool> anchorsActivated;  // with the arguments of ActivateAnchors

  /// Opens "CelebrationPopup" if there is anything to celebrate, unless it is already in front. `queue`: waits for the
  /// other popups; otherwise opens it at once.
  void QueueChest(bool queue);

  // These celebrate a new runner or board. The caller has to give it to the player. If `popup` is false, the
  // celebration is only prepared, and the caller has to open it with QueueChest.
  void ShowUnlockAnimationForCharacter(CharacterType type, int themeIndex, bool popup, bool queueChest);
  void ShowUnlockAnimationForCharacterAndHelmet(CharacterType type, int themeIndex, HelmType helmType, bool popup,
                                                bool queueChest);
  void ShowUnlockAnimationForHelmet(HelmType type);
  // The same for a trial runner or board, but without opening the celebration.
  void AddUnlockForCharacterToReward(CharacterType type, int themeIndex);
  void AddUnlockForHelmetToReward(HelmType type);

  /// Shows or hides the 3D figures on screens, and starts or stops the idle animations of the menu's figures. Popups
  /// hide the figures below them. `isLevelupPopup`: the figure on "LevelUpPopup" stays visible.
  void ActivateAnchors(bool active, bool isLevelupPopup);

  // ---- the application
  bool GameIsFocused() const { return gameIsFocused_; }
  void PopPauseInGame();  // opens the pause screen if a run is under way, and no popup covers it
  static inline Global<Event<>> OnApplicationResumed;  // raised after PopPauseInGame
  /// True from the start of a run's intro until the runner starts to run. The pause screen can't open during this time.
  static inline Global<bool> isGetBtnPressed;
  static inline Global<bool> leavetoEventScreen;  // the shop's way back leads to "EventScreen"

  static float bannerHeight();                     // of a banner ad, in pixels
  static constexpr bool IphoneXshowBanner = true;  // nothing reads this
  void UpdateTouchThresholds();
  static void RecalculateViewportRectForClipCamera(Camera* camera, bool popupSizedClip);

  // ---- in front of the screens
  void ReadyTutorial();  // loads the pointing finger and shows it
  void ShowTutorial(Object& object, const glm::vec3& offset, float angle);
  void HideTutorial();
  void SpawnCollectText(const glm::vec3& startPosition, std::string_view text);

  int gameOverBoxOpenCount = 0;  // results since the program's start on which chests were opened

  void Created() override;
  void Started() override;
  void LateStep() override;
  std::optional<std::string> Front() override;
  bool IsTooNew() override;

 private:
  friend class ScreenStack;
  friend class PopupQueue;

  void ShowScreen(const std::string& name, UIBaseScreen& screen);
  void SetBackground(std::string_view screenName);
  void ScreenDidChange(std::string_view screenName);
  /// A screen or popup that has just come to the front takes no touches for a moment, because the second tap of a
  /// double tap was meant for whatever was there before. Only a run takes touches from its first frame.
  void LockTouches();
  Routine UnlockTouches();
  void OnPauseChanged(bool paused);
  void OnFocusChanged(bool focus);
  void OnAwayChanged(bool away);
  void CelebrateCharacter(const CelebrationReward& reward, bool popup, bool queueChest);
  Routine MainMenuAfterLoading();
  Routine LeaveRun();

  LoadedScreens loaded_{*this};
  ScreenStack stack_{*this};
  PopupQueue popups_{*this};
  Ref<TouchLock> newScreenLock_;  // locks all screens and popups until the player has seen the new one
  RoutineHandle unlockRoutine_;
  bool gameIsFocused_ = true;
  bool isApplicationResuming_ = false;
  std::optional<float> scaleBeforeFocusLoss_;  // the time scale, if losing the focus has stopped the time
};

}  // namespace play
