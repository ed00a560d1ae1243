#pragma once

#include <functional>
#include <string>

namespace play {

/// Something that must always hold, whoever plays. A `Watch` checks the rules of runs and screens in any game. The
/// tests in tests/month/ check the rules of the whole career.
struct Rule {
  const char* says;
  bool fails;  // true: breaking the rule fails the test; false: it is only reported, as known faults still break it
};

struct Rules {
  static constexpr bool fails = true, reports = false;

  // in a run (run_watch.cpp)
  static constexpr Rule cameraBelowCeiling{"below a ceiling the camera is below it, too", fails};
  static constexpr Rule cameraHeight{"the camera hangs as high above him as everywhere", fails};
  static constexpr Rule cameraGoesOn{"the picture goes on from one frame to the next", fails};
  static constexpr Rule crashIsSeen{"who crashes could see the thing for half a second", fails};
  static constexpr Rule sightIsSteady{"no obstacle in sight appears or vanishes", fails};
  static constexpr Rule streetIsSeen{"he sees the street", reports};  // with CLOSELY=1

  // on the screens (screen_watch.cpp)
  static constexpr Rule runIsFree{"nothing lies over a moving run", fails};
  static constexpr Rule pageIsAsked{"a page opens only when a touch asks for it", fails};
  static constexpr Rule textIsWhole{"a text can be read", fails};
  static constexpr Rule purseIsTrue{"a purse on show says what the player has", fails};
  static constexpr Rule tapsAnswer{"a tap on a button changes something to be seen", reports};  // with CLOSELY=1

  // of the whole career (tests/month/)
  static constexpr Rule nothingIsLost{"level, best score, runners, boards and upgrades never become fewer", fails};
  static constexpr Rule offersStay{"what can be collected in the evening can be collected in the morning", fails};
};

/// Is called with whatever has broken a rule.
using Report = std::function<void(const Rule& rule, const std::string& what)>;

}  // namespace play
