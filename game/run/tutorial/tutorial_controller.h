#pragma once

#include <initializer_list>
#include <string_view>

#include "game/profile/remembered.h"

namespace play {

/// How far the player's introduction to the game is: the one way in which its step is asked for and moved on.
/// Nothing happens while the caller's own condition doesn't hold.
struct TutorialController {
  template <class Action> static void GoToTutorialStep(int now, int after, Action action, bool ElseCondiction = true) {
    if (!ElseCondiction || !Is(now) || GetDicValue(after).empty()) return;
    Set(after);
    action();
    LogMove(now, after);
  }
  template <class Action> static void DoNowTutorialStep(int nowStep, Action action, bool ElseCondiction = true) {
    if (!ElseCondiction || !Is(nowStep) || GetDicValue(nowStep).empty()) return;
    action();
    LogAction(nowStep);
  }
  template <class Action>
  static void DoActionIfInTheseSetp(std::initializer_list<int> steps, Action action, bool ElseCondiction = true) {
    if (ElseCondiction && IsOneOf(steps)) action();
  }
  template <class Action>
  static void DoActionIfNotInTheseSetp(std::initializer_list<int> steps, Action action, bool ElseCondiction = true) {
    if (ElseCondiction && !IsOneOf(steps)) action();
  }
  static std::string_view GetDicValue(int step);  // its name; empty for one that doesn't exist

  static constexpr Remembered IsNewPlayerStatus{"IsNewPlayerStatus"};  // 1: in the first run, 2: after it
  static constexpr Remembered NewPlayerFirstSaveStatus{"NewPlayerFirstSaveStatus"};
  static constexpr Remembered RunnersPlayTimes{"Runners_play_times", 1};
  static constexpr Remembered canshowrankpoptip{"canshowrankpoptip"};            // 1: the menu may point at the ranking
  static constexpr Remembered newplayercanshowAD{"newplayercanshowAD"};          // 1: no longer spared advertisements
  static constexpr Remembered ShowTeachingHoverboard{"ShowTeachingHoverboard"};  // 1: the board has been explained

 private:
  static bool Is(int step) { return IsOneOf({step}); }
  static bool IsOneOf(std::initializer_list<int> steps);
  static void Set(int step);
  static void LogMove(int now, int after);
  static void LogAction(int step);
};

}  // namespace play
