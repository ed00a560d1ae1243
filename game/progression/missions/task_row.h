#pragma once

#include <glm/vec4.hpp>

#include "engine/core/component.h"
#include "game/progression/missions/tasks_manager.h"

namespace play {

class Bar;
class Label;
class WidgetTween;

/// A mission with its text and its progress bar (Prefabs/missions/TaskRow). It is used wherever missions are shown.
class TaskRow : public Component {
 public:
  using TaskInfo = TasksManager::TaskInfo;

  COMPONENT(TaskRow, taskDescription, taskProgressSilder, progressLabel, NormalGameObj, CompleteGameObj, stamp,
            colorNormal, colorComplate)
  Ref<Label> taskDescription;
  Ref<Bar> taskProgressSilder;
  Ref<Label> progressLabel;
  Ref<Object> NormalGameObj, CompleteGameObj;  // shown while the mission is open, and when it is done
  Ref<WidgetTween> stamp;                      // stamps the postmark on a completed mission
  glm::vec4 colorNormal{1}, colorComplate{1};  // the colours of the text

  void Show(const TaskInfo& mission);
  void Complete(TaskInfo mission);          // shows the mission as completed, and stamps it
  Routine Fill(int from, int to, int aim);  // moves the bar between two values of ShownProgress, in real time

  /// The progress in the unit of the aim, which for some goals is minutes. Works for achievements, too.
  static int ShownProgress(const TaskInfo& goal);

 private:
  void ShowProgress(float progress, int aim);
};

}  // namespace play
