#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Badge;
class Map;
class Sprite;
class TaskList;

/// The popup "LevelUp_TaskPopup". It shows a new level, the missions that led to it, and the map. It can be closed at
/// any moment. After a run, the result follows.
class LevelUp_TaskPopup : public UIBaseScreen {
 public:
  COMPONENT(LevelUp_TaskPopup, taskList, Mapobj, BGPic, runner, runnerNews)
  Ref<TaskList> taskList;
  Ref<Map> Mapobj;
  Ref<Object> BGPic;      // hides the street after a run
  Ref<Sprite> runner;     // the runner's face on the button that opens "LevelUpPopup"
  Ref<Badge> runnerNews;  // shown if this level has unlocked the runner

  /// Queues the popup for a level that was reached outside of a run and that no screen has shown yet. Returns whether
  /// there was one.
  static bool QueueIfDue();

  void Show() override;
  void PrepareHide() override;
  void Hide() override;

 private:
  void GoOnToResult();
  Routine Animate(bool afterRun);
};

}  // namespace play
