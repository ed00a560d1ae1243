/*
 * Reads a chart of states and plays it: Advance moves the current state's progress on, applies its
 * pose, calls its handler and then takes at most one transition. Progress counts in lengths of the
 * state, not in seconds, so handlers and transitions without a trigger needn't know how long a
 * clip is. A new activation is noticed only when Play, SetTrigger, current, CurrentLength or
 * Advance is called next, and they then start over before they do their own work.
 */
#include "engine/motion/state_machine.h"

#include <algorithm>
#include <array>

#include "engine/content/records.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/maths.h"

namespace play {

DEFINE(StateMachine)
DEFINE_ASSET(StateChart, ".json")

std::shared_ptr<StateChart> StateChart::Read(const AssetSource& source) {
  auto chart = std::make_shared<StateChart>();
  ReadJsonText(std::string_view(reinterpret_cast<const char*>(source.bytes.data()), source.bytes.size()), *chart);
  if (chart->states.empty()) throw std::runtime_error("it has no states");
  // Enter() and CurrentLength() look states up with at(), which throws for an unknown name, so a
  // wrong one is refused while loading.
  for (const Transition& transition : chart->transitions)
    for (const std::string& state : {transition.from, transition.to})
      if (!chart->states.contains(state))
        throw std::runtime_error("a transition names the state \"" + state + "\", which isn't there");
  return chart;
}

void StateMachine::RestartAfterActivation() {
  // Without a chart the count isn't stored, so a chart that is set later still gets its start.
  if (activationCount_ == object().activationCount() || !chart) return;
  activationCount_ = object().activationCount();
  triggers_.clear();
  current_.clear();  // so that Enter() calls no OnLeave handler
  Enter(chart->states.begin()->first, 0);
}

void StateMachine::Play(std::string_view state) {
  RestartAfterActivation();
  if (chart && chart->states.contains(std::string(state))) Enter(std::string(state), 0);
  else LogError("there is no state \"" + std::string(state) + "\" to play", this);
}

void StateMachine::SetTrigger(std::string_view name) {
  RestartAfterActivation();
  if (std::find(triggers_.begin(), triggers_.end(), name) == triggers_.end()) triggers_.emplace_back(name);
}

void StateMachine::ResetTrigger(std::string_view name) { std::erase(triggers_, name); }

void StateMachine::SetNumber(std::string_view name, float value) {
  if (std::isfinite(value)) numbers_[std::string(name)] = value;
  else LogError("the number \"" + std::string(name) + "\" was given a value that isn't a finite number", this);
}

const std::string& StateMachine::current() {
  RestartAfterActivation();
  return current_;
}

// Needs a chart that contains the current state. A number that was never set counts as 0, which
// leaves only the main clip.
float StateMachine::BlendWeight() const {
  const auto number = numbers_.find(chart->states.at(current_).mix);
  return number == numbers_.end() ? 0 : std::clamp(number->second, 0.0f, 1.0f);
}

float StateMachine::CurrentLength() {
  RestartAfterActivation();
  if (!chart) return 0;
  const StateChart::State& state = chart->states.at(current_);
  const float length = state.clip ? state.clip->length : 0;
  // Clips of 1 and 2 seconds, mixed half and half at speed 2, last 1.5 / 2 = 0.75 seconds. The
  // lower limit keeps a speed of 0 from dividing by zero.
  return (state.other ? Lerp(length, state.other->length, BlendWeight()) : length) / std::max(state.speed, 0.001f);
}

void StateMachine::OnState(std::string state, std::function<void(float)> handler) {
  states_[std::move(state)].onAdvance =
      handler ? std::make_shared<std::function<void(float)>>(std::move(handler)) : nullptr;
}
void StateMachine::OnLeave(std::string state, std::function<void()> handler) {
  states_[std::move(state)].onLeave = handler ? std::make_shared<std::function<void()>>(std::move(handler)) : nullptr;
}

// A fade of 0.1 seconds starts at weight 0 and grows by 10 a second; without a fade the state has
// its full weight at once. OnLeave comes last, so its handler already finds the new state in place
// and may call Play itself. Entering the same state again calls no handler.
void StateMachine::Enter(const std::string& state, float fade) {
  const std::string previous = std::exchange(current_, state);
  progress_ = 0;
  fade_ = fade > 0 ? 0 : 1;
  fadeSpeed_ = fade > 0 ? 1 / fade : 0;
  poseMixer_.ResetBasePose();  // a fade begins from the current pose
  StateData& data = states_[state];
  data.clip.clip = chart->states.at(state).clip;
  data.other.clip = chart->states.at(state).other;
  if (previous.empty() || previous == state) return;
  if (const auto onLeave = states_[previous].onLeave) (*onLeave)();
}

void StateMachine::Advance(float seconds) {
  RestartAfterActivation();
  if (!chart) return;
  const float length = CurrentLength();
  progress_ = length > 0 ? progress_ + seconds / length : 1;
  fade_ = std::min(fade_ + fadeSpeed_ * seconds, 1.0f);
  ApplyPose();
  const std::string previous = current_;
  // The copied pointer keeps the function alive if the handler replaces itself through OnState
  // while it runs.
  if (const auto onAdvance = states_[current_].onAdvance) (*onAdvance)(progress_);
  if (current_ != previous) return;  // the handler has changed the state
  if (const StateChart::Transition* due = TakeDueTransition()) {
    Enter(due->to, due->fade);
    // Without a fade, the new state's first frame shows in this call and not in the next one.
    ApplyPose();
  }
}

// If several transitions are due, the first in the chart wins. A trigger that no transition out of
// the current state uses stays set for later states. Without a trigger, even a looping clip is
// left after one pass.
const StateChart::Transition* StateMachine::TakeDueTransition() {
  for (const StateChart::Transition& transition : chart->transitions) {
    if (transition.from != current_) continue;
    if (transition.trigger.empty() ? progress_ >= 1 : std::erase(triggers_, transition.trigger) > 0) return &transition;
  }
  return nullptr;
}

// Both clips get the same progress, so they stay in step: at 0.5, a clip of 1 second is at 0.5 and
// one of 2 seconds at 1. With a blend of 0.25 and a fade of 0.4 they weigh 0.3 and 0.1, and the
// mixer gives the other 0.6 to the base pose.
void StateMachine::ApplyPose() {
  StateData& data = states_[current_];
  const float otherWeight = data.other.clip ? BlendWeight() : 0;
  std::array<PoseMixer::WeightedClip, 2> clips;
  std::size_t count = 0;
  const auto add = [&](Binding& binding, float weight) {
    if (binding.clip && weight > 0)
      clips[count++] = {&binding, WrapTime(progress_ * binding.clip->length, binding.clip->length, binding.clip->wrap),
                        weight * fade_, 0};
  };
  add(data.clip, 1 - otherWeight);
  add(data.other, otherWeight);
  if (count > 0) poseMixer_.Apply(object(), {clips.data(), count});
}

}  // namespace play
