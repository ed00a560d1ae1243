#pragma once

#include <functional>
#include <string>

namespace play {

/// Something that must always hold, whoever plays. A `RuleChecker` checks the rules of runs and screens in any game.
/// The tests in tests/month/ check the rules of the whole career.
struct Rule {
  const char* description;
  bool fails;  // true: breaking the rule fails the test; false: it is only reported, as known faults still break it
};

struct Rules {
  static constexpr bool fails = true, reports = false;

  // in a run (run_rule_checker.cpp)
  static constexpr Rule cameraBelowCeiling{"below a ceiling the camera is below it, too", fails};
  static constexpr Rule cameraHeight{"the camera keeps its usual height above the runner", fails};
  static constexpr Rule cameraIsSmooth{"the camera doesn't jump", fails};
  static constexpr Rule crashIsSeen{"an obstacle is in view for half a second before a crash", fails};
  static constexpr Rule sightIsSteady{"no obstacle in sight appears or vanishes", fails};
  static constexpr Rule streetIsSeen{"the runner sees the street", reports};  // with CLOSELY=1

  // on the screens (screen_rule_checker.cpp)
  static constexpr Rule runIsFree{"nothing covers a moving run", fails};
  static constexpr Rule pageIsAsked{"a page opens only when a touch asks for it", fails};
  static constexpr Rule textIsWhole{"a text can be read", fails};
  static constexpr Rule purseIsTrue{"the purse shows what the player has", fails};
  static constexpr Rule tapsAnswer{"a tap on a button changes something on the screen", reports};  // with CLOSELY=1

  // of the whole career (tests/month/)
  static constexpr Rule nothingIsLost{"level, best score, runners, boards and upgrades never become fewer", fails};
  static constexpr Rule offersStay{"what can be collected in the evening can be collected in the morning", fails};
};

/// Is called with whatever has broken a rule.
using Report = std::function<void(const Rule& rule, const std::string& what)>;

}  // namespace play
