#pragma once

#include <string>

#include "engine/core/component.h"
#include "game/ui/kit/new_minute.h"

namespace play {

class Label;

/// Shows the number of the honour ranking's season, and the time that is left in it.
class TimeLeft : public Component {
 public:
  COMPONENT(TimeLeft, frontLbl, timeLbl, season_lab)
  Ref<Label> frontLbl, timeLbl;
  OptionalRef<Label> season_lab;

  static std::string GetRemainTime();  // "--" before the season is known, "-" after its end
  static bool NeedPullData();          // the season is over, and no list has named the next one

  void Refresh();
  void Enabled() override { Refresh(); }
  void Step() override {
    if (minute_.HasBegun()) Refresh();
  }

 private:
  NewMinute minute_;
};

}  // namespace play
