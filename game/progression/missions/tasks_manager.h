#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/per_member.h"
#include "game/progression/missions/tasks_data.h"

namespace play {

class Object;
struct AchievementInfo;

/// The missions and achievements, and the one place that hears of everything the player does.
/// Slots 0 to 2 are the current missions; slot 3 + 3g + t is tier t of achievement g. Their progress is in the profile.
/// The tables must be loaded before the first use.
class TasksManager : public Listener {
 public:
  static TasksManager& Instance();

  // ---- what happens; all of it may come many times a frame
  void PlayerDidThis(TaskTarget target, int magnitude, int taskToIgnore = -1);
  void RemoveProgressForThis(TaskTarget target);     // of the slots that are not complete
  void TryRemoveProgressForThis(TaskTarget target);  // only where an event would still count
  bool IsTaskTargetActive(TaskTarget target) const;  // the first slot that counts it is below its aim
  void ReportLane();  // how long, and for how many points, the runner has kept to his lane
  void OnChangeIsCharacterOnGround(Object& character);  // the runner has landed, maybe on a roof

  // ---- the run, within which some goals count
  bool inRun() const { return !runProgress_.empty(); }
  void SetInRun(bool running);  // also ends one or begins it anew

  // ---- how far the player is
  struct TaskInfo {
    Task task;
    TaskTemplate rule;
    int progress = 0;
    bool complete = false;
  };
  TaskInfo GetTaskInfo(int slot) const;
  std::vector<TaskInfo> GetTaskInfo() const;                                          // the three missions
  std::vector<TaskInfo> GetTaskInfoByID(const std::array<float, 4>& snapshot) const;  // PlayerInfo::levelUpTask
  const AchievementInfo* GetAchievementInfo(int slot) const;                          // null for a mission

  // ---- the sets of missions: those of the story, then the repeatable ones again and again
  int currentTaskSet() const;
  void SetCurrentTaskSet(int set);  // the nearest that there is
  int taskSetCount() const;
  int taskSetStoryCount() const;
  void SetNewTaskSet();  // moves on

  // ---- what a mission pays
  struct Reward {
    bool inCoins;  // at the top level; else in experience
    int amount;
  };
  static Reward RewardAt(int level);
  Reward RewardOf(int set, int mission) const;  // or has paid

  // ---- skipping; whoever calls has settled the price
  int GetSkipCoinAmount() const;
  void SkipTask(int mission);
  void SkipAchievement(int tier);
  bool isClickSkip = false;  // set meanwhile by the missions screen, which shows the mission as done
  bool tutorial = false;     // the guide of a new player points at the first mission

  Event<std::string_view> onTaskComplete;         // the mission's text
  Event<std::string_view> onAchievementComplete;  // its title, "_" and the number of the achievement

 private:
  struct Slot {
    Task task;
    TaskTemplate rule;
    int Threshold() const;  // what the progress must reach
  };
  const std::vector<Slot>& Slots() const;  // with the missions of the present set
  const Slot& SlotAt(int slot) const;
  Slot SlotOf(const Task& task) const;
  TaskSet SetAt(int set) const;

  template <class Act> void ForEachThatCounts(TaskTarget target, Act act);
  void Count(int slot, int magnitude);
  int ProgressToCount(int slot) const;
  void Complete(int slot);
  void CompleteMission(int slot);
  void CompleteAchievement(int slot);
  void PayMission(int set, int slot) const;
  void Forget(int slot);

  std::vector<int> runProgress_;  // by slot; empty outside of a run
  mutable std::vector<Slot> slots_;
  mutable int slotsOfSet_ = -1;
  mutable PerMember<TaskTarget, bool> counted_;  // whether some slot counts it
};

}  // namespace play
