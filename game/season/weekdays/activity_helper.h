#pragma once

#include "engine/core/component.h"
#include "engine/core/date_time.h"

namespace play {

class Countdown;
class Label;
class Sprite;

/// Tells what the weekday brings: words/Activity, in "ActivityDailyPopup" and on a tab of "LettersCollectionPopup". The
/// effects themselves lie with what they change: Characters::Model::ScoreMultiple, RunChestsAreSuper,
/// HelmetManager::CurrentlyEquippedHelmet and WeeklyPickup.
class ActivityHelper : public Component {
 public:
  COMPONENT(ActivityHelper, greets, day, countdown, mondayGo, tuesdayGo, wednesdayGo, weekendGo, scoreLbl, title_Monday,
            descripe_Monday, skillSpr, helmetParent)
  ACTIONS(ActivityHelper, OnCharacterClick, OnHelmetClick, OnContinueClick)
  bool greets = false;  // its popup is the one that the menu opens by itself
  Ref<Label> day;
  Ref<Countdown> countdown;
  Ref<Object> mondayGo, tuesdayGo, wednesdayGo, weekendGo;  // one for each DayActivity, in their order
  Ref<Label> scoreLbl, title_Monday, descripe_Monday;       // of the trial runner
  Ref<Sprite> skillSpr;                                     // of the trial board
  Ref<Object> helmetParent;                                 // turns with it

  void Show();
  void Hide();                    // takes runner and board away
  void SetCovered(bool covered);  // by another popup

  void OnCharacterClick();
  void OnHelmetClick();
  void OnContinueClick();  // on the days with nothing to view

  void Step() override;

 private:
  void ShowTrialRunner();
  void ShowTrialBoard();
  void LeaveFor(const char* screen);

  bool isShowing_ = false;
  DateTime end_;       // of the day on show
  Ref<Object> board_;  // on show
};

}  // namespace play
