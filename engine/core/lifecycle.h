#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// Calls the callbacks of all components, in the order in which the components were created, and releases destroyed
/// objects and components. Only objects, components, scenes and the frame use this class.
class Lifecycle {
 public:
  ~Lifecycle();  // also releases what was destroyed in the last frame
  std::uint64_t NextCreationOrder() { return ++lastCreationOrder_; }
  std::uint32_t treeStamp = 1;  // see TreeStamp()

  void Activate(std::span<Object* const> tops);    // runs Created of all their components, then Enabled of all
  void Activate(Component& added);                 // the same for a new component of an active object
  void Deactivate(Object& top);                    // runs Disabled of all its components, and ends their routines
  void SetRunning(Component& component, bool on);  // runs Enabled or Disabled
  void Destroy(Object& object);
  void Destroy(Component& component);
  void DestroyLater(Object& object, float after);

  void RunStarted();
  void RunStep();
  void RunLateStep();
  void ReleaseDestroyed();

 private:
  /// The components whose class overrides Step, or LateStep. A component that is switched off stays in the list until
  /// the next Run.
  struct List {
    std::vector<Component*> members, added;
    bool Component::* listed;  // the flag that says whether a component is in this list
    void Add(Component& component);
    void Run(void (Component::*callback)(), const char* name);
    void MergeAdded();
    void RemoveStopped();
  };
  static void Call(Component& component, void (Component::*callback)(), const char* name);
  static bool Earlier(const Component* one, const Component* other);
  static void MarkActive(Object& object);
  static void MarkInactive(Object& object);
  static void CollectAll(Object& object, std::vector<Component*>& components);
  void Collect(Object& top);
  static void RunCreated(Component& component);
  void MarkDestroyed(Object& object);

  std::uint64_t lastCreationOrder_ = 0;
  std::vector<Component*> batch_;     // the components being switched on or off; nested calls append their own
  std::vector<Component*> starting_;  // their Started has yet to run
  std::vector<Component*> spare_;     // an empty list that lends `starting_` its memory
  List steps_{{}, {}, &Component::inSteps_};
  List lateSteps_{{}, {}, &Component::inLateSteps_};
  std::vector<Object*> destroyedObjects_;
  std::vector<Component*> destroyedComponents_;
  struct DelayedDestroy {
    Ref<Object> object;
    double time;
  };
  std::vector<DelayedDestroy> delayedDestroys_;
};

inline Global<Lifecycle> lifecycle;

}  // namespace play
