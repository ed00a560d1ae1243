#pragma once

#include <initializer_list>
#include <string_view>

#include "game/profile/remembered.h"

namespace play {

/// The steps of a new player's introduction to the game, by the numbers that the profile keeps. Beside each is what he
/// learns there.
struct TutorialStep {
  enum : int {
    Begin = 0,                       // to run, on a track of its own
    EndTutorial = 1,                 // to buy an outfit
    AfterUnlockCharacterSkin = 2,    // to open the free chest; only older profiles stand here
    AfterShopClick = 3,              // nothing, until he has completed a mission
    FirstTaskComplete = 4,           // where his missions are
    AfterLookOverTheTaskScreen = 5,  // where the ranking is
    AfterLookOverTheRankPop = 6,     // nothing more

    // The menu, the missions and the shop still know what to show at the steps of an older introduction, but no way
    // leads there, and each start takes a profile from them to the step above.
    OnlineReward = 8,
    BeforeSecondMission = 9,
    SecondMission = 10,
    BeforeCoinChest = 11,
    CoinChest = 12,
    Over = 13
  };
};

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
