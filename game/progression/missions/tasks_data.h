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

/// The rule of one kind of goals.
struct TaskTemplate {
  LanguageKey description{};  // has a slot for the aim
  LanguageKey descriptionSingle{};
  LanguageKey ultraShortDescription{};
  LanguageKey ultraShortDescriptionSingle{};
  TaskTarget taskTarget = TaskTarget::none;  // what counts for it
  bool singleRun = false;                    // each run counts anew
  bool add = false;                          // all tiers of an achievement count and finish independently
  bool completeIfLess = false;               // it is reached by staying at or below the aim
  bool completeIfEqual = false;              // or by hitting it exactly; otherwise by getting there

  static TaskTemplate Parse(std::string_view json);
  static std::string ToJson(const TaskTemplate& rule);
};

/// The three missions that a player has at a time.
using TaskSet = std::array<Task, 3>;

/// The missions: content/Text/Task.
struct TasksData {
  static OrderedMap<TaskType, TaskTemplate>& taskTemplates();
  static std::vector<TaskSet>& singleuseTasks();   // the story, played once in order
  static std::vector<TaskSet>& repeatableTasks();  // come after it, again and again

  /// False, which is logged, with a missing or faulty table, which then counts as empty.
  static bool LoadFiles();
  // For the tables' authors
  static bool SaveTaskTemplates();
  static bool SaveStorylineTasks();
  static bool SaveRepeatableTasks();
};

}  // namespace play
