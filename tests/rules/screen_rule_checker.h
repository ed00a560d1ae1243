#pragma once

#include <cmath>
#include <map>
#include <set>
#include <string>

#include "engine/core/ref_target.h"
#include "tests/rules/rules.h"

namespace play {

/// Checks the rules of screens, popups and the phone's pages.
class ScreenRuleChecker : public RefTarget {
 public:
  explicit ScreenRuleChecker(Report report);

 private:
  void BeforeFrame();
  void CheckFrame();
  void CheckPage();
  void CheckRun();
  void CheckTexts();
  void CheckPurses();
  void CheckTap();

  const Report report_;
  int frame_ = 0;
  // Real seconds since the last touch. Before the first touch, a page may open to sign the player in again.
  double sinceTouch_ = -HUGE_VAL;
  bool pageIsOpen_ = false;
  int framesCovered_ = 0;                     // for how many frames something has covered a moving run
  std::map<std::string, double> wrongSince_;  // when each purse became wrong, by its path

  using View = std::multiset<std::string>;  // everything on the screen, as texts
  static View ReadScreen();
  struct Tap {
    std::string button;
    View before;
    double at = 0;  // real seconds
  };
  Tap tap_;  // the last tap, until the screen has changed
};

}  // namespace play
