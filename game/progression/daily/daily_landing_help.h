#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;
struct DailyLandingAward;

/// The cell of one day in the login calendar (rewards/CalendarDay).
class DailyLandingHelp : public Component {
 public:
  COMPONENT(DailyLandingHelp, dayLbl, rewardLbl, scoreLbl, icon, checkMskSpr, backgroundInactive, backgroundActive)
  Ref<Label> dayLbl, rewardLbl;
  Ref<Label> scoreLbl;  // what a score booster adds
  Ref<Sprite> icon;
  Ref<Object> checkMskSpr;                           // shown once the day is claimed
  Ref<Object> backgroundInactive, backgroundActive;  // for other days, and for today

  /// The player's position in the calendar.
  struct Today {
    int day = 1;  // counted from 1
    bool claimed = false;
    bool claimable = false;  // always false until the server's time is known
    static Today OfPlayer();
  };

  void Init(int dayId, bool first7Day);  // if the table has no such day, the layout stays unchanged
  void Refresh(const Today& today);

 private:
  void ShowAward(const DailyLandingAward& award);
  int dayIndex_ = 0;
};

}  // namespace play
