#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/global.h"
#include "engine/core/object.h"

namespace play {

/// Keeps who is to be stepped in which phase, in order of creation, and releases what has been destroyed.
/// Only objects, scenes and the frame use it.
class Steps {
 public:
  ~Steps();  // also releases what was destroyed in the last frame
  std::uint64_t NextNumber() { return ++number_; }
  std::uint32_t treeStamp = 1;  // see TreeStamp()

  void SwitchOn(std::span<Object* const> tops);  // Created of all, then Enabled of all
  void SwitchOn(Component& added);               // the same for a new one on an object that is on
  void SwitchOff(Object& top);                   // Disabled of all; their routines end
  void SetOn(Component& component, bool on);
  void Destroy(Object& object);
  void Destroy(Component& component);
  void DestroyLater(Object& object, float after);

  void RunStarted();
  void RunStep();
  void RunLateStep();
  void ReleaseDestroyed();

 private:
  /// Who overrides one of the steps; those who are off stay until the next run.
  struct List {
    std::vector<Component*> members, joining;
    bool Component::* listed;
    void Join(Component& component);
    void Run(void (Component::*step)(), const char* name);
    void TakeIn();
    void Forget();
  };
  static void Call(Component& component, void (Component::*step)(), const char* name);
  static bool Earlier(const Component* one, const Component* other);
  static void MarkOn(Object& object);
  static void MarkOff(Object& object);
  static void CollectAll(Object& object, std::vector<Component*>& components);
  void Collect(Object& top);
  static void Create(Component& component);
  void End(Object& object);

  std::uint64_t number_ = 0;
  std::vector<Component*> batch_;  // shared by nested switchings, each with its own range
  std::vector<Component*> starting_;
  std::vector<Component*> spare_;  // its memory, in turn with that of `starting_`
  List steps_{{}, {}, &Component::inSteps_};
  List lateSteps_{{}, {}, &Component::inLateSteps_};
  std::vector<Object*> endedObjects_;
  std::vector<Component*> endedComponents_;
  struct Later {
    Ref<Object> object;
    double time;
  };
  std::vector<Later> later_;
};

inline Global<Steps> steps;

}  // namespace play
