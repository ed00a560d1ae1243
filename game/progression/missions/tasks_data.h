#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/data/task_target.h"

namespace play {

enum class LanguageKey : int;

/// One goal: what to do and how often.
struct Task {
  TaskType type = TaskType::none;
  int aim = 0;  // "goal" in the tables

  static Task Parse(std::string_view json);
  static std::string ToJson(const Task& task);
};

/// The rule for one kind of goal.
struct TaskTemplate {
  LanguageKey description{};  // has a placeholder for the aim
  LanguageKey descriptionSingle{};
  LanguageKey ultraShortDescription{};
  LanguageKey ultraShortDescriptionSingle{};
  TaskTarget taskTarget = TaskTarget::none;  // the kind of event that counts
  bool singleRun = false;                    // the count starts at 0 in each run
  bool add = false;                          // each tier of an achievement counts and finishes on its own
  // A goal is reached with the aim or more, unless one of these two is set.
  bool completeIfLess = false;   // with a total of at most the aim, or by ending a run below it; no goal uses this
  bool completeIfEqual = false;  // with exactly the aim

  static TaskTemplate Parse(std::string_view json);
  static std::string ToJson(const TaskTemplate& rule);
};

/// The three missions that a player has at a time.
using TaskSet = std::array<Task, 3>;

/// The tables of the missions, from content/Text/Task.
struct TasksData {
  static OrderedMap<TaskType, TaskTemplate>& taskTemplates();
  static std::vector<TaskSet>& singleuseTasks();   // the storyline, played once in order
  static std::vector<TaskSet>& repeatableTasks();  // come after the storyline, again and again

  /// If a table is missing or faulty, logs an error, leaves the table empty and returns false.
  static bool LoadFiles();
  // For people who edit the tables
  static bool SaveTaskTemplates();
  static bool SaveStorylineTasks();
  static bool SaveRepeatableTasks();
};

}  // namespace play
