#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/component.h"
#include "engine/widgets/widget_tween.h"
#include "game/ui/widgets/ui_animator_controller.h"

namespace play {

class Button;
class CoinBoxSizer;
class TouchArea;

/// The base of every screen and popup, on the root of its layout. UIScreenController drives it; derived classes
/// override the steps that they need and call the base's as a rule.
class UIBaseScreen : public Component {
 public:
  COMPONENT(UIBaseScreen, dynamicallyLoadedElements, FooterPrefab, selectedFooterButton, animatorCtrl, tween)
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
  virtual void AfterShow() {}                       // when it has entered
  virtual void OnLooseFocus() { Collider(false); }  // a popup covers it
  virtual void OnGainFocus() { Collider(true); }
  virtual void TryHide();        // begins to leave; Hide ends it, at once or frames later
  virtual void PrepareHide() {}  // it leaves
  virtual void Hide();           // makes it invisible at once and runs `Closed`

  void GainFocus();  // calls OnGainFocus, once for each change
  void LooseFocus();

  std::function<void()> Closed;                // once, when it has been hidden
  bool isActive() const { return isActive_; }  // it is shown; also while it leaves
  bool onFocus() const { return onFocus_; }
  std::string parentScreen;  // of a popup: the one that it was pushed over

  /// Switches everything that can be touched off, or back to how it was. What Init didn't find is left alone.
  void Collider(bool active);
  /// Switches one of them, also for the next time that all come back.
  void SetCollider(TouchArea* collider, bool active);

  /// Adds the purse of coins and keys.
  CoinBoxSizer* InitializeCoinbox(bool fundsEnabled, bool coinsEnabled, bool keysEnabled, bool updateAutomatically);

  /// The display is taller than 16:9.
  static bool IsOutOfProportion();

 private:
  /// Something that can be touched, and how it was before all were switched off.
  struct Touchable {
    Ref<TouchArea> area;
    Ref<Button> button;  // that shows the press
    bool enabled = false;
  };
  static Routine EndHide(Ref<UIBaseScreen> screen, int number);

  std::vector<Touchable> colliders_;
  bool collidersOff_ = false;
  bool footerInited_ = false;
  bool onFocus_ = true;
  bool isActive_ = false;
  int hides_ = 0;  // counts them, so that a late guard ends no other
  bool hiding_ = false;
};

}  // namespace play
