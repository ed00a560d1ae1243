/*
 * Stores a new count, raises the event if there is one, and then passes the change on to the
 * lifetime statistics and the missions.
 */
#include "game/run/run_count.h"

#include <utility>

#include "game/profile/player_info.h"
#include "game/progression/missions/tasks_manager.h"

namespace play {

void RunCount::Set(int value) {
  const int before = std::exchange(value_, value);
  if (event_ && (notifyOn_ == NotifyOn::EverySet || value != before)) (*event_)();
  // With byAmount, a step from 3 to 8 adds 5 to the goals; without it, a nonzero value adds 1 even
  // if it is unchanged.
  if (value == 0 || (rule_.byAmount && value == before)) return;
  if (rule_.lifetime != Stat::NotSet) PlayerInfo::Instance().stats.Add(rule_.lifetime);
  TasksManager& tasks = TasksManager::Instance();
  if (rule_.oneOfEach && before == 0) tasks.PlayerDidThis(TaskTarget::OneOfEachPowerup, 1);
  for (const TaskTarget target : rule_.reports)
    if (target != TaskTarget::none) tasks.PlayerDidThis(target, rule_.byAmount ? value - before : 1);
  for (const TaskTarget target : rule_.clears)
    if (target != TaskTarget::none) tasks.RemoveProgressForThis(target);
}

}  // namespace play
