#include "game/ui/popup_queue.h"

#include <algorithm>

#include "engine/widgets/controls/touch_area.h"
#include "engine/widgets/panel.h"
#include "engine/widgets/widget_tween.h"
#include "game/ui/screen_change.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

bool PopupQueue::Contains(std::string_view name) const {
  return std::ranges::find(openings_, name, &Opening::name) != openings_.end();
}

std::vector<std::string> PopupQueue::names() const {
  std::vector<std::string> names;
  for (const Opening& opening : openings_) names.push_back(opening.name);
  return names;
}

// ---- opening

void PopupQueue::Push(Opening opening) {
  if (!owner_.loaded_.CheckName(opening.name, LoadedScreens::Kind::Popup)) return;
  // A popup shows one opening at a time. So an opening that has arguments or a callback waits until the popup's earlier
  // openings are over.
  const auto earlier = std::ranges::find(openings_.rbegin(), openings_.rend(), opening.name, &Opening::name);
  if (earlier != openings_.rend() && (opening.arguments.has_value() || opening.closed)) {
    openings_.insert(earlier.base(), std::move(opening));
    return;
  }
  const std::string old = front();
  openings_.insert(openings_.begin(), std::move(opening));
  ActivateNext(old);
}

void PopupQueue::Queue(Opening opening) {
  if (!owner_.loaded_.CheckName(opening.name, LoadedScreens::Kind::Popup)) return;
  openings_.push_back(std::move(opening));
  if (!active_) ActivateNext();
}

void PopupQueue::QueueNext(Opening opening) {
  if (!owner_.loaded_.CheckName(opening.name, LoadedScreens::Kind::Popup)) return;
  if (empty()) Queue(std::move(opening));
  else openings_.insert(openings_.begin() + 1, std::move(opening));
}

void PopupQueue::ActivateNext(const std::string& pushedOver) {
  UIScreenController::runHintsEnd();
  if (empty()) return ShowModels();

  ShareFocus();
  const std::string name = front();
  const ScreenTraits& traits = ScreenTraits::Of(name);
  if (!traits.keepsModels) {
    hidesModels_ = true;
    owner_.ActivateAnchors(false, traits.showsLevelUpModel);
  }
  UIBaseScreen* popup = owner_.loaded_.Load(name, LoadedScreens::Kind::Popup);
  const std::string screen = owner_.GetTopScreenName();
  if (popup) popup->ComesToFront();
  if (UIBaseScreen* below = owner_.loaded_.Find(screen)) below->LooseFocus();
  active_ = true;
  if (popup) PutInFront(name, *popup);
  const auto opening = std::ranges::find(openings_, name, &Opening::name);
  if (opening == openings_.end()) return;  // one of the functions called above has closed it
  if (popup && !popup->isLeaving()) opening->shown = true;
  if (popup && !popup->isActive()) {
    popup->arguments_ = opening->arguments;
    if (!pushedOver.empty()) popup->parentScreen = pushedOver;
    popup->Show();
    if (!popup->isActive()) return;  // it had nothing to show, and has closed itself
  }
  ShadeBehindFront();
  owner_.HoldTouches();
  owner_.OnPopupShown(name);
}

/// Raises the popup's panels above those of all other open popups, whatever depths their layouts give them.
void PopupQueue::PutInFront(const std::string& name, const UIBaseScreen& popup) {
  int highest = 0;
  std::vector<std::string> others = names();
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

/// The popup whose shade is visible. There is only one, so that the view is equally dim behind one popup and behind
/// three. A light popup has no shade, so the popup below it keeps its own.
std::string PopupQueue::ShadedPopup() const {
  const auto found = std::ranges::find_if(openings_, [&](const Opening& opening) {
    return !ScreenTraits::Of(opening.name).light && (opening.shown || &opening == &openings_.front());
  });
  return found == openings_.end() ? std::string() : found->name;
}

/// Shows the shade of one popup only. While one popup gives way to the next, the shade behind all popups dims the view
/// instead, and keeps touches away from the screen.
void PopupQueue::ShadeBehindFront() const {
  const auto fade = [](const Object& parent, bool on) {
    if (Object* shade = parent.Child("shade")) AlphaTween::Begin(*shade, 0.15f, on ? 1 : 0);
  };
  const std::string shaded = ShadedPopup();
  bool nextComes = !empty() || keepsDim_;
  for (const std::string& name : names()) {
    const UIBaseScreen* popup = owner_.loaded_.Find(name);
    if (!popup || !popup->isActive()) continue;
    fade(popup->object(), name == shaded);
    if (name == front()) nextComes = false;
  }
  Object* below = owner_.popupAnchor ? owner_.popupAnchor->Child("shade") : nullptr;
  if (!below) return;
  fade(*owner_.popupAnchor, nextComes);
  if (TouchArea* area = below->Get<TouchArea>()) area->SetEnabled(!empty() && !openings_.front().shown);
}

void PopupQueue::KeepDim(bool dim) {
  if (std::exchange(keepsDim_, dim) != dim) ShadeBehindFront();
}

void PopupQueue::ShareFocus() const {
  const std::vector<std::string> names = this->names();  // a copy: a change of focus may open or close popups
  for (const std::string& name : names) {
    UIBaseScreen* popup = owner_.loaded_.Find(name);
    if (!popup || !popup->isActive()) continue;
    if (name == names.front()) popup->GainFocus();
    else popup->LooseFocus();
  }
}

void PopupQueue::ShowModels() {
  if (std::exchange(hidesModels_, false)) owner_.ActivateAnchors(true, false);
}

// ---- closing

void PopupQueue::Remove(const std::string& name) {
  const auto found = std::ranges::find(openings_, name, &Opening::name);
  if (found == openings_.end()) return;
  const Opening opening = std::move(*found);
  openings_.erase(found);
  for (Opening& other : openings_)
    if (other.name == name) other.shown = false;
  ShadeBehindFront();
  UIBaseScreen* popup = owner_.loaded_.Find(name);
  if (!popup || popup->isLeaving()) {  // this opening was still waiting for its turn
    if (opening.closed) opening.closed();
    return;
  }

  leaving_ = name;
  popup->Closed = [this, opening] { Closed(opening); };
  popup->TryHide();
  popup->parentScreen.clear();
  if (empty())
    if (UIBaseScreen* below = owner_.loaded_.Find(owner_.GetTopScreenName())) below->LastPopupLeaves();
  UIScreenController::popupLeaves(name);
  ScreenChange::SetClosePlayerLevelPopTime(name);
  if (empty()) ShowModels();  // the screen can already be seen again
}

void PopupQueue::RemoveShown(const std::string& name) {
  const auto found = std::ranges::find(openings_, name, &Opening::name);
  if (found != openings_.end() && found->shown) Remove(name);
}

void PopupQueue::Closed(const Opening& opening) {
  const std::string& name = opening.name;
  if (leaving_ == name) leaving_.clear();
  if (Object* shade = owner_.loaded_.Find(name)->object().Child("shade")) AlphaTween::Begin(*shade, 0, 1);
  std::erase_if(raised_, [&](const Raised& each) {
    if (each.popup != name) return false;
    if (each.panel) each.panel->depth = each.depth;
    return true;
  });

  if (opening.closed) opening.closed();
  owner_.OnPopupClosed(name);
  active_ = false;
  ActivateNext();
  if (empty()) {
    if (!ScreenTraits::Of(name).light) owner_.HoldTouches();
    if (UIBaseScreen* screen = owner_.loaded_.Find(owner_.GetTopScreenName())) screen->GainFocus();
  }
  if (owner_.doSaveAndDelayRemainingPopups) SaveAndDelay();
  if (!empty() || owner_.OnLastPopupClosed.empty()) return;
  if (!std::exchange(owner_.ignoreLastPopupClosed, false)) owner_.OnLastPopupClosed();
}

// ---- putting aside

void PopupQueue::SaveAndDelay() {
  owner_.doSaveAndDelayRemainingPopups = false;
  delayed_.insert(delayed_.end(), openings_.begin(), openings_.end());
  openings_.clear();
}

void PopupQueue::DelayWaiting() {
  std::ranges::copy_if(openings_, std::back_inserter(delayed_), std::logical_not(), &Opening::shown);
  std::erase_if(openings_, std::not_fn(&Opening::shown));
}

void PopupQueue::RequeueDelayed() {
  for (Opening& opening : std::exchange(delayed_, {})) Queue(std::move(opening));
}

}  // namespace play
