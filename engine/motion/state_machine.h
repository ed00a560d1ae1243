#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/ordered_map.h"
#include "engine/motion/animation_component.h"
#include "engine/motion/clip.h"
#include "engine/motion/pose_mixer.h"

namespace play {

/// The states of a state machine and the transitions between them. In a JSON file:
///   {"states": {"enter": {"clip": "motion/popup_enter"}, "exit": {"clip": "motion/popup_exit"}},
///    "transitions": [{"from": "enter", "to": "exit", "trigger": "trigger", "fade": 0.1}]}
struct StateChart {
  struct State {
    Asset<Clip> clip;
    Asset<Clip> other;  // mixed in by the number that is called `mix`, from 0 to 1 (SetNumber)
    std::string mix;
    float speed = 1;
    RECORD(State, clip, other, mix, speed)
  };
  struct Transition {
    std::string from, to;
    std::string trigger;  // empty: happens at the end of `from`
    float fade = 0;       // in seconds
    RECORD(Transition, from, to, trigger, fade)
  };
  OrderedMap<std::string, State> states;  // each activation begins in the first one
  std::vector<Transition> transitions;
  RECORD(StateChart, states, transitions)

  static std::shared_ptr<StateChart> Read(const AssetSource& source);
};

/// Animates the objects below its own. It is always in one state, whose clip it plays. Screens, popups and their rows
/// use it.
class StateMachine : public AnimationComponent {
 public:
  COMPONENT(StateMachine, chart)
  Asset<StateChart> chart;

  void Play(std::string_view state);         // from its start, even if it is already the current one
  void SetTrigger(std::string_view name);    // stays set until a transition uses it
  void ResetTrigger(std::string_view name);  // clears the trigger, if no transition has used it yet
  void SetNumber(std::string_view name, float value);
  const std::string& current();  // after each activation, this is the first state of the chart, and no trigger is set
  float CurrentLength();         // of the current state, in seconds

  /// Moves on by this time and shows the pose. Works even with 0 seconds, and while the component is disabled.
  void Advance(float seconds);

  /// The handler is called whenever the machine moves on in this state, with the state's progress: 1 is its end, and
  /// the number grows on until another state follows. A new handler replaces the old one.
  void OnState(std::string state, std::function<void(float progress)> handler);
  /// The handler is called whenever another state follows this one. A new handler replaces the old one.
  void OnLeave(std::string state, std::function<void()> handler);

 protected:
  void Animate(float seconds) override { Advance(seconds); }

 private:
  /// What this machine keeps for a state.
  struct StateData {
    Binding clip, other;
    std::shared_ptr<std::function<void(float)>> onAdvance;
    std::shared_ptr<std::function<void()>> onLeave;
  };
  void RestartAfterActivation();  // starts over if the object has been activated since the last call
  void Enter(const std::string& state, float fade);
  /// Returns the transition out of the current state that is due now, or null. Clears its trigger.
  const StateChart::Transition* TakeDueTransition();
  float BlendWeight() const;  // how much of the `other` clip is mixed in
  void ApplyPose();

  std::uint32_t activationCount_ = 0;
  std::string current_;
  float progress_ = 0;              // of the current state: 1 is its end
  float fade_ = 1, fadeSpeed_ = 0;  // the weight of the current state, and its change a second
  std::vector<std::string> triggers_;
  OrderedMap<std::string, float> numbers_;
  OrderedMap<std::string, StateData> states_;
  PoseMixer poseMixer_;
};

}  // namespace play
