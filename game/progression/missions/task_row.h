#pragma once

#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "game/progression/missions/tasks_manager.h"

namespace play {

class Bar;
class Label;
class WidgetTween;

/// One mission with its text and its bar, wherever missions are shown: Prefabs/missions/TaskRow.
class TaskRow : public Component {
 public:
  using TaskInfo = TasksManager::TaskInfo;

  COMPONENT(TaskRow, taskDescription, taskProgressSilder, progressLabel, NormalGameObj, CompleteGameObj, stamp,
            colorNormal, colorComplate)
  Ref<Label> taskDescription;
  Ref<Bar> taskProgressSilder;
  Ref<Label> progressLabel;
  Ref<Object> NormalGameObj, CompleteGameObj;  // shown while the mission is open, and when it is done
  Ref<WidgetTween> stamp;                      // of the postmark
  glm::vec4 colorNormal{1}, colorComplate{1};  // of the text

  void Show(const TaskInfo& mission);
  void Complete(TaskInfo mission);          // shows it as done and stamps it
  Routine Fill(int from, int to, int aim);  // the bar moves between two values of ShownProgress, by real time

  /// The progress in the unit of the aim: whole minutes where the aim is in minutes. Of achievements too.
  static int ShownProgress(const TaskInfo& goal);

 private:
  void ShowProgress(float progress, int aim);
};

}  // namespace play
