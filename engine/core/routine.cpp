/*
 * Runs coroutines section by section across frames. Start() puts a routine in a task slot and runs
 * its first section at once; after each step, Resume() queues the task by what it waits for or
 * releases the slot. Run() goes on with polled and timed waits, RunEndOfFrame() with those for the
 * end of the frame. Apart from waits for another routine, Run() continues a wait only once
 * clock.frameCount has passed the frame in which it began. Handles and timed entries carry an id,
 * which shows whether their slot has been reused.
 */
#include "engine/core/routine.h"

#include <algorithm>
#include <array>
#include <new>
#include <stdexcept>

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/routine_runner.h"

namespace play {

// ---- waiting

bool Wait::Tick() {
  switch (kind) {
    case Nothing: return true;
    // Each call uses up one frame, so this mustn't be asked twice in a frame: Frames(3) counts 2,
    // 1, 0 and is over at the third call.
    case Frame: return --until <= 0;
    case EndOfFrame: return clock.frameCount > since;
    case GameTime: return clock.frameCount > since && clock.gameTime >= until;
    case RealTime: return clock.frameCount > since && clock.realTime >= until;
    case Condition: return clock.frameCount > since && holds(condition);
    case Routine: return holds(condition);
  }
  return true;
}

WaitFor NextFrame() { return {{Wait::Frame, 1}}; }
WaitFor Frames(int count) { return {{Wait::Frame, static_cast<double>(std::max(count, 1))}}; }
WaitFor EndOfFrame() { return {{Wait::EndOfFrame}}; }
// The end is fixed at the call: at game time 10, Seconds(2) waits for the first later frame at 12
// or more.
WaitFor Seconds(double seconds) { return {{Wait::GameTime, clock.gameTime + seconds}}; }
WaitFor RealSeconds(double seconds) { return {{Wait::RealTime, clock.realTime + seconds}}; }

// ---- one routine

bool Routine::Step() {
  if (!coroutine_ || coroutine_.done()) return false;
  const Coroutine coroutine = coroutine_;  // this routine may be dropped or replaced meanwhile
  promise_type& root = coroutine.promise();
  if (root.executing) throw std::logic_error("a routine can't step itself");
  if (!root.wait.Tick()) return true;
  root.executing = true;
  // Awaiting a routine, or the end of an awaited one, sets top and again. The loop then resumes
  // the new top from here, so awaited routines don't nest on the call stack.
  do {
    root.again = false;
    root.wait = {};
    root.top.resume();
  } while (root.again);
  root.executing = false;
  root.wait.since = clock.frameCount;
  if (coroutine.done()) {
    // Taken out first, since destroying the coroutine destroys its promise.
    const std::exception_ptr failure = std::exchange(root.failure, nullptr);
    if (root.dropped) coroutine.destroy();
    if (failure) std::rethrow_exception(failure);
    return false;
  }
  if (!root.dropped) return true;
  coroutine.destroy();
  return false;
}

void Routine::Drop() {
  if (!coroutine_) return;
  const Coroutine coroutine = std::exchange(coroutine_, nullptr);
  // A running coroutine mustn't be destroyed, so Step() does it once the section has suspended or
  // ended.
  if (coroutine.promise().executing) coroutine.promise().dropped = true;
  else coroutine.destroy();
}

namespace {

/// Keeps the memory of ended coroutines, sorted by size, and reuses it for new ones. So after a while, starting a
/// routine no longer allocates memory.
struct CoroutinePool {
#if __has_feature(address_sanitizer)
  static constexpr std::size_t step = 64, sizes = 0;  // always the heap: the sanitizer notices uses after release
#else
  static constexpr std::size_t step = 64, sizes = 64;
#endif
  struct Free {
    Free* next;
  };
  std::array<Free*, sizes> free{};
};
CoroutinePool pool;

}  // namespace

void* Routine::promise_type::operator new(std::size_t size) {
  // Rounds up to whole steps: 200 bytes give index 4, a block of 256. operator delete must compute
  // the same index, or blocks would land in the wrong list.
  const std::size_t index = (size + CoroutinePool::step - 1) / CoroutinePool::step;
  if (index >= CoroutinePool::sizes) return ::operator new(size);
  if (CoroutinePool::Free* memory = pool.free[index]) {
    pool.free[index] = memory->next;
    return memory;
  }
  return ::operator new(index * CoroutinePool::step);
}

void Routine::promise_type::operator delete(void* memory, std::size_t size) {
  const std::size_t index = (size + CoroutinePool::step - 1) / CoroutinePool::step;
  if (index >= CoroutinePool::sizes) return ::operator delete(memory);
  pool.free[index] = new (memory) CoroutinePool::Free{pool.free[index]};
}

// ---- routines that run on components

const Wait& RoutineRunner::WaitOf(const Task& task) { return task.routine.coroutine_.promise().wait; }

RoutineHandle RoutineRunner::Start(Component& host, Routine routine) {
  RoutineHandle handle;
  if (!host.life().Alive() || !host.object().ActiveInScene()) {
    LogError("a routine was not started, because the object is inactive (a screen starts it after the base Show)",
             &host);
    return handle;
  }
  if (free_.empty()) {
    free_.push_back(static_cast<std::uint32_t>(tasks_.size()));
    tasks_.push_back(std::make_unique<Task>());
    tasks_.back()->slot = free_.back();
    free_.reserve(tasks_.capacity());  // so that ending a routine allocates no memory
  }
  Task& task = *tasks_[free_.back()];
  free_.pop_back();
  // 0 marks a free slot and an empty handle, so it is skipped on overflow.
  if (++lastId_ == 0) ++lastId_;
  task.routine = std::move(routine);
  task.host = &host;
  task.id = lastId_;
  task.order = ++lastOrder_;
  task.stopped = task.failed = false;
  ++host.routineCount_;
  handle.slot_ = task.slot;
  handle.id_ = task.id;
  Resume(task);
  handle.failed_ = task.failed && !Running(handle);
  return handle;
}

void RoutineRunner::Resume(Task& task) {
  task.executing = true;
  bool more = false;
  try {
    more = task.routine.Step();
  } catch (...) {
    task.failed = true;
    LogCurrentException(task.host, "routine");
  }
  task.executing = false;
  // A routine that was stopped during its own section is released only here, after that section.
  if (more && !task.stopped) Enqueue(task);
  else Release(task);
}

void RoutineRunner::Enqueue(Task& task) {
  const Wait& wait = WaitOf(task);
  const auto push = [&](std::vector<TimedTask>& heap) {
    heap.push_back({wait.until, task.slot, task.id});
    // The heap keeps its greatest element in front, so TimedTask must order earlier times as
    // greater for TakeDue() to work.
    std::push_heap(heap.begin(), heap.end());
  };
  switch (wait.kind) {
    case Wait::GameTime: return push(gameTime_);
    case Wait::RealTime: return push(realTime_);
    case Wait::EndOfFrame: return endOfFrame_.push_back(&task);
    default: return polled_.push_back(&task);
  }
}

void RoutineRunner::Release(Task& task) {
  --task.host->routineCount_;
  // From here on, handles to this task no longer match, nor do its entries in the time heaps,
  // which stay there until TakeDue() drops them.
  task.id = 0;
  free_.push_back(task.slot);
  std::erase(polled_, &task);
  std::erase(endOfFrame_, &task);
  // Emptied rather than erased, because RunReady() or RunEndOfFrame() may be going through these
  // lists by index.
  std::replace(ready_.begin(), ready_.end(), &task, static_cast<Task*>(nullptr));
  std::replace(endReady_.begin(), endReady_.end(), &task, static_cast<Task*>(nullptr));
  // Must come last: the slot is already free, so a routine started by a destructor may take this
  // very task.
  const Routine ended = std::move(task.routine);  // destroying its local variables may start and stop other routines
}

void RoutineRunner::Stop(const RoutineHandle& handle) {
  if (!Running(handle)) return;
  Task& task = *tasks_[handle.slot_];
  if (task.executing) task.stopped = true;
  else Release(task);
}

void RoutineRunner::StopAll(Component& host) {
  if (host.routineCount_ == 0) return;
  // Goes by index, because a release may start routines, which can grow tasks_.
  for (std::size_t i = 0; i < tasks_.size(); ++i) {
    Task& task = *tasks_[i];
    if (task.id == 0 || task.host != &host) continue;
    if (task.executing) task.stopped = true;
    else Release(task);
  }
}

bool RoutineRunner::Running(const RoutineHandle& handle) const {
  return handle.id_ != 0 && tasks_[handle.slot_]->id == handle.id_ && !tasks_[handle.slot_]->stopped;
}

void RoutineRunner::TakeDue(std::vector<TimedTask>& heap, double now, std::vector<Task*>& ready) {
  while (!heap.empty() && heap.front().until <= now) {
    const TimedTask due = heap.front();
    std::pop_heap(heap.begin(), heap.end());
    heap.pop_back();
    Task& task = *tasks_[due.slot];
    if (task.id == due.id && !task.executing) ready.push_back(&task);
  }
}

void RoutineRunner::RunReady(std::vector<Task*>& ready) {
  for (std::size_t i = 0; i < ready.size(); ++i)
    if (Task* task = std::exchange(ready[i], nullptr)) {
      const Wait& wait = WaitOf(*task);
      if (wait.since == clock.frameCount && wait.kind != Wait::Routine) Enqueue(*task);  // the wait began in this frame
      else Resume(*task);
    }
  ready.clear();
}

void RoutineRunner::Run() {
  // Run from a separate list, so that routines which go on waiting gather in polled_ for the next
  // frame instead of running again in this pass.
  ready_.swap(polled_);
  TakeDue(gameTime_, clock.gameTime, ready_);
  TakeDue(realTime_, clock.realTime, ready_);
  const auto earlier = [](const Task* one, const Task* other) { return one->order < other->order; };
  // Routines go on in the order in which they were started, whatever they waited for.
  if (!std::is_sorted(ready_.begin(), ready_.end(), earlier)) std::sort(ready_.begin(), ready_.end(), earlier);
  RunReady(ready_);

  // A routine that waits for another one goes on in the same frame in which the other one ends.
  for (bool someWentOn = true; someWentOn;) {
    someWentOn = false;
    for (std::size_t i = 0; i < polled_.size(); ++i) {
      Task* task = polled_[i];
      Wait wait = WaitOf(*task);
      if (wait.kind != Wait::Routine || !wait.Tick()) continue;
      polled_.erase(polled_.begin() + static_cast<std::ptrdiff_t>(i));
      Resume(*task);
      someWentOn = true;
      // Resume() may have changed polled_, so the search starts over. It ends when a whole pass
      // finds no finished wait.
      break;
    }
  }
}

void RoutineRunner::RunEndOfFrame() {
  endReady_.swap(endOfFrame_);
  for (std::size_t i = 0; i < endReady_.size(); ++i)
    if (Task* task = std::exchange(endReady_[i], nullptr)) {
      // Clears the wait so that Step() goes on at once; Wait::Tick() would otherwise refuse in the
      // frame in which the wait began.
      task->routine.coroutine_.promise().wait = {};
      Resume(*task);
    }
  endReady_.clear();
}

bool RoutineHandle::Running() const { return id_ != 0 && routineRunner->Running(*this); }

}  // namespace play
