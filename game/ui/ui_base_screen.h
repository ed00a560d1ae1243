#pragma once

#include <any>
#include <functional>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/widgets/widget_tween.h"
#include "game/ui/widgets/ui_animator_controller.h"

namespace play {

class CoinBoxSizer;
class TouchLock;

/// The base of every screen and popup, on the root of its layout. UIScreenController drives it; derived classes
/// override the steps that they need and call the base's as a rule.
class UIBaseScreen : public Component {
 public:
  COMPONENT(UIBaseScreen, dynamicallyLoadedElements, FooterPrefab, selectedFooterButton, animatorCtrl, tween)
  ACTIONS(UIBaseScreen, Close)
  std::vector<Asset<Template>> dynamicallyLoadedElements;  // Init puts a copy of each below the screen
  Asset<Template> FooterPrefab;
  int selectedFooterButton = 0;  // the tab of the footer that stands for this screen
  // How it enters and leaves: one of them, or at once. A state machine beside the screen counts as an animator.
  OptionalRef<UIAnimatorController> animatorCtrl;
  OptionalRef<WidgetTween> tween;  // forward to enter, backward to leave

  // The steps, in the order of a screen's life
  virtual void Init();        // once, when the layout has been loaded
  virtual void InitFooter();  // from Init
  virtual void Show();
  virtual void AfterShow() {}     // when it has entered
  virtual void OnLooseFocus() {}  // a popup or another screen covers it
  virtual void OnGainFocus() {}   // it has come back: shows what is true by now
  virtual void TryHide();         // begins to leave; Hide ends it, at once or frames later
  virtual void PrepareHide() {}   // it leaves
  /// Makes it invisible at once. What waits for that (the next screen, the next opening of this popup) comes only when
  /// the whole override has returned, so an override may do its work before or after the base call.
  virtual void Hide();

  // What is special about a screen or popup; most have none of it. What must be known before it is loaded stands in
  // ScreenTraits.
  virtual bool showsBackgroundAtOnce() const { return false; }  // it doesn't fade in
  virtual bool keepsRunHints() const { return false; }          // the run's message and the board's hint stay on show
  virtual bool modelsStandStill() const { return false; }       // the menu's models don't idle on it
  virtual void MakeRoom();                                      // another screen opens over it and will lead back …
  virtual void ComeBack();                                      // … and has; it was never hidden
  virtual void LastPopupLeaves() {}                             // over this screen
  virtual void ComesToFront() {}                                // a popup, before it is shown
  virtual void ClosedByButton() {}  // a popup, by a ScreenChangeType::ClosePopup that names it

  /// Closes this popup and no other. Does nothing when it is leaving or gone, so it may be called twice or late.
  void Close();
  /// What this opening of the popup was given by PushPopup or QueuePopup, from Show to the end of Hide.
  /// A default T when it was opened without.
  template <class T> const T& Arguments();

  // Each calls its On… once for each change. A screen without the focus takes no touches, unless a light popup has it.
  void GainFocus();
  void LooseFocus();
  Event<> cameBack;  // after OnGainFocus, for parts that keep themselves up to date

  std::function<void()> Closed;                // once, when the Hide that follows TryHide has returned
  bool isActive() const { return isActive_; }  // it is shown; also while it leaves
  bool isLeaving() const { return hiding_; }   // from TryHide to Hide; it takes no touches then
  bool onFocus() const { return onFocus_; }
  std::string parentScreen;  // of a popup: the one that it was pushed over

  /// Whether it takes touches, as a whole: what its buttons are set to meanwhile stays. None does while it leaves.
  void Collider(bool active);

  /// Adds the purse of coins and keys.
  CoinBoxSizer* InitializeCoinbox(bool fundsEnabled, bool coinsEnabled, bool keysEnabled, bool updateAutomatically);

  /// The display is taller than 16:9.
  static bool IsOutOfProportion();

 private:
  friend class PopupQueue;

  void FinishHide();
  static Routine EndHide(Ref<UIBaseScreen> screen, int number);
  void ReportWrongArguments() const;

  std::any arguments_;
  Ref<TouchLock> lock_;  // on all of it, while it takes no touches
  bool footerInited_ = false;
  bool onFocus_ = true;
  bool covered_ = false;  // it has been told so
  bool isActive_ = false;
  int hides_ = 0;  // counts them, so that a late guard ends no other
  bool hiding_ = false;
};

template <class T> const T& UIBaseScreen::Arguments() {
  if (const T* given = std::any_cast<T>(&arguments_)) return *given;
  if (arguments_.has_value()) ReportWrongArguments();
  return arguments_.emplace<T>();
}

}  // namespace play
