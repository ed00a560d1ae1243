#pragma once

#include <atomic>
#include <string_view>

#include "engine/core/event.h"
#include "engine/core/global.h"

namespace play {

/// The program as the phone sees it: in front or away, with or without focus, and at last over.
/// While the game is paused none of its frames run and no answers reach it; only the real clock goes on.
///
///   leaving: focus off, pause on | coming back: pause off, focus on | a system dialog: focus alone
class Application : public Listener {
 public:
  Application();

  Event<bool> pauseChanged;
  Event<bool> focusChanged;
  Event<> quitting;  // after leaving
  /// In place of a frame while the game is paused, with the real seconds since the last: a page that lies over it
  /// draws itself with `overlay` and reads `touches` and the back key.
  Event<double> pausedFrame;

  bool paused() const { return paused_; }
  bool focused() const { return focused_; }
  bool over() const { return over_; }  // the loop ends; then come EndProgram() and preferences->Save()

  // What the phone tells, or a story in its place. It takes effect between two frames.
  void Launched();  // the first scene is on: now the game has focus, and is told so
  // A page or another application comes to the front; they may lie on each other, and the game is back when each that
  // left has returned. From any thread.
  void Leave();
  void Return();
  void SetFocus(bool focus);
  void Quit();

  /// One turn of the program's loop, or of a test: what came from outside, then a frame unless the game is paused,
  /// then the picture.
  void Advance(double realSeconds);

 private:
  bool FrameRuns() const { return away_ == 0 && !quit_ && !over_; }
  void Deliver();
  void ChangeFocus(bool focus);

  std::atomic<int> away_ = 0;
  bool focus_ = true;  // as the phone has it; the others are what the game was told
  bool quit_ = false;
  bool launched_ = false;
  bool focused_ = false;
  bool paused_ = false;
  bool over_ = false;
};

/// Is made before anything else that attaches to the frame, so that pause and focus are told before answers arrive.
inline Global<Application> application;

/// Opens a page or the shop outside of the game. Takes https:, http: and market: addresses and refuses all else,
/// since some come from servers. Where nobody looks on, only the log tells of it.
bool OpenAddress(std::string_view address);

}  // namespace play
