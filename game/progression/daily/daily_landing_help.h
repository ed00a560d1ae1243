#pragma once

#include "engine/core/component.h"

namespace play {

class Label;
class Sprite;
struct DailyLandingAward;

/// One day of the login calendar: rewards/CalendarDay.
class DailyLandingHelp : public Component {
 public:
  COMPONENT(DailyLandingHelp, dayLbl, rewardLbl, scoreLbl, icon, checkMskSpr, backgroundInactive, backgroundActive)
  Ref<Label> dayLbl, rewardLbl;
  Ref<Label> scoreLbl;  // what a score booster adds
  Ref<Sprite> icon;
  Ref<Object> checkMskSpr;                           // the day is claimed
  Ref<Object> backgroundInactive, backgroundActive;  // of other days, and of today

  /// Where the player stands in the calendar.
  struct Today {
    int day = 1;  // from 1
    bool claimed = false;
    bool claimable = false;  // never without the server's time
    static Today OfPlayer();
  };

  void Init(int dayId, bool first7Day);  // a day that the table lacks stays as it is laid out
  void Refresh(const Today& today);

 private:
  void ShowAward(const DailyLandingAward& award);
  int dayIndex_ = 0;
};

}  // namespace play
