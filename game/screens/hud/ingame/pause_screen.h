#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Map;
class TaskList;

/// "PauseUI": the pause of a run. When the player continues, IngameScreen counts down first. Leaving the run has to be
/// confirmed.
class PauseScreen : public UIBaseScreen {
 public:
  COMPONENT(PauseScreen, coinLabel, keyLabel, taskList, map, Leaving, leavingRule)
  ACTIONS(PauseScreen, OnMenuClick, LeavingClose, LeavingOK)
  Ref<Label> coinLabel, keyLabel;
  Ref<TaskList> taskList;
  Ref<Map> map;
  Ref<UIAnimatorController> Leaving;  // asks whether to leave the run
  Ref<Label> leavingRule;             // what leaving keeps and costs

  void OnMenuClick();
  void LeavingClose();
  void LeavingOK();  // the run ends here and is settled like any other

  void Show() override;
  void OnGainFocus() override;
  void TryHide() override;
  void Hide() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void RefreshMissions();
  void OnCoinsChanged();
  void OnKeysChanged();
  bool hadBanner_ = false;  // a banner was shown before the pause; it returns when this screen closes
};

/// Ignores taps on a button for a second after the player has come back to the app, so that none hits it by accident.
class ResumeButtonHelper : public Component {
 public:
  COMPONENT(ResumeButtonHelper)
  void Enabled() override;
  void Disabled() override;

 private:
  void OnPauseChanged(bool paused);
  void OnApplicationResumed() { OnPauseChanged(false); }
  Routine EnableButtonWhenReady();
  void SetTouchable(bool touchable);
};

}  // namespace play
