/*
 * Carries a screen or popup from loading through opening, covering and closing. Show and TryHide
 * start an animation if there is one, and its callbacks lead on to AfterShow or FinishHide;
 * without one, the same steps run at once. The flags hiding_, isActive_, onFocus_ and covered_
 * hold the state between the calls, and Collider turns it into a touch lock. EnsureHide watches
 * over a closing that takes longer than the call of TryHide.
 */
#include "game/ui/ui_base_screen.h"

#include "engine/core/clock.h"
#include "engine/core/delay.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/device/window.h"
#include "engine/motion/state_machine.h"
#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/widget.h"
#include "engine/widgets/widget_tween.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_screen_controller.h"
#include "game/ui/widgets/coin_box_sizer.h"
#include "game/ui/widgets/i_foot_handler.h"
#include "game/ui/widgets/ui_animator_controller.h"

namespace play {

DEFINE(UIBaseScreen)

// ---- loaded

void UIBaseScreen::Init() {
  // The footer is copied only once, even if Init runs again. The elements below have no such
  // guard, so a second Init would copy them again.
  if (!footerInited_) {
    InitFooter();
    footerInited_ = true;
  }
  for (const Asset<Template>& element : dynamicallyLoadedElements)
    if (element) Copy(*element->root, &object());
  if (!animatorCtrl && Get<StateMachine>()) animatorCtrl = object().Add<UIAnimatorController>();
  if (!lock_) lock_ = object().Add<TouchLock>();
  lock_->SetEnabled(false);
}

void UIBaseScreen::InitFooter() {
  if (!FooterPrefab) return;
  if (IFootHandler* tabs = Copy(*FooterPrefab->root, &object()).GetBelow<IFootHandler>())
    tabs->OnButtonClick(selectedFooterButton);
}

// ---- shown

void UIBaseScreen::Show() {
  // This has to come before Collider(true), which leaves the lock on as long as hiding_ is set.
  hiding_ = covered_ = false;
  Collider(true);
  object().SetActive(true);
  onFocus_ = true;
  isActive_ = true;
  // Without an animator or a tween, AfterShow runs inside this call, so before whatever an
  // override of Show does after calling the base class.
  if (animatorCtrl) animatorCtrl->OnEnter([this] { AfterShow(); }, [this] { PrepareHide(); }, [this] { FinishHide(); });
  else if (tween) tween->PlayForward([this] { AfterShow(); });
  else AfterShow();
}

void UIBaseScreen::GainFocus() {
  if (onFocus_ || hiding_) return;
  onFocus_ = true;
  covered_ = false;
  Collider(true);
  OnGainFocus();
  focusGained();
}

/// A tap outside a light popup closes it, and also has to reach the screen below.
void UIBaseScreen::LooseFocus() {
  if (!isActive_) return;
  onFocus_ = false;
  const bool light = ScreenTraits::Of(UIScreenController::Instance().GetCurrentPopupName()).lightDismiss;
  Collider(light);
  // covered_ makes sure that OnLooseFocus runs once, even if a second popup opens over the first.
  // A light popup doesn't set it, so a normal popup that follows still triggers the call.
  if (!light && !std::exchange(covered_, true)) OnLooseFocus();
}

// ---- hidden

void UIBaseScreen::Close() { UIScreenController::Instance().CloseShownPopup(object().name); }

void UIBaseScreen::TryHide() {
  hiding_ = true;
  Collider(false);
  const int number = ++hideCount_;
  const bool isVisible = object().ActiveInScene();
  // An animator has had PrepareHide and FinishHide as callbacks since Show. They are called here
  // only if there is no animator, if it declines to play an exit, or if nobody can see the screen.
  if (!isVisible || !animatorCtrl || !animatorCtrl->OnExit()) {
    PrepareHide();
    if (isVisible && !animatorCtrl && tween) tween->PlayBackward([this] { FinishHide(); });
    else FinishHide();
  }
  // If FinishHide has already run, hiding_ is false and there is nothing to watch.
  if (hiding_) CoroutineC::StartCoroutineC(EnsureHide(this, number));
}

void UIBaseScreen::FinishHide() {
  // Closed is taken out before anything else runs, so it can't be called twice, and a new one set
  // during Hide or the callback is kept.
  const std::function<void()> closed = std::exchange(Closed, nullptr);
  if (hiding_ || isActive_) Hide();  // unless other code has already called it
  if (closed) closed();
}

/// Makes sure that the screen really closes, because the next screen or popup waits for that. Other code may switch the
/// screen off, or its animation may never end.
Routine UIBaseScreen::EnsureHide(Ref<UIBaseScreen> screen, int number) {
  constexpr double timeout = 2;
  const double end = clock.realTime + timeout;
  const auto stillClosing = [&] { return screen && screen->hiding_ && screen->hideCount_ == number; };
  co_await Until([&] { return !stillClosing() || !screen->object().ActiveInScene() || clock.realTime >= end; });
  // Other code called Hide directly, so hiding_ is already false but Closed is still waiting.
  // FinishHide then skips Hide and only calls Closed. A screen that has been shown again is active
  // and is left alone.
  const bool hiddenFromOutside = screen && screen->hideCount_ == number && !screen->isActive_ && screen->Closed;
  if (stillClosing() || hiddenFromOutside) screen->FinishHide();
}

void UIBaseScreen::Hide() {
  hiding_ = false;
  object().SetActive(false);
  onFocus_ = false;
  isActive_ = false;
}

// Unlike Hide, this leaves isActive_ true, so the screen still counts as open while its object is
// off. OnLooseFocus runs while the object is still on.
void UIBaseScreen::Suspend() {
  LooseFocus();
  object().SetActive(false);
}
void UIBaseScreen::Resume() {
  object().SetActive(true);
  // The screen may be drawn before the state machine's next step.
  if (StateMachine* entering = Get<StateMachine>()) entering->Advance(0);
  GainFocus();
}

void UIBaseScreen::ReportWrongArguments() const { LogError("it was opened with arguments of the wrong type", this); }

void UIBaseScreen::Collider(bool active) {
  if (lock_) lock_->SetEnabled(!active || hiding_);
}

// ---- what screens share

CoinBoxSizer* UIBaseScreen::InitializeCoinbox(bool fundsEnabled, bool coinsEnabled, bool keysEnabled,
                                              bool updateAutomatically) {
  const Asset<Template> box = Load<Template>("Prefabs/DynamicLoad/CoinboxQuick");
  if (!box) return nullptr;
  CoinBoxSizer& purse = *Copy(*box->root, &object()).Get<CoinBoxSizer>();
  purse.Init(fundsEnabled, coinsEnabled, keysEnabled, updateAutomatically);
  return &purse;
}

bool UIBaseScreen::IsOutOfProportion() {
  constexpr float tall = 1.7777778f;
  const glm::vec2 screen(window->size());
  return screen.x > 0 && screen.y / screen.x > tall;
}

}  // namespace play
