#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "engine/core/enum_array.h"
#include "engine/core/event.h"
#include "game/progression/missions/tasks_data.h"

namespace play {

class Object;
struct AchievementInfo;

/// The missions and achievements. Whatever the player does is reported here, and counts for both.
/// Slots 0 to 2 are the current missions; slot 3 + 3g + t is tier t of achievement g. Their progress is in the profile.
/// The tables must be loaded before the first use.
class TasksManager : public RefTarget {
 public:
  static TasksManager& Instance();

  // ---- what happens; all of these may be called many times a frame
  void PlayerDidThis(TaskTarget target, int magnitude, int taskToIgnore = -1);
  void RemoveProgressForThis(TaskTarget target);     // from all slots that aren't complete
  void TryRemoveProgressForThis(TaskTarget target);  // only from slots where an event would still count
  bool IsTaskTargetActive(TaskTarget target) const;  // whether the first slot that counts `target` is below its aim
  void ReportLane();  // reports how long, and for how many points, the runner has stayed in the lane
  void OnChangeIsCharacterOnGround(Object& character);  // call it when the runner has landed, even on a roof

  // ---- the run; some goals count only during a run
  bool inRun() const { return !runProgress_.empty(); }
  void SetInRun(bool running);  // true begins a run, or restarts it; false ends it

  // ---- the player's progress
  struct TaskInfo {
    Task task;
    TaskTemplate rule;
    int progress = 0;
    bool complete = false;
  };
  TaskInfo GetTaskInfo(int slot) const;
  std::vector<TaskInfo> GetTaskInfo() const;                                          // the three missions
  std::vector<TaskInfo> GetTaskInfoByID(const std::array<float, 4>& snapshot) const;  // see PlayerInfo::levelUpTask
  const AchievementInfo* GetAchievementInfo(int slot) const;                          // null for a mission

  // ---- the sets of missions: those of the storyline, then the repeatable ones again and again
  int currentTaskSet() const;
  void SetCurrentTaskSet(int set);  // moves to this set, or to the nearest one that exists
  int taskSetCount() const;
  int taskSetStoryCount() const;
  void SetNewTaskSet();  // moves on to the next set

  // ---- what a mission pays
  struct Reward {
    bool inCoins;  // true once the player has the highest level; until then, the reward is experience
    int amount;
  };
  static Reward RewardAt(int level);
  Reward RewardOf(int set, int mission) const;  // what the mission pays, or has paid

  // ---- skipping; the caller has already taken the price
  int GetSkipCoinAmount() const;
  void SkipTask(int mission);
  void SkipAchievement(int tier);  // an index in Achievements::achievementArray
  bool isClickSkip = false;        // true while TaskList skips a mission, and shows that on its own
  bool tutorial = false;           // an arrow shows a new player the first mission

  Event<std::string_view> onTaskComplete;         // the mission's text
  Event<std::string_view> onAchievementComplete;  // the achievement's title, "_" and its number

 private:
  struct Slot {
    Task task;
    TaskTemplate rule;
    int Threshold() const;  // what the progress must reach
  };
  const std::vector<Slot>& Slots() const;  // the first three are the missions of the current set
  const Slot& SlotAt(int slot) const;
  Slot SlotOf(const Task& task) const;
  TaskSet SetAt(int set) const;

  template <class Act> void ForEachSlotThatCounts(TaskTarget target, Act act);
  void AddProgress(int slot, int magnitude);
  int CurrentProgress(int slot) const;
  void Complete(int slot);
  void CompleteMission(int slot);
  void CompleteAchievement(int slot);
  void PayMission(int set, int slot) const;
  void ResetProgress(int slot);

  std::vector<int> runProgress_;  // the progress of each slot in this run; empty outside of a run
  mutable std::vector<Slot> slots_;
  mutable int slotsOfSet_ = -1;
  mutable EnumArray<TaskTarget, bool> counted_;  // whether any slot counts this target
};

}  // namespace play
