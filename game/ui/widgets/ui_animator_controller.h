#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/component.h"

namespace play {

class StateMachine;

/// Lets a screen enter and leave by the states "enter" and "exit" of its state machine, which the trigger "trigger"
/// leads from one to the other, and then starts the rows, icons and buttons that enter by themselves.
class UIAnimatorController : public Component {
 public:
  COMPONENT(UIAnimatorController, self, animators, enterTime, exitTime, sound, limit, limitCount, immediately, interval)
  OptionalRef<StateMachine> self;
  std::vector<Ref<StateMachine>> animators;  // start one after another
  float enterTime = 0.6f;                    // the part of "enter" after which the screen counts as shown
  float exitTime = 0;                        // the part of "exit" after which it prepares to be hidden
  std::string sound;                         // of the entrance, as AudioPlayer knows it
  bool limit = false;                        // only the first ones wait for their turn, the others start in the end
  int limitCount = 5;
  bool immediately = false;  // all at once
  float interval = 0.5f;     // the part of its state that each has behind it when the next one starts

  using Callback = std::function<void()>;
  void OnEnter(Callback entered, Callback leaves, Callback left);
  bool OnExit();  // false: nothing moves, it can be hidden at once

  void AddAnimator(StateMachine& animator);
  /// Exchanges the place i with the place orders[i], one after the other.
  void OrderAnimators(const std::vector<int>& orders);
  void PlayAnimators();
  void PlayAnimatorsImmediately();
  void PlayAnimatorsInterval();
  void WaitForCancel();  // all of them stand at their beginning

 private:
  Routine StartInTurn();
  std::size_t InTurn() const;  // how many wait for their turn
};

}  // namespace play
