#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/assets.h"
#include "engine/core/ordered_map.h"
#include "engine/motion/animated.h"
#include "engine/motion/clip.h"
#include "engine/motion/pose_mixer.h"

namespace play {

/// The states of a machine and the ways between them, as a JSON file lists them:
///   {"states": {"enter": {"clip": "motion/popup_enter"}, "exit": {"clip": "motion/popup_exit"}},
///    "transitions": [{"from": "enter", "to": "exit", "trigger": "trigger", "fade": 0.1}]}
struct StateChart {
  struct State {
    Asset<Clip> clip;
    Asset<Clip> other;  // mixed in by the number of the name `mix`, from 0 to 1
    std::string mix;
    float speed = 1;
    RECORD(State, clip, other, mix, speed)
  };
  struct Transition {
    std::string from, to;
    std::string trigger;  // without one it happens at the end of `from`
    float fade = 0;       // in seconds
    RECORD(Transition, from, to, trigger, fade)
  };
  OrderedMap<std::string, State> states;  // the first one is where each activation begins
  std::vector<Transition> transitions;
  RECORD(StateChart, states, transitions)

  static std::shared_ptr<StateChart> Read(const AssetSource& source);
};

/// Moves the objects below its own through states, one at a time: screens, popups and their rows.
class StateMachine : public Animated {
 public:
  COMPONENT(StateMachine, chart)
  Asset<StateChart> chart;

  void Play(std::string_view state);         // from its start, also when it is the current one
  void SetTrigger(std::string_view name);    // stays set until a transition uses it
  void ResetTrigger(std::string_view name);  // none has used it, and none shall
  void SetNumber(std::string_view name, float value);
  const std::string& current();  // each activation begins in the first state with no trigger set
  float CurrentLength();         // of the current state, in seconds

  /// Moves on by this time and shows the pose; works while the component is disabled, also with 0.
  void Advance(float seconds);

  /// Is called at each step of that state with its normalised time. Each state has one: a new one replaces it.
  void OnState(std::string state, std::function<void(float time)> handler);
  /// Is called once when that state is left for another one.
  void OnLeave(std::string state, std::function<void()> handler);

 protected:
  void Animate(float seconds) override { Advance(seconds); }

 private:
  /// What this machine has of a state.
  struct Room {
    Binding clip, other;
    std::shared_ptr<std::function<void(float)>> step;
    std::shared_ptr<std::function<void()>> leave;
  };
  void Wake();  // begins anew after an activation
  void Enter(const std::string& state, float fade);
  const StateChart::Transition* Way(float time);  // out of the current state
  float Mixed() const;                            // how much of the other clip there is
  void Show();

  std::uint32_t activation_ = 0;
  std::string current_;
  float time_ = 0;  // 1 at the end of the state
  float fade_ = 1, fadeSpeed_ = 0;
  std::vector<std::string> triggers_;
  OrderedMap<std::string, float> numbers_;
  OrderedMap<std::string, Room> rooms_;
  PoseMixer pose_;
};

}  // namespace play
