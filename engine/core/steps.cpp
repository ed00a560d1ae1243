/*
 * Switches objects and components on and off, runs the step phases, and destroys in two stages.
 * Switching a tree on gathers its components in `batch_`, in the order of `number_`, and calls
 * Created, then Enabled. A component that hasn't started yet waits in `starting_`, and RunStarted
 * moves it into the lists that RunStep and RunLateStep walk. Destroying ends a life at once but
 * only queues the memory, which ReleaseDestroyed deletes after it has taken the pointers out of
 * those lists.
 */
#include "engine/core/steps.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/routine_runner.h"

namespace play {

bool Steps::Earlier(const Component* one, const Component* other) { return one->number_ < other->number_; }

void Steps::Call(Component& component, void (Component::*step)(), const char* name) {
  try {
    (component.*step)();
  } catch (...) {
    LogCaught(&component, name);
  }
}

// ---- on and off

void Steps::Collect(Object& top) {
  for (Component* component : top.components_) batch_.push_back(component);
  for (Object* child : top.children_)
    if (child->on_) Collect(*child);
}

void Steps::MarkOn(Object& object) {
  object.on_ = true;
  ++object.activation_;
  for (Object* child : object.children_)
    if (child->active_) MarkOn(*child);
}

void Steps::MarkOff(Object& object) {
  object.on_ = false;
  for (Object* child : object.children_)
    if (child->on_) MarkOff(*child);
}

// Marks before it collects, because Collect goes only into children that are on. The steps called
// below may switch more objects on or off, which appends to `batch_` and cuts it back to where
// that nested call began. This call therefore keeps to its own range and uses indexes, since
// iterators wouldn't survive a reallocation.
void Steps::SwitchOn(std::span<Object* const> tops) {
  const std::size_t begin = batch_.size();
  for (Object* top : tops) {
    MarkOn(*top);
    Collect(*top);
  }
  const std::size_t end = batch_.size();
  const auto first = batch_.begin() + static_cast<std::ptrdiff_t>(begin);
  if (!std::is_sorted(first, batch_.end(), Earlier)) std::sort(first, batch_.end(), Earlier);

  // An earlier Created step may have destroyed this component, switched its object off, or created
  // it through a nested switching. The pointer can still be read, as Destroy doesn't delete.
  for (std::size_t i = begin; i < end; ++i) {
    Component& component = *batch_[i];
    if (!component.created_ && component.life().Alive() && component.object_->on_) Create(component);
  }
  for (std::size_t i = begin; i < end; ++i) {
    Component& component = *batch_[i];
    if (component.life().Alive() && component.object_->on_ && component.enabled_) SetOn(component, true);
  }
  batch_.resize(begin);
}

void Steps::SwitchOn(Component& added) {
  Create(added);
  if (added.life().Alive() && added.object_->on_ && added.enabled_) SetOn(added, true);
}

void Steps::Create(Component& component) {
  // Set before the call, so that a nested switching doesn't call Created twice.
  component.created_ = true;
  if (component.GetComponentType().steps & StepBit::Created) Call(component, &Component::Created, "Created");
}

void Steps::SwitchOff(Object& top) {
  const std::size_t begin = batch_.size();
  // Collect has to come before MarkOff, which clears the `on_` that it follows.
  Collect(top);
  const std::size_t end = batch_.size();
  MarkOff(top);
  for (std::size_t i = begin; i < end; ++i) {
    Component& component = *batch_[i];
    if (component.object_->on_) continue;  // an earlier component's Disabled has switched the object on again
    SetOn(component, false);
    // Routines end even on components that were off already, for which SetOn returned at once, but
    // not if this component's Disabled has switched the object on again.
    if (component.routines_ > 0 && !component.object_->on_) routineRunner->StopAll(component);
  }
  batch_.resize(begin);
}

void Steps::SetOn(Component& component, bool on) {
  if (component.on_ == on || (on && !component.created_)) return;
  component.on_ = on;
  ++treeStamp;
  const unsigned overrides = component.GetComponentType().steps;
  // The phase lists aren't touched here: Run passes over the component, and Forget drops it later.
  if (!on) {
    if (overrides & StepBit::Disabled) Call(component, &Component::Disabled, "Disabled");
    return;
  }
  if (component.started_) {
    if (overrides & StepBit::Step) steps_.Join(component);
    if (overrides & StepBit::LateStep) lateSteps_.Join(component);
  } else {
    // It can be queued twice if it goes off and on before RunStarted, where `started_` filters out
    // the second entry.
    starting_.push_back(&component);
  }
  if (overrides & StepBit::Enabled) Call(component, &Component::Enabled, "Enabled");
}

// ---- the phases

void Steps::List::Join(Component& component) {
  // A component that went off and on again between two runs is still listed, and a second entry
  // would step it twice.
  if (component.*listed) return;
  component.*listed = true;
  joining.push_back(&component);
}

void Steps::List::Run(void (Component::*step)(), const char* name) {
  // Components that join during the loop go to `joining`, so `members` keeps its order, and
  // newcomers get their first turn in the next run.
  if (!joining.empty()) TakeIn();
  bool someAreOff = false;
  for (std::size_t i = 0; i < members.size(); ++i) {
    if (members[i]->on_) Call(*members[i], step, name);
    else someAreOff = true;
  }
  if (someAreOff) Forget();
}

/// Merges the new components into the sorted list, beginning at the back. std::inplace_merge would allocate memory.
void Steps::List::TakeIn() {
  // With members 2, 5, 9 and joining 4, 7, the places fill from the back with 9, 7, 5, 4. Then
  // `joining` is empty and 2 is already in place.
  std::sort(joining.begin(), joining.end(), Earlier);
  std::size_t left = members.size();
  members.resize(left + joining.size());
  for (std::size_t place = members.size(); !joining.empty();) {
    const bool stays = left > 0 && Earlier(joining.back(), members[left - 1]);
    members[--place] = stays ? members[--left] : joining.back();
    if (!stays) joining.pop_back();
  }
}

void Steps::List::Forget() {
  const auto leaves = [this](Component* component) {
    if (component->on_) return false;
    component->*listed = false;
    return true;
  };
  std::erase_if(members, leaves);
  std::erase_if(joining, leaves);
}

void Steps::RunStarted() {
  while (!starting_.empty()) {
    std::vector<Component*> batch = std::move(spare_);
    batch.swap(starting_);
    std::sort(batch.begin(), batch.end(), Earlier);
    for (Component* component : batch) {
      if (!component->on_ || component->started_) continue;
      component->started_ = true;
      const unsigned overrides = component->GetComponentType().steps;
      if (overrides & StepBit::Step) steps_.Join(*component);
      if (overrides & StepBit::LateStep) lateSteps_.Join(*component);
      if (overrides & StepBit::Started) Call(*component, &Component::Started, "Started");
    }
    batch.clear();
    spare_ = std::move(batch);
  }
}

void Steps::RunStep() { steps_.Run(&Component::Step, "Step"); }
void Steps::RunLateStep() { lateSteps_.Run(&Component::LateStep, "LateStep"); }

// ---- destroying

void Steps::Destroy(Object& object) {
  if (object.ended_) return;
  object.ended_ = true;  // one of its Disabled steps may call Destroy again
  if (object.on_) SwitchOff(object);
  std::vector<Object*>& siblings = object.Siblings();
  std::erase(siblings, &object);
  object.parent_ = nullptr;
  object.scene_ = nullptr;
  End(object);
  endedObjects_.push_back(&object);
}

void Steps::End(Object& object) {
  // Marks descendants too, so a later Destroy of one returns at once and only the top is queued.
  object.ended_ = true;
  object.EndLife();
  for (Component* component : object.components_) component->EndLife();
  for (Object* child : object.children_) End(*child);
}

void Steps::Destroy(Component& component) {
  if (!component.life().Alive()) return;
  SetOn(component, false);
  routineRunner->StopAll(component);
  component.EndLife();
  ++treeStamp;
  std::erase(component.object_->components_, &component);
  endedComponents_.push_back(&component);
}

void Steps::DestroyLater(Object& object, float after) { later_.push_back({&object, clock.gameTime + after}); }

void Steps::ReleaseDestroyed() {
  if (!later_.empty()) {
    // By index, since a Disabled step may call DestroyLater and make `later_` grow.
    for (std::size_t i = 0; i < later_.size(); ++i)
      if (later_[i].object && clock.gameTime >= later_[i].time) Destroy(*later_[i].object);
    std::erase_if(later_, [](const Later& later) { return !later.object; });
  }
  if (endedObjects_.empty() && endedComponents_.empty()) return;

  std::vector<Component*> components;
  std::vector<Object*> objects;
  while (!endedObjects_.empty() || !endedComponents_.empty()) {  // a Destroyed step may destroy more
    const std::size_t begin = components.size();
    components.insert(components.end(), endedComponents_.begin(), endedComponents_.end());
    objects.insert(objects.end(), endedObjects_.begin(), endedObjects_.end());
    endedComponents_.clear();
    // `leaving` also gets the components inside ended objects, but `components` doesn't, so the
    // loop at the end deletes only those that were destroyed singly.
    std::vector<Component*> leaving(components.begin() + static_cast<std::ptrdiff_t>(begin), components.end());
    for (Object* object : std::exchange(endedObjects_, {})) CollectAll(*object, leaving);
    for (Component* component : leaving)
      if (component->created_) Call(*component, &Component::Destroyed, "Destroyed");
  }
  // Must come before the deletes, because Forget and the filter on `starting_` read `on_` through
  // the pointers.
  steps_.Forget();
  lateSteps_.Forget();
  std::erase_if(starting_, [](const Component* component) { return !component->on_; });
  for (Component* component : components) delete component;
  for (Object* object : objects) delete object;
}

Steps::~Steps() {
  for (Component* component : endedComponents_) delete component;
  for (Object* object : endedObjects_) delete object;
}

// Unlike Collect, it also goes into children that are off, as their components may have been
// created earlier.
void Steps::CollectAll(Object& object, std::vector<Component*>& components) {
  components.insert(components.end(), object.components_.begin(), object.components_.end());
  for (Object* child : object.children_) CollectAll(*child, components);
}

}  // namespace play
