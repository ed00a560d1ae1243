#pragma once

#include <cmath>
#include <map>
#include <set>
#include <string>

#include "engine/core/listener.h"
#include "tests/rules/rules.h"

namespace play {

/// The rules of screens, popups and the phone's pages.
class ScreenWatch : public Listener {
 public:
  explicit ScreenWatch(Report report);

 private:
  void BeforeFrame();
  void Look();
  void LookAtPage();
  void LookAtRun();
  void ReadTexts();
  void ReadPurses();
  void JudgeTap();

  const Report report_;
  int frame_ = 0;
  double sinceTouch_ = -HUGE_VAL;  // real seconds of frames; never yet: then a page may sign him in again
  bool pageIsOpen_ = false;
  int framesCovered_ = 0;                   // of a moving run
  std::map<std::string, double> disagree_;  // since when, by the path of each purse

  using View = std::multiset<std::string>;  // what is to be seen, in words
  static View LookAround();
  struct Tap {
    std::string button;
    View before;
    double at = 0;  // real seconds
  };
  Tap tap_;  // the last one, until something has changed
};

}  // namespace play
