#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace play {

class StateMachine;

/// Plays the entrance and the exit of a screen: the states "enter" and "exit" of its state machine. The trigger
/// "trigger" leads from one to the other. After the entrance, it starts the `animators`: rows, icons and buttons that
/// have their own entrance.
class UIAnimatorController : public Component {
 public:
  COMPONENT(UIAnimatorController, self, animators, enterTime, exitTime, sound, limit, limitCount, immediately, interval)
  OptionalRef<StateMachine> self;            // the screen's own; by default the one on this object
  std::vector<Ref<StateMachine>> animators;  // started one after another
  float enterTime = 0.6f;                    // at this progress of "enter" (0 to 1), the screen counts as shown
  float exitTime = 0;                        // at this progress of "exit", it prepares to be hidden
  std::string sound;                         // the entrance's sound, by its name in AudioPlayer
  bool limit = false;                        // only the first `limitCount` start in turn, then all others at once
  int limitCount = 5;
  bool immediately = false;  // all start at once; with `limit`, those after the first `limitCount` skip their entrance
  float interval = 0.5f;     // the next animator starts at this progress of the previous one's state

  using Callback = std::function<void()>;
  /// Plays the entrance. The last two callbacks are called during the exit, which OnExit begins.
  void OnEnter(Callback onEntered, Callback onExiting, Callback onExited);
  bool OnExit();  // false: there is no state machine, so the screen can be hidden at once

  void AddAnimator(StateMachine& animator);
  /// Swaps the animators i and orders[i], for each i in turn.
  void OrderAnimators(const std::vector<int>& orders);
  void PlayAnimators();
  void PlayAnimatorsImmediately();
  void PlayAnimatorsInterval();
  void WaitForCancel();  // stops all animators at the start of their entrance

 private:
  Routine StartInTurn();
  std::size_t SequentialCount() const;  // how many start one after another
};

}  // namespace play
