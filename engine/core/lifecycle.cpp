/*
 * Runs the callbacks of components, switches them on and off, and releases what was destroyed.
 * Switching on runs Created and Enabled at once but queues a new component for RunStarted, which
 * enters it in the lists that RunStep and RunLateStep go through. Switching off clears `running_`
 * and runs Disabled; the lists drop the component later. Destroying ends lives at once, but the
 * memory stays until ReleaseDestroyed, so a loop can still test a component that a callback has
 * destroyed. Callbacks may call back into this class, so the flags are set before they run.
 */
#include "engine/core/lifecycle.h"

#include <algorithm>

#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/routine_runner.h"

namespace play {

bool Lifecycle::Earlier(const Component* one, const Component* other) {
  return one->creationOrder_ < other->creationOrder_;
}

void Lifecycle::Call(Component& component, void (Component::*callback)(), const char* name) {
  try {
    (component.*callback)();
  } catch (...) {
    LogCurrentException(&component, name);
  }
}

// ---- on and off

void Lifecycle::Collect(Object& top) {
  // Inactive children are skipped, so this must run after MarkActive when switching on, and before
  // MarkInactive when switching off.
  for (Component* component : top.components_) batch_.push_back(component);
  for (Object* child : top.children_)
    if (child->activeInScene_) Collect(*child);
}

void Lifecycle::MarkActive(Object& object) {
  object.activeInScene_ = true;
  ++object.activationCount_;
  for (Object* child : object.children_)
    if (child->active_) MarkActive(*child);
}

void Lifecycle::MarkInactive(Object& object) {
  object.activeInScene_ = false;
  for (Object* child : object.children_)
    if (child->activeInScene_) MarkInactive(*child);
}

void Lifecycle::Activate(std::span<Object* const> tops) {
  // `batch_` works as a stack: a callback that switches other objects appends behind `end` and
  // cuts back to its own `begin`. The loops go by index, since such growth may move the memory.
  const std::size_t begin = batch_.size();
  for (Object* top : tops) {
    MarkActive(*top);
    Collect(*top);
  }
  const std::size_t end = batch_.size();
  const auto first = batch_.begin() + static_cast<std::ptrdiff_t>(begin);
  if (!std::is_sorted(first, batch_.end(), Earlier)) std::sort(first, batch_.end(), Earlier);

  for (std::size_t i = begin; i < end; ++i) {
    Component& component = *batch_[i];
    if (!component.created_ && component.life().Alive() && component.object_->activeInScene_) RunCreated(component);
  }
  for (std::size_t i = begin; i < end; ++i) {
    Component& component = *batch_[i];
    if (component.life().Alive() && component.object_->activeInScene_ && component.enabled_)
      SetRunning(component, true);
  }
  batch_.resize(begin);
}

void Lifecycle::Activate(Component& added) {
  RunCreated(added);
  if (added.life().Alive() && added.object_->activeInScene_ && added.enabled_) SetRunning(added, true);
}

void Lifecycle::RunCreated(Component& component) {
  component.created_ = true;
  if (component.GetComponentType().overriddenCallbacks & CallbackBit::Created)
    Call(component, &Component::Created, "Created");
}

void Lifecycle::Deactivate(Object& top) {
  const std::size_t begin = batch_.size();
  Collect(top);
  const std::size_t end = batch_.size();
  MarkInactive(top);
  for (std::size_t i = begin; i < end; ++i) {
    Component& component = *batch_[i];
    // An earlier component's Disabled may have switched the object on again.
    if (component.object_->activeInScene_) continue;
    SetRunning(component, false);
    // Tested again, because this component's own Disabled may have switched the object on.
    // Routines also end for a component that was already off, where SetRunning does nothing.
    if (component.routineCount_ > 0 && !component.object_->activeInScene_) routineRunner->StopAll(component);
  }
  batch_.resize(begin);
}

void Lifecycle::SetRunning(Component& component, bool on) {
  if (component.running_ == on || (on && !component.created_)) return;
  // Set before the callbacks, so a nested call with the same value returns at once instead of
  // running them again.
  component.running_ = on;
  ++treeStamp;
  const unsigned overrides = component.GetComponentType().overriddenCallbacks;
  if (!on) {
    if (overrides & CallbackBit::Disabled) Call(component, &Component::Disabled, "Disabled");
    return;
  }
  if (component.started_) {
    if (overrides & CallbackBit::Step) steps_.Add(component);
    if (overrides & CallbackBit::LateStep) lateSteps_.Add(component);
  } else {
    // A component that goes off and on before RunStarted is entered twice; RunStarted skips the
    // second entry by `started_`.
    starting_.push_back(&component);
  }
  if (overrides & CallbackBit::Enabled) Call(component, &Component::Enabled, "Enabled");
}

// ---- the phases

void Lifecycle::List::Add(Component& component) {
  // The flag covers both `members` and `added`, so a component that goes off and on between two
  // runs isn't called twice.
  if (component.*listed) return;
  component.*listed = true;
  added.push_back(&component);
}

void Lifecycle::List::Run(void (Component::*callback)(), const char* name) {
  if (!added.empty()) MergeAdded();
  bool someAreOff = false;
  // Add writes to `added`, not to `members`, so a component that joins during the loop waits for
  // the next Run.
  for (std::size_t i = 0; i < members.size(); ++i) {
    if (members[i]->running_) Call(*members[i], callback, name);
    else someAreOff = true;
  }
  if (someAreOff) RemoveStopped();
}

/// Merges the new components into the sorted list, beginning at the back. std::inplace_merge would allocate memory.
void Lifecycle::List::MergeAdded() {
  std::sort(added.begin(), added.end(), Earlier);
  std::size_t remaining = members.size();
  members.resize(remaining + added.size());
  // Filling from the back overwrites nothing that has yet to move. With creation orders 2, 5, 9 in
  // `members` and 4, 7 in `added`, the slots from the last get 9, 7, 5, 4, and 2 already stands in
  // its place.
  for (std::size_t index = members.size(); !added.empty();) {
    const bool stays = remaining > 0 && Earlier(added.back(), members[remaining - 1]);
    members[--index] = stays ? members[--remaining] : added.back();
    if (!stays) added.pop_back();
  }
}

void Lifecycle::List::RemoveStopped() {
  const auto stopped = [this](Component* component) {
    if (component->running_) return false;
    component->*listed = false;
    return true;
  };
  std::erase_if(members, stopped);
  std::erase_if(added, stopped);
}

void Lifecycle::RunStarted() {
  // Components that a Started switches on land in `starting_` and get their turn in another round
  // of this call.
  while (!starting_.empty()) {
    std::vector<Component*> batch = std::move(spare_);
    batch.swap(starting_);
    std::sort(batch.begin(), batch.end(), Earlier);
    for (Component* component : batch) {
      if (!component->running_ || component->started_) continue;
      component->started_ = true;
      const unsigned overrides = component->GetComponentType().overriddenCallbacks;
      if (overrides & CallbackBit::Step) steps_.Add(*component);
      if (overrides & CallbackBit::LateStep) lateSteps_.Add(*component);
      if (overrides & CallbackBit::Started) Call(*component, &Component::Started, "Started");
    }
    batch.clear();
    spare_ = std::move(batch);
  }
}

void Lifecycle::RunStep() { steps_.Run(&Component::Step, "Step"); }
void Lifecycle::RunLateStep() { lateSteps_.Run(&Component::LateStep, "LateStep"); }

// ---- destroying

void Lifecycle::Destroy(Object& object) {
  if (object.destroyed_) return;
  object.destroyed_ = true;  // one of its Disabled callbacks may call Destroy again
  if (object.activeInScene_) Deactivate(object);
  std::vector<Object*>& siblings = object.Siblings();
  std::erase(siblings, &object);
  object.parent_ = nullptr;
  object.scene_ = nullptr;
  MarkDestroyed(object);
  destroyedObjects_.push_back(&object);
}

// Marks the whole branch, so a later Destroy of a child returns at once. Only the top enters
// `destroyedObjects_`; CollectAll reaches the rest from there.
void Lifecycle::MarkDestroyed(Object& object) {
  object.destroyed_ = true;
  object.EndLife();
  for (Component* component : object.components_) component->EndLife();
  for (Object* child : object.children_) MarkDestroyed(*child);
}

void Lifecycle::Destroy(Component& component) {
  if (!component.life().Alive()) return;
  SetRunning(component, false);
  routineRunner->StopAll(component);
  component.EndLife();
  ++treeStamp;
  // Once out of this list, it isn't collected a second time if its object is destroyed too.
  std::erase(component.object_->components_, &component);
  destroyedComponents_.push_back(&component);
}

void Lifecycle::DestroyLater(Object& object, float after) {
  // With `after` 2 at game time 10, the first ReleaseDestroyed at 12 or later destroys the object.
  // If it is destroyed earlier, the Ref reads as none and the entry is dropped.
  delayedDestroys_.push_back({&object, clock.gameTime + after});
}

void Lifecycle::ReleaseDestroyed() {
  if (!delayedDestroys_.empty()) {
    for (std::size_t i = 0; i < delayedDestroys_.size(); ++i)
      if (delayedDestroys_[i].object && clock.gameTime >= delayedDestroys_[i].time)
        Destroy(*delayedDestroys_[i].object);
    std::erase_if(delayedDestroys_, [](const DelayedDestroy& each) { return !each.object; });
  }
  if (destroyedObjects_.empty() && destroyedComponents_.empty()) return;

  std::vector<Component*> components;
  std::vector<Object*> objects;
  while (!destroyedObjects_.empty() || !destroyedComponents_.empty()) {  // a Destroyed callback may destroy more
    const std::size_t begin = components.size();
    components.insert(components.end(), destroyedComponents_.begin(), destroyedComponents_.end());
    objects.insert(objects.end(), destroyedObjects_.begin(), destroyedObjects_.end());
    destroyedComponents_.clear();
    // `components` holds those destroyed on their own, which are deleted below. `leaving` adds
    // those of destroyed objects, which only get their Destroyed callback here.
    std::vector<Component*> leaving(components.begin() + static_cast<std::ptrdiff_t>(begin), components.end());
    for (Object* object : std::exchange(destroyedObjects_, {})) CollectAll(*object, leaving);
    for (Component* component : leaving)
      if (component->created_) Call(*component, &Component::Destroyed, "Destroyed");
  }
  // Must come before the deletes, because it reads `running_` and drops pointers that would
  // dangle.
  steps_.RemoveStopped();
  lateSteps_.RemoveStopped();
  std::erase_if(starting_, [](const Component* component) { return !component->running_; });
  for (Component* component : components) delete component;
  for (Object* object : objects) delete object;
}

Lifecycle::~Lifecycle() {
  for (Component* component : destroyedComponents_) delete component;
  for (Object* object : destroyedObjects_) delete object;
}

// Unlike Collect, this enters inactive children too: their Created may have run earlier, so they
// need Destroyed as well.
void Lifecycle::CollectAll(Object& object, std::vector<Component*>& components) {
  components.insert(components.end(), object.components_.begin(), object.components_.end());
  for (Object* child : object.children_) CollectAll(*child, components);
}

}  // namespace play
