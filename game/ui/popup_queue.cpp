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
  return std::ranges::find(requests_, name, &PopupRequest::name) != requests_.end();
}

std::vector<std::string> PopupQueue::names() const {
  std::vector<std::string> names;
  for (const PopupRequest& request : requests_) names.push_back(request.name);
  return names;
}

// ---- opening

void PopupQueue::Push(PopupRequest request) {
  if (!owner_.loaded_.CheckName(request.name, LoadedScreens::Kind::Popup)) return;
  // A popup shows one request at a time. So a request that has arguments or a callback waits until the popup's earlier
  // ones are over.
  const auto earlier = std::ranges::find(requests_.rbegin(), requests_.rend(), request.name, &PopupRequest::name);
  if (earlier != requests_.rend() && (request.arguments.has_value() || request.onClosed)) {
    requests_.insert(earlier.base(), std::move(request));
    return;
  }
  const std::string old = front();
  requests_.insert(requests_.begin(), std::move(request));
  ActivateNext(old);
}

void PopupQueue::Queue(PopupRequest request) {
  if (!owner_.loaded_.CheckName(request.name, LoadedScreens::Kind::Popup)) return;
  requests_.push_back(std::move(request));
  if (!active_) ActivateNext();
  else ShadeBehindFront();  // the last popup may already be closing
}

void PopupQueue::QueueNext(PopupRequest request) {
  if (!owner_.loaded_.CheckName(request.name, LoadedScreens::Kind::Popup)) return;
  if (empty()) Queue(std::move(request));
  else requests_.insert(requests_.begin() + 1, std::move(request));
}

void PopupQueue::ActivateNext(const std::string& pushedOver) {
  UIScreenController::hideRunHints();
  if (empty()) return ShowModels();

  UpdateFocus();
  const std::string name = front();
  const ScreenTraits& traits = ScreenTraits::Of(name);
  if (!traits.keepsModels) {
    hidesModels_ = true;
    owner_.ActivateAnchors(false, traits.showsLevelUpModel);
  }
  UIBaseScreen* popup = owner_.loaded_.Load(name, LoadedScreens::Kind::Popup);
  const std::string screen = owner_.GetTopScreenName();
  if (popup) popup->OnComeToFront();
  if (UIBaseScreen* below = owner_.loaded_.Find(screen)) below->LooseFocus();
  active_ = true;
  if (popup) PutInFront(name, *popup);
  const auto request = std::ranges::find(requests_, name, &PopupRequest::name);
  if (request == requests_.end()) return;  // one of the functions called above has closed it
  if (popup && !popup->isClosing()) request->shown = true;
  if (popup && !popup->isActive()) {
    frontCloses_ = false;
    popup->arguments_ = request->arguments;
    if (!pushedOver.empty()) popup->parentScreen = pushedOver;
    popup->Show();
    if (!popup->isActive()) return;  // it had nothing to show, and has closed itself
  }
  ShadeBehindFront();
  owner_.LockTouches();
  owner_.OnPopupShown(name);
}

namespace {

int LowestDepth(const std::vector<Panel*>& panels) {
  return (*std::ranges::min_element(panels, {}, &Panel::depth))->depth;
}

}  // namespace

/// Raises the popup's panels above those of all other open popups, whatever depths their layouts give them. Between
/// them, there is room for the shade.
void PopupQueue::PutInFront(const std::string& name, const UIBaseScreen& popup) {
  int highest = 0;
  std::vector<std::string> others = names();
  others.push_back(closing_);
  for (const std::string& each : others)
    if (const UIBaseScreen* other = owner_.loaded_.Find(each); other && other != &popup && other->isActive())
      for (const Panel* panel : other->GetAllBelow<Panel>(true)) highest = std::max(highest, panel->depth);

  const std::vector<Panel*> panels = popup.GetAllBelow<Panel>(true);
  if (panels.empty()) return;
  if (const int lift = highest + 2 - LowestDepth(panels); lift > 0) {
    for (Panel* panel : panels) {
      const bool wasRaised =
          std::ranges::any_of(raisedPanels_, [&](const RaisedPanel& each) { return each.panel == panel; });
      if (!wasRaised) raisedPanels_.push_back({name, panel, panel->depth});
      panel->depth += lift;
    }
  }
  // An open popup that comes back to the front stays behind the shade, and so brightens gradually.
  if (!popup.isActive()) PutShadeBehind(popup);
}

// ---- the shades

Object* PopupQueue::Shade() const { return owner_.popupAnchor ? owner_.popupAnchor->Child("shade") : nullptr; }

void PopupQueue::PutShadeBehind(const UIBaseScreen& popup) const {
  const std::vector<Panel*> panels = popup.GetAllBelow<Panel>(true);
  if (const Object* shade = Shade(); shade && !panels.empty()) shade->Get<Panel>()->depth = LowestDepth(panels) - 1;
}

/// Lets the queue's own shade replace that of a popup, which is closing. If the popup has a backdrop, the shade gets a
/// copy. A shade that is still visible, because one popup closes right after another, stays as it is.
void PopupQueue::TakeOverShade(const UIBaseScreen& popup) {
  if (!popup.object().Child("shade")) return;
  frontCloses_ = true;
  Object* shade = Shade();
  constexpr float visible = 0.01f;
  if (!shade || shade->Get<Panel>()->alpha > visible) return;
  PutShadeBehind(popup);
  Destroy(shade->Child("backdrop"));  // of the last popup
  if (const Object* backdrop = popup.object().Child("backdrop")) Copy(*backdrop, shade);
}

/// The popup whose shade is visible. There is only one, so that the view is equally dim behind one popup and behind
/// three. A light popup has no shade, so the popup below it keeps its own.
std::string PopupQueue::ShadedPopup() const {
  const auto found = std::ranges::find_if(requests_, [&](const PopupRequest& request) {
    return !ScreenTraits::Of(request.name).lightDismiss && (request.shown || &request == &requests_.front());
  });
  return found == requests_.end() ? std::string() : found->name;
}

/// Shades come quickly. They leave slowly while another shade replaces them, because otherwise the view would be
/// brighter for a moment.
void PopupQueue::Fade(Object* shade, bool on) const {
  static const KeyCurve quickly{{0, 0, 2, 2, false}, {1, 1, 0, 0, false}},
      slowly{{0, 0, 0, 0, false}, {1, 1, 2, 2, false}}, evenly;
  if (shade) AlphaTween::Begin(*shade, 0.15f, on ? 1 : 0).curve = on ? quickly : empty() ? evenly : slowly;
}

/// Shows the shade of one popup only. When the popup in front closes, the queue's own shade replaces the popup's shade
/// until the popup has gone. Only then is it certain what follows: the screen, a popup below, or another popup.
void PopupQueue::ShadeBehindFront() const {
  const UIBaseScreen* front = owner_.loaded_.Find(this->front());
  const bool isFrontShown = !empty() && requests_.front().shown && front && front->isActive();
  const bool dims = frontCloses_ || (!isFrontShown && (!empty() || keepsDim_));
  const std::string shaded = dims ? std::string() : ShadedPopup();
  for (const std::string& name : names()) {
    const UIBaseScreen* popup = owner_.loaded_.Find(name);
    if (popup && popup->isActive()) Fade(popup->object().Child("shade"), name == shaded);
  }
  Object* own = Shade();
  if (!own) return;
  Fade(own, dims);
  if (TouchArea* area = own->Get<TouchArea>()) area->SetEnabled(!empty() && !requests_.front().shown);
}

void PopupQueue::KeepDim(bool dim) {
  if (std::exchange(keepsDim_, dim) != dim) ShadeBehindFront();
}

void PopupQueue::UpdateFocus() const {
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

void PopupQueue::Close(const std::string& name) {
  const auto found = std::ranges::find(requests_, name, &PopupRequest::name);
  if (found == requests_.end()) return;
  const bool isFront = found == requests_.begin();
  const PopupRequest request = std::move(*found);
  requests_.erase(found);
  for (PopupRequest& other : requests_)
    if (other.name == name) other.shown = false;
  UIBaseScreen* popup = owner_.loaded_.Find(name);
  if (!popup || popup->isClosing()) {  // this request was still waiting for its turn
    ShadeBehindFront();
    if (request.onClosed) request.onClosed();
    return;
  }

  closing_ = name;
  if (isFront) TakeOverShade(*popup);
  popup->Closed = [this, request] { OnClosed(request); };
  popup->TryHide();
  popup->parentScreen.clear();
  if (empty())
    if (UIBaseScreen* below = owner_.loaded_.Find(owner_.GetTopScreenName())) below->OnLastPopupClosing();
  UIScreenController::popupClosing(name);
  ScreenChange::SetClosePlayerLevelPopTime(name);
  ShadeBehindFront();
}

void PopupQueue::CloseShown(const std::string& name) {
  const auto found = std::ranges::find(requests_, name, &PopupRequest::name);
  if (found != requests_.end() && found->shown) Close(name);
}

void PopupQueue::OnClosed(const PopupRequest& request) {
  const std::string& name = request.name;
  if (closing_ == name) {
    closing_.clear();
    frontCloses_ = false;
  }
  if (Object* shade = owner_.loaded_.Find(name)->object().Child("shade")) AlphaTween::Begin(*shade, 0, 1);
  std::erase_if(raisedPanels_, [&](const RaisedPanel& each) {
    if (each.popup != name) return false;
    if (each.panel) each.panel->depth = each.depth;
    return true;
  });

  if (request.onClosed) request.onClosed();
  owner_.OnPopupClosed(name);
  active_ = false;
  ActivateNext();
  if (empty()) {
    if (!ScreenTraits::Of(name).lightDismiss) owner_.LockTouches();
    if (UIBaseScreen* screen = owner_.loaded_.Find(owner_.GetTopScreenName())) screen->GainFocus();
    ShadeBehindFront();  // the view brightens, unless the screen has opened another popup
  }
  if (owner_.doSaveAndDelayRemainingPopups) DelayAll();
  if (!empty() || owner_.OnLastPopupClosed.empty()) return;
  if (!std::exchange(owner_.ignoreLastPopupClosed, false)) owner_.OnLastPopupClosed();
}

// ---- putting aside

void PopupQueue::DelayAll() {
  owner_.doSaveAndDelayRemainingPopups = false;
  delayed_.insert(delayed_.end(), requests_.begin(), requests_.end());
  requests_.clear();
}

void PopupQueue::DelayWaiting() {
  std::ranges::copy_if(requests_, std::back_inserter(delayed_), std::logical_not(), &PopupRequest::shown);
  std::erase_if(requests_, std::not_fn(&PopupRequest::shown));
}

void PopupQueue::RequeueDelayed() {
  for (PopupRequest& request : std::exchange(delayed_, {})) Queue(std::move(request));
}

}  // namespace play
