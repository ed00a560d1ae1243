#pragma once

#include <atomic>
#include <string_view>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// The program as the phone sees it: in front or in the background, with or without focus, or over. While the game is
/// paused, no frames run, and no HTTP replies or messages of the SDK arrive; only `clock.realTime` continues.
///
/// When the player leaves the game, it loses focus and is then paused. When the player returns, the pause ends and then
/// the focus comes back. A system dialog only takes the focus.
class Application : public RefTarget {
 public:
  Application();

  Event<bool> pauseChanged;
  Event<bool> focusChanged;
  Event<> quitting;  // the program ends; the game has already been paused
  /// Raised instead of a frame while the game is paused, with the real seconds since the last pass of the main loop. A
  /// page that covers the game draws itself with `overlay`, and reads `touches` and the back key.
  Event<double> pausedFrame;

  bool paused() const { return paused_; }
  bool focused() const { return focused_; }
  bool over() const { return over_; }  // the main loop has to end; then call UnloadAllScenes() and preferences->Save()

  // Called when the phone reports these things, or by stories that simulate them. They take effect between two frames.
  void Launched();  // the first scene is loaded: from now on the game can have focus
  // Call Suspend() when a page or another application covers the game, and Resume() when it has closed. Several can be
  // open at once: the game continues when all of them have closed. Any thread may call these two.
  void Suspend();
  void Resume();
  void SetFocus(bool focus);
  void Quit();

  /// One pass of the main loop, or of a test: handles input and system events, runs a frame unless the game is paused,
  /// and shows the picture.
  void Advance(double realSeconds);

 private:
  bool FrameRuns() const { return suspendCount_ == 0 && !quit_ && !over_; }
  void Deliver();
  void ChangeFocus(bool focus);

  std::atomic<int> suspendCount_ = 0;
  bool focus_ = true;  // as the phone reports it; `focused_` and `paused_` are as the game was last notified
  bool quit_ = false;
  bool launched_ = false;
  bool focused_ = false;
  bool paused_ = false;
  bool over_ = false;
};

/// Made early in the program, so that each frame reports pause and focus before it delivers HTTP replies.
inline Global<Application> application;

/// Opens a web page or the store, outside the game. Only https:, http: and market: URLs are allowed, since some come
/// from servers. Without a real window, this only writes a log line.
bool OpenExternalUrl(std::string_view url);

}  // namespace play
