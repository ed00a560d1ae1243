#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Label;
class Map;
class TaskList;

/// The paused run: "PauseUI". Who leaves it for the run gets a countdown there; who leaves the run is asked once more.
class PauseScreen : public UIBaseScreen {
 public:
  COMPONENT(PauseScreen, coinLabel, keyLabel, taskList, map, Leaving, leavingRule)
  ACTIONS(PauseScreen, OnMenuClick, LeavingClose, LeavingOK)
  Ref<Label> coinLabel, keyLabel;
  Ref<TaskList> taskList;
  Ref<Map> map;
  Ref<Object> Leaving;     // asks
  Ref<Label> leavingRule;  // what leaving keeps and costs

  void OnMenuClick();
  void LeavingClose() { Leaving->SetActive(false); }
  void LeavingOK();  // the run ends here and is settled like any other

  void Show() override;
  void OnGainFocus() override;
  void Hide() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void RefreshMissions();
  void OnCoinsChanged();
  void OnKeysChanged();
  bool showBanner_ = false;  // there was one, and it comes back with the run
};

/// Keeps a button from being hit by the tap with which the player came back to the application.
class ResumeButtonHelper : public Component {
 public:
  COMPONENT(ResumeButtonHelper)
  void Enabled() override;
  void Disabled() override;

 private:
  void ChangePause(bool paused);
  void Guard() { ChangePause(false); }
  Routine EnableButtonWhenReady();
  void SetTouchable(bool touchable);
};

}  // namespace play
