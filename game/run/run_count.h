#pragma once

#include "engine/core/event.h"
#include "game/data/task_target.h"
#include "game/profile/statistics.h"

namespace play {

/// How many times something has happened in the run. The missions hear of each new number but 0:  ++stats.jumps;
class RunCount {
 public:
  struct Rule {
    TaskTarget reports[2]{};       // each grows by one
    TaskTarget clears[2]{};        // what is lost by it
    bool oneOfEach = false;        // the first of a run also counts for the goal to pick up several kinds
    Stat lifetime = Stat::NotSet;  // the player's counter that grows with it
    bool byAmount = false;         // reports by how much it has grown, if it has
  };
  enum class Tells { EachSet, Changes };  // its event

  RunCount(const Rule& rule) : rule_(rule) {}
  RunCount(const Rule& rule, const Event<>& event, Tells tells = Tells::EachSet)
      : rule_(rule), event_(&event), tells_(tells) {}

  int operator()() const { return value_; }
  void Set(int value);
  RunCount& operator++() { return *this += 1; }
  RunCount& operator+=(int more) {
    Set(value_ + more);
    return *this;
  }
  void Clear() { value_ = 0; }  // nobody is told

 private:
  Rule rule_;
  const Event<>* event_ = nullptr;
  Tells tells_ = Tells::EachSet;
  int value_ = 0;
};

}  // namespace play
