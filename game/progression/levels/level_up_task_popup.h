#pragma once

#include "game/ui/ui_base_screen.h"

namespace play {

class Badge;
class Map;
class Sprite;
class TaskList;

/// Tells of a new level with the missions that led there and the map: "LevelUp_TaskPopup". It can be closed at any
/// moment; after a run the result follows.
class LevelUp_TaskPopup : public UIBaseScreen {
 public:
  COMPONENT(LevelUp_TaskPopup, taskList, Mapobj, BGPic, runner, runnerNews)
  Ref<TaskList> taskList;
  Ref<Map> Mapobj;
  Ref<Object> BGPic;      // hides the street after a run
  Ref<Sprite> runner;     // the face on the stamp that leads to "LevelUpPopup"
  Ref<Badge> runnerNews;  // this level has unlocked him

  void Show() override;
  void PrepareHide() override;
  void Hide() override;

 private:
  void GoOnToResult();
  Routine Tell(bool afterRun);
};

}  // namespace play
