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

/// The player's level and his three missions, each with its reward and a way to skip it: Prefabs/missions/TaskList.
/// TasksManager pays a mission and begins the next set by itself; the list only shows that, by real time.
class TaskList : public Component {
 public:
  COMPONENT(TaskList, head, tweenScale, TaskAni, taskGoes, skipButtons, viewButtons, rewardIcons, taskReward_Exp, hint,
            tutorial, fly, locks)
  ACTIONS(TaskList, OnClickSkip, OnFreeViewClick)
  Ref<LevelHead> head;
  Ref<WidgetTween> tweenScale;  // plays when the list is shown
  Ref<ClipPlayer> TaskAni;      // takes the rows of a finished set away and brings the next
  // One for each mission
  std::vector<Ref<TaskRow>> taskGoes;
  std::vector<Ref<Object>> skipButtons, viewButtons;  // for coins, for a video
  std::vector<Ref<Sprite>> rewardIcons;
  std::vector<Ref<Label>> taskReward_Exp;
  OptionalRef<Object> hint;           // what levels are for, until the last one
  Ref<Object> tutorial;               // points at the first mission
  Ref<Fly> fly;                       // a mission's experience on its way to the head
  std::vector<Ref<TouchLock>> locks;  // on whatever must not be touched while the rows are behind the engine

  void Show(bool withHint);  // lets a skip that is being shown go on
  void Hide();
  void SetButtonEnable(bool enable);

  using Snapshot = std::array<float, 4>;  // PlayerInfo::levelUpTask
  /// Fills the bars from the snapshot to what they are now, through the end of its set if that has come.
  Routine Replay(Snapshot snapshot);

  void OnClickSkip(Object* button);
  void OnFreeViewClick(Object* button);

 private:
  using Missions = std::vector<TasksManager::TaskInfo>;
  void SettleOldProfile();
  void RefreshContents();
  void Draw(Missions missions, int set);
  void OfferSkip(std::size_t row, bool byVideo);

  void Skip(std::size_t row);
  Routine ShowSkip(std::size_t row, int set, bool bringsExp);
  Routine FillRows(Missions to);
  Routine FlyExp(std::size_t row);
  Routine TurnTo(Missions next);

  Missions currentTasks_;  // as the rows show them
  RoutineHandle skip_;
};

}  // namespace play
