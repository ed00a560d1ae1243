#pragma once

#include <coroutine>
#include <cstddef>
#include <cstdint>
#include <exception>
#include <utility>

namespace play {

class RoutineHandle;

/// What a routine waits for, as its runner sees it.
struct Wait {
  enum Kind : std::uint8_t { Nothing, Frame, EndOfFrame, GameTime, RealTime, Condition, Routine };
  Kind kind = Nothing;
  double until = 0;                // frames left, or the time
  bool (*holds)(void*) = nullptr;  // of a condition
  void* condition = nullptr;
  std::int64_t since = 0;  // the frame in which the wait began

  bool Over();  // asked once a frame
};

/// Work that spans frames, written as a coroutine. `Start(routine)` runs it on a component; the same type can be
/// stepped by hand, and nothing runs before the first Step().
/// Parameters are taken by value; a lambda with captures is never a routine.
class [[nodiscard("a routine does nothing until it is started, awaited or stepped")]] Routine {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  Routine() = default;
  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    if (this != &other) {
      Drop();
      frame_ = std::exchange(other.frame_, nullptr);
    }
    return *this;
  }
  ~Routine() { Drop(); }

  /// Runs the next section if what it waits for is over. False when it has ended; its exception reaches the caller.
  bool Step();
  explicit operator bool() const { return frame_ != nullptr; }

 private:
  friend class Tasks;
  friend struct AwaitRoutine;
  explicit Routine(Frame frame) : frame_(frame) {}
  void Drop();  // a section that is running still ends first
  Frame frame_;
};

struct Routine::promise_type {
  // Of the outermost routine: how the whole stack of awaited ones goes on.
  Frame top;  // whose section is next
  Wait wait;
  bool running = false;
  bool again = false;  // goes on without a wait: a routine was awaited or has ended
  bool dropped = false;
  // Of each one in the stack
  promise_type* below = nullptr;  // the one that awaits this one
  std::exception_ptr failure;

  promise_type() : top(Frame::from_promise(*this)) {}
  promise_type& Root() {
    promise_type* root = this;
    while (root->below) root = root->below;
    return *root;
  }
  Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  struct Ended {
    bool await_ready() noexcept { return false; }
    void await_suspend(Frame frame) noexcept {
      promise_type* awaiting = frame.promise().below;
      if (!awaiting) return;
      promise_type& root = awaiting->Root();
      root.top = Frame::from_promise(*awaiting);
      root.again = true;
    }
    void await_resume() noexcept {}
  };
  Ended final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { failure = std::current_exception(); }

  // Frames come from a pool.
  static void* operator new(std::size_t size);
  static void operator delete(void* memory, std::size_t size);
};

/// A routine that has been started. It can be awaited, and stopped by the component that it runs on.
class RoutineHandle {
 public:
  bool Running() const;
  bool Failed() const { return failed_ && !Running(); }  // right after Start: its first section threw

 private:
  friend class Tasks;
  std::uint32_t slot_ = 0;
  std::uint32_t number_ = 0;
  bool failed_ = false;
};

// ---- what can be awaited

struct WaitFor {
  Wait wait;
  bool await_ready() const noexcept { return false; }
  void await_suspend(Routine::Frame frame) const noexcept { frame.promise().Root().wait = wait; }
  void await_resume() const noexcept {}
};

WaitFor NextFrame();  // never in the frame of the start
WaitFor Frames(int count);
WaitFor EndOfFrame();             // after drawing
WaitFor Seconds(double seconds);  // of game time; 0 waits one frame
WaitFor RealSeconds(double seconds);

/// Tested at once, then every frame.
template <class Condition> struct Until {
  Condition condition;
  explicit Until(Condition condition) : condition(std::move(condition)) {}
  bool await_ready() { return condition(); }
  void await_suspend(Routine::Frame frame) {
    frame.promise().Root().wait = {Wait::Condition, 0,
                                   [](void* self) { return static_cast<bool>((*static_cast<Condition*>(self))()); },
                                   &condition};
  }
  void await_resume() const noexcept {}
};

/// Goes on in the frame in which the awaited routine ends; that one is stopped with the one that awaits it.
struct AwaitRoutine {
  Routine routine;
  bool await_ready() const noexcept { return !routine.frame_ || routine.frame_.done(); }
  void await_suspend(Routine::Frame frame) noexcept {
    Routine::promise_type& child = routine.frame_.promise();
    Routine::promise_type& root = frame.promise().Root();
    child.below = &frame.promise();
    root.top = child.top;
    root.again = true;
  }
  void await_resume() const {
    if (routine.frame_ && routine.frame_.promise().failure) std::rethrow_exception(routine.frame_.promise().failure);
  }
};
inline AwaitRoutine operator co_await(Routine routine) { return {std::move(routine)}; }

/// Goes on when a started routine has ended in whatever way.
struct AwaitHandle {
  RoutineHandle handle;
  bool await_ready() const { return !handle.Running(); }
  void await_suspend(Routine::Frame frame) noexcept {
    frame.promise().Root().wait = {Wait::Routine, 0,
                                   [](void* self) { return !static_cast<AwaitHandle*>(self)->handle.Running(); }, this};
  }
  void await_resume() const noexcept {}
};
inline AwaitHandle operator co_await(RoutineHandle handle) { return {handle}; }

}  // namespace play
