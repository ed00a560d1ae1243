#include "game/ui/popup_queue.h"

#include <algorithm>

#include "engine/widgets/panel.h"
#include "engine/widgets/widget_tween.h"
#include "game/progression/rewards/reward_manager.h"
#include "game/screens/hud/gameover/chest_chain.h"
#include "game/screens/hud/ingame/ui_message_helper.h"
#include "game/screens/hud/ingame/ui_slider_in_controller.h"
#include "game/screens/menu/boards/helm_screen.h"
#include "game/ui/screen_change.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

bool PopupQueue::Contains(std::string_view name) const { return std::ranges::find(names_, name) != names_.end(); }

// ---- opening

void PopupQueue::Push(const std::string& name) {
  const std::string old = front();
  names_.insert(names_.begin(), name);
  ActivateNext(old);
}

void PopupQueue::Queue(const std::string& name) {
  names_.push_back(name);
  if (!active_) ActivateNext();
}

void PopupQueue::QueueNext(const std::string& name) {
  if (names_.empty()) Queue(name);
  else names_.insert(names_.begin() + 1, name);
}

void PopupQueue::ActivateNext(const std::string& pushedOver) {
  UIMessageHelper::DisableShowLabel();
  UISliderInController::HideTeachingHoverboard();
  if (names_.empty()) return owner_.ActivateAnchors(true, false);

  ShareFocus();
  const std::string name = front();
  if (name != "PlayerLevelPopup" && name != "TeamWorkPreparePopup")
    owner_.ActivateAnchors(false, name == "LevelUpPopup");
  UIBaseScreen* popup = owner_.loaded_.Load(name, LoadedScreens::Kind::Popup);
  const std::string screen = owner_.GetTopScreenName();
  if (name == "CelebrationPopup" && screen == "GameoverUI") *RewardManager::canShowMultipleQueuedCelebrations = true;
  if (names_.size() == 1)
    if (UIBaseScreen* below = owner_.loaded_.Find(screen)) below->LooseFocus();
  active_ = true;
  if (popup) PutInFront(name, *popup);
  if (popup && !popup->isActive()) {
    if (!pushedOver.empty()) popup->parentScreen = pushedOver;
    popup->Show();
    if (!popup->isActive()) return;  // it had nothing to show and has closed already
  }
  ShadeBehindFront();
  owner_.OnPopupShown(name);
}

/// Whatever layouts say, and in whatever order popups were loaded.
void PopupQueue::PutInFront(const std::string& name, const UIBaseScreen& popup) {
  int highest = 0;
  std::vector<std::string> others = names_;
  others.push_back(leaving_);
  for (const std::string& each : others)
    if (const UIBaseScreen* other = owner_.loaded_.Find(each); other && other != &popup && other->isActive())
      for (const Panel* panel : other->GetAllBelow<Panel>(true)) highest = std::max(highest, panel->depth);

  const std::vector<Panel*> panels = popup.GetAllBelow<Panel>(true);
  if (panels.empty()) return;
  const int lift = highest + 1 - (*std::ranges::min_element(panels, {}, &Panel::depth))->depth;
  if (lift <= 0) return;
  for (Panel* panel : panels) {
    const bool known = std::ranges::any_of(raised_, [&](const Raised& each) { return each.panel == panel; });
    if (!known) raised_.push_back({name, panel, panel->depth});
    panel->depth += lift;
  }
}

/// The view is equally dim under one popup and under three: only the shade of the one in front is seen. While one makes
/// room for the next it is the shade below all of them.
void PopupQueue::ShadeBehindFront() const {
  const auto fade = [](const Object& parent, bool on) {
    if (Object* shade = parent.Child("shade")) AlphaTween::Begin(*shade, 0.15f, on ? 1 : 0);
  };
  bool nextComes = !names_.empty();
  for (const std::string& name : names_) {
    const UIBaseScreen* popup = owner_.loaded_.Find(name);
    if (!popup || !popup->isActive()) continue;
    fade(popup->object(), name == front());
    if (name == front()) nextComes = false;
  }
  if (owner_.popupAnchor) fade(*owner_.popupAnchor, nextComes);
}

void PopupQueue::ShareFocus() const {
  const std::vector<std::string> names = names_;  // whoever gets or loses it may open and close popups
  for (const std::string& name : names) {
    UIBaseScreen* popup = owner_.loaded_.Find(name);
    if (!popup || !popup->isActive()) continue;
    if (name == names.front()) popup->GainFocus();
    else popup->LooseFocus();
  }
}

// ---- closing

void PopupQueue::Remove(const std::string& name) {
  const auto found = std::ranges::find(names_, name);
  if (found == names_.end()) return;
  names_.erase(found);
  ShadeBehindFront();
  UIBaseScreen* popup = owner_.loaded_.Find(name);
  if (!popup) return;  // it has only waited

  leaving_ = name;
  popup->Closed = [this, name] { Closed(name); };
  popup->TryHide();
  popup->parentScreen.clear();
  if (names_.empty() && owner_.GetTopScreenName() == "HelmScreen")
    if (HelmScreen* boards = owner_.GetScreen<HelmScreen>("HelmScreen")) boards->resetHelmAnimation = true;
  ChestChain::GoOnAfter(name);
  ScreenChange::SetClosePlayerLevelPopTime(name);
}

void PopupQueue::Closed(const std::string& name) {
  if (leaving_ == name) leaving_.clear();
  if (Object* shade = owner_.loaded_.Find(name)->object().Child("shade")) AlphaTween::Begin(*shade, 0, 1);
  std::erase_if(raised_, [&](const Raised& each) {
    if (each.popup != name) return false;
    if (each.panel) each.panel->depth = each.depth;
    return true;
  });

  owner_.OnPopupClosed(name);
  active_ = false;
  ActivateNext();
  if (names_.empty())
    if (UIBaseScreen* screen = owner_.loaded_.Find(owner_.GetTopScreenName())) screen->GainFocus();
  if (owner_.doSaveAndDelayRemainingPopups) SaveAndDelay();
  if (!names_.empty() || owner_.OnLastPopupClosed.empty()) return;
  if (!std::exchange(owner_.ignoreLastPopupClosed, false)) owner_.OnLastPopupClosed();
}

// ---- putting aside

void PopupQueue::SaveAndDelay() {
  owner_.doSaveAndDelayRemainingPopups = false;
  delayed_.insert(delayed_.end(), names_.begin(), names_.end());
  names_.clear();
}

void PopupQueue::RequeueDelayed() {
  for (const std::string& name : std::exchange(delayed_, {})) Queue(name);
}

}  // namespace play
