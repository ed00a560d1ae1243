#pragma once

#include "engine/core/component.h"
#include "engine/core/date_time.h"

namespace play {

class Countdown;
class Label;
class Sprite;

/// Shows what the weekday brings: words/Activity, in "ActivityDailyPopup" and on a tab of "LettersCollectionPopup".
/// Each effect is implemented in the code that it changes: Characters::Model::ScoreMultiple, RunChestsAreSuper,
/// HelmetManager::CurrentlyEquippedHelmet and WeeklyPickup.
class ActivityHelper : public Component {
 public:
  COMPONENT(ActivityHelper, greets, day, countdown, mondayGo, tuesdayGo, wednesdayGo, weekendGo, scoreLbl, title_Monday,
            descripe_Monday, skillSpr, helmetParent)
  ACTIONS(ActivityHelper, OnCharacterClick, OnHelmetClick, OnContinueClick)
  bool greets = false;  // true in the popup that the menu opens by itself
  Ref<Label> day;
  Ref<Countdown> countdown;
  Ref<Object> mondayGo, tuesdayGo, wednesdayGo, weekendGo;  // one for each DayActivity, in their order
  Ref<Label> scoreLbl, title_Monday, descripe_Monday;       // about the trial runner
  Ref<Sprite> skillSpr;                                     // the trial board's ability
  Ref<Object> helmetParent;                                 // turns, and holds the trial board

  void Show();
  void Hide();                    // removes the models of the runner and the board
  void SetCovered(bool covered);  // `covered`: another popup is on top

  void OnCharacterClick();
  void OnHelmetClick();
  void OnContinueClick();  // closes the popup, on days with nothing to view

  void Step() override;

 private:
  void ShowTrialRunner();
  void ShowTrialBoard();
  void LeaveFor(const char* screen);

  bool isShowing_ = false;
  DateTime end_;       // the end of the day that is shown, in UTC
  Ref<Object> board_;  // the trial board's model
};

}  // namespace play
