#include "game/ui/screen_stack.h"

#include <algorithm>

#include "engine/core/log.h"
#include "game/profile/player_info.h"
#include "game/ui/screen_traits.h"
#include "game/ui/ui_base_screen.h"
#include "game/ui/ui_screen_controller.h"

namespace play {

UIBaseScreen* ScreenStack::Activate(const std::string& name) {
  if (!owner_.loaded_.CheckName(name, LoadedScreens::Kind::Screen)) return nullptr;
  if (ScreenTraits::Of(name).closesResult) CloseResultScreen();
  if (owner_.loaded_.Find(name) && !PlayerInfo::Instance().lastScreenIsGameOver) Trim(name);

  const std::string old = top();
  if (old == name) names_.pop_back();  // the screen doesn't close, but is shown again
  UIBaseScreen* current = owner_.loaded_.Find(old);
  if (old == name && current) current->Closed = nullptr;  // it may have been closing for another screen
  if (old == name || !current) return AddAndShow(name);

  UIScreenController::screenClosing(old, name);
  current->Closed = [this, name] { AddAndShow(name); };
  current->TryHide();
  return owner_.loaded_.Find(name);
}

/// Hides the result if it still waits below a shop. Otherwise, the next run would find it open.
void ScreenStack::CloseResultScreen() {
  PlayerInfo::Instance().lastScreenIsGameOver = false;
  UIBaseScreen* result = owner_.loaded_.Find(ScreenName::result);
  if (result && result->isActive() && top() != ScreenName::result) result->Hide();
}

/// If the player has already been on this screen, removes it and all later screens from the stack, except for the
/// current one.
void ScreenStack::Trim(const std::string& name) {
  const auto found = std::ranges::find(names_, name);
  if (found != names_.end()) names_.erase(found, names_.end() - 1);
}

UIBaseScreen* ScreenStack::AddAndShow(const std::string& name) {
  names_.push_back(name);
  UIBaseScreen* screen = owner_.loaded_.Load(name, LoadedScreens::Kind::Screen);
  if (screen) owner_.ShowScreen(name, *screen);
  return screen;
}

UIBaseScreen* ScreenStack::ActivateOver(const std::string& name) {
  return owner_.loaded_.CheckName(name, LoadedScreens::Kind::Screen) ? AddAndShow(name) : nullptr;
}

void ScreenStack::Back() {
  if (names_.size() < 2) {
    LogWarning("Tried to remove the only screen in the stack. You dun goofed.", &owner_);
    return;
  }
  UIBaseScreen* closing = owner_.loaded_.Find(top());
  names_.pop_back();
  if (closing) {
    closing->Closed = nullptr;
    closing->TryHide();
  }
  const std::string name = top();
  if (UIBaseScreen* screen = owner_.loaded_.Find(name)) screen->Show();
  owner_.SetBackground(name);
  owner_.LockTouches();
  owner_.ScreenDidChange(name);
}

}  // namespace play
