#pragma once

#include "engine/core/event.h"
#include "game/data/task_target.h"
#include "game/profile/statistics.h"

namespace play {

/// Counts how often something happens in a run: `++stats.jumps` counts a jump. Each new number except 0 is reported to
/// the missions.
class RunCount {
 public:
  struct Rule {
    TaskTarget reports[2]{};       // goals that grow by one
    TaskTarget clears[2]{};        // goals that lose their progress
    bool oneOfEach = false;        // the first one in a run also counts for TaskTarget::OneOfEachPowerup
    Stat lifetime = Stat::NotSet;  // the player's lifetime counter, which grows by one, too
    bool byAmount = false;         // the goals in `reports` grow by the difference instead of one
  };
  enum class NotifyOn { EverySet, Change };  // when the event is raised

  RunCount(const Rule& rule) : rule_(rule) {}
  RunCount(const Rule& rule, const Event<>& event, NotifyOn notifyOn = NotifyOn::EverySet)
      : rule_(rule), event_(&event), notifyOn_(notifyOn) {}

  int operator()() const { return value_; }
  void Set(int value);
  RunCount& operator++() { return *this += 1; }
  RunCount& operator+=(int more) {
    Set(value_ + more);
    return *this;
  }
  void Clear() { value_ = 0; }  // without an event or a report

 private:
  Rule rule_;
  const Event<>* event_ = nullptr;
  NotifyOn notifyOn_ = NotifyOn::EverySet;
  int value_ = 0;
};

}  // namespace play
