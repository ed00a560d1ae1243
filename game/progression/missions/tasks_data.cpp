/*
 * Loads, holds and saves the tables behind the missions: the rules for each kind of goal, the
 * storyline sets and the repeatable sets. All of them live in one global, and the accessors return
 * references into it, so edits made through them are what the Save methods write. LoadFiles()
 * reads each table by itself, and a fault in one leaves the others usable.
 */
#include "game/progression/missions/tasks_data.h"

#include "engine/core/global.h"
#include "engine/core/log.h"
#include "game/data/language_key.h"
#include "game/progression/rows.h"

namespace play {

// Serves both reading and writing, so a member added here is handled in both directions. The keys
// are those of the tables and may differ from the member names.
template <class Visitor> static void VisitMembers(Task& task, Visitor& visit) {
  visit("type", task.type);
  visit("goal", task.aim);
}

template <class Visitor> static void VisitMembers(TaskTemplate& rule, Visitor& visit) {
  visit("description", rule.description);
  visit("descriptionSingle", rule.descriptionSingle);
  visit("ultraShortDescription", rule.ultraShortDescription);
  visit("ultraShortDescriptionSingle", rule.ultraShortDescriptionSingle);
  visit("taskTarget", rule.taskTarget);
  visit("singleRun", rule.singleRun);
  visit("add", rule.add);
  visit("completeIfLess", rule.completeIfLess);
  visit("completeIfEqual", rule.completeIfEqual);
}

namespace {

constexpr const char* templatesPath = "Text/Task/taskTemplates";
constexpr const char* storylinePath = "Text/Task/storylineTasks";
constexpr const char* repeatablePath = "Text/Task/repeatableTasks";

struct Tables {
  OrderedMap<TaskType, TaskTemplate> templates;
  std::vector<TaskSet> storyline, repeatable;
};
Global<Tables> tables;

OrderedMap<TaskType, TaskTemplate> ReadTemplates(const char* path) {
  OrderedMap<TaskType, TaskTemplate> templates;
  EachRow(path, [&](const std::string& name, const std::string& row) {
    // The key of a row is the name of the kind of goal. One unknown name rejects the whole table,
    // not just its row.
    const std::optional<TaskType> type = FromName<TaskType>(name);
    if (!type) throw JsonError("there is no such kind of goal");
    // If a kind appears twice, the later row wins.
    templates.insert_or_assign(*type, TaskTemplate::Parse(row));
  });
  return templates;
}

std::vector<TaskSet> ReadSets(const char* path) {
  std::vector<TaskSet> sets;
  EachRow(path, [&](const std::string&, const std::string& row) {
    // JSON is nested as text here: a row is a string that holds an array, and each element is
    // again a string that holds one mission. SaveSets() writes the same layout.
    const Json tasks = ParseJson(row);
    TaskSet& set = sets.emplace_back();
    // Fewer than three missions reject the table. More are accepted, but only the first three are
    // read.
    if (!tasks.is_array() || tasks.size() < set.size()) throw JsonError("a set needs three missions");
    for (std::size_t i = 0; i < set.size(); ++i) set[i] = Task::Parse(String(tasks[i]));
  });
  return sets;
}

template <class Table> void LoadTable(Table& table, Table (*read)(const char* path), const char* path) {
  // Cleared first, so that a failed reload does not leave the old content behind. The new table is
  // assigned only once it has been read completely, so a fault halfway leaves it empty.
  table.clear();
  try {
    table = read(path);
  } catch (const JsonError& error) {
    LogError("there are no missions: " + std::string(error.what()));
  }
}

bool SaveSets(const char* path, const std::vector<TaskSet>& sets) {
  Json file = Json::array();
  for (const TaskSet& set : sets) {
    Json tasks = Json::array();
    for (const Task& task : set) tasks.push_back(Task::ToJson(task));
    file.push_back(ToJsonText(tasks));
  }
  return WriteTable(path, file);
}

}  // namespace

Task Task::Parse(std::string_view json) { return ReadRow<Task>(json); }
std::string Task::ToJson(const Task& task) { return WriteRow(task); }
TaskTemplate TaskTemplate::Parse(std::string_view json) { return ReadRow<TaskTemplate>(json); }
std::string TaskTemplate::ToJson(const TaskTemplate& rule) { return WriteRow(rule); }

OrderedMap<TaskType, TaskTemplate>& TasksData::taskTemplates() { return tables->templates; }
std::vector<TaskSet>& TasksData::singleuseTasks() { return tables->storyline; }
std::vector<TaskSet>& TasksData::repeatableTasks() { return tables->repeatable; }

bool TasksData::LoadFiles() {
  // All three are tried even if one fails, so the log names each fault in a single start.
  LoadTable(tables->repeatable, ReadSets, repeatablePath);
  LoadTable(tables->storyline, ReadSets, storylinePath);
  LoadTable(tables->templates, ReadTemplates, templatesPath);
  return !tables->repeatable.empty() && !tables->storyline.empty() && !tables->templates.empty();
}

bool TasksData::SaveTaskTemplates() {
  Json file = Json::object();
  // Keyed by the name of the kind, which ReadTemplates() turns back into the type.
  for (const auto& [type, rule] : tables->templates) file[ToString(type)] = TaskTemplate::ToJson(rule);
  return WriteTable(templatesPath, file);
}
bool TasksData::SaveStorylineTasks() { return SaveSets(storylinePath, tables->storyline); }
bool TasksData::SaveRepeatableTasks() { return SaveSets(repeatablePath, tables->repeatable); }

}  // namespace play
