/*
 * Turns what the phone reports into pause, focus and quit events, all raised at one point of each
 * pass. The setters only store a request. Deliver compares the requests with what the game was
 * last told and raises events for the difference. It runs through frame->begin when there is a
 * frame, and otherwise directly from Advance.
 */
#include "engine/device/application.h"

#include <SDL.h>

#include <string>

#include "engine/core/clock.h"
#include "engine/core/frame.h"
#include "engine/core/log.h"
#include "engine/core/text.h"
#include "engine/device/back_key.h"
#include "engine/device/overlay.h"
#include "engine/device/preferences.h"
#include "engine/device/touches.h"
#include "engine/device/window.h"

namespace play {

Application::Application() { frame->begin.Add(this, &Application::Deliver); }

void Application::Launched() { launched_ = true; }
void Application::Suspend() { ++suspendCount_; }
void Application::Resume() {
  // A Resume without a Suspend leaves the count at 0, since FrameRuns would take a negative count
  // for a pause. If another thread changes the count in between, the exchange fails, loads the new
  // value into count, and the loop tests that one.
  int count = suspendCount_;
  while (count > 0 && !suspendCount_.compare_exchange_weak(count, count - 1)) {
  }
}
void Application::SetFocus(bool focus) { focus_ = focus; }
void Application::Quit() { quit_ = true; }

void Application::Advance(double realSeconds) {
  if (over_) return;
  window->Poll();
  overlay->Clear();
  const bool frameRuns = FrameRuns();
  // paused_ still holds the state of the last pass, so equal values mean that the game is about to
  // pause or to continue.
  if (frameRuns == paused_) touches->ChangeReceiver();
  touches->Advance(realSeconds);
  UpdateBackKey();
  if (frameRuns) {
    window->BeginFrame();
    frame->Run(realSeconds);  // begins with Deliver
    window->Present();
    return;
  }
  clock.realTime += realSeconds;
  Deliver();
  if (over_) return;
  pausedFrame(realSeconds);
  if (overlay->triangles().empty()) return;  // no page covers the game, so the last picture stays
  window->BeginFrame();
  window->Present();
}

void Application::Deliver() {
  const bool pauses = !FrameRuns();
  if (pauses && !paused_) {
    ChangeFocus(false);
    paused_ = true;
    pauseChanged(true);
    preferences->Save();  // the system may end the program from here on
  } else if (!pauses && paused_) {
    paused_ = false;
    pauseChanged(false);
  }
  if (!paused_) ChangeFocus(focus_ && launched_);
  if (quit_ && !over_) {
    over_ = true;
    quitting();
    preferences->Save();
  }
}

void Application::ChangeFocus(bool focus) {
  if (focus == focused_) return;
  focused_ = focus;
  focusChanged(focus);
}

bool OpenExternalUrl(std::string_view url) {
  // Without a colon, the whole text counts as the scheme, so "example/page" is refused.
  const std::string scheme = ToLower(url.substr(0, url.find(':')));
  const std::string withoutQuery(url.substr(0, url.find_first_of("?#")));
  if (scheme != "https" && scheme != "http" && scheme != "market") {
    LogError("\"" + withoutQuery + "\" isn't opened: only https:, http: and market: addresses are");
    return false;
  }
  LogInfo("Opens " + withoutQuery);
  return !window->shown() || SDL_OpenURL(std::string(url).c_str()) == 0;
}

}  // namespace play
