#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class AchievementList;
class Badge;
class Label;
class Tabs;
class TaskList;

/// The popup "Task_popup". It has the missions on one tab, and the achievements on the other.
class TaskAndAchievementPopup : public UIBaseScreen {
 public:
  COMPONENT(TaskAndAchievementPopup, titleLabel, taskList, achievementList, taToggles, achievementTip, coinLabel,
            keyLabel, taskTipPop)
  ACTIONS(TaskAndAchievementPopup, OnTabChanged, CloseTaskTipPop2022)
  Ref<Label> titleLabel;
  Ref<TaskList> taskList;
  Ref<AchievementList> achievementList;
  Ref<Tabs> taToggles;
  Ref<Badge> achievementTip;  // shown while an achievement's reward can be claimed
  Ref<Label> coinLabel, keyLabel;
  Ref<Object> taskTipPop;  // explains missions when the player sees them for the first time

  static inline Global<bool> IsTask;  // whether it opens with the missions; remembers the last tab

  void OnTabChanged(int tab);
  void CloseTaskTipPop2022() { taskTipPop->SetActive(false); }

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void OnClosedByButton() override;
  void Hide() override;
  void Step() override;

 private:
  void Refresh();
  void ShowTask();
  void ShowAchievement();
  void ShowPurse();
};

/// The popup "TaskPopup". It has only the missions.
class TaskPopup : public UIBaseScreen {
 public:
  COMPONENT(TaskPopup, taskList)
  Ref<TaskList> taskList;

  void Show() override;
};

}  // namespace play
