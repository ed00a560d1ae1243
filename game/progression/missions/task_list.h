#pragma once

#include <array>
#include <vector>

#include "engine/core/component.h"
#include "game/progression/missions/tasks_manager.h"

namespace play {

class ClipPlayer;
class Fly;
class Label;
class LevelHead;
class PriceTag;
class Sprite;
class TaskRow;
class TouchLock;
class WidgetTween;

/// Shows the player's level and the three missions, each with its reward and a button to skip it
/// (Prefabs/missions/TaskList). TasksManager pays missions and begins the next set on its own. The list only shows
/// that, with animations in real time.
class TaskList : public Component {
 public:
  COMPONENT(TaskList, head, tweenScale, TaskAni, taskGoes, skipButtons, viewButtons, rewardIcons, taskReward_Exp, hint,
            tutorial, fly, locks)
  ACTIONS(TaskList, OnClickSkip, OnFreeViewClick)
  Ref<LevelHead> head;
  Ref<WidgetTween> tweenScale;  // plays when the list is shown
  Ref<ClipPlayer> TaskAni;      // removes the rows of a finished set, and brings in the next set
  // One for each mission
  std::vector<Ref<TaskRow>> taskGoes;
  std::vector<Ref<Object>> skipButtons, viewButtons;  // to skip for coins, or for a video
  std::vector<Ref<Sprite>> rewardIcons;
  std::vector<Ref<Label>> taskReward_Exp;
  OptionalRef<Object> hint;           // says what levels are for; hidden at the top level
  Ref<Object> tutorial;               // points at the first mission
  Ref<Fly> fly;                       // a mission's experience, which flies to the head
  std::vector<Ref<TouchLock>> locks;  // on everything that must not be touched during the animations

  void Show(bool withHint);  // does nothing while a skip is still being shown
  void Hide();
  void SetButtonEnable(bool enable);

  using Snapshot = std::array<float, 4>;  // see PlayerInfo::levelUpTask
  /// Fills the bars from the snapshot to the current progress. If the snapshot's set has been completed since then,
  /// first shows that, and brings in the current set.
  Routine Replay(Snapshot snapshot);

  void OnClickSkip(Object* button);
  void OnFreeViewClick(Object* button);

 private:
  using Missions = std::vector<TasksManager::TaskInfo>;
  void SettleOldProfile();
  void RefreshContents();
  void ShowMissions(Missions missions, int set);
  void OfferSkip(std::size_t row, bool byVideo);

  void Skip(std::size_t row);
  Routine ShowSkip(std::size_t row, int set, bool bringsExp);
  Routine FillRows(Missions to);
  Routine FlyExp(std::size_t row);
  Routine SwitchTo(Missions next);

  Missions currentTasks_;  // the missions that the rows show
  RoutineHandle skip_;
};

}  // namespace play
