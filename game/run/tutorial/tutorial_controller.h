#pragma once

#include <initializer_list>
#include <string_view>

#include "game/profile/preference.h"

namespace play {

/// The steps of the tutorial for new players, with the numbers that the profile stores. The comments say
/// what the player learns in each step.
struct TutorialStep {
  enum : int {
    Begin = 0,                       // to run, on a track of its own
    EndTutorial = 1,                 // to buy an outfit
    AfterUnlockCharacterSkin = 2,    // to open the free chest; only old profiles have this step
    AfterShopClick = 3,              // nothing, until the player completes a mission
    FirstTaskComplete = 4,           // where the missions are
    AfterLookOverTheTaskScreen = 5,  // where the ranking is
    AfterLookOverTheRankPop = 6,     // nothing more

    // The steps of an older tutorial. The menu, the missions and the shop still handle them, but no player gets
    // there any more. If a profile has one of these steps, the game's start changes it to AfterLookOverTheRankPop.
    OnlineReward = 8,
    BeforeSecondMission = 9,
    SecondMission = 10,
    BeforeCoinChest = 11,
    CoinChest = 12,
    Over = 13
  };
};

/// Compares the player's step in the tutorial, and moves it on. The functions do nothing if `ElseCondiction` is
/// false: that is an additional condition of the caller.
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
  static std::string_view GetDicValue(int step);  // the step's name; empty if there is no such step

  static constexpr Preference IsNewPlayerStatus{"IsNewPlayerStatus"};  // 1: the tutorial is over; 2: the first run, too
  static constexpr Preference NewPlayerFirstSaveStatus{"NewPlayerFirstSaveStatus"};  // only written
  static constexpr Preference RunnersPlayTimes{"Runners_play_times", 1};         // the number of the next run to report
  static constexpr Preference canshowrankpoptip{"canshowrankpoptip"};            // 1: the menu may point at the ranking
  static constexpr Preference newplayercanshowAD{"newplayercanshowAD"};          // 1: gets the usual advertisements
  static constexpr Preference ShowTeachingHoverboard{"ShowTeachingHoverboard"};  // 1: the player has used a board

 private:
  static bool Is(int step) { return IsOneOf({step}); }
  static bool IsOneOf(std::initializer_list<int> steps);
  static void Set(int step);
  static void LogMove(int now, int after);
  static void LogAction(int step);
};

}  // namespace play
