#pragma once

#include <functional>
#include <string>

namespace play {

/// What must always hold, whoever plays. Each rule is checked by all players who can see it: any game under a `Watch`,
/// those on a `Sitting`, and the `Night`.
struct Rule {
  const char* says;
  bool fails;  // the test when it is broken; else it is only reported, since the game has known faults that break it
};

struct Rules {
  static constexpr bool fails = true, reports = false;

  static constexpr Rule
      // in a run (run_watch.cpp)
      cameraBelowCeiling{"below a ceiling the camera is below it, too", reports},
      cameraHeight{"the camera hangs as high above him as everywhere", reports},
      cameraGoesOn{"the picture goes on from one frame to the next", reports},
      crashIsSeen{"who crashes could see the thing for half a second", reports},
      sightIsSteady{"no obstacle in sight appears or vanishes", reports},
      streetIsSeen{"he sees the street", reports},  // only with CLOSELY=1

      // on the screens (screen_watch.cpp)
      runIsFree{"nothing lies over a moving run", reports},
      pageIsAsked{"a page opens only when a touch asks for it", reports}, textIsWhole{"a text can be read", reports},
      purseIsTrue{"a purse on show says what the player has", reports},
      tapsAnswer{"a tap on a button changes something that can be seen", reports},  // only with CLOSELY=1

      // of the whole career (tests/month/)
      nothingIsLost{"level, best score, runners, boards and upgrades never become fewer", reports},
      offersStay{"what can be collected in the evening can be collected in the morning", reports};
};

/// Takes what has broken a rule.
using Report = std::function<void(const Rule& rule, const std::string& what)>;

}  // namespace play
