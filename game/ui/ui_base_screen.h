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

/// The base class of every screen and popup. It is on the root object of the layout. UIScreenController calls its
/// steps. A derived class overrides the steps that it needs, and normally calls those of the base class, too.
class UIBaseScreen : public Component {
 public:
  COMPONENT(UIBaseScreen, dynamicallyLoadedElements, FooterPrefab, selectedFooterButton, animatorCtrl, tween)
  ACTIONS(UIBaseScreen, Close)
  std::vector<Asset<Template>> dynamicallyLoadedElements;  // Init puts a copy of each below the screen
  Asset<Template> FooterPrefab;
  int selectedFooterButton = 0;  // the number of this screen's tab in the footer
  // These animate the opening and the closing. Without them, the screen opens and closes at once. If the object has a
  // StateMachine, Init adds the UIAnimatorController.
  OptionalRef<UIAnimatorController> animatorCtrl;
  OptionalRef<WidgetTween> tween;  // forward to enter, backward to leave

  // The steps, in the order of a screen's life
  virtual void Init();        // once, when the layout has been loaded
  virtual void InitFooter();  // called by Init
  virtual void Show();
  virtual void AfterShow() {}     // it is completely open
  virtual void OnLooseFocus() {}  // a popup or another screen covers it
  virtual void OnGainFocus() {}   // nothing covers it any more, so it has to update what it shows
  virtual void TryHide();         // begins to close; Hide follows, at once or some frames later
  virtual void PrepareHide() {}   // it is closing, and Hide will follow
  /// Makes it invisible at once. The next screen, or the next opening of this popup, comes only after the whole
  /// override has returned. So an override can do its work before or after calling the base class.
  virtual void Hide();

  // What is special about a screen or popup. Most override none of these. Whatever must be known before the screen is
  // loaded is in ScreenTraits instead.
  virtual bool showsBackgroundAtOnce() const { return false; }  // its background doesn't fade in
  virtual bool keepsRunHints() const { return false; }          // the run's hints stay visible when it opens
  virtual bool modelsStandStill() const { return false; }       // after a popup, the menu's figures don't idle again
  virtual void Suspend();                                       // another screen opens over it, and will lead back
  virtual void Resume();                                        // that other screen has led back; Hide was never called
  virtual void OnLastPopupClosing() {}                          // the last popup over this screen is closing
  virtual void OnComeToFront() {}                               // this popup comes to the front; called before Show
  virtual void OnClosedByButton() {}                            // a ClosePopup button that names this popup was tapped

  /// Closes this popup, and never another one. Does nothing if it is already closing or closed, so you can call it
  /// twice or late.
  void Close();
  /// The arguments that PushPopup or QueuePopup got for this opening of the popup, or a default T if there were none.
  /// Available from Show to the end of Hide.
  template <class T> const T& Arguments();

  // Each calls its On… function once per change. A screen without the focus takes no touches, unless the popup that has
  // the focus is a light one.
  void GainFocus();
  void LooseFocus();
  Event<> focusGained;  // raised after OnGainFocus, for parts of the screen that update themselves

  std::function<void()> Closed;                // called once, after the Hide that follows TryHide
  bool isActive() const { return isActive_; }  // true even while it is closing
  bool isClosing() const { return hiding_; }   // from TryHide to Hide; during this time it takes no touches
  bool onFocus() const { return onFocus_; }    // it has the focus
  bool isCovered() const { return covered_; }  // by a popup that isn't light, or by another screen
  std::string parentScreen;                    // for popups: the popup over which this one was pushed

  /// Sets whether the screen as a whole takes touches; its buttons keep their own state. A screen that is closing never
  /// takes any.
  void Collider(bool active);

  /// Adds the purse of coins and keys.
  CoinBoxSizer* InitializeCoinbox(bool fundsEnabled, bool coinsEnabled, bool keysEnabled, bool updateAutomatically);

  /// The display is taller than 16:9.
  static bool IsOutOfProportion();

 private:
  friend class PopupQueue;

  void FinishHide();
  static Routine EnsureHide(Ref<UIBaseScreen> screen, int number);
  void ReportWrongArguments() const;

  std::any arguments_;
  Ref<TouchLock> lock_;  // locks the whole screen while it takes no touches
  bool footerInited_ = false;
  bool onFocus_ = true;
  bool covered_ = false;  // OnLooseFocus has been called, and the focus hasn't come back
  bool isActive_ = false;
  int hideCount_ = 0;  // counts the calls of TryHide, so that a late EnsureHide can't end a newer one
  bool hiding_ = false;
};

template <class T> const T& UIBaseScreen::Arguments() {
  if (const T* arguments = std::any_cast<T>(&arguments_)) return *arguments;
  if (arguments_.has_value()) ReportWrongArguments();
  return arguments_.emplace<T>();
}

}  // namespace play
