#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/core/ref_target.h"
#include "engine/core/routine.h"

namespace play {

class Collider;
class Object;
struct ComponentType;

/// Something that an object can do. A derived class overrides the callbacks that it needs, and lists its authored
/// fields, which content can set:
///   class Lift : public Component {
///    public:
///     COMPONENT(Lift, rope, height)       // and DEFINE(Lift) in lift.cpp (engine/core/fields.h)
///     Ref<Object> rope;
///     float height = 12;
class Component : public RefTarget {
 public:
  Object& object() const { return *object_; }
  std::string Path() const override;

  bool enabled() const { return enabled_; }
  void SetEnabled(bool enabled);                                  // runs Enabled or Disabled before it returns
  bool Running() const { return running_; }                       // it is enabled and its object is active
  std::uint64_t creationOrder() const { return creationOrder_; }  // a number that is higher in newer components

  template <class T> T* Get() const;
  template <class T> T* GetBelow(bool inactiveToo = false) const;
  template <class T> std::vector<T*> GetAllBelow(bool inactiveToo = false) const;
  template <class T> T* GetAbove(bool inactiveToo = false) const;

  /// Runs the routine on this component. The part up to the first wait runs before Start returns. The routine ends for
  /// good when the object is deactivated or the component is destroyed, but not when the component is only disabled.
  RoutineHandle Start(Routine routine);
  void Stop(const RoutineHandle& routine);
  void StopRoutines();  // even the one that calls this, which still runs on to its next wait

  // The description of its class. COMPONENT overrides this.
  virtual const ComponentType& GetComponentType() const = 0;

  // The callbacks. Each one is called only if the class overrides it.
  virtual void Created() {}  // once, when the object is first active; the fields are already set
  virtual void Enabled() {}  // whenever Running() becomes true
  virtual void Started() {}  // once, before the first Step or LateStep, and normally before the first contact
  virtual void Step() {}
  virtual void LateStep() {}
  virtual void Disabled() {}
  virtual void Destroyed() {}  // once, but only if Created has run

  virtual void ContactBegan(Collider&) {}
  virtual void ContactStayed(Collider&) {}
  virtual void ContactEnded(Collider&) {}

  virtual void Hovered(bool /*over*/) {}
  virtual void Pressed(bool /*down*/) {}
  virtual void DragStarted() {}
  virtual void Dragged(glm::vec2 /*pixels*/) {}
  virtual void DragEnded() {}
  virtual void Clicked() {}
  virtual void Selected(bool /*yes*/) {}

  using ActionsOf = void;  // ACTIONS overrides this with the class that lists its actions
  template <class Visitor> void VisitFields(Visitor&&) {}

 private:
  friend class Object;
  friend class Lifecycle;
  friend class RoutineRunner;
  Object* object_ = nullptr;
  std::uint64_t creationOrder_ = 0;
  bool enabled_ = true;
  bool created_ = false;
  bool running_ = false;
  bool started_ = false;
  bool inSteps_ = false;  // already in the list of components whose Step is called
  bool inLateSteps_ = false;
  int routineCount_ = 0;  // routines that run on this component
};

/// Bits that say which callbacks a class overrides.
struct CallbackBit {
  static constexpr unsigned Created = 1, Enabled = 2, Started = 4, Step = 8, LateStep = 16, Disabled = 32,
                            Destroyed = 64, Contacts = 128;
};

}  // namespace play

// PLAY_FIELDS calls visit("name", field) for each name, and takes up to 256 names.
#define PLAY_PARENS ()
#define PLAY_EXPAND(...) PLAY_EXPAND4(PLAY_EXPAND4(PLAY_EXPAND4(PLAY_EXPAND4(__VA_ARGS__))))
#define PLAY_EXPAND4(...) PLAY_EXPAND3(PLAY_EXPAND3(PLAY_EXPAND3(PLAY_EXPAND3(__VA_ARGS__))))
#define PLAY_EXPAND3(...) PLAY_EXPAND2(PLAY_EXPAND2(PLAY_EXPAND2(PLAY_EXPAND2(__VA_ARGS__))))
#define PLAY_EXPAND2(...) PLAY_EXPAND1(PLAY_EXPAND1(PLAY_EXPAND1(PLAY_EXPAND1(__VA_ARGS__))))
#define PLAY_EXPAND1(...) __VA_ARGS__
#define PLAY_FIELDS(...) __VA_OPT__(PLAY_EXPAND(PLAY_FIELD(__VA_ARGS__)))
#define PLAY_FIELD(name, ...) \
  visit(#name, name);         \
  __VA_OPT__(PLAY_FIELD_AGAIN PLAY_PARENS(__VA_ARGS__))
#define PLAY_FIELD_AGAIN() PLAY_FIELD
#define PLAY_METHODS(Type, ...) __VA_OPT__(PLAY_EXPAND(PLAY_METHOD(Type, __VA_ARGS__)))
#define PLAY_METHOD(Type, name, ...)             \
  visit.template operator()<&Type::name>(#name); \
  __VA_OPT__(PLAY_METHOD_AGAIN PLAY_PARENS(Type, __VA_ARGS__))
#define PLAY_METHOD_AGAIN() PLAY_METHOD

#define PLAY_OVERRIDES(Type, callback)                                                    \
  (std::is_same_v<decltype(&Type::callback), decltype(&::play::Component::callback)> ? 0u \
                                                                                     : ::play::CallbackBit::callback)

/// Lists the authored fields of a component, for loading, copying and checking. Those of its base class are added
/// automatically.
#define COMPONENT(Type, ...)                                                                                       \
  static const ::play::ComponentType componentType;                                                                \
  const ::play::ComponentType& GetComponentType() const override { return componentType; }                         \
  template <class Derived>                                                                                         \
    requires(!std::is_same_v<Derived, Type>)                                                                       \
  friend std::type_identity<Type> NearestComponentBase(const Type*, const Derived*) {                              \
    return {};                                                                                                     \
  }                                                                                                                \
  template <class Visitor> void VisitFields([[maybe_unused]] Visitor&& visit) { PLAY_FIELDS(__VA_ARGS__) }         \
  static constexpr unsigned OverriddenCallbacks() {                                                                \
    return PLAY_OVERRIDES(Type, Created) | PLAY_OVERRIDES(Type, Enabled) | PLAY_OVERRIDES(Type, Started) |         \
           PLAY_OVERRIDES(Type, Step) | PLAY_OVERRIDES(Type, LateStep) | PLAY_OVERRIDES(Type, Disabled) |          \
           PLAY_OVERRIDES(Type, Destroyed) |                                                                       \
           (std::is_same_v<decltype(&Type::ContactBegan), decltype(&::play::Component::ContactBegan)> &&           \
                    std::is_same_v<decltype(&Type::ContactStayed), decltype(&::play::Component::ContactStayed)> && \
                    std::is_same_v<decltype(&Type::ContactEnded), decltype(&::play::Component::ContactEnded)>      \
                ? 0u                                                                                               \
                : ::play::CallbackBit::Contacts);                                                                  \
  }

/// Lists the actions that content can call by name. Each takes no argument or one: a bool, a number, a text, an
/// object, or the clip that calls the action.
#define ACTIONS(Type, ...)                                                              \
  using ActionsOf = Type;                                                               \
  template <class Visitor> static void VisitActions([[maybe_unused]] Visitor&& visit) { \
    PLAY_METHODS(Type, __VA_ARGS__)                                                     \
  }

/// Lists the fields of a record: a struct that content writes as a JSON object.
#define RECORD(Type, ...) \
  using RecordOf = Type;  \
  template <class Visitor> void VisitFields([[maybe_unused]] Visitor&& visit) { PLAY_FIELDS(__VA_ARGS__) }
