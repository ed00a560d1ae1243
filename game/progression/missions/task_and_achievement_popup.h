#pragma once

#include "engine/core/global.h"
#include "game/ui/ui_base_screen.h"

namespace play {

class AchievementList;
class Badge;
class Label;
class Tabs;
class TaskList;

/// The missions on one tab and the achievements on the other: "Task_popup".
class TaskAndAchievementPopup : public UIBaseScreen {
 public:
  COMPONENT(TaskAndAchievementPopup, titleLabel, taskList, achievementList, taToggles, achievementTip, coinLabel,
            keyLabel, taskTipPop)
  ACTIONS(TaskAndAchievementPopup, OnTabChanged, CloseTaskTipPop2022)
  Ref<Label> titleLabel;
  Ref<TaskList> taskList;
  Ref<AchievementList> achievementList;
  Ref<Tabs> taToggles;
  Ref<Badge> achievementTip;  // a reward waits
  Ref<Label> coinLabel, keyLabel;
  Ref<Object> taskTipPop;  // explains missions, the first time

  static inline Global<bool> IsTask;  // which tab it opens on; it keeps the last one

  void OnTabChanged(int tab);
  void CloseTaskTipPop2022() { taskTipPop->SetActive(false); }

  void Init() override;
  void Show() override;
  void OnGainFocus() override;
  void ClosedByButton() override;
  void Hide() override;
  void Step() override;

 private:
  void Refresh();
  void ShowTask();
  void ShowAchievement();
  void ShowPurse();
};

/// The missions alone: "TaskPopup".
class TaskPopup : public UIBaseScreen {
 public:
  COMPONENT(TaskPopup, taskList)
  Ref<TaskList> taskList;

  void Show() override;
};

}  // namespace play
