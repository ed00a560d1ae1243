#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/component.h"
#include "engine/core/global.h"
#include "engine/core/routine.h"

namespace play {

/// Runs the routines that have been started on components.
class RoutineRunner {
 public:
  RoutineHandle Start(Component& host, Routine routine);
  void Stop(const RoutineHandle& handle);
  void StopAll(Component& host);
  bool Running(const RoutineHandle& handle) const;

  void Run();  // the frame's routine phase
  void RunEndOfFrame();

 private:
  struct Task {
    Routine routine;
    Component* host = nullptr;
    std::uint32_t slot = 0;
    std::uint32_t id = 0;     // 0: free
    std::uint64_t order = 0;  // higher for routines that were started later
    bool executing = false;   // its code runs right now, between two waits
    bool stopped = false;
    bool failed = false;
  };
  void Resume(Task& task);
  void Enqueue(Task& task);  // adds the task to the list for its kind of wait
  void Release(Task& task);
  void RunReady(std::vector<Task*>& ready);
  static const Wait& WaitOf(const Task& task);

  /// A task that waits for a point in time. The entry is out of date once the task in this slot has another id.
  struct TimedTask {
    double until;
    std::uint32_t slot, id;
    bool operator<(const TimedTask& other) const { return until > other.until; }  // the earliest is on top of the heap
  };
  void TakeDue(std::vector<TimedTask>& heap, double now, std::vector<Task*>& ready);

  std::vector<std::unique_ptr<Task>> tasks_;
  std::vector<std::uint32_t> free_;
  std::uint32_t lastId_ = 0;
  std::uint64_t lastOrder_ = 0;
  std::vector<Task*> polled_, endOfFrame_, ready_, endReady_;
  std::vector<TimedTask> gameTime_, realTime_;
};

inline Global<RoutineRunner> routineRunner;

}  // namespace play
